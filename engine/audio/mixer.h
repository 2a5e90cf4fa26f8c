#pragma once
// The output device and all that sounds now, for the files of this folder.

#include <AL/al.h>
#include <AL/alc.h>

#include <memory>
#include <span>
#include <vector>

#include "engine/audio/audio.h"
#include "engine/audio/audiosource.h"
#include "engine/audio/audiostream.h"

namespace engine {

class AudioListener;
class ReverbZone;

struct AudioClip::Data {
    std::string file;
    int channels = 1, rate = 44100;
    std::int64_t frames = 0;
    std::vector<std::int16_t> samples;  // of a clip made by code
    ALuint buffer = 0;                  // 0: not loaded
    double lastPlayed = 0;              // on the mixer's clock
    float Length() const { return static_cast<float>(static_cast<double>(frames) / rate); }
    void Fill(std::span<const std::int16_t> all, int ofChannels, int ofRate);  // the buffer
    void Release();
};

struct Voice {
    std::uint32_t id;
    ALuint source;
    Ref<AudioSource> owner;
    Ref<AudioClip> clip;
    float scale;  // of a one-shot
    bool loop;
    bool oneShot;
    bool paused;
    float resumesAt;                      // seconds into the clip, while it is paused
    double began;                         // on the mixer's clock
    std::unique_ptr<AudioStream> stream;  // of a long clip
};

struct Mixer {
    explicit Mixer(bool real);
    ~Mixer();
    Mixer(const Mixer&) = delete;

    std::uint32_t Play(AudioSource& owner, Ref<AudioClip> clip, float start, bool loop, bool oneShot, float scale);
    void Stop(std::uint32_t voice);
    void StopAllOf(const AudioSource& owner);
    void Pause(const AudioSource& owner, bool paused);
    Voice* Find(std::uint32_t voice);
    static bool IsHeard(const Voice& voice);
    bool BeganNow(Ref<AudioClip> clip) const;  // as a one-shot that is heard, in this frame
    static float TimeOf(const Voice& voice);
    void Seek(Voice& voice, float seconds);

    void Step(float seconds);
    void SetPaused(bool value);
    float Loudness(const Voice& voice) const;

    std::vector<Voice> voices;
    std::vector<AudioListener*> listeners;
    std::vector<ReverbZone*> zones;
    float volume = 1;

private:
    static constexpr ALint kFadesIn = 1;  // an offset: the library fades in what doesn't start at its first sample

    struct FadingSound {
        ALuint source;
        std::shared_ptr<AudioClip::Data> clip;
        std::unique_ptr<AudioStream> stream;
        double silent;  // on the clock
    };

    void Open(bool real);
    void Render(float seconds);
    void Adjust(const Voice& voice) const;
    void AdjustReverb();
    void End(Voice& voice);
    void FreeFaded(double time);  // those that are silent by then
    template <class Ends>
    void EndWhere(Ends ends) {
        std::erase_if(voices, [&](Voice& voice) {
            if (!ends(voice)) return false;
            End(voice);
            return true;
        });
    }
    void Load(const std::shared_ptr<AudioClip::Data>& clip);
    void Connect(Voice& voice);  // its source to its clip
    void ReleaseUnused();

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool stepped = false;  // nothing is heard; time goes on in Step
    bool paused = false;
    double clock = 0, rendered = 0;  // seconds
    std::vector<FadingSound> fading;
    std::vector<ALuint> idleSources;
    std::vector<std::shared_ptr<AudioClip::Data>> loaded;
    std::uint32_t lastVoice = 0;
    ALuint reverbSlot = 0, reverbEffect = 0;
    const ReverbZone* reverb = nullptr;
};
Mixer& TheMixer();

}  // namespace engine
