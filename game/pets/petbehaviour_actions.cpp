// How a pet is handed to an activity and back, and how the player picks it up.

#include <algorithm>
#include <limits>

#include "engine/core/log.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"
#include "game/shell/tutorialprogress.h"

namespace game {

using engine::Vec3;

namespace {
constexpr int kInHandOrder = 50;  // before all toys
}  // namespace

// --- the way to an activity ------------------------------------------------------------------------------------------

PetState PetBehaviour::GetStateAfterWalking() const {
    return currentActionController ? currentActionController->GetActionType() : PetState::None;
}

bool PetBehaviour::IsStateAfterWalking(std::initializer_list<PetState> states) const {
    // False without an activity even if None is among the states, although GetStateAfterWalking
    // gives None in that case.
    return currentActionController &&
           std::find(states.begin(), states.end(), currentActionController->GetActionType()) != states.end();
}

// Another activity is reset first, and since that clears the pointer, the assignment has to follow
// it. Beginning the same activity again skips the reset but still calls Admit.
void PetBehaviour::BeginAction(ActionControllerBase& activity) {
    if (currentActionController.Get() != &activity) ResetCurrentActionController();
    currentActionController = &activity;
    activity.Admit(*this);
}

// The activity forgets the pet while the pointer is still there to reach it. Without an activity
// this does nothing, so it may be called twice.
void PetBehaviour::EndAction() {
    if (currentActionController) currentActionController->Forget(*this);
    currentActionController = nullptr;
}

void PetBehaviour::SetWalkToAction(ActionControllerBase& activity) {
    if (currentActionController.Get() == &activity && IsBusy()) return;  // it is on its way, or there
    movement->CancelMoves();
    ResetCurrentActionController();  // it changes its mind
    // Stored without SetState because only the record is corrected here; the block below sees to
    // what is played.
    if (currentState == PetState::WalkingToAction) SetOnlyState(PetState::Idling);
    if (HasStarted() && !movement->IsPetWalkingOrFlying()) SetToIdle(false);  // what it plays would end the walk
    movement->PrepareAgentForAction(PetMovement::AGENT_STOPPING_DISTANCE, false);
    // By now the former activity has ended, so a pet that refuses is left without any.
    if (!AgreesToWalkTo(activity)) return;
    // The activity has to be current before the state changes, so that what WalkingToAction begins
    // with can find its goal.
    BeginAction(activity);
    SetState(PetState::WalkingToAction);
}

// Leaves prevState untouched, unlike SetOnlyState, so WasState still answers for the time before
// the change.
void PetBehaviour::ChangeActionSequence(ActionControllerBase& activity) {
    BeginAction(activity);
    currentState = PetState::WalkingToAction;
}

void PetBehaviour::ResumeAction(ActionControllerBase& activity) {
    BeginAction(activity);
    // Both states become the activity's own, so WasState shows no trace of an arrival. A pet
    // resumed in Sleeping has Sleeping as current and as previous state.
    currentState = prevState = activity.GetActionType();
}

void PetBehaviour::DebugSetWalkToAction(PetState state) {
    // The pet is freed before the activity is asked whether it has room. The reset also requests
    // Idling, the only state in which the refusal plays.
    ResetCurrentActionController();
    ResetPetMidAction();
    ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(state);
    if (activity && activity->CanPetBeAssigned())
        SetWalkToAction(*activity);
    else
        PlayRefuseAnimation();
}

void PetBehaviour::SnapToAction(ActionControllerBase& activity) {
    if (stage == Stage::Baby) {
        engine::LogError(engine::Format("[{}] cannot snap because stage is: {}", object().name, ToString(stage)));
        return;
    }
    // CancelActionSequence recognises a falling pet by this state, and a placement that is due
    // leaves such a pet alone.
    SetState(PetState::SnappingToAction);
    DisableUiModule();
    activity.OnSnapPetToAction(*this);
    BeginAction(activity);
    movement->SnapTo(activity);
}

// --- arrival ---------------------------------------------------------------------------------------------------------

float PetBehaviour::CalculateDistanceFromTarget() const {
    // The largest float exceeds every ordinary tolerance, so a pet without an activity never
    // counts as arrived.
    if (!currentActionController) return std::numeric_limits<float>::max();
    auto& self = const_cast<PetBehaviour&>(*this);  // the bed reserves the place that it names
    return engine::Distance(object().Position(), currentActionController->GetActionStartPosition(self));
}

bool PetBehaviour::EnsureTargetReachedIsCorrect(float tolerance) {
    float distance = currentActionController ? CalculateDistanceFromTarget() : 10000;
    // The limit itself still passes: a distance of 0.5 with a tolerance of 0.5 is an arrival.
    // After false the caller must not go on with the activity.
    if (currentActionController && distance <= tolerance) return true;
    CancelActionAfterWalk(distance, tolerance);
    return false;
}

void PetBehaviour::CancelActionAfterWalk(float distance, float tolerance) {
    // Kept for the last message, because CancelPetGoingToAction may change the state before that
    // is written.
    PetState state = currentState;
    if (currentActionController) {
        Log::Message(Log::FormatString("[{0}] target: {1} | [{2}] actual pos: {3}  | Magnitude: {4} (allowed <= {5})",
                                       {currentActionController->GetActionType(),
                                        currentActionController->GetActionStartPosition(*this), object().name,
                                        object().Position(), distance, tolerance}),
                     kRed, LogArea::Movement);
        currentActionController->CancelPetGoingToAction(this);
    }
    Log::Message(
        Log::FormatString("[{0}] for [{1}] was canceled since pet is not in the right position! Switching to idle...\n"
                          "Current magnitude: {2} (allowed <= {3})",
                          {state, object().name, distance, tolerance}),
        kRed, LogArea::Movement);
}

// --- giving up -------------------------------------------------------------------------------------------------------

void PetBehaviour::CancelActionSequence() {
    if (!currentActionController) return;
    Log::Message(
        Log::FormatString("Action {0} was canceled for {1}!", {currentActionController->GetActionType(), breed}), kRed);
    // Read before Idling replaces the state. A falling pet has its UI hidden and still hangs in
    // the air, so it also needs the end of a drop.
    const bool isFalling = currentState == PetState::SnappingToAction;
    movement->Stop();
    EndAction();
    SetState(PetState::Idling);
    if (!isFalling) return;
    EnableUiModule();
    OnPetDown(false);
}

// This and the next two differ in what the activity is told: cancelled on the way, reset, or reset
// in mid-action. If the activity has already let go of the pet during that call, EndAction finds
// no pointer and does nothing.
void PetBehaviour::CancelCurrentActionController() {
    if (currentActionController) currentActionController->CancelPetGoingToAction(this);
    EndAction();
}

void PetBehaviour::ResetCurrentActionController() {
    if (currentActionController) currentActionController->ResetActionController(*this);
    EndAction();
}

void PetBehaviour::ResetCurrentActionControllerMidAction() {
    if (currentActionController) currentActionController->ResetActionControllerMidAction(*this);
    EndAction();
}

void PetBehaviour::ResetSpecialActionController() {
    if (specialPower) specialPower->ResetSpecialActionController(*this);
}

void PetBehaviour::CancelAllActions(bool isPetMidAction) {
    ResetSpecialActionController();
    if (isPetMidAction)
        ResetCurrentActionControllerMidAction();
    else
        ResetCurrentActionController();
    movement->Stop();
    // Callbacks of the interrupted animation are dropped before SetToIdle starts another.
    petAnimationsController->Unsubscribe();
    ResetParent();
    DisableBoneFollower();
    EnableUiModule();
    // The state stays as it was, so the caller has to set the next one, as OnPetPickUp does.
    SetToIdle(false);
}

// Ends the activity without asking it to reset, so callers who need that do it first. The pet
// comes to the ground before a free spot is sought, and leaves its activity before Idling begins.
void PetBehaviour::ResetPetMidAction() {
    movement->CancelMoves();
    movement->ComeToGround();
    movement->PlacePetToAvailableSpot();
    EndAction();
    ResetParent();
    EnableUiModule();
    EnableSortingGroup();
    DisableBoneFollower();
    SetState(PetState::Idling);
}

void PetBehaviour::SetToIdle(bool resetState) {
    // The walk goes first, because a pet still walking would put its walk animation back on track
    // 0. Whatever Idling starts on that track is then replaced by idle1.
    movement->StopWalking(true);
    if (resetState) SetState(PetState::Idling);
    petAnimationsController->SetAnimation(animNames.idle.idle1, 0).SetLoop(true);
}

// --- the way back ----------------------------------------------------------------------------------------------------

void PetBehaviour::OnActionFinish(OnActionFinishState finish) {
    ResetParent();
    EnableUiModule();
    EnableSortingGroup();
    DisableBoneFollower();
    // The pet is back under its usual parent and shown normally before the activity lets go, and
    // only then is a place sought for it.
    EndAction();
    movement->FindAvailablePositionAfterSequence(finish);
}

engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet) {
    if (!pet) co_return false;
    // Remembered before the wait, to be compared after it. No activity before and none after also
    // counts as the same. The pet is tested again after the wait because it may have been
    // destroyed meanwhile.
    const engine::Ref activity = pet->GetCurrentActionController();
    const engine::Ref animations = pet->GetAnimControl();
    const bool ended = co_await Played(animations);
    co_return (ended && pet && pet->GetCurrentActionController() == activity.Get());
}

engine::RoutineOf<bool> Played(engine::Ref<PetBehaviour> pet, std::string_view animation, int track) {
    // This overload is an ordinary function, so the animation starts at the call itself and only
    // the wait is a routine.
    if (pet) pet->Animations().SetAnimation(std::string(animation), track);
    return Played(pet);
}

// --- in the player's hand --------------------------------------------------------------------------------------------

bool PetBehaviour::CanDrag() {
    if (currentState == PetState::TreeSlide) return false;
    bool wakesUp = petUiModule->WakeUpButtonEnabled();
    // During the tutorial only the sleep timer and the wake-up button decide; the activity is not
    // asked.
    if (!TutorialProgress::IsFinished()) return !petUiModule->IsSleepTimerActive() && !wakesUp;
    if (currentActionController && !currentActionController->CanPetBeLifted()) return false;
    // A pet whose activity is sleeping stays put while the wake-up button is on. In any other
    // activity the button does not matter here.
    return GetStateAfterWalking() != PetState::Sleeping || !wakesUp;
}

void PetBehaviour::OnPetPickUp() {
    const Vec3 place = object().Position();  // the hand takes it from there
    CancelAllActions(true);
    // This grounds the pet and starts a placement. A pet at height 1.5 goes down to 0 and is put
    // back at 1.5 below, and the Dragged state then keeps the placement from moving it.
    ResetPetMidAction();
    adultCol->SetActive(false);
    childCol->SetActive(false);
    movement->LeaveFloor();
    object().SetPosition(place);
    SetState(PetState::Dragged);
    SetSortingGroupSortingOrder(kInHandOrder);
}

void PetBehaviour::OnPetDown(bool playRefuseAnimation) {
    ResetSortingOrder();
    // Idling comes before the other two steps: a placement skips a pet that is still Dragged, and
    // the refusal plays only in Idling.
    SetState(PetState::Idling);
    movement->PlacePetToAvailableSpot();
    if (playRefuseAnimation) PlayRefuseAnimation();
}

void PetBehaviour::PlayRefuseAnimation() {
    if (currentState != PetState::Idling) return;
    petAnimationsController->SetAnimation(animNames.sadEmotions.refuseAction, 0).SetOnComplete(this, [this] {
        SetToIdle(true);
    });
}

}  // namespace game
