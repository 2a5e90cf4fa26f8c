/*
 * Turns the sound events of a skeleton into playback on an audio source. HandleSoundEvent sifts
 * events by prefix, theme and source before it asks SoundsController for a clip, while Play goes
 * there directly with a clip's name. The functions are static and keep no state between calls.
 */
#include "game/animation/animationsounds.h"

#include "engine/audio/audiosource.h"
#include "engine/core/format.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/records/theme.h"
#include "game/shell/customcolors.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr float kMaxOneShotClipLength = 2;  // seconds; longer ones are not started over themselves
constexpr const char* kGeneralTheme = "General";

}  // namespace

std::string AnimationSounds::GetEventSkinId(const std::string& event) {
    // The comparison is in lower case, but the theme is returned as the enum spells it, since skin
    // names are compared with that: "SN-bounce-special1" gives "Special1". The first match wins.
    for (const auto& [theme, number] : EnumNames(Theme()).entries)
        if (event.ends_with(LowerCase(theme))) return theme;
    return kGeneralTheme;
}

void AnimationSounds::HandleSoundEvent(const Component& controller, SkeletonAnimation& skeleton, const Sources& sources,
                                       const std::string& event) {
    if (!event.starts_with("SN-")) return;
    if (sources.empty()) {
        Log::ErrorFormat(&controller, "AudioSource not found for event: {0}", {event, kYellow});
        return;
    }
    const std::string theme = GetEventSkinId(event);
    const std::string& skin = skeleton.GetSkeleton().SkinName();
    // A skeleton with an empty skin name passes, whatever the event's theme.
    if (theme != kGeneralTheme && !skin.empty() && !skin.ends_with(theme)) return;

    const Ref<AudioSource> source = sources.front();
    if (!source->IsEnabled()) return;
    auto& sounds = SoundsController::The();
    // The theme's suffix is no part of the group's name: "SN-bounce-special1" asks for
    // "SN-bounce".
    const Ref<AudioClip> clip = sounds.GetEligibleSoundByName(Without(event, "-" + engine::LowerCase(theme)));
    if (!clip) return;
    const bool isShort = clip->Length() < kMaxOneShotClipLength;
    Log::MessageFormat(LogArea::Sounds, isShort ? "» Playing OneShot: {0}" : "» Playing Once: {0}",
                       {clip->name, kYellow});
    if (isShort)
        sounds.PlayOneShot(clip->name, source.Get(), 1);
    else
        sounds.PlayOnce(clip->name, false, source.Get());
}

void AnimationSounds::Play(const Component& controller, const std::string& clip, bool loop, AudioSource& source,
                           float startTime) {
    auto& sounds = SoundsController::The();
    if (sounds.SoundExists(clip)) return sounds.PlayOnce(clip, loop, &source, startTime);
    Log::ErrorFormat(&controller, "Sound with name {0} not found!", {clip, kRed});
    source.Stop();
}

std::string AnimationSounds::VoiceOf(const SkeletonAnimation& pet) {
    // For "pets/dog" this gives "SN-dog". Without a slash rfind returns npos, npos + 1 wraps to 0,
    // and the whole name is kept.
    return "SN-" + pet.rig->name.substr(pet.rig->name.rfind('/') + 1);
}

}  // namespace game
