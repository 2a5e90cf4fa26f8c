#include "engine/audio/audioclip.h"

#include <sndfile.h>

#include <stdexcept>

#include "engine/audio/mixer.h"

namespace engine {

namespace {

constexpr float kLong = 5;        // seconds; takes several milliseconds to read
constexpr float kBeginning = 0.5f;
constexpr float kLongest = 3600;  // a damaged file may tell any length

struct SoundFile {
    SF_INFO info{};
    SNDFILE* file;
    explicit SoundFile(const std::string& path) : file(sf_open(path.c_str(), SFM_READ, &info)) {
        if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    }
    ~SoundFile() { sf_close(file); }
    SoundFile(const SoundFile&) = delete;

    std::vector<std::int16_t> Read(sf_count_t frames) {
        std::vector<std::int16_t> samples(static_cast<std::size_t>(frames * info.channels));
        const sf_count_t read = sf_readf_short(file, samples.data(), frames);
        samples.resize(static_cast<std::size_t>(read * info.channels));
        return samples;
    }
};

}  // namespace

AudioClip::AudioClip(const std::string& file) : data(std::make_shared<Data>()) {
    const SoundFile sound(file);
    if (sound.info.channels > 2) throw std::runtime_error(file + ": more than two channels");
    data->file = file;
    data->channels = sound.info.channels;
    data->rate = sound.info.samplerate;
    data->frames = sound.info.frames;
    if (data->frames < 0 || !(data->Length() < kLongest)) throw std::runtime_error(file + " is damaged");
}

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int rate) : data(std::make_shared<Data>()) {
    data->channels = channels;
    data->rate = rate;
    data->frames = static_cast<std::int64_t>(samples.size()) / channels;
    data->samples = std::move(samples);
}

AudioClip::~AudioClip() = default;

float AudioClip::Length() const { return data->Length(); }

void AudioClip::Data::Add(std::span<const std::int16_t> part, int partChannels, int partRate) {
    alGenBuffers(1, &buffers.emplace_back());
    alBufferData(buffers.back(), partChannels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, part.data(),
                 static_cast<ALsizei>(part.size_bytes()), partRate);
}

void AudioClip::Data::Release() {
    alDeleteBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
    buffers.clear();
    rest = {};
}

void Mixer::Load(const std::shared_ptr<AudioClip::Data>& clip) {
    AudioClip::Data& data = *clip;
    data.lastPlayed = clock;
    if (!data.buffers.empty()) return;
    if (stepped) {  // nobody listens: silence of the same length will do
        constexpr int kRate = 1000;
        data.Add(std::vector<std::int16_t>(static_cast<std::size_t>(data.Length() * kRate) + 1), 1, kRate);
    } else if (!data.samples.empty()) {
        data.Add(data.samples, data.channels, data.rate);
    } else {
        const auto file = std::make_shared<SoundFile>(data.file);
        const bool isLong = data.Length() >= kLong;
        data.Add(file->Read(isLong ? static_cast<sf_count_t>(kBeginning * data.rate) : data.frames), data.channels, data.rate);
        if (isLong) data.rest = std::async(std::launch::async, [file] { return file->Read(file->info.frames); });
    }
    loaded.push_back(clip);
}

bool Mixer::IsWaiting(const Voice& voice) { return voice.clip && voice.clip->data->rest.valid(); }

void Mixer::Queue(Voice& voice) {
    const std::vector<ALuint>& all = voice.clip->data->buffers;
    alSourceQueueBuffers(voice.source, static_cast<ALsizei>(all.size() - voice.buffers), &all[voice.buffers]);
    alSourcei(voice.source, AL_LOOPING, voice.loop && !IsWaiting(voice));
    voice.buffers = all.size();
}

void Mixer::QueueRests() {
    for (const auto& clip : loaded) {
        if (!clip->rest.valid() || clip->rest.wait_for(std::chrono::seconds(0)) != std::future_status::ready) continue;
        clip->Add(clip->rest.get(), clip->channels, clip->rate);
        for (Voice& voice : voices) {
            if (!voice.clip || voice.clip->data != clip) continue;
            Queue(voice);
            ALint state = AL_PLAYING;
            alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
            if (state != AL_STOPPED) continue;  // else the beginning is over already
            alSourcef(voice.source, AL_SEC_OFFSET, kBeginning);
            alSourcePlay(voice.source);
        }
    }
}

void Mixer::Seek(Voice& voice, float seconds) {
    if (IsWaiting(voice) && seconds >= kBeginning) {
        voice.clip->data->rest.wait();
        QueueRests();
    }
    alSourcef(voice.source, AL_SEC_OFFSET, seconds);
}

void Mixer::ReleaseUnused() {
    constexpr double kKept = 30;  // seconds
    for (const Voice& voice : voices)
        if (voice.clip) voice.clip->data->lastPlayed = clock;
    std::erase_if(loaded, [&](const std::shared_ptr<AudioClip::Data>& clip) {
        const bool isGone = clip.use_count() == 1;
        if (!isGone && (clip->Length() < kLong || clock - clip->lastPlayed < kKept)) return false;
        clip->Release();
        return true;
    });
}

}  // namespace engine
