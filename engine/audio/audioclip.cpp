/*
 * Reads what a clip's header says and holds the part of the mixer that ties voices to samples. A
 * voice goes through Connect, which either gives its source a stream or calls Load for one buffer
 * that all voices of the clip share. The clip and the mixer's list of loaded data own that data
 * together, so a buffer can outlast its clip until ReleaseUnused, which runs in each step of the
 * mixer, gives it back.
 */
#include "engine/audio/audioclip.h"

#include <stdexcept>

#include "engine/audio/mixer.h"
#include "engine/audio/soundfile.h"

namespace engine {

namespace {

constexpr float kLong = 5;        // seconds
constexpr float kLongest = 3600;  // a damaged file may tell any length

}  // namespace

AudioClip::AudioClip(const std::string& file) : data(std::make_shared<Data>()) {
    const SoundFile sound(file);
    if (sound.info.channels > 2) throw std::runtime_error(file + ": more than two channels");
    data->file = file;
    data->channels = sound.info.channels;
    data->rate = sound.info.samplerate;
    data->frames = sound.info.frames;
    // Written as a negation so that NaN is refused too: 0 frames at a rate of 0 give 0/0, which is
    // not below the limit.
    if (data->frames < 0 || !(data->Length() < kLongest)) throw std::runtime_error(file + " is damaged");
}

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int rate) : data(std::make_shared<Data>()) {
    data->channels = channels;
    data->rate = rate;
    data->frames = static_cast<std::int64_t>(samples.size()) / channels;
    data->samples = std::move(samples);
}

AudioClip::~AudioClip() = default;

float AudioClip::Length() const {
    return data->Length();
}

void AudioClip::Data::Fill(std::span<const std::int16_t> all, int ofChannels, int ofRate) {
    alGenBuffers(1, &buffer);
    alBufferData(buffer, ofChannels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, all.data(),
                 static_cast<ALsizei>(all.size_bytes()), ofRate);
}

void AudioClip::Data::Release() {
    alDeleteBuffers(1, &buffer);
    buffer = 0;
}

void Mixer::Load(const std::shared_ptr<AudioClip::Data>& clip) {
    AudioClip::Data& data = *clip;
    data.lastPlayed = clock;
    if (data.buffer) return;
    if (stepped) {  // nobody listens: silence of the same length will do
        // A clip of 2.5 s becomes 2501 mono samples, so its voice ends when the real one would.
        // The one sample more keeps the buffer from being empty.
        constexpr int kRate = 1000;
        data.Fill(std::vector<std::int16_t>(static_cast<std::size_t>(data.Length() * kRate) + 1), 1, kRate);
    } else {
        data.Fill(data.samples.empty() ? SoundFile(data.file).Read(data.frames) : data.samples, data.channels,
                  data.rate);
    }
    loaded.push_back(clip);
}

void Mixer::Connect(Voice& voice) {
    const std::shared_ptr<AudioClip::Data>& clip = voice.clip->data;
    // A stream reads from a file, so a clip made by code is held whole however long it is.
    if (!stepped && clip->samples.empty() && clip->Length() >= kLong) {
        alSourcei(voice.source, AL_LOOPING, false);  // the stream begins anew by itself
        voice.stream = std::make_unique<AudioStream>(clip->file, voice.source, voice.loop);
        return;
    }
    Load(clip);
    alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(clip->buffer));
    alSourcei(voice.source, AL_LOOPING, voice.loop);
}

void Mixer::Seek(Voice& voice, float seconds) {
    voice.resumesAt = seconds;
    if (voice.paused) return;
    if (voice.stream) {
        voice.stream->Seek(seconds);
        alSourcei(voice.source, AL_SAMPLE_OFFSET, kFadesIn);
    } else {
        // On a stopped source the offset waits for the next play. On a playing one it would jump
        // in the middle of a wave.
        alSourceStop(voice.source);
        alSourcef(voice.source, AL_SEC_OFFSET, seconds);
    }
    if (!paused || stepped) alSourcePlay(voice.source);
}

void Mixer::ReleaseUnused() {
    constexpr double kKept = 30;  // seconds
    for (const Voice& voice : voices)
        if (voice.clip) voice.clip->data->lastPlayed = clock;
    std::erase_if(loaded, [&](const std::shared_ptr<AudioClip::Data>& clip) {
        // Played last at 10 on the clock, a buffer goes at 40, or at once when only this list
        // still holds it. A fading sound holds it too, since a buffer can't be deleted while a
        // source uses it.
        if (clip.use_count() > 1 && clock - clip->lastPlayed < kKept) return false;
        clip->Release();
        return true;
    });
}

}  // namespace engine
