/*
 * Turns requests by name and track into entries on a skeleton's animation state and, where wanted,
 * on a second skeleton that mirrors it. SetAnimation either keeps the running entry or has Play
 * start a new one; the result becomes currentAnimation, on which the chained setters and the
 * callbacks act. The skeleton is fetched at first use, so calls may come before anything has been
 * played. Interrupt callbacks are held twice, on their entry and in a list, so that those still
 * pending can be called when a scene starts to load.
 */
#include "game/animation/animationscontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationsounds.h"
#include "game/shell/scenesmanagement.h"

namespace game {

using namespace engine;

// Called at the head of the methods that touch the skeleton. The early return also keeps the sound
// listener from being added twice. Since ignoreSounds is read just once here, changing it later
// has no effect on event sounds.
void AnimationsController::InitializeSkeleton() {
    if (skeletonAnimation) return;
    skeletonAnimation = Get<SkeletonAnimation>();
    skeletonAnimation->Initialize();
    if (!ignoreSounds)
        skeletonAnimation->State().onEvent.Add(this, [this](TrackEntry&, const EventKey& event) {
            AnimationSounds::HandleSoundEvent(*this, *skeletonAnimation, audioSources, event.name);
        });
    if (syncedSkeleton) syncedSkeleton->Initialize();
}

// trackIndex is the track of the latest request, not the one passed to the calling method: after a
// SetAnimation on track 9, SetEmptyAnimation(0) touches the main skeleton alone.
bool AnimationsController::ShouldSync() const {
    return trackIndex != NO_SYNC_TRACK && syncedSkeleton && syncedSkeleton->object().IsActive();
}

// --- playing ---------------------------------------------------------------------------------------------------------

bool AnimationsController::KeepRunning(const std::string& name, int track) {
    // Recorded even when nothing new starts, because ShouldSync and PlaySound read them.
    animationName = name;
    trackIndex = track;
    // This call also initialises the skeleton, on which the lines below and Play rely.
    if (!IsAnimationPlaying(track, name)) return false;
    currentAnimation = skeletonAnimation->State().Current(track);
    syncedAnimation = ShouldSync() ? syncedSkeleton->State().Current(track) : nullptr;
    return true;
}

// KeepRunning must have returned false just before: it sets the track that ShouldSync checks and
// makes sure the skeleton exists.
void AnimationsController::Play(const std::string& name, int track, float startTime, bool dontBlend) {
    const auto play = [&](SkeletonAnimation& skeleton) {
        if (dontBlend) {
            // Clearing first leaves no earlier entry to mix from. The setup pose then removes what
            // the old animation left on parts that the new one does not move.
            skeleton.State().Clear(track);
            skeleton.GetSkeleton().SetToSetup();
        }
        EntryRef entry = skeleton.State().Set(track, name);
        if (startTime > 0) entry->SetTrackTime(startTime);
        // A step of no time applies the pose now instead of at the next update.
        if (dontBlend) skeleton.Step(0);
        return entry;
    };
    const EntryRef entry = play(*skeletonAnimation);
    syncedAnimation = ShouldSync() ? play(*syncedSkeleton) : nullptr;
    // Stored last: an interrupt callback run inside Set may itself call SetAnimation and move
    // currentAnimation, yet the caller's chained calls must act on this entry.
    currentAnimation = entry;
}

AnimationsController& AnimationsController::SetAnimation(const std::string& name, int track, bool dontBlend) {
    currentStartTime = 0;
    if (!KeepRunning(name, track)) Play(name, track, 0, dontBlend);
    return *this;
}

AnimationsController& AnimationsController::SetAnimation(const std::string& name, int track, float startTime,
                                                         bool dontBlend) {
    if (KeepRunning(name, track)) return *this;
    // For an animation of 2 seconds, 5 becomes 2 and -1 becomes 0. One that the skeleton lacks has
    // duration 0, so its start is 0 too. The value is kept for PlaySound.
    currentStartTime = std::clamp(startTime, 0.f, GetAnimationDuration(name));
    Play(name, track, currentStartTime, dontBlend);
    return *this;
}

AnimationsController& AnimationsController::SetAnimationWithPlaceholder(const std::string& name, int track) {
    currentStartTime = 0;
    if (KeepRunning(name, track)) return *this;
    // The empty entry mixes the track back to rest and the animation is queued behind it. If the
    // track is empty already, that entry stays and the queue follows it.
    SetEmptyAnimation(track, DEFAULT_MIX_DURATION);
    const EntryRef queued = skeletonAnimation->State().Queue(track, name);
    syncedAnimation = ShouldSync() ? syncedSkeleton->State().Queue(track, name) : nullptr;
    currentAnimation = queued;
    return *this;
}

// Leaves currentAnimation and trackIndex alone, so chained setters still act on the earlier entry.
// For the same reason the mirror is tested here without ShouldSync, whose track would be the wrong
// one. An active mirror makes prepare run twice, once for each skeleton's own entry, so it should
// do nothing but set up the entry it is given.
void AnimationsController::PlayOnTop(const std::string& name, int track,
                                     const std::function<void(TrackEntry&)>& prepare) {
    const auto play = [&](SkeletonAnimation& skeleton) {
        skeleton.State().Clear(track);
        prepare(*skeleton.State().Set(track, name));
        skeleton.Step(0);
    };
    play(GetSkeletonAnimation());
    if (syncedSkeleton && syncedSkeleton->object().IsActive()) play(*syncedSkeleton);
}

AnimationsController& AnimationsController::SetLoop(bool loop) {
    if (!currentAnimation) return *this;
    currentAnimation->SetLoop(loop);
    if (ShouldSync() && syncedAnimation) syncedAnimation->SetLoop(loop);
    return *this;
}

AnimationsController& AnimationsController::SetDuration(float seconds) {
    // A pass of 2 seconds asked to last 4 gets time scale 2 / 4 = 0.5. The check on seconds also
    // prevents a division by zero.
    if (currentAnimation && seconds > 0) currentAnimation->SetTimeScale(currentAnimation->AnimationEnd() / seconds);
    return *this;
}

AnimationsController& AnimationsController::SetStartTime(float seconds) {
    if (currentAnimation) currentAnimation->SetTrackTime(seconds);
    return *this;
}

void AnimationsController::SetEmptyAnimation(int track, float mixDuration) {
    InitializeSkeleton();
    const EntryRef running = skeletonAnimation->State().Current(track);
    // An empty entry is left as it is, so repeated calls do not restart the mix.
    if (running && running->IsEmpty()) return;
    skeletonAnimation->State().SetEmpty(track, mixDuration);
    if (ShouldSync()) syncedSkeleton->State().SetEmpty(track, mixDuration);
}

void AnimationsController::ResetTrack(int track) {
    InitializeSkeleton();
    const auto reset = [track](AnimationState& state) {
        // Putting the empty entry in interrupts the running one and so runs its callbacks; Clear
        // alone would tell nobody. Clear then frees the track without waiting for the mix.
        state.SetEmpty(track, DEFAULT_MIX_DURATION);
        state.Clear(track);
    };
    reset(skeletonAnimation->State());
    if (ShouldSync()) reset(syncedSkeleton->State());
}

void AnimationsController::StopAnimationOnTrack(int track) {
    InitializeSkeleton();
    skeletonAnimation->State().Clear(track);
    if (ShouldSync()) syncedSkeleton->State().Clear(track);
}

void AnimationsController::SetToSetupPose() {
    InitializeSkeleton();
    skeletonAnimation->GetSkeleton().SetToSetup();
    if (ShouldSync()) syncedSkeleton->GetSkeleton().SetToSetup();
}

AnimationsController& AnimationsController::UpdateSkeleton(float seconds) {
    InitializeSkeleton();
    skeletonAnimation->Step(seconds);
    return *this;
}

// --- callbacks -------------------------------------------------------------------------------------------------------

AnimationsController& AnimationsController::SetOnComplete(Object* owner, AnimationCallback callback) {
    if (!currentAnimation) return *this;
    // Must come before the new subscription is stored, as it needs the old one to remove it.
    Unsubscribe();
    const Subscription added = currentAnimation->onComplete.Add(owner, std::move(callback));
    // Once interrupted, the entry can no longer report a completion to this callback.
    currentAnimation->onInterrupt.Add([added](TrackEntry& entry) { entry.onComplete.Remove(added); });
    latestCompleteSubscription = added;
    latestCompleteEntry = currentAnimation;
    return *this;
}

void AnimationsController::Unsubscribe() {
    // A subscription belongs to the entry it was made on. After a SetAnimation on another track
    // the entries differ, and the earlier one keeps its callback.
    if (currentAnimation && latestCompleteEntry == currentAnimation)
        currentAnimation->onComplete.Remove(latestCompleteSubscription);
}

AnimationsController& AnimationsController::SetOnInterrupt(Object* owner, AnimationCallback callback) {
    if (!currentAnimation) return *this;
    TrackEntry& entry = *currentAnimation;
    // Finds the record of an earlier callback on the same entry. That callback is taken off the
    // entry here, and its record is overwritten further down.
    const auto earlier = FindInterrupt(entry);
    if (earlier != latestInterruptSubscriptions.end()) entry.onInterrupt.Remove(earlier->subscription);

    // The record goes first: a callback that changes the scene must not be called again by that.
    entry.onInterrupt.Add(this, [this](TrackEntry& ended) { ClearInterrupt(ended); });
    // Copied, not moved, because the record needs the callback as well.
    const Subscription added = entry.onInterrupt.Add(owner, callback);
    // Completion ends the wait for an interruption: both the subscription and the record go, so
    // neither a later animation nor a scene change calls it.
    entry.onComplete.Add(this, [this, added](TrackEntry& ended) {
        ended.onInterrupt.Remove(added);
        ClearInterrupt(ended);
    });

    PendingInterrupt record{currentAnimation, owner, std::move(callback), added};
    // The iterator is still valid, since the subscriptions made above do not touch the list.
    if (earlier != latestInterruptSubscriptions.end())
        *earlier = std::move(record);
    else
        latestInterruptSubscriptions.push_back(std::move(record));
    return *this;
}

std::vector<AnimationsController::PendingInterrupt>::iterator AnimationsController::FindInterrupt(
    const TrackEntry& entry) {
    // Compares the entry itself, not its name: two runs of one animation are different entries
    // with separate records.
    return std::find_if(latestInterruptSubscriptions.begin(), latestInterruptSubscriptions.end(),
                        [&](const PendingInterrupt& record) { return record.entry.get() == &entry; });
}

void AnimationsController::ClearInterrupt(TrackEntry& entry) {
    const auto record = FindInterrupt(entry);
    if (record != latestInterruptSubscriptions.end()) latestInterruptSubscriptions.erase(record);
}

void AnimationsController::CallOnInterrupt() {
    const std::vector<PendingInterrupt> pending = latestInterruptSubscriptions;  // callbacks may change the list
    for (const PendingInterrupt& record : pending) {
        // An earlier callback in this loop may have ended this entry or destroyed the owner. The
        // copied record would not show the first, so the live list is asked again.
        if (FindInterrupt(*record.entry) == latestInterruptSubscriptions.end() || !record.owner) continue;
        // An exception from one callback is logged and the remaining ones still get their turn.
        try {
            record.callback(*record.entry);
        } catch (...) {
            LogListenerError();
        }
    }
}

void AnimationsController::AddEventHandleCallback(Object* owner, std::function<void(const std::string&)> callback) {
    InitializeSkeleton();
    skeletonAnimation->State().onEvent.Add(
        owner, [callback = std::move(callback)](TrackEntry&, const EventKey& event) { callback(event.name); });
}

void AnimationsController::RemoveEventHandleCallback(Object* owner) {
    InitializeSkeleton();
    skeletonAnimation->State().onEvent.Remove(owner);
}

// --- questions -------------------------------------------------------------------------------------------------------

bool AnimationsController::IsAnimationPlaying(int track, const std::string& name) {
    InitializeSkeleton();
    const EntryRef running = skeletonAnimation->State().Current(track);
    return running && !running->IsComplete() && running->AnimationName() == name;
}

std::string AnimationsController::GetCurrentAnimationName(int track) {
    InitializeSkeleton();
    const EntryRef running = skeletonAnimation->State().Current(track);
    return running ? running->AnimationName() : "";
}

float AnimationsController::GetAnimationDuration(const std::string& name) {
    return GetSkeletonAnimation().rig->Duration(name);
}

bool AnimationsController::AnimationExists(const std::string& name) {
    return GetSkeletonAnimation().rig->FindClip(name) != nullptr;
}

float AnimationsController::GetCurrentAnimationDuration() const {
    return currentAnimation ? currentAnimation->AnimationEnd() : 0;
}

float AnimationsController::GetCurrentAnimationTimeLeft() const {
    // Without a current animation both parts are 0, and so is the result.
    return GetCurrentAnimationDuration() - GetCurrentAnimationTimeElapsed();
}

float AnimationsController::GetCurrentAnimationTimeElapsed() const {
    return currentAnimation ? currentAnimation->AnimationTime() : 0;
}

int AnimationsController::GetAnimationElapsedTimePercentage() const {
    const float duration = GetCurrentAnimationDuration();
    // The fraction is cut off: 0.5 of 2 seconds gives 25, 1.99 of 2 gives 99. A duration of 0
    // gives 0 instead of a division by zero.
    return duration > 0 ? static_cast<int>(GetCurrentAnimationTimeElapsed() / duration * 100) : 0;
}

bool AnimationsController::IsMixing() const {
    return currentAnimation && currentAnimation->MixTime() < currentAnimation->MixDuration();
}

SkeletonAnimation& AnimationsController::GetSkeletonAnimation() {
    InitializeSkeleton();
    return *skeletonAnimation;
}

Ref<Rig> AnimationsController::GetSkeletonDataAsset() {
    return GetSkeletonAnimation().rig;
}

// --- look and speed --------------------------------------------------------------------------------------------------

void AnimationsController::SetSkin(const std::string& name) {
    InitializeSkeleton();
    // Kept even if the skeleton turns out not to have such a skin.
    currentSkin = name;
    // Wearing the same skin again would reset the pose for nothing.
    if (skeletonAnimation->GetSkeleton().SkinName() == name) return;
    const auto wear = [&](Skeleton& skeleton) {
        // The return to setup happens just when the skin was accepted, so an unknown name does not
        // disturb the pose.
        if (skeleton.SetSkin(name)) skeleton.SetToSetup();
    };
    wear(skeletonAnimation->GetSkeleton());
    // Does not ask ShouldSync: an inactive mirror gets the skin too and is dressed when it is
    // shown.
    if (syncedSkeleton) wear(syncedSkeleton->GetSkeleton());
}

void AnimationsController::SetColor(Color color) {
    GetSkeletonAnimation().SetColor(color);
}

// Names of slots that the skeleton lacks are skipped, so one list can serve different skeletons.
void AnimationsController::SetColor(Color color, const std::vector<std::string>& slots) {
    Skeleton& skeleton = GetSkeletonAnimation().GetSkeleton();
    for (const std::string& name : slots)
        if (const int slot = skeleton.FindSlot(name); slot >= 0) skeleton.SetSlotColor(slot, color);
}

void AnimationsController::SetAlpha(float alpha) {
    GetSkeletonAnimation().SetAlpha(Clamp01(alpha));
}
float AnimationsController::GetAlpha() {
    return GetSkeletonAnimation().GetAlpha();
}

void AnimationsController::SetMaskInteraction(MaskInteraction interaction) {
    if (auto* renderer = Get<SkeletonRenderer>()) renderer->mask = interaction;
}

void AnimationsController::PauseAnimations() {
    // The state's own scale, not the component's that SetTimeScale writes, so a pause does not
    // lose the chosen speed.
    GetSkeletonAnimation().State().timeScale = 0;
}
void AnimationsController::UnpauseAnimations() {
    GetSkeletonAnimation().State().timeScale = 1;
}
float AnimationsController::GetTimeScale() {
    return GetSkeletonAnimation().timeScale;
}

void AnimationsController::SetTimeScale(float value) {
    // Values outside 0 to 1 are cut: 2 becomes 1, so this can slow down or stop but not speed up.
    GetSkeletonAnimation().timeScale = Clamp01(value);
    if (syncedSkeleton) syncedSkeleton->timeScale = Clamp01(value);
}

void AnimationsController::SetCurrentTrackTimeScale(float value) {
    if (currentAnimation) currentAnimation->SetTimeScale(value);
    if (ShouldSync() && syncedAnimation) syncedAnimation->SetTimeScale(value);
}

float AnimationsController::GetGaitSpeed() {
    const Skeleton& skeleton = GetSkeletonAnimation().GetSkeleton();
    const Rig& rig = skeleton.GetRig();
    // Stays null without a current animation or when the rig has no clip of that name, such as
    // during an empty entry.
    const RigClip* clip = currentAnimation ? rig.FindClip(currentAnimation->AnimationName()) : nullptr;
    if (!clip) return 0;
    // A stretched clip takes its steps more slowly, a larger skeleton takes longer ones: speed 3,
    // stretch 1.5, size 1 and scale 0.5 give 3 / 1.5 * 1 * 0.5 = 1.
    return rig.animations[clip->animation].speed / clip->stretch * skeleton.Size() * object().WorldScale().x;
}

// --- sounds ----------------------------------------------------------------------------------------------------------

AnimationsController& AnimationsController::PlaySound(bool loop, const std::string& clip) {
    // The track number is the index into the sources: with two of them, tracks 0 and 1 have sound
    // and track 4 is silent.
    if (trackIndex < static_cast<int>(audioSources.size())) PlaySound(loop, *audioSources[trackIndex], clip);
    return *this;
}

AnimationsController& AnimationsController::PlaySound(bool loop, AudioSource& source, const std::string& clip) {
    // With prefix "cat" and animation "00jump" the name becomes "SN-cat00jump".
    const std::string name = clip.empty() ? "SN-" + soundsPrefix + animationName : clip;
    // Passing the start time lets the sound begin at the same point as an animation started
    // midway.
    AnimationSounds::Play(*this, name, loop, source, currentStartTime);
    return *this;
}

AudioSource* AnimationsController::GetAudioSource() const {
    return audioSources.empty() ? nullptr : audioSources.front().Get();
}

void AnimationsController::StopSounds() {
    for (Ref<AudioSource> source : audioSources) source->Stop();
}

void AnimationsController::StopSoundOnTrack(int track) {
    if (track < static_cast<int>(audioSources.size())) audioSources[track]->Stop();
}

void AnimationsController::Enabled() {
    // Subscribed just while enabled: a disabled controller does not call its pending interrupt
    // callbacks when a scene starts to load.
    ScenesManagement::OnStartLoadingScene().Add(this, &AnimationsController::CallOnInterrupt);
}

void AnimationsController::Disabled() {
    ScenesManagement::OnStartLoadingScene().Remove(this);
}

// Lists what is set from outside; entries, subscriptions and the current skin arise while running
// and are left out.
void AnimationsController::Fields(FieldList& f) {
    Component::Fields(f);
    f("audioSources", audioSources);
    f("soundsPrefix", soundsPrefix);
    f("ignoreSounds", ignoreSounds);
    f("syncedSkeleton", syncedSkeleton);
}

}  // namespace game
