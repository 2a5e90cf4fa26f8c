#pragma once
// The sounds of a scene, by clip name. Every scene has one.
//
// A clip whose name ends with a dash and a number that begins with 0 is a variant of the name before the dash:
// "SN-balloon-pop-01" belongs to the group "SN-balloon-pop", as does a clip "SN-balloon-pop" itself. PlayOnce takes
// exact names, PlayRandom takes groups, PlayOneShot both. A name that finds nothing is logged, and nothing is heard.
//
// Music and effects follow the player's two switches. Once the scene has been faded out nothing new is played in it.

#include <array>
#include <string_view>
#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

class ButtonStateHandler;

class SoundsController : public MonoSingleton<SoundsController> {
public:
    using Source = engine::AudioSource;
    using Clips = std::vector<engine::Ref<engine::AudioClip>>;

    // --- by exact name; without a source on the main one. PlayOnce does nothing while the source plays that clip -----
    void PlayOnce(std::string_view clipName, bool loop, Source* source, float startTime = 0);
    void PlayOnce(std::string_view clipName) { PlayOnce(clipName, false, nullptr); }
    void PlayOnce(std::string_view clipName, bool loop) { PlayOnce(clipName, loop, nullptr); }
    void PlayOnce(std::string_view clipName, float startTime) { PlayOnce(clipName, false, nullptr, startTime); }
    void PlayOneShot(std::string_view name, Source* source, float volume);  // sets the source's volume
    void PlayOneShot(std::string_view name, Source* source, float volume, float pitch);
    void PlayOneShot(std::string_view name, float volume = 1) { PlayOneShot(name, nullptr, volume); }
    void StopPlaying(std::string_view clipName, Source* source = nullptr);
    bool SoundExists(std::string_view clipName) const;

    // --- a random clip of a group ------------------------------------------------------------------------------------
    void PlayRandom(std::string_view group, bool loop, Source* source, float volume, bool limited);
    void PlayRandom(std::string_view group, float volume = 1) { PlayRandom(group, false, nullptr, volume, false); }
    void PlayRandomOneShot(std::string_view group, Source* source);  // leaves the volume alone
    engine::Ref<engine::AudioClip> GetEligibleSoundByName(std::string_view group) const;
    Clips GetEligibleRandomSounds(std::string_view group) const;  // empty for an unknown one
    static std::string_view GetBaseSoundName(std::string_view clipName);
    bool TimerAvailable();  // at most three limited plays start within 0.4 s

    // --- sources and the player's switches ---------------------------------------------------------------------------
    Source* GetMainSource() const;
    void AddEffectAudioSource(Source& source);
    void RemoveEffectAudioSource(Source& source);
    void PauseEffectsSources();
    void UnPauseEffectsSources();
    void UpdateSoundTracks();
    void UpdateEffects();
    void UpdateSoundsStates();
    void MuteMusic();  // the player's button: on or off
    void MuteSounds();
    static bool GetMusicMuted();
    static bool GetSoundsMuted();

    // --- fades -------------------------------------------------------------------------------------------------------
    void FadeOutAllSourcesIn(float seconds);              // for good: the scene is left
    void FadeOutSourceIn(float seconds, Source& source);  // and stops it
    void FadeInSourceIn(float seconds, Source& source);
    void ChangeMusic(Source& from, Source& to, float seconds);

    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void UpdateSoundTracks(bool musicOn);
    void UpdateEffects(bool soundsOn);
    engine::Ref<engine::AudioClip> Find(std::string_view name) const;  // of a clip, else of a group
    void GetToKnow(Source& source);
    Source& Or(Source* source);  // the main source when none is named

    engine::Ref<Source> mainSource;
    engine::Ref<Source> introMainSource;  // in its place while the start screen shows
    std::vector<engine::Ref<Source>> soundtracksSources, effectsSources;
    engine::Ref<ButtonStateHandler> soundButton, effectsButton;  // of the music, of the effects

    std::vector<engine::Ref<Source>> allAudioSources;
    std::array<float, 3> timersList{};
    int availableTimerIndex = -1;
    bool fadedOut = false;
};

void PlaySound(std::string_view clipName);  // once, on the main source, in scenes that have sounds

}  // namespace game
