#pragma once
// How a hatched room pet feels and shows it, and what it does by itself while nobody wants anything of it: idle
// animations, walks, its power, toys, looking at things. Here, too, is how dirty it looks.

#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/records/identities.h"

namespace engine {
class EyeConstraint;
class ParticleSystem;
}  // namespace engine

namespace game {

class RoomPetBehaviour;

class PetMood : public engine::Component {
public:
    // --- feelings ----------------------------------------------------------------------------------------------------
    bool IsSad() const { return feeling == Feeling::Sad; }
    void UpdateFeeling();                                                  // the frame's step
    void GrowImpatient();                                                  // the same, while it shows a need
    void StayContent(float seconds = 0) { timeSinceLastNeed = -seconds; }  // it is being looked after
    void CheerUp();
    void AllowEmotion() { canSetEmotion = true; }
    void SetEmotion(bool enableSettingEmotion);
    void PlayEmotion(const std::string& animation);  // a face for a moment
    void SetRandomHappyEmotion();
    void SetRandomSadEmotion();
    engine::ParticleSystem* GetHeartParticles() const;

    // --- by itself ---------------------------------------------------------------------------------------------------
    void ChooseIdleAction();  // the frame's step
    void LoopIdle();
    void PlaySpecialIdleAnimation();
    void ResetCloseUpTimer() { timeSinceLastCloseUp = 0; }
    void SetMaxTimeSinceLastCloseUp() { timeSinceLastCloseUp = CLOSE_UP_COOLDOWN; }
    void SetEyesTarget();

    // --- dirt --------------------------------------------------------------------------------------------------------
    void UpdateDirt();  // the frame's step
    void RemoveDirt();
    void HandleDirtEvent(const std::string& event);  // of its skeleton

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float SLEEPY_ANIMATION_FREQUENCY = 15, TIME_FOR_UNHAPPY_STATE = 15;
    static constexpr float IDLE_ACTION_COOLDOWN = 20, WALKING_COOLDOWN = 10, CLOSE_UP_COOLDOWN = 150;
    static constexpr float SPECIAL_ACTION_COOLDOWN = 25;

    void ShowSleepiness();
    void PlayIdleAnimation();
    void PlaySadIdleAnimation();
    void AdvanceTimers();
    void ChooseActivity();
    void StartWalkingSequence();
    bool StartSpecialActionSequence();

    engine::Ref<RoomPetBehaviour> petBehaviour;
    engine::Ref<engine::EyeConstraint> eyeConstraint;
    engine::Ref<engine::GameObject> cameraEyesTarget, eyesTargetInFront;
    engine::Ref<engine::ParticleSystem> heartParticles;

    // seconds
    engine::Vec2 idleAnimationsFrequencyRange{4, 9}, sadIdleAnimationFrequencyRange{15, 20};
    float timeSinceLastNeed = 0;
    float timeSinceLastIdleAction = 0, timeSinceLastWalking = 0, timeSinceLastCloseUp = 0,
          timeSinceLastSpecialAction = 0;
    float timeSinceLastIdleAnimation = 15, currentIdleAnimationWaitTime = 0;
    float timeSinceLastSadIdleAnimation = 30, sadIdleAnimationCurrentWaitTime = 0;
    float timeSinceLastSleepyAnimation = 30;

    Feeling feeling = Feeling::Happy;
    bool canSetEmotion = true;
    int dirt = 0;  // 0 clean, 3 dirtiest
};

}  // namespace game
