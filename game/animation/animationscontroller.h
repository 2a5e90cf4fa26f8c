#pragma once
// Plays the animations of a skeleton in the scene. Every pet, toy and room object has one beside its skeleton.
//
//   controller->SetAnimation(names.idle.GetRandom(), 0).SetLoop(true);
//   controller->SetAnimation("00jump", 0).SetOnComplete(this, [this] { Land(); });
//   controller->SetAnimation("00sleep", 0).SetOnInterrupt(this, [this] { LeaveBed(); }).SetOnComplete(this, ...);
//
// Tracks are layers: the two digits in an animation's name say on which one it is played. 0 is the whole body, 1 short
// overlays, 2 emotions and accessories, 3 conditions, 4 blinking and dirt, 5 boosts, 6 age, 7 baby things, 8 mood,
// 9 special powers, 10 turning round, 11 hopping aside.
//
// The current entry is the one chosen by the latest SetAnimation; chained calls act on it.
// - SetAnimation keeps what runs already: the same name on the same track, not yet through, goes on untouched, with its
//   loop flag and callbacks. A looping animation counts as through after its first cycle; set again, it starts anew and
//   does not loop.
// - A completion callback belongs to its entry. It replaces only an earlier one of the same entry, runs at the end of
//   every cycle of a looping one, and is dropped when the entry is interrupted.
// - An interrupt callback runs when another animation takes the track or ResetTrack frees it, before that call returns;
//   it is dropped at the first completion. StopAnimationOnTrack and dontBlend end an entry without it: then, and for
//   all that still runs, it is called when the next scene starts to load.
// - A second skeleton may mirror this one, except while the latest animation was set on track 9.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/animation/animationcallback.h"

namespace engine {
class AudioSource;
class Rig;
class SkeletonAnimation;
struct EventKey;
}  // namespace engine

namespace game {

class AnimationsController : public engine::Component {
public:
    static constexpr float DEFAULT_MIX_DURATION = 0.25f;  // seconds
    static constexpr int NO_SYNC_TRACK = 9;

    // --- playing ---------------------------------------------------------------------------------------------------
    // Once through. dontBlend: no mix; the whole skeleton returns to its setup first and shows the new pose at once.
    AnimationsController& SetAnimation(const std::string& name, int track, bool dontBlend = false);
    AnimationsController& SetAnimation(const std::string& name, int track, float startTime, bool dontBlend = false);
    // After a mix back to rest.
    AnimationsController& SetAnimationWithPlaceholder(const std::string& name, int track);
    // From its start, over all that plays; the current entry stays the same.
    void PlayOnTop(const std::string& name, int track, const std::function<void(engine::TrackEntry&)>& prepare);
    AnimationsController& SetLoop(bool loop);
    AnimationsController& SetDuration(float seconds);  // of one pass; ignored unless above 0
    AnimationsController& SetStartTime(float seconds);
    void SetEmptyAnimation(int track, float mixDuration = DEFAULT_MIX_DURATION);
    void ResetTrack(int track);            // frees it at once; an interrupt
    void StopAnimationOnTrack(int track);  // frees it at once; nobody is told
    void SetToSetupPose();
    AnimationsController& UpdateSkeleton(float seconds = 0);  // 0: shows now what has been set

    // --- callbacks -------------------------------------------------------------------------------------------------
    AnimationsController& SetOnComplete(engine::Object* owner, AnimationCallback callback);
    AnimationsController& SetOnInterrupt(engine::Object* owner, AnimationCallback callback);
    void Unsubscribe();                              // the latest completion callback of the current entry
    void ClearInterrupt(engine::TrackEntry& entry);  // not called at a scene change any more
    void CallOnInterrupt();                          // all that are pending; done when a scene starts to load
    // Named events of all animations ("bite").
    void AddEventHandleCallback(engine::Object* owner, std::function<void(const std::string& event)> callback);
    void RemoveEventHandleCallback(engine::Object* owner);

    // --- questions -------------------------------------------------------------------------------------------------
    bool IsAnimationPlaying(int track, const std::string& name);
    std::string GetCurrentAnimationName(int track = 0);  // "" on a free track
    engine::EntryRef GetCurrentTrackEntry() const { return currentAnimation; }
    float GetAnimationDuration(const std::string& name);  // seconds; 0 if the skeleton lacks it
    bool AnimationExists(const std::string& name);
    float GetCurrentAnimationDuration() const;
    float GetCurrentAnimationTimeLeft() const;
    float GetCurrentAnimationTimeElapsed() const;
    int GetAnimationElapsedTimePercentage() const;
    bool IsMixing() const;
    engine::SkeletonAnimation& GetSkeletonAnimation();
    engine::Ref<engine::Rig> GetSkeletonDataAsset();

    // --- look and speed --------------------------------------------------------------------------------------------
    void SetSkin(const std::string& name);
    const std::string& GetSkinName() const { return currentSkin; }  // as it was last asked for
    void SetColor(engine::Color color);
    void SetColor(engine::Color color, const std::vector<std::string>& slots);
    void SetAlpha(float alpha);
    float GetAlpha();
    void SetMaskInteraction(engine::MaskInteraction interaction);
    void PauseAnimations();  // apart from the time scale, which stays as it is
    void UnpauseAnimations();
    float GetTimeScale();
    void SetTimeScale(float value);  // 0..1
    void SetCurrentTrackTimeScale(float value);
    // Of the current animation: the pace at which its paws do not slide over the ground, in units a second; 0 if it
    // goes nowhere.
    float GetGaitSpeed();

    // --- sounds ----------------------------------------------------------------------------------------------------
    // Of the current animation, from its start time, on the source of the current track. Nothing without such a source.
    AnimationsController& PlaySound(bool loop, const std::string& clip = "");
    AnimationsController& PlaySound(bool loop, engine::AudioSource& source, const std::string& clip = "");
    void StopSounds();
    void StopSoundOnTrack(int track);             // a looped one ends only so
    engine::AudioSource* GetAudioSource() const;  // the first one; null without any

    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    struct PendingInterrupt {
        engine::EntryRef entry;
        engine::Ref<engine::Object> owner;
        AnimationCallback callback;
        engine::Subscription subscription;  // of the callback, to the entry's interrupt
    };

    void InitializeSkeleton();
    bool ShouldSync() const;
    bool KeepRunning(const std::string& name, int track);
    void Play(const std::string& name, int track, float startTime, bool dontBlend);
    std::vector<PendingInterrupt>::iterator FindInterrupt(const engine::TrackEntry& entry);

    std::vector<engine::Ref<engine::AudioSource>> audioSources;  // by track; the first one also for sound events
    std::string soundsPrefix;                                    // between "SN-" and the animation's name
    bool ignoreSounds = false;                                   // no sounds from the animations' own events
    engine::Ref<engine::SkeletonAnimation> syncedSkeleton;

    engine::Ref<engine::SkeletonAnimation> skeletonAnimation;
    engine::EntryRef currentAnimation, syncedAnimation;
    engine::EntryRef latestCompleteEntry;
    engine::Subscription latestCompleteSubscription = 0;
    std::vector<PendingInterrupt> latestInterruptSubscriptions;  // at most one for each entry
    std::string animationName, currentSkin;
    float currentStartTime = 0;
    int trackIndex = 0;
};

}  // namespace game
