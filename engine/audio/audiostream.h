#pragma once
// Feeds one source with a long sound, which is read in parts while it is heard: a whole track would take some 12 MB,
// and a quarter of a second to read.

#include <AL/al.h>

#include <cstdint>
#include <future>
#include <string>
#include <vector>

#include "engine/audio/soundfile.h"

namespace engine {

class AudioStream {
public:
    AudioStream(const std::string& path, ALuint source, bool loop);  // at the beginning
    ~AudioStream();

    void Seek(float seconds);  // stops the source
    void Step();               // once a frame
    bool IsOver() const;       // all has been heard
    float Time() const;        // seconds into the sound

private:
    std::vector<std::int16_t> ReadPart();
    void Queue(const std::vector<std::int16_t>& part);
    void TakeBack(ALint count);  // of the buffers, the oldest first
    void TakeBackAll();
    float Length() const { return static_cast<float>(file.info.frames) / static_cast<float>(file.info.samplerate); }

    const ALuint source;
    const bool loop;
    SoundFile file;
    std::future<std::vector<std::int16_t>> next;  // while it is being read
    bool isReadToEnd = false;
    float begin = 0;  // of what the source holds, in seconds
};

}  // namespace engine
