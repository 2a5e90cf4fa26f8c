#pragma once
// A sound. Its name is the file's name below the content's folder "sounds", without ".ogg" (Ogg Vorbis, any rate).
// Sounds that come from a place in the scene must be mono; music may be stereo.
//
// Only the header is read at first. The samples follow when the sound is first played, and are given back when nothing
// has played it for a while. Long ones are never held whole: they are read while they are heard.

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/asset.h"

namespace engine {

class AudioClip : public Asset {
public:
    static constexpr const char* kKind = "sound";

    explicit AudioClip(const std::string& file);  // throws std::runtime_error if it is no sound
    AudioClip(std::vector<std::int16_t> samples, int channels, int rate);  // channel by channel in turn
    ~AudioClip() override;

    float Length() const;  // seconds

private:
    friend struct Mixer;
    struct Data;
    std::shared_ptr<Data> data;  // with the mixer, which frees what it made of it
};

}  // namespace engine
