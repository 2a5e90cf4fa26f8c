#pragma once
// What all pets share, in the rooms and on the map: who they are, their state, how an activity takes them over and
// gives them back, and how the player picks them up. Where they go is a component of its own beside it, PetMovement.
//
// The object tree: petsContainer > holder > pet. SetParent moves the holder, PetMovement the pet itself.
// Everybody changes a pet's state through SetState, which runs what the new state begins with. Only SetOnlyState and
// ChangeActionSequence store a state without that. BeginAction and EndAction alone say which activity it walks to or
// performs, to the pet and to the activity.

#include <initializer_list>
#include <map>
#include <memory>
#include <string_view>

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/animation/animationsnames.h"
#include "game/animation/played.h"
#include "game/pets/dressupcharacter.h"
#include "game/records/petstate.h"

namespace engine {
class AudioSource;
class BoneFollower;
class SkeletonAnimation;
class SortingGroup;
}  // namespace engine

namespace game {

class ActionControllerBase;
class BirthdayProgressionSO;
class PetDragController;
class PetMovement;
class PetUiModule;

class PetBehaviour : public DressupCharacter {
public:
    // --- who it is ---------------------------------------------------------------------------------------------------
    Breed GetBreed() const override { return breed; }
    Species GetSpecies() const { return species; }
    Stage GetStage() const { return stage; }
    void SetStage(Stage newStage);
    int GetAge() const { return age; }  // birthdays had
    void SetAge(int birthdays) { age = birthdays; }
    bool IsAdult() const { return stage == Stage::Adult; }
    bool IsExtraSmallDog() const;
    std::string GetSkinName() const;  // "retrieverChild"
    float GetAgeAnimationAlpha() const;
    int GetStatByBreed(const std::string& stat) const;
    virtual bool IsTutorialFinished() const;
    const AnimationsNames& Names() const { return animNames; }

    engine::Ref<AnimationsController> GetAnimControl() override;
    AnimationsController& Animations() const;
    SpecialPowerController* GetSpecialPowerController() override;
    engine::Ref<PetUiModule> GetUiModule() const;
    engine::Ref<PetDragController> GetDragController() const;
    engine::GameObject* GetPetContainer() const { return petsContainer.Get(); }
    engine::GameObject* GetSortingGroupTransform() const;
    PetMovement& Movement() const;  // where it goes

    // --- state -------------------------------------------------------------------------------------------------------
    PetState GetCurrentState() const { return currentState; }
    PetState GetPrevState() const { return prevState; }
    bool IsState(std::initializer_list<PetState> states) const;
    bool WasState(std::initializer_list<PetState> states) const;
    virtual bool IsBusy() const;  // anything but idling and strolling
    virtual bool IsSad() const { return false; }
    virtual void SetState(PetState state) = 0;
    void SetOnlyState(PetState state);  // without what the state begins with
    virtual bool HasNeed() = 0;
    virtual bool NeedShouldBeActivated(PetState need) = 0;              // false while it asks for that
    virtual bool CanPerformAction(PetState, PetState) { return true; }  // (activity's state, the state before it)

    // --- facing ------------------------------------------------------------------------------------------------------
    void SetRotation(Facing rotation) override;  // None changes nothing
    Facing GetRotationEnum() const override;
    engine::Vec3 GetRotation() const;
    void SetRotationToLookAt(engine::Vec3 position);  // Left when it is straight ahead
    engine::Event<Facing> onPetRotation;

    // --- activities (petbehaviour_actions.cpp) -----------------------------------------------------------------------
    ActionControllerBase* GetCurrentActionController() const;
    PetState GetStateAfterWalking() const;  // the activity's; None without one
    bool IsStateAfterWalking(std::initializer_list<PetState> states) const;
    void SetWalkToAction(ActionControllerBase& activity);  // whatever else it was about ends
    void DebugSetWalkToAction(PetState state);
    void ChangeActionSequence(ActionControllerBase& activity);
    void ResumeAction(ActionControllerBase& activity);  // as if it had never left
    void SnapToAction(ActionControllerBase& activity);  // after a drop
    virtual void ExecuteMidSnapActions(ActionControllerBase& activity) = 0;
    virtual void FinishSnapping(ActionControllerBase& activity) = 0;
    virtual void WalkTargetReached() = 0;
    float CalculateDistanceFromTarget() const;
    bool EnsureTargetReachedIsCorrect(float tolerance);  // in units; else it gives up
    void CancelActionSequence();
    void CancelCurrentActionController();
    void ResetCurrentActionController();
    void ResetCurrentActionControllerMidAction();
    void ResetSpecialActionController();
    virtual void CancelAllActions(bool isPetMidAction);
    void ResetPetMidAction();
    virtual void SetToIdle(bool resetState);
    void OnActionFinish(OnActionFinishState finish);
    virtual float FreeItsMouth() { return 0; }  // drops what it carries; seconds that this takes

    // --- dragging (petbehaviour_actions.cpp) -------------------------------------------------------------------------
    bool CanDrag();
    virtual void OnPetPickUp();
    void OnPetDown(bool playRefuseAnimation);
    void PlayRefuseAnimation();

    // --- how it is shown ---------------------------------------------------------------------------------------------
    virtual void EnableUiModule();
    void DisableUiModule();
    void StartShining();  // if its breed is a magic one that always does
    void EnableSortingGroup();
    void DisableSortingGroup();
    void SetSortingGroupSortingOrder(int order);
    void ResetSortingOrder();
    void EnableBoneFollower(engine::SkeletonAnimation& skeleton, const std::string& bone);  // rides on it from now on
    void DisableBoneFollower();
    void SetParent(engine::GameObject& parent);
    bool IsDefaultParent() const;
    virtual void ResetParent() = 0;

    // --- dress-up, companion, modes that take pets away --------------------------------------------------------------
    bool IsAvailableForDressup() override { return false; }
    void PrepareForDressUp(engine::Vec3, Facing) override {}
    void ReturnFromDressUp() override {}
    void SetAttachedCompanion(CompanionBreed breed) override;
    virtual void MovePetFromScene(engine::Vec3 newPosition);
    virtual void ReturnPetToScene();

    virtual PetBehaviour* FindPetToPlayWith(float) { return nullptr; }
    virtual PetBehaviour* FindPetToInteractWith() = 0;
    virtual void HandleDirtActiveStateEvents(const std::string&) {}  // (event of its skeleton)

    void Created() override;  // overrides call these first
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

    float timeSinceLastInteractionWithPets = 15;
    static constexpr float INTERACTION_WITH_PETS_COOLDOWN = 45;

protected:
    void UpdateAnimationNames();
    void ReturnToContainer();
    virtual bool AgreesToWalkTo(ActionControllerBase&) { return true; }  // else it says so

    Species species = Species::dog;
    Breed breed = Breed::retriever;
    Stage stage = Stage::Baby;
    int age = 0;

    engine::Ref<engine::GameObject> kidAdultStageVisual;
    engine::Ref<engine::GameObject> collidersHolder, adultCol, childCol, petsContainer;
    engine::Ref<AnimationsController> petAnimationsController;
    engine::Ref<engine::AudioSource> petAudioSource;
    engine::Ref<PetDragController> petDragController;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::BoneFollower> boneFollower;
    engine::Ref<PetMovement> movement;
    engine::Ref<SpecialPowerController> specialPower;
    engine::Ref<PetUiModule> petUiModule;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;

    PetState currentState = PetState::Idling, prevState = PetState::Idling;
    AnimationsNames animNames;
    engine::Vec3 posBeforeBranchChange{0};

private:
    void ShowTurn();
    void BeginAction(ActionControllerBase& activity);  // which resets the one before
    void EndAction();
    void CancelActionAfterWalk(float distance, float tolerance);

    engine::Ref<ActionControllerBase> currentActionController;
    std::map<Facing, engine::Vec3> collidersScales;
};

// Waits for an animation of the pet, see game/animation/played.h: true when it ran to its end and the pet is still in
// the activity in which it began it.
engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet);
engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet, std::string_view animation, int track = 0);

}  // namespace game
