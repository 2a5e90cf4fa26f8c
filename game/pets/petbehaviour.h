#pragma once
// What all pets share, in the rooms and on the map: who they are, their state, how they walk, how an activity takes
// them over and gives them back, and how the player picks them up.
//
// The object tree: petsContainer > holder > pet. SetParent moves the holder, walking and SetPosition the pet itself.
// A standing pet is a navigation obstacle, a walking one an agent; the two are never on together.
// Everybody changes a pet's state through SetState, which runs what the new state begins with. Only SetOnlyState and
// ChangeActionSequence store a state without that. BeginAction and EndAction alone say which activity it walks to or
// performs, to the pet and to the activity.
//
// At most one walk, one placement, one adjustment and one snap run at a time: starting one ends the one before.

#include <array>
#include <functional>
#include <initializer_list>
#include <limits>
#include <map>
#include <memory>
#include <string_view>

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/animation/animationsnames.h"
#include "game/animation/played.h"
#include "game/pets/dressupcharacter.h"

namespace engine {
class AudioSource;
class BoneFollower;
class Camera;
class NavAgent;
class NavObstacle;
class SkeletonAnimation;
class SortingGroup;
}  // namespace engine

namespace game {

class ActionControllerBase;
class BirthdayProgressionSO;
class HuskyRunController;
class PetDragController;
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

    engine::GameObject& GetTransform() override { return object(); }
    engine::Ref<AnimationsController> GetAnimControl() override;
    AnimationsController& Animations() const;
    SpecialPowerController* GetSpecialPowerController() override;
    engine::Ref<PetUiModule> GetUiModule() const;
    engine::Ref<PetDragController> GetDragController() const;
    engine::GameObject* GetPetContainer() const { return petsContainer.Get(); }
    engine::GameObject* GetSortingGroupTransform() const;
    engine::NavAgent& Agent() const;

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
    virtual bool NeedShouldBeActivated(PetState need) = 0;
    virtual bool CanPerformAction(PetState, PetState) { return true; }  // (activity's state, the state before it)

    // --- facing ------------------------------------------------------------------------------------------------------
    void SetRotation(Facing rotation) override;  // None changes nothing
    Facing GetRotationEnum() const override;
    engine::Vec3 GetRotation() const;
    void SetRotationToLookAt(engine::Vec3 position);  // Left when it is straight ahead
    engine::Event<Facing> onPetRotation;

    // --- walking (petbehaviour_movement.cpp) -------------------------------------------------------------------------
    void WalkToTarget(engine::Vec3 target);  // starts 0.1 s later, when the pet is no obstacle any more
    void CancelWalkCoroutine();
    void StopWalking(bool setToObstacle);
    void ResetState(bool setToObstacle);
    bool IsPetWalkingOrFlying() const { return isWalking || isFlying; }
    bool CanFly(engine::Vec3 target);
    // A stroll within the ranges (x: from, y: to); zero ranges stand for the walk bounds.
    void RandomizeWalkTarget(engine::Vec2 rangeX = engine::Vec2(0), engine::Vec2 rangeZ = engine::Vec2(0));
    virtual void PerformTeleport(float targetZ);
    virtual void WalkTargetReached() = 0;

    void SetPosition(engine::Vec3 position);  // the companion comes along
    void SetRandomPosition();
    void PlacePetToAvailableSpot();
    void CancelPlacement();

    // A straight move without the agent, at the agent's speed, or at 1 with the walk animation.
    void AnimateMovementToPosition(engine::Vec3 target, bool startWalkAnimation, PetState state,
                                   std::function<void()> onFinish);
    void CancelPositionAdjustment();
    void ExecuteAfterRepositionSequence();

    void SnapToAction(ActionControllerBase& activity);  // the arc onto an activity after a drop
    void CancelSnappingTween() { snappingTween.Cancel(); }
    virtual void ExecuteMidSnapActions(ActionControllerBase& activity) = 0;
    virtual void FinishSnapping(ActionControllerBase& activity) = 0;

    void SimulateJumpAnimation(float durationVertical, float durationHorizontal, engine::GameObject& bone,
                               engine::Vec3 target);
    void SimulateMovementInFixedDuration(float duration, engine::GameObject& target, bool followRotation);
    void SimulateMovementInFixedDuration(float duration, engine::Vec3 target, bool followRotation, engine::Vec3 euler);

    void CancelScriptedMoves();

    void SetToObstacle();
    void DisableObstacle();
    void ChangeAgentEnableState(bool on);
    void SetAgentAcceleration(float acceleration);
    void ResetAgent();

    // --- activities (petbehaviour_actions.cpp) -----------------------------------------------------------------------
    ActionControllerBase* GetCurrentActionController() const;
    PetState GetStateAfterWalking() const;  // the activity's; None without one
    bool IsStateAfterWalking(std::initializer_list<PetState> states) const;
    void SetWalkToAction(ActionControllerBase& activity);  // whatever else it was about ends
    void DebugSetWalkToAction(PetState state);
    void ChangeActionSequence(ActionControllerBase& activity);
    void ResumeAction(ActionControllerBase& activity);  // as if it had never left
    void PrepareAgentForAction(float stoppingDistance, bool changeAvoidanceType);
    void UpdateAgentDestination(engine::Vec3 position);
    float CalculateDistanceFromTarget() const;
    float CalculateDistanceFromTarget(engine::Vec3 position) const;
    bool EnsureTargetReachedIsCorrect(float tolerance);
    bool EnsureTargetReachedIsCorrect(engine::Vec3 position, float tolerance);
    void CancelActionAfterWalk(float distance, float tolerance);
    void CancelActionSequence();
    void CancelCurrentActionController();
    void ResetCurrentActionController();
    void ResetCurrentActionControllerMidAction();
    void ResetSpecialActionController();
    virtual void CancelAllActions(bool isPetMidAction);
    void ResetPetMidAction();
    virtual void SetToIdle(bool resetState);
    void OnActionFinish(OnActionFinishState finish);
    void FindAvailablePositionAfterSequence(OnActionFinishState finish) {
        FindAvailablePositionAfterSequence(-1.5f, 1.5f, finish);
    }
    void FindAvailablePositionAfterSequence(float from, float to, OnActionFinishState finish);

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
    virtual void ResetParent() = 0;

    // --- dress-up, companion, modes that take pets away --------------------------------------------------------------
    bool IsAvailableForDressup() override { return false; }
    void PrepareForDressUp(engine::Vec3, Facing) override {}
    void ReturnFromDressUp() override {}
    void ResetPreviewAttachments() override {}
    std::vector<std::string>* GetOriginAttachments() override { return &originAttachments; }
    std::vector<std::string>* GetPreviewAttachments() override { return nullptr; }
    std::shared_ptr<const engine::Skin> GetDefaultSkin() override { return defaultSkin; }
    void SetAttachments(std::vector<std::string> names);
    PetCompanionController* GetAttachedCompanion() override;
    void SetAttachedCompanion(CompanionBreed breed) override;
    void RemoveAttachedCompanion() override;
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
    void Walk();  // the frame's step of a walk
    void UpdateAnimationNames();
    bool ClearRecentPickUp();  // 0.7 s after it was put down
    void ComeToGround();       // it may have been flying, or up on a toy
    virtual bool AgreesToWalkTo(ActionControllerBase&) { return true; }  // else it says so

    Species species = Species::dog;
    Breed breed = Breed::retriever;
    Stage stage = Stage::Baby;
    int age = 0;

    // speeds in units per second
    float wanderingSpeed = 1.2f, walkingSpeed = 2, runningSpeed = 4, childRunningSpeed = 3;
    float speedModifier = 1.3f, accelerationModifier = 3;  // of zoomies
    float minDistanceToRun = 5;

    engine::Ref<engine::GameObject> kidAdultStageVisual;
    engine::Ref<engine::GameObject> collidersHolder, adultCol, childCol, petsContainer;
    engine::Ref<AnimationsController> petAnimationsController;
    engine::Ref<engine::AudioSource> petAudioSource;
    engine::Ref<PetDragController> petDragController;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::BoneFollower> boneFollower;
    std::vector<engine::Ref<engine::BoneFollower>> collidersBoneFollowers;  // on while it flies
    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::NavObstacle> obstacle;
    engine::Ref<SpecialPowerController> specialPower;
    engine::Ref<PetUiModule> petUiModule;
    engine::Ref<engine::Camera> mainCam;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;
    engine::Ref<PetCompanionController> companion;

    PetState currentState = PetState::Idling, prevState = PetState::Idling;
    AnimationsNames animNames;
    std::shared_ptr<const engine::Skin> defaultSkin;
    std::vector<std::string> originAttachments, previewAttachments;
    engine::Vec3 posBeforeBranchChange{0};

    bool isWalking = false, isFlying = false;
    bool wasRecentlyPickedUp = false;
    double lastPickUpTime = 0;

private:
    void BeginAction(ActionControllerBase& activity);  // which resets the one before
    void EndAction();
    engine::Routine WalkRoutine(engine::Vec3 target);
    engine::Routine PlacementRoutine();
    engine::Routine AdjustmentRoutine(engine::Vec3 target, bool startWalkAnimation, PetState state,
                                      std::function<void()> onFinish);
    void StartFlight(engine::Vec3 target);
    bool ShouldRun(engine::Vec3 target) const;
    void BeginWalk(engine::Vec3 target);
    void FaceWhereItWalks();
    void CheckIfStuck();
    void UpdateMoveAnimation();
    HuskyRunController* SnowballRun() const;  // null unless it is an adult husky in a scene with snow
    bool UpdateSnowball();
    void ReachTarget();
    void SnapAlongArc(ActionControllerBase& activity, engine::Vec3 target);
    void ArriveByTeleport(float targetZ);

    engine::Ref<ActionControllerBase> currentActionController;
    engine::RoutineSlot walkCoroutine, placementCoroutine, walkAdjustmentCoroutine;
    engine::Tween snappingTween;
    std::array<engine::Tween, 2> scriptedMoves;  // turning or rising, and moving
    engine::Vec3 actualTargetPosition{0}, lastPos{0};
    int walkAnimIndex = 1;  // 1 to 3
    float timeSinceLastFlip = 0;
    float agentAcceleration = 4;
    double flyStartTime = -std::numeric_limits<double>::infinity();
    float targetMovementSpeed = 0, currentMovementSpeed = 0;
    bool isStuck = false;
    int stuckCount = 0;
    float currentStuckTime = 0;
    std::map<Facing, engine::Vec3> collidersScales;
};

// Waits for an animation of the pet, see game/animation/played.h: true when it ran to its end and the pet is still in
// the activity in which it began it.
engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet);
engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet, std::string_view animation, int track = 0);

}  // namespace game
