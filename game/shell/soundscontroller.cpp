/*
 * Plays clips by exact name or at random from a group, and keeps audio sources in line with the
 * player's switches for music and effects. Sources present at creation, and those first met when a
 * play is asked of them, are filed by GetToKnow under one of the switches; a change of a switch
 * then mutes or unmutes its whole list. Plays choose their source through Or, which falls back to
 * the main one. Once FadeOutAllSourcesIn has set fadedOut, the play methods return without
 * starting anything. Volume fades are tweens tied to their source, so a new fade can cancel the
 * old.
 */
#include "game/shell/soundscontroller.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <string>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/tween/tween.h"
#include "game/records/savedstats.h"
#include "game/shell/buttonstatehandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "services/base/indicators.h"

namespace game {

using engine::AudioClip;
using engine::AudioSource;
using engine::Ref;
using services::IndicatorController;
using services::IndicatorManager;
using services::IndicatorType;

namespace {

// The names of all clips by their group. Every scene may play every clip; a clip is loaded when it is first played.
using Groups = std::map<std::string, std::vector<std::string>, std::less<>>;
// Groups the shipped files by base name: bark-01 and bark-02 both land under bark, a name without
// such a number forms its own group. If the folder cannot be read, the error code keeps the
// iterator from throwing and the map stays empty.
Groups GroupSounds() {
    Groups groups;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(engine::ShippedFolder() / "sounds", missing)) {
        const std::string name = file.path().stem();
        groups[std::string(SoundsController::GetBaseSoundName(name))].push_back(name);
    }
    return groups;
}
engine::AppStatic<Groups> groupedSounds(GroupSounds);

constexpr float kTimerThreshold = 0.4f;  // seconds for which a limited play takes up its place

IndicatorController& Music() {
    return IndicatorManager::GetController(IndicatorType::Music);
}
IndicatorController& Sounds() {
    return IndicatorManager::GetController(IndicatorType::Sounds);
}

void Mute(const std::vector<Ref<AudioSource>>& sources, bool mute) {
    for (const auto& source : sources)
        if (source) source->mute = mute;
}

// Starts from the present volume, so a fade that replaces another makes no jump. The source is
// also the tween's target, by which Cancel finds it.
engine::Tween FadeVolume(AudioSource& source, float to, float seconds) {
    Ref<AudioSource> ref(&source);
    return engine::tween::Value(source, source.volume, to, seconds, [ref](float volume) { ref->volume = volume; })
        .Unscaled();  // a paused game may be left
}

bool Contains(const std::vector<Ref<AudioSource>>& sources, const Ref<AudioSource>& source) {
    return std::ranges::find(sources, source) != sources.end();
}

// Told the first time that a player wants silence.
void ReportMute(const char* subCategory, const char* stat) {
    if (SavedStats::MarkFirst(stat))
        VantelEventsManager::SendCustomEvent("Others", "Sounds Muted", subCategory,
                                             "muted_in_" + ScenesManagement::GetCurrentSceneInLowerCase());
}

}  // namespace

void SoundsController::Created() {
    MonoSingleton::Created();
    for (AudioSource* source : engine::World::FindAll<AudioSource>(true)) GetToKnow(*source);
    // GetToKnow leaves the mute flag of sources in the authored lists alone; this sets it for
    // them, and shows the switches on the buttons.
    UpdateSoundsStates();
}

// Every source follows one of the two switches.
void SoundsController::GetToKnow(Source& source) {
    const Ref<Source> known(&source);
    if (Contains(allAudioSources, known)) return;
    // Sources may vanish with their objects, so dead references are cleared whenever a new source
    // arrives, and the lists do not grow with them.
    std::erase_if(allAudioSources, [](const auto& other) { return !other; });
    std::erase_if(effectsSources, [](const auto& other) { return !other; });
    allAudioSources.push_back(known);
    // Authored places win over the guess by clip name. The intro source stays out of both lists
    // because UpdateEffects mutes it by a rule of its own.
    if (known == introMainSource || Contains(soundtracksSources, known) || Contains(effectsSources, known)) return;
    // Decided once, by the clip held at this moment. A source without a clip counts as an effect,
    // and stays one if it is given music later.
    const bool isMusic = source.clip && source.clip->name.starts_with("music-");
    (isMusic ? soundtracksSources : effectsSources).push_back(known);
    // The start screen belongs to the effects branch only; music follows nothing but its own
    // switch.
    source.mute = isMusic ? GetMusicMuted() : GetSoundsMuted() || StartScreenController::IsStartScreenActive();
}

void SoundsController::Started() {
    // The switches can also be turned from elsewhere, and these listeners keep sources and buttons
    // in step then.
    Music().onValueChanged.Add(this, [this](bool on) { UpdateSoundTracks(on); });
    Sounds().onValueChanged.Add(this, [this](bool on) { UpdateEffects(on); });
}

void SoundsController::Update() {
    for (float& timer : timersList) timer -= engine::Time::Delta();
}

void SoundsController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("mainSource", mainSource);
    f("introMainSource", introMainSource);
    f("soundtracksSources", soundtracksSources);
    f("effectsSources", effectsSources);
    f("soundButton", soundButton);
    f("effectsButton", effectsButton);
}

void SoundsController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("MuteMusic", &SoundsController::MuteMusic);
    o("MuteSounds", &SoundsController::MuteSounds);
}

// --- by exact name ---------------------------------------------------------------------------------------------------

Ref<AudioClip> SoundsController::Find(std::string_view name) const {
    // An exact clip name wins; otherwise the name is taken as a group and one of its clips is
    // drawn.
    return SoundExists(name) ? engine::Assets::Load<AudioClip>(name) : GetEligibleSoundByName(name);
}

// Returns a reference, so a caller that passes no source relies on there being a main source.
AudioSource& SoundsController::Or(Source* source) {
    if (source) GetToKnow(*source);  // made since the scene began
    return *Ref<Source>(source ? source : GetMainSource());
}

void SoundsController::PlayOnce(std::string_view clipName, bool loop, Source* on, float startTime) {
    const Ref<AudioClip> clip = engine::Assets::Load<AudioClip>(clipName);
    if (fadedOut || !clip) return;
    Source& source = Or(on);
    // Asking again for a clip that already plays on this source does not restart it, and leaves
    // its loop setting and position untouched.
    if (source.clip == clip && source.IsPlaying()) return;
    source.loop = loop;
    source.clip = clip;
    source.Play();
    if (startTime > 0) source.SetTime(startTime);
}

void SoundsController::PlayOneShot(std::string_view name, Source* on, float volume) {
    const Ref<AudioClip> clip = Find(name);
    if (fadedOut || !clip) return;
    Source& source = Or(on);
    // The volume is set on the source itself, not just for this clip, and stays until something
    // sets it again.
    source.volume = volume;
    source.PlayOneShot(clip);
}

void SoundsController::PlayOneShot(std::string_view name, Source* on, float volume, float pitch) {
    if (fadedOut) return;
    // The pitch likewise stays on the source; plays that name no pitch use the one set last.
    Or(on).pitch = pitch;
    PlayOneShot(name, on, volume);
}

// Also when a pause holds it: it would go on afterwards.
void SoundsController::StopPlaying(std::string_view clipName, Source* on) {
    const Ref<AudioClip> clip = engine::Assets::Load<AudioClip>(clipName);
    if (!clip) return;
    Source& source = Or(on);
    if (source.clip == clip && (source.IsPlaying() || source.Time() > 0)) source.Stop();
}

bool SoundsController::SoundExists(std::string_view clipName) const {
    return engine::Assets::Exists<AudioClip>(clipName);
}

// --- a random clip of a group ----------------------------------------------------------------------------------------

std::string_view SoundsController::GetBaseSoundName(std::string_view clipName) {
    // Finds the last character that is no digit. In bark-01 it is the dash, followed by 0, so the
    // base is bark. In level-12 the dash is followed by 1, and a name of digits alone has no such
    // character; both are returned whole.
    const std::size_t dash = clipName.find_last_not_of("0123456789");
    const bool isVariant = dash != std::string_view::npos && clipName[dash] == '-' && dash + 1 < clipName.size() &&
                           clipName[dash + 1] == '0';
    return isVariant ? clipName.substr(0, dash) : clipName;
}

SoundsController::Clips SoundsController::GetEligibleRandomSounds(std::string_view group) const {
    Clips clips;
    auto found = groupedSounds->find(group);
    if (found == groupedSounds->end()) return clips;
    // Loads every clip of the group at once. An unknown group gives an empty list without a log
    // entry.
    for (const std::string& name : found->second) clips.push_back(engine::Assets::Load<AudioClip>(name));
    return clips;
}

Ref<AudioClip> SoundsController::GetEligibleSoundByName(std::string_view group) const {
    auto found = groupedSounds->find(group);
    // A group exists only once a name has been put into it, so there is something to draw from.
    if (found != groupedSounds->end()) return engine::Assets::Load<AudioClip>(engine::Random::Any(found->second));
    engine::LogOnce(engine::LogLevel::Error,
                    engine::Format("there is no sound in a group \"{}\": nothing is heard", group));
    return {};
}

void SoundsController::PlayRandom(std::string_view group, bool loop, Source* on, float volume, bool limited) {
    if (fadedOut) return;
    Source& source = Or(on);
    source.volume = volume;  // also when nothing is played
    if (limited) {
        // Each limited play holds a place for 0.4 seconds. When all places are held the play is
        // dropped, not delayed, which keeps bursts of the same sound from piling up.
        if (!TimerAvailable()) return;
        timersList[static_cast<std::size_t>(availableTimerIndex)] = kTimerThreshold;
    }
    const Ref<AudioClip> clip = GetEligibleSoundByName(group);
    if (!clip) return;
    source.loop = loop;
    // A single play leaves the source's own clip as it is; a loop must become that clip in order
    // to repeat.
    if (!loop) return source.PlayOneShot(clip);
    source.clip = clip;
    source.Play();
}

void SoundsController::PlayRandomOneShot(std::string_view group, Source* source) {
    if (fadedOut) return;
    // Unlike PlayRandom, this leaves the volume and loop setting of the source alone and takes no
    // timer place.
    if (const Ref<AudioClip> clip = GetEligibleSoundByName(group)) Or(source).PlayOneShot(clip);
}

bool SoundsController::TimerAvailable() {
    auto free = std::ranges::find_if(timersList, [](float timer) { return timer <= 0; });
    // The index is left behind for PlayRandom, which may use it only after true: it is -1 when no
    // timer has run out.
    availableTimerIndex = free == timersList.end() ? -1 : static_cast<int>(free - timersList.begin());
    return availableTimerIndex >= 0;
}

// --- sources and the player's switches -------------------------------------------------------------------------------

AudioSource* SoundsController::GetMainSource() const {
    return introMainSource && StartScreenController::IsStartScreenActive() ? introMainSource.Get() : mainSource.Get();
}

void SoundsController::AddEffectAudioSource(Source& source) {
    // Nothing checks for a source added before, so it would be listed twice. The update then gives
    // the newcomer the mute state of the others.
    effectsSources.push_back(&source);
    UpdateEffects();
}

void SoundsController::RemoveEffectAudioSource(Source& source) {
    // Takes out every listing of the source. If GetToKnow has met it, it remains in
    // allAudioSources, so it still fades with the rest and is not filed again.
    std::erase(effectsSources, Ref<Source>(&source));
}

void SoundsController::PauseEffectsSources() {
    // The main source is handled by itself because the intro source is never filed among the
    // effects.
    if (Source* main = GetMainSource()) main->Pause();
    for (const auto& source : effectsSources)
        if (source) source->Pause();
}

void SoundsController::UnPauseEffectsSources() {
    if (Source* main = GetMainSource()) main->Resume();
    for (const auto& source : effectsSources)
        if (source) source->Resume();
}

void SoundsController::UpdateSoundTracks() {
    UpdateSoundTracks(Music().Value());
}
void SoundsController::UpdateEffects() {
    UpdateEffects(Sounds().Value());
}

void SoundsController::UpdateSoundTracks(bool musicOn) {
    Mute(soundtracksSources, !musicOn);
    if (soundButton) soundButton->SetButtonImage(!musicOn);
}

void SoundsController::UpdateEffects(bool soundsOn) {
    const bool startScreen = StartScreenController::IsStartScreenActive();
    Mute(effectsSources, !soundsOn || startScreen);
    // Intro and effects take turns. With sounds on, the start screen has the intro heard and the
    // effects muted, and afterwards it is the reverse; with sounds off both are muted. The
    // screen's state is read only when this runs, so it takes another call to make the turn.
    if (introMainSource) introMainSource->mute = !soundsOn || !startScreen;
    if (effectsButton) effectsButton->SetButtonImage(!soundsOn);
}

void SoundsController::UpdateSoundsStates() {
    UpdateSoundTracks();
    UpdateEffects();
}

void SoundsController::MuteMusic() {
    Music().SetValue(!Music().Value());
    UpdateSoundTracks();
    // Read after the flip, so only switching off is reported, never switching on.
    if (GetMusicMuted()) ReportMute("Soundtracks", "music_mute_event_sent");
}

void SoundsController::MuteSounds() {
    Sounds().SetValue(!Sounds().Value());
    UpdateEffects();
    if (GetSoundsMuted()) ReportMute("Effects", "effects_mute_event_sent");
}

bool SoundsController::GetMusicMuted() {
    return !Music().Value();
}
bool SoundsController::GetSoundsMuted() {
    return !Sounds().Value();
}

// --- fades -----------------------------------------------------------------------------------------------------------

void SoundsController::FadeOutAllSourcesIn(float seconds) {
    // Set before the fades, so that no play method starts a clip over them. The sources are only
    // turned down to 0 here, not stopped.
    fadedOut = true;
    for (const auto& source : allAudioSources)
        if (source) FadeVolume(*source, 0, seconds);
}

void SoundsController::FadeOutSourceIn(float seconds, Source& source) {
    // An earlier fade on this source would otherwise go on setting the volume against the new one.
    engine::tween::Cancel(source);
    FadeVolume(source, 0, seconds).OnComplete([ref = Ref<Source>(&source)] { ref->Stop(); });
}

void SoundsController::FadeInSourceIn(float seconds, Source& source) {
    // This also drops the stop that waits at the end of an unfinished fade out, which would
    // silence the source after it has come back.
    engine::tween::Cancel(source);
    source.Play();
    // The goal is full volume, whatever the source had before it was faded out.
    FadeVolume(source, 1, seconds);
}

void SoundsController::ChangeMusic(Source& from, Source& to, float seconds) {
    // Both fades run at the same time, so the pieces overlap. If both arguments are the same
    // source, the second call cancels the first fade and the music just goes on.
    FadeOutSourceIn(seconds, from);
    FadeInSourceIn(seconds, to);
}

// Without a controller, nothing is played.
void PlaySound(std::string_view clipName) {
    if (SoundsController* sounds = SoundsController::Instance()) sounds->PlayOneShot(clipName);
}

}  // namespace game
