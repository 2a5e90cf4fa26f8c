#include "engine/audio/audioclip.h"

#include <sndfile.h>

#include <stdexcept>

#include "engine/audio/mixer.h"

namespace engine {

namespace {

constexpr float kLong = 5;  // seconds; takes several milliseconds to read

struct SoundFile {
    SF_INFO info{};
    SNDFILE* file;
    explicit SoundFile(const std::string& path) : file(sf_open(path.c_str(), SFM_READ, &info)) {
        if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    }
    ~SoundFile() { sf_close(file); }
    SoundFile(const SoundFile&) = delete;
};

std::vector<std::int16_t> ReadSamples(const std::string& path) {
    SoundFile sound(path);
    std::vector<std::int16_t> samples(static_cast<std::size_t>(sound.info.frames * sound.info.channels));
    const sf_count_t read = sf_readf_short(sound.file, samples.data(), sound.info.frames);
    samples.resize(static_cast<std::size_t>(read * sound.info.channels));
    return samples;
}

}  // namespace

AudioClip::AudioClip(const std::string& file) : data(std::make_unique<Data>()) {
    const SoundFile sound(file);
    if (sound.info.channels > 2) throw std::runtime_error(file + ": more than two channels");
    data->file = file;
    data->channels = sound.info.channels;
    data->rate = sound.info.samplerate;
    data->frames = sound.info.frames;
}

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int rate) : data(std::make_unique<Data>()) {
    data->channels = channels;
    data->rate = rate;
    data->frames = static_cast<std::int64_t>(samples.size()) / channels;
    data->samples = std::move(samples);
}

AudioClip::~AudioClip() = default;

float AudioClip::Length() const { return static_cast<float>(static_cast<double>(data->frames) / data->rate); }

void AudioClip::Prepare() {
    if (Length() < kLong || data->buffer || data->background.valid() || !data->samples.empty()) return;
    data->background = std::async(std::launch::async, ReadSamples, data->file);
}

ALuint Mixer::BufferOf(AudioClip& clip) {
    AudioClip::Data& data = *clip.data;
    data.lastPlayed = clock;
    if (data.buffer) return data.buffer;
    if (data.background.valid()) data.samples = data.background.get();
    else if (data.samples.empty()) data.samples = ReadSamples(data.file);
    alGenBuffers(1, &data.buffer);
    alBufferData(data.buffer, data.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, data.samples.data(),
                 static_cast<ALsizei>(data.samples.size() * sizeof(std::int16_t)), data.rate);
    if (!data.file.empty()) data.samples = {};  // those of clips made by code cannot be read again
    loaded.push_back({&clip, data.buffer});
    return data.buffer;
}

void Mixer::ReleaseUnused() {
    constexpr double kKept = 30;  // seconds
    for (const Voice& voice : voices)
        if (voice.clip) voice.clip->data->lastPlayed = clock;
    std::erase_if(loaded, [&](const Loaded& entry) {
        if (entry.clip) {
            if (entry.clip->Length() < kLong || clock - entry.clip->data->lastPlayed < kKept) return false;
            entry.clip->data->buffer = 0;
        }
        alDeleteBuffers(1, &entry.buffer);
        return true;
    });
}

}  // namespace engine
