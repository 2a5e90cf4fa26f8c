#pragma once
// The twin of AnimationsController for skeletons on a canvas: shop cards, dress-up, minigame characters. It keeps
// running animations and drops completion callbacks by the same rules but is simpler: no mirrored skeleton, and nothing
// is called when the next scene starts to load.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/animation/animationcallback.h"

namespace engine {
class AudioSource;
class Skin;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class AnimationsControllerUI : public engine::Component {
public:
    static constexpr float DEFAULT_MIX_DURATION = 0.25f;  // seconds

    AnimationsControllerUI& SetAnimation(const std::string& name, int track, bool dontBlend = false);
    AnimationsControllerUI& SetAnimation(const std::string& name, int track, float startTime, bool dontBlend = false);
    AnimationsControllerUI& SetLoop(bool loop);
    AnimationsControllerUI& SetDuration(float seconds);
    void SetEmptyAnimation(int track, float mixDuration = DEFAULT_MIX_DURATION);
    void StopAnimationOnTrack(int track);
    void SetToSetupPose();
    engine::SkeletonAnimation& UpdateSkeleton();

    AnimationsControllerUI& SetOnComplete(engine::Object* owner, AnimationCallback callback);
    AnimationsControllerUI& SetOnInterrupt(engine::Object* owner, AnimationCallback callback);
    void AddEventHandleCallback(engine::Object* owner, std::function<void(const std::string& event)> callback);
    void RemoveEventHandleCallback(engine::Object* owner);

    bool IsAnimationPlaying(int track, const std::string& name);
    float GetAnimationDuration(const std::string& name);
    std::string GetCurrentAnimationName();  // on the current track
    bool IsMixing() const;
    engine::SkeletonAnimation& GetSkeletonGraphic();

    bool HasSkin(const std::string& name);
    void SetSkin(const std::string& name);
    std::string GetCurrentSkinName();         // "" without a skin
    void CopySkin(const engine::Skin& skin);  // adds its pictures to the worn skin
    void ResetSkin();                         // takes it off and mixes back to rest

    void PauseAnimations();
    void UnpauseAnimations();
    float GetTimeScale();
    void SetTimeScale(float value);  // 0..1

    AnimationsControllerUI& PlaySound(bool loop, const std::string& clip = "");
    AnimationsControllerUI& PlaySound(bool loop, engine::AudioSource& source, const std::string& clip = "");

    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    // A callback of the entry on which it was set.
    struct Listener {
        engine::EntryRef entry;
        engine::Subscription subscription = 0;
    };

    void InitializeSkeleton();
    bool IsHeard(const engine::TrackEntry& entry) const;
    bool KeepRunning(const std::string& name, int track);

    std::vector<engine::Ref<engine::AudioSource>> audioSources;  // by track; the first one also for sound events
    bool ignoreSounds = false;
    int heardCycles = 0;  // of a looping animation, before it goes on without a sound; 0: all
    engine::Ref<engine::SkeletonAnimation> skeletonGraphic;
    engine::EntryRef currentAnimation;
    Listener latestCompleteSubscription, latestInterruptSubscription;
    std::string animationName;
    int trackIndex = 0;
};

}  // namespace game
