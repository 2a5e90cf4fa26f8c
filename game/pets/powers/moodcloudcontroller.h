#pragma once
// The small cloud over the mood cat: a rainbow while it is happy, rain while it misses something, a night cap when it
// is sleepy, and now and then a pink one with hearts. It drifts after the cat.
//
// Tracks of the cloud: 0 floating, 1 mood, 2 raised or lowered, 3 pink. The cat shows its mood on its own track 8.

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "game/pets/specialpowercontroller.h"

namespace engine {
class AudioSource;
class ParticleSystem;
}  // namespace engine

namespace game {

class AnimationsController;
class RoomPetBehaviour;

// What the clouds of the rooms and the map have in common.
class MoodCloud : public SpecialPowerController {
public:
    ENGINE_NESTED_ENUM(CloudState, Happy, Sad, Sleepy)
    CloudState GetCloudState() const { return currentState; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual AnimationsController& Cat() const = 0;

    void SetToHappy();
    void SetToSad();
    void SetToSleepy();
    void ApplyNeedOffset();  // higher, out of the way of what the cat does
    void RemoveNeedOffset();
    void PlayHeartParticleSequence();
    void ResetHeartParticles();
    // Pulls it after the cat when it is too far behind; true when that took a noticeable part of the way.
    bool CatchUp();
    void Drift();

    float followSpeed = 1.5f;  // units per second
    float maxDistance = 0.8f;  // that it may lag behind
    engine::Ref<engine::ParticleSystem> heartParticles;
    engine::Ref<engine::GameObject> cloudTransform, followTransform;
    engine::Ref<AnimationsController> animControl;
    CloudState currentState = CloudState::Happy;

private:
    void ShowMood(CloudState state);

    engine::Ref<engine::GameObject> rainParticles;
    engine::Ref<engine::AudioSource> audioSource;
    float pinkCloudDuration = 6;  // seconds
    engine::Tween pinkCloudEnd;
};

class MoodCloudController : public MoodCloud {
public:
    void OnNeedBubbleAppear();
    void OnNeedBubbleDisappear();

    void SetAlpha(float alpha) override;
    void OnPetStateChanged(PetBehaviour& cat) override;
    void OnPetHandleAction(PetBehaviour& cat) override;
    void ResetSpecialActionController(PetBehaviour& cat) override;

    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    AnimationsController& Cat() const override;

private:
    void ChooseCorrectEmotion();
    bool IsPerformingActionWithOffset() const;
    void TryToPlayHeartParticles();

    engine::Ref<engine::GameObject> needBubble;
    engine::Ref<RoomPetBehaviour> pet;
    bool petStartedSequence = false;  // has begun with what it is about
};

class MapMoodCloudController : public MoodCloud {
public:
    void SetAlpha(float alpha) override;
    void OnPetStateChanged(PetBehaviour& cat) override;
    void ResetSpecialActionController(PetBehaviour& cat) override;

    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    AnimationsController& Cat() const override;

private:
    void ResetMoodCloud();
    void FadeIn();
    void FadeOut();

    engine::Ref<AnimationsController> petAnimControl;
    std::vector<PetState> actionsThatNeedOffset;
    engine::Tween fade;
};

// Tells the cloud when the cat's need bubble comes and goes.
class MoodCloudNeedBubbleEvents : public engine::Component {
public:
    void Enabled() override { onEnable(); }
    void Disabled() override { onDisable(); }
    void Fields(engine::FieldList& f) override;

private:
    engine::WiredEvent onEnable, onDisable;
};

}  // namespace game
