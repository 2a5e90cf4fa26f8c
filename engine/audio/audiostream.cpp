/*
 * Keeps a short queue of buffers on the source. Each Step takes back what has been played, queues
 * the part that a background read has finished and starts the next read. There is one read at a
 * time, and the file is not touched elsewhere until it is done. An empty part marks the end of the
 * sound.
 */
#include "engine/audio/audiostream.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float kPart = 0.5f;  // seconds; takes about 2 ms to read
constexpr ALint kAhead = 4;    // parts: longer than the slowest frame

ALint Get(ALuint source, ALenum what) {
    ALint value = 0;
    alGetSourcei(source, what, &value);
    return value;
}

float SecondsOf(ALuint buffer) {
    ALint bytes = 0, channels = 1, rate = 1;
    alGetBufferi(buffer, AL_SIZE, &bytes);
    alGetBufferi(buffer, AL_CHANNELS, &channels);
    alGetBufferi(buffer, AL_FREQUENCY, &rate);
    // Two bytes a sample: 88200 bytes of stereo at 44100 Hz are 22050 frames, or 0.5 s.
    return static_cast<float>(bytes / 2 / channels) / static_cast<float>(rate);
}

}  // namespace

AudioStream::AudioStream(const std::string& path, ALuint source, bool loop) : source(source), loop(loop), file(path) {
    Queue(ReadPart());
}

AudioStream::~AudioStream() {
    TakeBackAll();
}

std::vector<std::int16_t> AudioStream::ReadPart() {
    const auto frames = static_cast<sf_count_t>(kPart * static_cast<float>(file.info.samplerate));
    std::vector<std::int16_t> part = file.Read(frames);
    // A looped sound of 1.2 s gives parts of 0.5, 0.5 and 0.2 s, then an empty one, upon which it
    // is read from the start.
    if (!part.empty() || !loop) return part;
    file.Seek(0);
    return file.Read(frames);
}

void AudioStream::Queue(const std::vector<std::int16_t>& part) {
    isReadToEnd = part.empty();
    if (isReadToEnd) return;
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, file.info.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, part.data(),
                 static_cast<ALsizei>(part.size() * sizeof(part[0])), file.info.samplerate);
    alSourceQueueBuffers(source, 1, &buffer);
}

void AudioStream::TakeBack(ALint count) {
    for (; count > 0; --count) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(source, 1, &buffer);
        begin = std::fmod(begin + SecondsOf(buffer), Length());
        alDeleteBuffers(1, &buffer);
    }
}

void AudioStream::TakeBackAll() {
    // Letting go of the future waits for its thread, so nobody reads the file when it is moved or
    // closed next.
    next = {};
    alSourceStop(source);
    TakeBack(Get(source, AL_BUFFERS_QUEUED));
}

void AudioStream::Seek(float seconds) {
    TakeBackAll();
    // Only now, for taking the buffers back has moved begin.
    begin = std::clamp(seconds, 0.0f, Length());
    file.Seek(static_cast<sf_count_t>(begin * static_cast<float>(file.info.samplerate)));
    Queue(ReadPart());
}

void AudioStream::Step() {
    // Must come before the source is started again, or it would play its old buffers once more.
    TakeBack(Get(source, AL_BUFFERS_PROCESSED));
    if (next.valid()) {
        if (next.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        Queue(next.get());
        if (Get(source, AL_SOURCE_STATE) == AL_STOPPED) alSourcePlay(source);  // it had run dry
    }
    if (!isReadToEnd && Get(source, AL_BUFFERS_QUEUED) < kAhead)
        next = std::async(std::launch::async, [this] { return ReadPart(); });
}

bool AudioStream::IsOver() const {
    return isReadToEnd && Get(source, AL_SOURCE_STATE) == AL_STOPPED;
}

float AudioStream::Time() const {
    float seconds = 0;
    alGetSourcef(source, AL_SEC_OFFSET, &seconds);
    // The offset counts from the oldest buffer still queued, hence begin: 59.5 + 1 s in a sound of
    // 60 s is 0.5.
    return std::fmod(begin + seconds, Length());
}

}  // namespace engine
