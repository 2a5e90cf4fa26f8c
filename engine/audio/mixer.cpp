/*
 * Owns the OpenAL device and takes each sound from start to end. Play gives a voice an idle or new
 * source, connects it to its clip and sets its loudness and place before it starts. Step moves the
 * clock, adjusts all voices to their owners and the listener, and ends those that have run out. An
 * ended voice leaves its source in the fading list, from which it returns to the idle ones once it
 * is silent. The static calls of Audio pass on to this one mixer.
 */
#include "engine/audio/mixer.h"

#include <AL/alext.h>
#include <AL/efx.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>
#include <stdexcept>

#include "engine/audio/audiolistener.h"
#include "engine/audio/reverbzone.h"
#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/log.h"

namespace engine {

namespace {

constexpr int kUnheardRate = 11025;  // nobody listens: cheap
constexpr int kMaxSources = 256;     // of OpenAL Soft
constexpr float kOneChannel = 0.6f;  // what each speaker gets of a sound that has only one; of two, each gets all

template <class Function>
Function Extension(const char* name) {
    // Asked without a device, because the loopback device is itself opened by such a function.
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

template <class Function>
Function Effect(const char* name) {
    return reinterpret_cast<Function>(alGetProcAddress(name));
}

bool wantsReal = false;

}  // namespace

static AppStatic<std::unique_ptr<Mixer>>& Running() {
    // The mixer is made at its first use, so Audio::Open has to set wantsReal before anything else
    // asks for it.
    static AppStatic<std::unique_ptr<Mixer>> mixer([] { return std::make_unique<Mixer>(wantsReal); });
    return mixer;
}

Mixer& TheMixer() {
    return **Running();
}

Mixer::Mixer(bool real) {
    Open(real);
    // The al calls, the effects' functions among them, need a current context.
    alcMakeContextCurrent(context);
    // Loudness works out the fall over distance; OpenAL's own would come on top of it.
    alDistanceModel(AL_NONE);
    // Without the extension reverbSlot stays 0, and the steps that deal with echo are skipped.
    if (!alcIsExtensionPresent(device, ALC_EXT_EFX_NAME)) return;
    Effect<LPALGENEFFECTS>("alGenEffects")(1, &reverbEffect);
    Effect<LPALGENAUXILIARYEFFECTSLOTS>("alGenAuxiliaryEffectSlots")(1, &reverbSlot);
    Effect<LPALEFFECTI>("alEffecti")(reverbEffect, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
}

void Mixer::Open(bool real) {
    if (real) device = alcOpenDevice(nullptr);
    if (device) {
        context = alcCreateContext(device, nullptr);
        if (context) return;
        alcCloseDevice(device);
    }
    if (real) LogWarning("no sound device: the game goes on in silence");
    stepped = true;
    const auto open = Extension<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
    device = open ? open(nullptr) : nullptr;
    const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_SHORT_SOFT,
                             ALC_FREQUENCY,
                             kUnheardRate,
                             0};
    context = device ? alcCreateContext(device, format) : nullptr;
    if (!context) throw std::runtime_error("OpenAL has no loopback device");
}

Mixer::~Mixer() {
    for (Voice& voice : voices) End(voice);
    voices.clear();
    // Nothing is silent later than infinity, so every source is freed at once. Sources go before
    // the buffers they use, and the context goes last.
    FreeFaded(std::numeric_limits<double>::infinity());
    alDeleteSources(static_cast<ALsizei>(idleSources.size()), idleSources.data());
    for (const auto& clip : loaded) clip->Release();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
}

// --- voices --------------------------------------------------------------------------------------------------------

std::uint32_t Mixer::Play(AudioSource& owner, Ref<AudioClip> clip, float start, bool loop, bool oneShot, float scale) {
    ALuint source = 0;
    if (!idleSources.empty()) {
        source = idleSources.back();
        idleSources.pop_back();
    } else if (voices.size() + fading.size() < kMaxSources) {
        alGenSources(1, &source);
    }
    if (!source) {
        LogOnce(LogLevel::Warning, "more than 256 sounds at once: some are left out");
        return 0;
    }
    // Adjust gives places as seen from the listener, so the origin is at the ears.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    // AdjustReverb reaches the sources only when the zone changes, so a new voice has to be told
    // here.
    if (reverbSlot) alSource3i(source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(reverb ? reverbSlot : 0), 0, 0);
    Voice& voice =
        voices.emplace_back(Voice{++lastVoice, source, &owner, clip, scale, loop, oneShot, false, 0, clock, nullptr});
    Connect(voice);
    // Before the start: a source used before still has the gain of 0 that End gave it.
    Adjust(voice);
    if (start > 0) {
        Seek(voice, std::min(start, clip->Length()));
    } else {
        if (loop) alSourcei(source, AL_SAMPLE_OFFSET, kFadesIn);  // its wave has no beginning
        if (!paused || stepped) alSourcePlay(source);
    }
    return voice.id;
}

// Cut off at once, a sound would crack. The library takes a moment to change how loud it is.
void Mixer::End(Voice& voice) {
    constexpr double kFade = 0.1;  // seconds
    alSourcef(voice.source, AL_GAIN, 0);
    // The stream and the samples go along, as the source still plays them in silence. Ended at 10
    // on the clock, it is freed at the first step from 10.1 on.
    fading.push_back({voice.source, voice.clip ? voice.clip->data : nullptr, std::move(voice.stream), clock + kFade});
}

void Mixer::FreeFaded(double time) {
    std::erase_if(fading, [&](FadingSound& sound) {
        if (sound.silent > time) return false;
        alSourceStop(sound.source);
        // The stream takes its own buffers off the source. Detaching what is left makes the source
        // fit for either a queue or a single buffer next time.
        sound.stream.reset();
        alSourcei(sound.source, AL_BUFFER, 0);
        idleSources.push_back(sound.source);
        return true;
    });
}

void Mixer::Stop(std::uint32_t id) {
    EndWhere([&](const Voice& voice) { return voice.id == id; });
}

void Mixer::StopAllOf(const AudioSource& owner) {
    EndWhere([&](const Voice& voice) { return voice.owner.Get() == &owner; });
}

// A paused sound runs on in silence: held in the middle of a wave it would crack, then and when it is resumed.
void Mixer::Pause(const AudioSource& owner, bool pause) {
    for (Voice& voice : voices) {
        if (voice.owner.Get() != &owner || voice.paused == pause) continue;
        // Before the flag is set, since TimeOf gives resumesAt for a paused voice. The flag is
        // cleared before Seek for a like reason: Seek only notes the time while it is set.
        if (pause) voice.resumesAt = TimeOf(voice);
        voice.paused = pause;
        if (!pause) Seek(voice, voice.resumesAt);
    }
}

Voice* Mixer::Find(std::uint32_t id) {
    for (Voice& voice : voices)
        if (voice.id == id) return &voice;
    return nullptr;
}

bool Mixer::IsHeard(const Voice& voice) {
    if (voice.paused) return false;
    // A stopped source isn't enough here: the stream may have run dry while its next part is being
    // read.
    if (voice.stream) return !voice.stream->IsOver();
    ALint state = AL_STOPPED;
    alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

bool Mixer::BeganNow(Ref<AudioClip> clip) const {
    return std::ranges::any_of(voices, [&](const Voice& voice) {
        // The clock moves only in Step, so equal times mean the same frame. A muted one-shot
        // doesn't count and can't keep an audible one from being played.
        return voice.oneShot && voice.began == clock && voice.clip == clip && Loudness(voice) > 0;
    });
}

float Mixer::TimeOf(const Voice& voice) {
    if (voice.paused) return voice.resumesAt;
    if (voice.stream) return voice.stream->Time();
    float seconds = 0;
    alGetSourcef(voice.source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

float Mixer::Loudness(const Voice& voice) const {
    const AudioSource* owner = voice.owner.Get();
    if (!owner || owner->mute || voice.paused) return 0;
    float loudness = volume * owner->volume * voice.scale;
    if (owner->spatial > 0 && !listeners.empty()) {
        const float distance = Distance(owner->object().Position(), listeners.back()->object().Position());
        // At 5 of 20 the share is 0.25 and 0.75 is left; with spatial at 0.5 the loudness is
        // multiplied by 0.875. The lower bound keeps a maxDistance of 0 from dividing by zero.
        const float share = distance / std::max(owner->maxDistance, 0.001f);
        const float left = owner->rollOff.keys.empty() ? Clamp01(1 - share) : owner->rollOff.At(share);
        loudness *= Lerp(1.0f, left, owner->spatial);
    }
    return std::max(loudness, 0.0f);
}

void Mixer::Adjust(const Voice& voice) const {
    const AudioSource* owner = voice.owner.Get();
    if (!owner) return;
    const bool isStereo = voice.clip && voice.clip->data->channels == 2;
    // Capped before the share for stereo: a loudness of 1.2 becomes 1, and 0.6 for two channels.
    alSourcef(voice.source, AL_GAIN, std::min(Loudness(voice), 1.0f) * (isStereo ? kOneChannel : 1));
    alSourcef(voice.source, AL_PITCH, std::max(owner->pitch, 0.01f));
    Vec3 from(0);
    if (owner->spatial > 0 && !listeners.empty()) {
        from = listeners.back()->object().ToLocal(owner->object().Position());
        const float distance = glm::length(from);
        // Only the direction matters here, as distance is in the gain already. The vector gets the
        // length of spatial, so a low value draws the sound towards the middle.
        if (distance > 0) from *= owner->spatial / distance;
    }
    alSource3f(voice.source, AL_POSITION, from.x, from.y, -from.z);  // OpenAL looks along -z
}

// --- time ----------------------------------------------------------------------------------------------------------

void Mixer::Step(float seconds) {
    // The clock stands still as well, so no voice ends, no fade runs out and no buffer grows old.
    if (paused) return;
    clock += seconds;
    AdjustReverb();
    for (const Voice& voice : voices) {
        Adjust(voice);
        if (voice.stream && !voice.paused) voice.stream->Step();
    }
    if (stepped && !voices.empty()) Render(seconds);
    // After Render, so that what ended in this frame goes now. Paused voices aren't heard either,
    // but must stay to be resumed.
    EndWhere([](const Voice& voice) { return !voice.paused && !IsHeard(voice); });
    FreeFaded(clock);
    ReleaseUnused();
}

// The library's reverb writes beyond its memory when it is asked for a number of samples that four doesn't divide.
void Mixer::Render(float seconds) {
    static const auto render = Extension<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    static std::array<std::int16_t, 2 * 4096> unheard;
    // Counted in frames, with the rest carried over: 1/60 s is 183.75, of which 180 are rendered
    // and 3.75 wait for the next step.
    rendered += static_cast<double>(seconds) * kUnheardRate;
    for (int frames = static_cast<int>(rendered) / 4 * 4; frames > 0;) {
        // 4096 is itself a multiple of four, so every part is one.
        const int part = std::min(frames, 4096);
        render(device, unheard.data(), part);
        frames -= part;
        rendered -= part;
    }
}

void Mixer::SetPaused(bool value) {
    if (paused == value) return;
    paused = value;
    // Here time passes only in Render, which Step doesn't reach while paused.
    if (stepped) return;
    for (Voice& voice : voices) {
        // Its own pause goes on, and its resumesAt must not be lost.
        if (voice.paused) continue;
        if (paused) {
            voice.resumesAt = TimeOf(voice);
            // The device plays on, so the source is silenced and later set back to the noted time.
            // Its gain returns with the next Step.
            alSourcef(voice.source, AL_GAIN, 0);
        } else {
            Seek(voice, voice.resumesAt);
        }
    }
}

void Mixer::AdjustReverb() {
    if (!reverbSlot) return;
    const ReverbZone* inside = nullptr;
    const Vec3 ears = listeners.empty() ? Vec3(0) : listeners.back()->object().Position();
    for (const ReverbZone* zone : zones)
        if (Distance(zone->object().Position(), ears) <= zone->radius) inside = zone;
    // New values of decay or level in the same zone are thus taken up only when it is entered
    // again.
    if (inside == reverb) return;
    reverb = inside;
    if (reverb) {
        Effect<LPALEFFECTF>("alEffectf")(reverbEffect, AL_REVERB_DECAY_TIME, std::clamp(reverb->decay, 0.1f, 20.0f));
        Effect<LPALEFFECTF>("alEffectf")(reverbEffect, AL_REVERB_GAIN, Clamp01(reverb->level));
        // The slot takes a copy of the effect, so this has to follow the settings.
        Effect<LPALAUXILIARYEFFECTSLOTI>("alAuxiliaryEffectSloti")(reverbSlot, AL_EFFECTSLOT_EFFECT,
                                                                   static_cast<ALint>(reverbEffect));
    }
    for (const Voice& voice : voices)
        alSource3i(voice.source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(reverb ? reverbSlot : 0), 0, 0);
}

// --- what others see -----------------------------------------------------------------------------------------------

void Audio::Open(bool real) {
    wantsReal = real;
    TheMixer();
}

void Audio::SetVolume(float value) {
    // Sounds that already play follow at the next Step.
    TheMixer().volume = value;
}
void Audio::SetPaused(bool value) {
    TheMixer().SetPaused(value);
}
void Audio::Step(float seconds) {
    TheMixer().Step(seconds);
}

std::vector<Audio::Playing> Audio::AllPlaying() {
    std::vector<Playing> all;
    // Paused and fading sounds are left out; muted ones are listed with a loudness of 0.
    for (const Voice& voice : TheMixer().voices)
        if (Mixer::IsHeard(voice))
            all.push_back({voice.owner, voice.clip, Mixer::TimeOf(voice), TheMixer().Loudness(voice), voice.oneShot});
    return all;
}

}  // namespace engine
