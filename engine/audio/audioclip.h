#pragma once
// A sound. Its name is the file's name below the content's folder "sounds", without ".ogg" (Ogg Vorbis, any rate).
// Sounds that come from a place in the scene must be mono; music may be stereo.
// Only the header is read at first; the samples follow when the sound is first played, long ones ahead of it.

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/asset.h"

namespace engine {

class AudioClip : public Asset {
public:
    static constexpr const char* kKind = "sound";

    // A clip made by code, of samples from -32768 to 32767, channel by channel in turn.
    AudioClip(std::string name, int channels, int rate, std::vector<std::int16_t> samples);
    explicit AudioClip(std::string name, const std::string& file);  // throws std::runtime_error for a damaged file
    ~AudioClip() override;

    float Length() const;  // seconds

private:
    friend struct Mixer;
    struct Data;
    std::unique_ptr<Data> data;
};

}  // namespace engine
