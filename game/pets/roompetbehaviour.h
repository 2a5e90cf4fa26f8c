#pragma once
// A pet in one of the three rooms: it has needs, and lives by itself between the player's touches. Its egg, its sleep
// and its growth are components of their own beside it.
//
// At most one need is open; all others are locked at 1. The open need falls, becomes the current need when it is low,
// and shows its bubble; answering it fills it and opens another one. The frame's steps stand in order in Update.

#include <string>
#include <utility>
#include <vector>

#include "game/pets/petbehaviour.h"
#include "game/pets/petneed.h"

namespace engine {
class EyeConstraint;
class ParticleSystem;
}  // namespace engine

namespace game {

class BallsMachineData;
struct BirthdaySpot;
class PetGrowth;
class PetHatching;
class PetSleep;
struct PetData;

class RoomPetBehaviour : public PetBehaviour {
public:
    // --- the room's pets ---------------------------------------------------------------------------------------------
    static std::vector<engine::Ref<RoomPetBehaviour>>& PetsInRoom();
    template <class Action>
    static void ForEachPet(Action action) {  // which may add and remove pets
        for (auto& pet : std::vector(PetsInRoom()))
            if (pet) action(*pet);
    }
    static engine::Event<bool>& OnContentChanged();  // no pet needs anything, or one does
    static bool IsTutorialPet(Breed breed);
    static RoomPetBehaviour* GetPetWithNeed(PetState need);  // free, and waiting for it; null if there is none

    // --- its other components ----------------------------------------------------------------------------------------
    PetHatching& Hatching() const;
    PetSleep& Sleep() const;
    PetGrowth& Growth() const;

    // --- set-up, record, modes that take it away (roompet_setup.cpp) -------------------------------------------------
    PetData GetData();
    void ReturnToAction(bool randomizePos);
    void RemoveFromAction(bool allowToSetSleep);
    void PrepareForDecor() { decorEnabled = true; }
    bool IsInDecorMode() const { return decorEnabled; }
    bool IsInWardrobe() const { return dressUpEnabled; }
    void StayInEgg();
    void LeaveEgg();
    void WearOwnSkin(const std::string& skin);
    bool CameBackFromMiniGame() const;
    void CompleteArcadeAction();
    std::string GetMiniGameSkinName() const;
    bool IsDefaultParent() const;
    void SetAlpha(float alpha);
    void RandomizeUnlockedNeedValue();

    bool IsAvailableForDressup() override;
    void PrepareForDressUp(engine::Vec3 startPosition, Facing rotation) override;
    void ReturnFromDressUp() override;
    void ResetPreviewAttachments() override { previewAttachments = originAttachments; }
    std::vector<std::string>* GetPreviewAttachments() override { return &previewAttachments; }
    void MovePetFromScene(engine::Vec3 position) override;
    void ReturnPetToScene() override;
    void EnableUiModule() override;
    void ResetParent() override;

    // --- needs (roompet_needs.cpp) -----------------------------------------------------------------------------------
    void SetNextNeedStats(int needIndex);  // -1 chooses one
    void LockAllStats(const PetNeed* spared);
    void ChangeNeed();
    void CloseNeed();  // content until another one is opened
    void AskSpecificNeed(PetState need);
    void PerformNeedTagAction();  // the tap on its bubble
    bool CanPerformAction(PetState state, PetState beforeAction) override;
    bool HasActiveNeed() const;
    bool HasNeed() override;
    bool NeedShouldBeActivated(PetState need) override;
    PetNeed* GetNeed(PetState need);
    int GetNeedIndex(PetState need) const;  // -1 without one
    int GetCurrentNeedIndex() const;        // of the open need
    PetNeed* GetOpenNeed() const { return unlockedNeed; }
    PetNeed* GetCurrentNeed() { return currentNeed; }
    std::vector<PetNeed>& Needs() { return needs; }
    void SetState(PetState state) override;

    // --- answering a need (roompet_answer.cpp) -----------------------------------------------------------------------
    void WalkTargetReached() override;
    void IncreaseNeed();                 // the pet has arrived, or was dropped there
    void FinishNeedIncrease(bool skip);  // filled, paid, the next one chosen
    void ExecuteMidSnapActions(ActionControllerBase& activity) override;
    void FinishSnapping(ActionControllerBase& activity) override;
    void AfterSnappingActions(ActionControllerBase& activity);
    void PerformTeleport(float targetZ) override;
    void OnPetPickUp() override;
    void CancelAllActions(bool isMidAction) override;
    void ResetActions(bool resetState, bool allowToSetSleep);
    bool IsPerformingNeedAutonomously() const { return performingNeedAutonomously; }
    float GetTimeSinceLastAction() const { return timeSinceLastAction; }

    // --- at a birthday party -----------------------------------------------------------------------------------------
    void SetBirthdayEnabled(bool value) { birthdayEnabled = value; }
    bool IsBirthdayEnabled() const { return birthdayEnabled; }
    bool IsBusy() const override { return birthdayEnabled || PetBehaviour::IsBusy(); }
    void SetIgnoreGamePause(bool value) { ignoreGamePause = value; }
    BirthdaySpot* assignedBirthdaySpot = nullptr;  // only while the birthday that owns it runs

    // --- by itself (roompet_idle.cpp) --------------------------------------------------------------------------------
    void PlaySpecialIdleAnimation();
    void SetFeeling();
    void SetEmotion(bool enableSettingEmotion);
    void SetEmotion(const std::string& animation);
    void SetRandomHappyEmotion(bool resetTimer);
    PetBehaviour* FindPetToPlayWith(float radius) override;
    PetBehaviour* FindPetToInteractWith() override;
    void RemoveDirt();
    void HandleDirtActiveStateEvents(const std::string& event) override;
    void StayContent() { timeSinceLastNeed = 0; }  // a pet that is being looked after
    engine::ParticleSystem* GetHeartParticles() const;
    bool HasMiniBall() const;
    bool WantsToDropMiniBall() const;
    float GetMiniBallDropDuration() const { return 0.668f; }
    void ResetCloseUpTimer() { timeSinceLastCloseUp = 0; }
    void SetMaxTimeSinceLastCloseUp() { timeSinceLastCloseUp = CLOSE_UP_COOLDOWN; }

    // --- hooks of the first pets' tutorials --------------------------------------------------------------------------
    virtual void SetTappingLearned() {}
    virtual void ActivatePettingTutorialHand() {}
    virtual void DisableTutorialHands() {}
    virtual void SetDraggingLearned() {}

    // --- for the test tools (roompet_test.cpp) -----------------------------------------------------------------------
    static void TestForceHatch();
    static void TestEndSleep();
    void TestWakeupFromSleep();
    static void TestRandomizeWalk();
    static void TestAskNeed();
    static void TestAskSpecificNeed(int needIndex);
    static void TestRemoveNeeds();
    static void TestIncreaseAge();
    static void TestSetToChild();
    static void TestSetToAdult();
    static void TestSetAgeAlpha(float alpha);
    static void TestSetPetScale(float scaleAlpha);
    static void TestSetPetsToGrown();

    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    bool AgreesToWalkTo(ActionControllerBase& activity) override;
    void GrowUpAfterTutorial();  // what the ends of all tutorials share

private:
    static constexpr int MAX_NEEDS_FOR_MANDATORY_SLEEP = 8;
    static constexpr float SLEEPY_ANIMATION_FREQUENCY = 15, TIME_FOR_UNHAPPY_STATE = 15;
    static constexpr float IDLE_ACTION_COOLDOWN = 20, WALKING_COOLDOWN = 10, CLOSE_UP_COOLDOWN = 150;
    static constexpr float SPECIAL_ACTION_COOLDOWN = 25;

    void TakeTimeAway(float seconds);
    void AdvanceTimers(float seconds);
    void Save();
    void HideForDecor();
    void LoadRecord(const PetData& data);
    void SetUpNewPet();
    bool ReturnFromMiniGame();  // false: this pet did not come back from one

    void SetCurrentNeed();
    void ShowCurrentNeed();
    void DecreaseNeedsValues();
    bool CanPerformActionAutonomously();
    PetState GetNextNeed() const;
    PetState SelectNeedRandomly() const;
    void PrepareNeed(PetNeed& need, float passedTime, bool restoring);
    void Open(PetNeed& need);
    void OpenNeedIfAllAreLocked();
    void ExecuteState();

    bool ArriveProperly();
    bool NeedsFreeMouth() const;
    engine::Routine AnswerRoutine();
    void HandleAction();
    void WakeUp();
    void DropMiniBall(bool returnToIdle);

    void ChooseIdleAction();
    void PlayIdleAnimation();
    void PlaySadIdleAnimation();
    void ShowSleepiness();
    void ShowMood(const std::string& animation);
    void LoopIdle();
    bool StartSpecialActionSequence();
    void StartWalkingSequence();
    void AdvanceIdleTimers();
    void ChooseActivity();
    void SetEyesTarget();
    void MovePetsThatAreTooClose();
    void UpdateDirt();
    void PerformDragging();

    // needs
    std::vector<PetNeed> needs;
    PetNeed* unlockedNeed = nullptr;  // the open one; the list never changes after it was read
    PetNeed* currentNeed = nullptr;   // the open one while its bubble may show
    float timeSinceLastNeed = 0;
    float timeSinceLastAction = 0;
    bool performingNeedAutonomously = false;
    engine::Tween needTapRetry;  // a tap that waits for a gift box that has just been opened
    engine::Ref<BallsMachineData> ballsMachineData;
    engine::Tween miniBallDropDelay;

    engine::Ref<PetHatching> hatching;
    engine::Ref<PetSleep> sleep;
    engine::Ref<PetGrowth> growth;

    // by itself; ranges in seconds
    engine::Ref<engine::EyeConstraint> eyeConstraint;
    engine::Ref<engine::GameObject> cameraEyesTarget, eyesTargetInFront;
    engine::Ref<engine::ParticleSystem> heartParticles;
    engine::Vec2 idleAnimationsFrequencyRange{4, 9}, happyEmotionFrequencyRange{5, 10};
    engine::Vec2 sadIdleAnimationFrequencyRange{15, 20};
    float timeSinceLastIdleAction = 0, timeSinceLastWalking = 0, timeSinceLastCloseUp = 0,
          timeSinceLastSpecialAction = 0;
    float timeSinceLastIdleAnimation = 15, currentIdleAnimationWaitTime = 0;
    float timeSinceLastSadIdleAnimation = 30, sadIdleAnimationCurrentWaitTime = 0;
    float timeSinceLastSleepyAnimation = 30;
    float timeSinceLastHappyEmotion = 5, happyEmotionCurrentWaitTime = 0;
    bool dirt1Set = false, dirt2Set = false, dirt3Set = false;

    // modes that hold it
    float arcadeCameraX = 0;  // the camera's x when it comes back from a minigame
    bool birthdayEnabled = false, ignoreGamePause = false, dressUpEnabled = false, decorEnabled = false;
    double branchEnterTime = 0;  // device seconds
    bool initialized = false;
};

}  // namespace game
