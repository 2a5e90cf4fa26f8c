/*
 * Plays named animations on the tracks of a canvas skeleton and ties sounds, skins and callbacks
 * to them. The skeleton is looked up by the first call that needs it, and the handler for sound
 * events is subscribed at that moment. SetAnimation makes one entry the current one; the chained
 * setters for loop, duration and callbacks act on that entry, so they belong after it. Asking for
 * an animation that still runs on its track keeps it going instead of starting it again.
 */
#include "game/animation/animationscontrollerui.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationsounds.h"

namespace game {

using namespace engine;

void AnimationsControllerUI::InitializeSkeleton() {
    // Later calls stop here, so the sound handler is subscribed once. ignoreSounds is read only on
    // this first pass; changing it afterwards has no effect.
    if (skeletonGraphic) return;
    skeletonGraphic = Get<SkeletonAnimation>();
    skeletonGraphic->Initialize();
    if (!ignoreSounds)
        skeletonGraphic->State().onEvent.Add(this, [this](TrackEntry& entry, const EventKey& event) {
            if (IsHeard(entry)) AnimationSounds::HandleSoundEvent(*this, *skeletonGraphic, audioSources, event.name);
        });
}

bool AnimationsControllerUI::IsHeard(const TrackEntry& entry) const {
    // Track time keeps growing over the loops: with heardCycles 2 and an animation end of 1.5,
    // events sound before 3.0 seconds and are silent from then on.
    return heardCycles == 0 || entry.TrackTime() < static_cast<float>(heardCycles) * entry.AnimationEnd();
}

void AnimationsControllerUI::Enabled() {
    InitializeSkeleton();
    const EntryRef shown = skeletonGraphic->State().Current(0);
    if (shown && heardCycles > 0) shown->SetTrackTime(0);  // it is heard whenever it comes into view
}

bool AnimationsControllerUI::KeepRunning(const std::string& name, int track) {
    InitializeSkeleton();
    // Name and track are stored even when the answer is false, because PlaySound and
    // GetCurrentAnimationName go by the latest request.
    animationName = name;
    trackIndex = track;
    if (!IsAnimationPlaying(track, name)) return false;
    currentAnimation = skeletonGraphic->State().Current(track);
    return true;
}

AnimationsControllerUI& AnimationsControllerUI::SetAnimation(const std::string& name, int track, bool dontBlend) {
    // Four arguments fit only the overload with a start time, so this does not call itself.
    return SetAnimation(name, track, 0, dontBlend);
}

AnimationsControllerUI& AnimationsControllerUI::SetAnimation(const std::string& name, int track, float startTime,
                                                             bool dontBlend) {
    // A running animation keeps its position; startTime and dontBlend are then ignored.
    if (KeepRunning(name, track)) return *this;
    if (dontBlend) {
        // Clearing before Set leaves no old entry to mix from, and the setup pose removes what the
        // old animation did to the skeleton.
        skeletonGraphic->State().Clear(track);
        SetToSetupPose();
    }
    const EntryRef entry = skeletonGraphic->State().Set(track, name);
    // For a duration of 2 seconds, a start of 3 becomes 2 and a start of -1 becomes 0.
    entry->SetTrackTime(std::clamp(startTime, 0.f, GetAnimationDuration(name)));
    currentAnimation = entry;
    if (dontBlend) UpdateSkeleton();
    return *this;
}

AnimationsControllerUI& AnimationsControllerUI::SetLoop(bool loop) {
    if (currentAnimation) currentAnimation->SetLoop(loop);
    return *this;
}

AnimationsControllerUI& AnimationsControllerUI::SetDuration(float seconds) {
    // An animation ending at 2 that should last 4 seconds gets the time scale 0.5. Zero or
    // negative seconds change nothing, which also avoids a division by zero.
    if (currentAnimation && seconds > 0) currentAnimation->SetTimeScale(currentAnimation->AnimationEnd() / seconds);
    return *this;
}

void AnimationsControllerUI::SetEmptyAnimation(int track, float mixDuration) {
    InitializeSkeleton();
    const EntryRef running = skeletonGraphic->State().Current(track);
    // A track that is already empty is left alone, so repeated calls do not start the mix over.
    if (!running || !running->IsEmpty()) skeletonGraphic->State().SetEmpty(track, mixDuration);
}

void AnimationsControllerUI::StopAnimationOnTrack(int track) {
    if (skeletonGraphic) skeletonGraphic->State().Clear(track);
}

void AnimationsControllerUI::SetToSetupPose() {
    GetSkeletonGraphic().GetSkeleton().SetToSetup();
}

SkeletonAnimation& AnimationsControllerUI::UpdateSkeleton() {
    GetSkeletonGraphic().Step(0);
    return *skeletonGraphic;
}

AnimationsControllerUI& AnimationsControllerUI::SetOnComplete(Object* owner, AnimationCallback callback) {
    if (!currentAnimation) return *this;
    Listener& latest = latestCompleteSubscription;
    // Only a callback on the same entry is replaced; one set on an earlier entry stays there.
    if (latest.entry == currentAnimation) currentAnimation->onComplete.Remove(latest.subscription);
    latest = {currentAnimation, currentAnimation->onComplete.Add(owner, std::move(callback))};
    // Once interrupted, the entry drops this callback. The subscription is captured by value
    // because the stored one moves on with later calls.
    currentAnimation->onInterrupt.Add(
        [added = latest.subscription](TrackEntry& entry) { entry.onComplete.Remove(added); });
    return *this;
}

AnimationsControllerUI& AnimationsControllerUI::SetOnInterrupt(Object* owner, AnimationCallback callback) {
    if (!currentAnimation) return *this;
    Listener& latest = latestInterruptSubscription;
    if (latest.entry == currentAnimation) currentAnimation->onInterrupt.Remove(latest.subscription);
    latest = {currentAnimation, currentAnimation->onInterrupt.Add(owner, std::move(callback))};
    return *this;
}

void AnimationsControllerUI::AddEventHandleCallback(Object* owner, std::function<void(const std::string&)> callback) {
    GetSkeletonGraphic().State().onEvent.Add(
        owner, [callback = std::move(callback)](TrackEntry&, const EventKey& event) { callback(event.name); });
}

void AnimationsControllerUI::RemoveEventHandleCallback(Object* owner) {
    GetSkeletonGraphic().State().onEvent.Remove(owner);
}

bool AnimationsControllerUI::IsAnimationPlaying(int track, const std::string& name) {
    if (!skeletonGraphic) return false;
    const EntryRef running = skeletonGraphic->State().Current(track);
    // An entry that is complete does not count as playing, so SetAnimation starts it anew.
    return running && !running->IsComplete() && running->AnimationName() == name;
}

float AnimationsControllerUI::GetAnimationDuration(const std::string& name) {
    return GetSkeletonGraphic().rig->Duration(name);
}

std::string AnimationsControllerUI::GetCurrentAnimationName() {
    const EntryRef running = GetSkeletonGraphic().State().Current(trackIndex);
    return running ? running->AnimationName() : "";
}

bool AnimationsControllerUI::IsMixing() const {
    return currentAnimation && currentAnimation->MixTime() < currentAnimation->MixDuration();
}

SkeletonAnimation& AnimationsControllerUI::GetSkeletonGraphic() {
    InitializeSkeleton();
    return *skeletonGraphic;
}

bool AnimationsControllerUI::HasSkin(const std::string& name) {
    return GetSkeletonGraphic().rig->FindSkin(name) != nullptr;
}

void AnimationsControllerUI::SetSkin(const std::string& name) {
    Skeleton& skeleton = GetSkeletonGraphic().GetSkeleton();
    // Wearing the same skin again does nothing, so the current pose is not reset without need.
    if (skeleton.SkinName() != name && skeleton.SetSkin(name)) skeleton.SetToSetup();
}

std::string AnimationsControllerUI::GetCurrentSkinName() {
    return GetSkeletonGraphic().GetSkeleton().SkinName();
}

void AnimationsControllerUI::CopySkin(const Skin& skin) {
    GetSkeletonGraphic().GetSkeleton().AddSkin(skin);
}

void AnimationsControllerUI::ResetSkin() {
    // This goes first because it also initializes the skeleton that the next line uses directly.
    SetEmptyAnimation(0);
    Skeleton& skeleton = skeletonGraphic->GetSkeleton();
    skeleton.SetToSetup();
    skeleton.SetSkin(SkinRef());
}

void AnimationsControllerUI::PauseAnimations() {
    // Pausing uses the scale of the state, apart from the one behind SetTimeScale, so a chosen
    // speed survives pause and unpause.
    GetSkeletonGraphic().State().timeScale = 0;
}
void AnimationsControllerUI::UnpauseAnimations() {
    GetSkeletonGraphic().State().timeScale = 1;
}
float AnimationsControllerUI::GetTimeScale() {
    return GetSkeletonGraphic().timeScale;
}
void AnimationsControllerUI::SetTimeScale(float value) {
    GetSkeletonGraphic().timeScale = Clamp01(value);
}

AnimationsControllerUI& AnimationsControllerUI::PlaySound(bool loop, const std::string& clip) {
    if (trackIndex < static_cast<int>(audioSources.size())) PlaySound(loop, *audioSources[trackIndex], clip);
    return *this;
}

AnimationsControllerUI& AnimationsControllerUI::PlaySound(bool loop, AudioSource& source, const std::string& clip) {
    // Without a clip the name comes from the latest requested animation: "idle1" gives "SN-idle1".
    const std::string name = clip.empty() ? "SN-" + animationName : clip;
    AnimationSounds::Play(*this, name, loop, source);
    return *this;
}

void AnimationsControllerUI::Fields(FieldList& f) {
    Component::Fields(f);
    f("audioSources", audioSources);
    f("ignoreSounds", ignoreSounds);
    f("heardCycles", heardCycles);
}

}  // namespace game
