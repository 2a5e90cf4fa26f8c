#pragma once
// A pet in one of the three rooms: what it is about, and how it is served. Its egg, needs, mood, sleep and growth
// are components of their own beside it.
// The frame's steps stand in order in Update.

#include <string>
#include <utility>
#include <vector>

#include "game/pets/petbehaviour.h"

namespace game {

class BallsMachineData;
struct BirthdaySpot;
class PetGrowth;
class PetHatching;
class PetMood;
class PetNeeds;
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
    static inline engine::AppEvent<RoomPetBehaviour&> OnCameIn;  // it has its place in the room
    static bool IsTutorialPet(Breed breed);
    static RoomPetBehaviour* GetPetWithNeed(PetState need);  // free, and waiting for it; null if there is none

    // --- its other components ----------------------------------------------------------------------------------------
    PetHatching& Hatching() const;
    PetMood& Mood() const;
    PetNeeds& Needs() const;
    PetSleep& Sleep() const;
    PetGrowth& Growth() const;

    // --- set-up, record, modes that take it away (roompet_setup.cpp) -------------------------------------------------
    PetData GetData();
    void ReturnToAction(bool randomizePos);
    void RemoveFromAction(bool allowToSetSleep);
    bool IsInWardrobe() const { return dressUpEnabled; }
    void StayInEgg();
    void LeaveEgg();
    void WearOwnSkin(const std::string& skin);
    void SetAlpha(float alpha);

    bool IsAvailableForDressup() override;
    void PrepareForDressUp(engine::Vec3 startPosition, Facing rotation) override;
    void ReturnFromDressUp() override;
    void MovePetFromScene(engine::Vec3 position) override;
    void ReturnPetToScene() override;
    void EnableUiModule() override;
    void ResetParent() override;

    // --- its state (roompet_states.cpp) ------------------------------------------------------------------------------
    void SetState(PetState state) override;
    bool CanPerformAction(PetState state, PetState beforeAction) override;
    bool HasNeed() override;
    bool NeedShouldBeActivated(PetState need) override;

    // --- answering a need (roompet_answer.cpp) -----------------------------------------------------------------------
    void WalkTargetReached() override;
    void IncreaseNeed();                 // the pet has arrived, or was dropped there
    void FinishNeedIncrease(bool skip);  // filled, paid, the next one chosen
    void ExecuteMidSnapActions(ActionControllerBase& activity) override;
    void FinishSnapping(ActionControllerBase& activity) override;
    float FreeItsMouth() override;
    void OnPetPickUp() override;
    void CancelAllActions(bool isMidAction) override;
    void ResetActions(bool resetState, bool allowToSetSleep);
    float GetTimeSinceLastAction() const { return timeSinceLastAction; }

    // --- first times: a scene tells what was done, and the player's record keeps it ----------------------------------
    void SetActionCompletedStat(const std::string& actionName);  // once for dogs, cats and bunnies each
    bool WasActionCompletedBefore(const std::string& actionName) const;
    void SetXpIfFirstAction(const std::string& actionName);  // once for cats and bunnies together

    // --- at a birthday party -----------------------------------------------------------------------------------------
    void SetBirthdayEnabled(bool value) { birthdayEnabled = value; }
    bool IsBirthdayEnabled() const { return birthdayEnabled; }
    bool IsBusy() const override { return birthdayEnabled || PetBehaviour::IsBusy(); }
    void SetIgnoreGamePause(bool value) { ignoreGamePause = value; }
    BirthdaySpot* assignedBirthdaySpot = nullptr;  // only while the birthday that owns it runs

    // --- the others --------------------------------------------------------------------------------------------------
    PetBehaviour* FindPetToPlayWith(float radius) override;
    PetBehaviour* FindPetToInteractWith() override;

    bool IsSad() const override;
    void HandleDirtActiveStateEvents(const std::string& event) override;
    bool HasMiniBall() const;
    bool WantsToDropMiniBall() const;

    // --- hooks of the first pets' tutorials --------------------------------------------------------------------------
    virtual void SetTappingLearned() {}
    virtual void ActivatePettingTutorialHand() {}
    virtual void DisableTutorialHands() {}
    virtual void SetDraggingLearned() {}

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
    void TakeTimeAway(float seconds);
    void AdvanceTimers(float seconds);
    void Save();
    void LoadRecord(const PetData& data);
    void SetUpNewPet();

    void ExecuteState();

    bool ArriveProperly();
    bool NeedsFreeMouth() const;
    engine::Routine AnswerRoutine();
    void HandleAction();
    void WakeUp();
    void DropMiniBall(bool returnToIdle);

    void MovePetsThatAreTooClose();

    float timeSinceLastAction = 0;
    engine::Ref<BallsMachineData> ballsMachineData;

    engine::Ref<PetHatching> hatching;
    engine::Ref<PetMood> mood;
    engine::Ref<PetNeeds> needs;
    engine::Ref<PetSleep> sleep;
    engine::Ref<PetGrowth> growth;

    // modes that hold it
    bool birthdayEnabled = false, ignoreGamePause = false, dressUpEnabled = false;
    double branchEnterTime = 0;  // device seconds
    bool initialized = false;
};

}  // namespace game
