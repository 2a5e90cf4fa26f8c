#pragma once
// A pet in one of the three rooms: it hatches, has needs, sleeps, grows, and lives by itself between the player's
// touches.
//
// At most one need is open; all others are locked at 1. The open need falls, becomes the current need when it is low,
// and shows its bubble; answering it fills it and opens another one. The frame's steps stand in order in Update.

#include <string>
#include <utility>
#include <vector>

#include "engine/skeleton/trackentry.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petneed.h"

namespace engine {
class EyeConstraint;
class ParticleSystem;
class Prefab;
}  // namespace engine

namespace services {
struct AdLocationKeyword;
}

namespace game {

class BallsMachineData;
struct BirthdaySpot;
class HatchCelebrationController;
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
    static void InitializeStaticLists();        // by the player controller, before any pet of the scene is created
    static void UpdateTimersBy(float seconds);  // time that passed without frames; never below 0
    static std::pair<std::string, std::string> GetMiniGamePetNameAndSkin();  // breed, skin; empty without pets
    static void SelectMiniGamePet(RoomPetBehaviour* pet);
    static void RemovePetFromArcade();
    static void ResetRoomPetActions();
    static void CheckForPetsWithoutNeeds();
    static bool AllPetsDoNotNeedAnything();
    static bool AllPetsAreSleeping();
    static bool IsAnyPetHatched();
    static bool IsTutorialPet(Breed breed);
    static RoomPetBehaviour* GetPetWithNeed(PetState need);  // free, and waiting for it; null if there is none

    // --- set-up, record, modes that take it away (roompet_setup.cpp) -------------------------------------------------
    PetData GetData();
    void ReturnToAction(bool randomizePos);
    void RemoveFromAction(bool allowToSetSleep);
    void PrepareForDecor() { decorEnabled = true; }
    void UpdateUITimers();
    bool CameBackFromMiniGame() const;
    void CompleteArcadeAction();
    std::string GetMiniGameSkinName() const;
    bool IsDefaultParent() const;
    void DisableAgent();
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
    void AskSpecificNeed(PetState need);
    void PerformNeedTagAction();  // the tap on its bubble
    bool CanPerformAction(PetState state, PetState beforeAction) override;
    bool HasActiveNeed() const;
    bool HasNeed() override;
    bool NeedShouldBeActivated(PetState need) override;
    PetNeed* GetNeed(PetState need);
    int GetNeedIndex(PetState need) const;  // -1 without one
    int GetCurrentNeedIndex() const;        // of the open need
    PetNeed* GetCurrentNeed() { return currentNeed; }
    bool IsCurrentNeedNull() const { return !currentNeed; }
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
    void CancelAllActions(bool isMidAction) override;
    void ResetActions(bool resetState, bool allowToSetSleep);
    bool IsActionControllerOfTypeNeed();
    bool CurrentActionIs(std::initializer_list<PetState> states) const;
    bool IsPerformingNeedAutonomously() const { return performingNeedAutonomously; }
    void SetIgnoreActionObjects(float duration);
    bool GetIgnoreActionObjects() const { return ignoreActionObjects; }
    void SetActionCompletedStat(const std::string& actionName);
    bool WasActionCompletedBefore(const std::string& actionName) const;
    virtual void SetXpIfFirstAction(const std::string& actionName);

    // --- hatching and sleeping (roompet_hatch.cpp, roompet_sleep.cpp) ------------------------------------------------
    void SetHatchConfirmed();
    void SetHatchTime(float time, float timeSinceSave) { curHatchTime = time - timeSinceSave; }
    float GetHatchTime() const { return curHatchTime; }
    float GetTotalHatchTime() const { return hatchTime; }
    float GetHatchProgress(float timeLeft) const;
    void ReduceHatchTimeForAd(float reduceBy);
    void ReduceHatchTime(bool completed);
    void ShowBabyVisual(bool shown) { babyStageVisual->SetActive(shown); }
    bool IsBabyVisualShown() const { return babyStageVisual->IsActive(); }
    void MovePetsFromHatchPos();
    void MakeSpaceForNewCradle() { PlacePetToAvailableSpot(); }

    bool SetToSleepIfNeeded();
    void SetBedPositionIndex(int index);
    int GetBedPositionIndex() const { return isInBed ? bedPositionIndex : -1; }  // as saved
    int GetReservedBedPlace() const { return bedPositionIndex; }                 // also on its way to the bed
    void ReserveBedPlace(int index);                                             // frees the one before
    void SetSleepTime(float sleepTime, float timeSinceSave);
    void FreeBed();
    float GetSleepTime() const;
    float GetSleepProgress();
    bool IsInBed() const { return isInBed; }
    void LeaveBed() { isInBed = false; }
    void OnPetPickUp() override;
    void ReduceSleepTimeForAd(float reduceBy);
    void ReduceSleepTime(bool completed);
    void ReduceSleepTimeBy(float seconds);
    void RepositionSleepingUI();

    // --- growing (roompet_growth.cpp) --------------------------------------------------------------------------------
    void UpdateAgeAlpha(bool skipAgeCheck, bool skipBirthdayCheck);
    void SetAge(float newAgeAlpha, int newAge);
    void SetAgeAlphaAnimation();
    void UpdatePetScale();
    void AnimatePetGrowth();
    void IncreaseAge();
    void SetAdultTransitionConfirmed(bool skipMaxAgeCheck);
    void StartBirthday();
    void SetBirthdayEnabled(bool value) { birthdayEnabled = value; }
    bool IsBirthdayEnabled() const { return birthdayEnabled; }
    void SetIgnoreGamePause(bool value) { ignoreGamePause = value; }
    bool HasReachedMaxAnimationAlpha() const;
    float GetAgeAlpha(bool ignoreAgeChanger) const override;
    BirthdaySpot* assignedBirthdaySpot = nullptr;  // only while the birthday that owns it runs

    // --- by itself (roompet_idle.cpp) --------------------------------------------------------------------------------
    void PlaySpecialIdleAnimation();
    void SetFeeling();
    void SetEmotion(bool enableSettingEmotion);
    void SetEmotion(const std::string& animation);
    void SetRandomHappyEmotion(bool resetTimer);
    void SetRandomSadEmotion(bool resetTimer);
    PetBehaviour* FindPetToPlayWith(float radius) override;
    PetBehaviour* FindPetToInteractWith() override;
    void RemoveDirt();
    void HandleDirtActiveStateEvents(const std::string& event) override;
    void StayContent() { timeSinceLastNeed = 0; }  // a pet that is being looked after
    engine::ParticleSystem* GetHeartParticles() const;
    bool HasMiniBall() const;
    bool WantsToDropMiniBall() const;
    float GetMiniBallDropDuration() const { return 0.668f; }
    bool UnSkippableAnimationPlaying() const;
    void ResetCloseUpTimer() { timeSinceLastCloseUp = 0; }
    void SetMaxTimeSinceLastCloseUp() { timeSinceLastCloseUp = CLOSE_UP_COOLDOWN; }
    float GetTimeSinceLastCloseUp() const { return timeSinceLastCloseUp; }

    // --- hooks of the first pets' tutorials --------------------------------------------------------------------------
    virtual void UpdateTutorial() {}
    virtual void SetTappingLearned() {}
    virtual void ActivatePettingTutorialHand() {}
    virtual void DisableTutorialHands() {}
    virtual void IncreaseTutorialStep() {}
    virtual void SetDraggingLearned() {}
    virtual bool CanSleepDuringTutorial() { return true; }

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
    void TestIgnoreAgeUpdate() { ageChangerActive = true; }

    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void GrowUpAfterTutorial();  // what the ends of all tutorials share

private:
    static constexpr int MAX_NEEDS_FOR_MANDATORY_SLEEP = 8;
    static constexpr int AGE_STEPS = 100;  // per second of growth
    static constexpr float SLEEPY_ANIMATION_FREQUENCY = 15, TIME_FOR_UNHAPPY_STATE = 15;
    static constexpr float IDLE_ACTION_COOLDOWN = 20, WALKING_COOLDOWN = 10, CLOSE_UP_COOLDOWN = 150;
    static constexpr float SPECIAL_ACTION_COOLDOWN = 25, STOP_GROWING_WITH_NO_ACTION_IN = 120, TUTORIAL_SLEEP_TIME = 5;

    void AdvanceTimers(float seconds);
    void Save();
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
    void ExecuteState();

    bool ArriveProperly();
    bool NeedsFreeMouth() const;
    engine::Routine AnswerRoutine();
    void HandleAction();
    void WakeUp();
    void DropMiniBall(bool returnToIdle);
    void SkipTimeForAd(float reduceBy, services::AdLocationKeyword location,
                       void (RoomPetBehaviour::*reduce)(bool completed));

    void Hatch();
    void BreakEgg();
    void UpdateStatesTimers();

    void SetAgeAlpha(float savedAgeAlpha);
    void HandleAgeDataUpdate(int savedAge);
    void SetAgeScale();
    void SetPetScale(float share);  // 0 smallest, 1 largest
    void OfferBirthday();
    void BecomeAdult();
    void ShowAge(float weight);
    void WearOwnSkin(const std::string& skin);
    void SetToChild();
    void SetToAdult();
    void ShowStage(Stage newStage);
    void TestSetAge(float alpha);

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
    bool ignoreActionObjects = false;
    engine::Tween needTapRetry;  // a tap that waits for a gift box that has just been opened
    engine::Ref<BallsMachineData> ballsMachineData;
    engine::Tween miniBallDropDelay;

    // hatching
    engine::Ref<AnimationsController> cradleAnimationsController;
    engine::Ref<engine::Prefab> hatchParticlesPrefab;
    engine::Ref<HatchCelebrationController> hatchCelebrationController;
    float hatchTime = 0, curHatchTime = 0;  // seconds: all, left
    bool hatchConfirmed = false;
    float timerSkipValue = 0;  // seconds that the ad on show will take off

    // sleeping
    int bedPositionIndex = -1;
    bool isInBed = false;
    float curSleepTime = 0, remainingStateTime = 0;

    // growing
    engine::Ref<engine::Prefab> transitionParticlesPrefab;
    int previousAgeStep = 0;
    bool adultTransitionConfirmed = false, birthdayEnabled = false;
    engine::EntryRef agingTrackEntry;
    bool ageChangerActive = false;
    float ageChangerAlpha = 0;

    // by itself; ranges in seconds
    engine::Ref<engine::EyeConstraint> eyeConstraint;
    engine::Ref<engine::GameObject> cameraEyesTarget, eyesTargetInFront;
    engine::Ref<engine::ParticleSystem> heartParticles;
    engine::Vec2 idleAnimationsFrequencyRange{4, 9}, happyEmotionFrequencyRange{5, 10};
    engine::Vec2 sadEmotionFrequencyRange{10, 15}, sadIdleAnimationFrequencyRange{15, 20};
    float timeSinceLastIdleAction = 0, timeSinceLastWalking = 0, timeSinceLastCloseUp = 0,
          timeSinceLastSpecialAction = 0;
    float timeSinceLastIdleAnimation = 15, currentIdleAnimationWaitTime = 0;
    float timeSinceLastSadIdleAnimation = 30, sadIdleAnimationCurrentWaitTime = 0;
    float timeSinceLastSleepyAnimation = 30;
    float timeSinceLastHappyEmotion = 5, happyEmotionCurrentWaitTime = 0;
    float timeSinceLastSadEmotion = 5, sadEmotionCurrentWaitTime = 0;
    bool dirt1Set = false, dirt2Set = false, dirt3Set = false;

    // modes that hold it
    float arcadeCameraX = 0;  // the camera's x when it comes back from a minigame
    bool ignoreGamePause = false, dressUpEnabled = false, decorEnabled = false;
    double branchEnterTime = 0;  // device seconds
    bool initialized = false;
};

}  // namespace game
