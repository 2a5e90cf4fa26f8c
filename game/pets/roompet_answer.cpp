// What happens when a pet has arrived at an activity: it takes its place, is served, pays and goes on.

#include <algorithm>

#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/tutorialprogress.h"

namespace game {

namespace {

constexpr float kInPlace = 0.01f;        // units
constexpr float kMiniBallDrop = 0.668f;  // seconds

// Builds the key under which a first time is saved: "eat" becomes "eat_completed". With the
// species in front it is kept per species, without it the key is shared.
std::string Completed(const std::string& action) {
    return action + "_completed";
}

}  // namespace

// --- arrival ---------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::WalkTargetReached() {
    // Any other walk had no purpose beyond the walk itself, so it ends in idling.
    if (!IsState({PetState::WalkingToAction, PetState::FrisbeeChasing})) {
        SetToIdle(true);
        movement->PlacePetToAvailableSpot();  // not inside others: a sad one stays there
        return;
    }
    // After false there is nothing left to do here: either the place was wrong, or the movement
    // that brings the pet in calls IncreaseNeed itself.
    if (GetCurrentActionController() && !ArriveProperly()) return;
    if (auto* activity = GetCurrentActionController()) SetState(activity->GetActionType());
    if (currentState == PetState::Sleeping)
        HandleAction();  // the bed plays its own jump in
    else
        IncreaseNeed();
}

// False when it came to the wrong place, or is still brought to the right one.
bool RoomPetBehaviour::ArriveProperly() {
    ActionControllerBase& activity = *GetCurrentActionController();
    const ActionControllerBase::Rules& rules = activity.GetRules();
    // A limit of zero or less switches this check off. It comes before the pet is moved in, so one
    // that ended up too far away is not pulled across the room.
    if (rules.arriveWithin > 0 && !EnsureTargetReachedIsCorrect(rules.arriveWithin)) return false;
    if (!rules.movesPetIn || CalculateDistanceFromTarget() <= kInPlace) return true;
    engine::Vec3 place = activity.GetActionStartPosition(*this);
    // WalkTargetReached stops after the false below and does not set the state, and IncreaseNeed
    // depends on it when the movement ends.
    SetState(activity.GetActionType());
    movement->AnimateMovementToPosition(place, false, PetState::None, [this] { IncreaseNeed(); });
    return false;
}

// --- being served ----------------------------------------------------------------------------------------------------

void RoomPetBehaviour::IncreaseNeed() {
    // Babies are not served at all; the rest of the answer runs as a routine because it may have
    // to wait for a ball to drop.
    if (stage != Stage::Baby) Start(AnswerRoutine());
}

engine::Routine RoomPetBehaviour::AnswerRoutine() {
    mood->UpdateFeeling();
    mood->SetEmotion(false);
    if (HasMiniBall() && NeedsFreeMouth()) {
        // During the 0.668 seconds of the drop the pet can be picked up or sent elsewhere. State
        // and activity are both compared afterwards, since the same state could by then belong to
        // a different activity.
        PetState state = currentState;
        engine::Ref<ActionControllerBase> activity = GetCurrentActionController();
        float drop = FreeItsMouth();
        co_await engine::Seconds(drop);
        if (state != currentState || activity.Get() != GetCurrentActionController())
            co_return;  // it is about something else by now
    }
    HandleAction();
    // The action may have ended at once or sent the pet back to idling, and then no need counts as
    // answered. A power that runs without an activity also stops here.
    if (!GetCurrentActionController() || currentState == PetState::Idling) co_return;
    mood->StayContent();
    needs->Answered();
    if (!needs->GetNeed(currentState)) co_return;
    // Sleep takes time: the pet lies down and gets a button to wake it, and its need is filled
    // only when FinishNeedIncrease is called later. Other needs are filled right below.
    if (currentState == PetState::Sleeping) {
        sleep->LieDown();
        movement->DisableObstacle();
        petUiModule->EnableWakeUpButton();
    }
    if (dressUpEnabled) co_return;
    if (currentState == PetState::Sleeping)
        EnableUiModule();
    else
        FinishNeedIncrease(true);
}

bool RoomPetBehaviour::NeedsFreeMouth() const {
    // An activity decides by its own rules, even against the powers; the two states below count
    // only when there is none.
    if (auto* activity = GetCurrentActionController()) return activity->GetRules().petsDropBall;
    return IsState({PetState::Multiplied, PetState::Portal});  // powers
}

void RoomPetBehaviour::HandleAction() {
    // The power hears of each action, also those of activities. It runs its own sequence further
    // down only when there is no activity and its state is the current one.
    if (specialPower) specialPower->OnPetHandleAction(*this);
    // UpdateAgeAlpha lets the pet grow only while this is small, so each action keeps it growing
    // for a while longer.
    timeSinceLastAction = 0;
    ActionControllerBase* activity = GetCurrentActionController();
    if (activity) activity->onBegin.Raise();
    if (activity)
        activity->ExecuteActionSequence(*this);
    else if (specialPower && specialPower->GetSpecialActionState() == currentState)
        specialPower->ExecuteSequence(*this);
    else if (currentState == PetState::Idling)
        mood->LoopIdle();
    else if (currentState == PetState::Walking)
        SetState(PetState::Idling);
    // Gets the state as the action left it: a pet that was walking without an activity is reported
    // as idling.
    if (companion) companion->OnHandleAction(currentState);
}

void RoomPetBehaviour::FinishNeedIncrease(bool skip) {
    petUiModule->DisableWakeUpButton();
    // Both needs are looked up before anything is filled, because the coins and the choice of the
    // next need depend on what was open at the start.
    PetNeed *need = needs->GetNeed(currentState), *open = needs->GetOpenNeed();
    bool wasSleeping = need && need->GetNeedType() == PetState::Sleeping;
    if (need) need->SetValue(1);
    if (wasSleeping) petUiModule->ResetPosition();
    if (auto* activity = GetCurrentActionController(); activity && object().IsActiveInHierarchy())
        activity->DropCoins(open && open->GetNeedType() == activity->GetActionType());
    // While the pet is being put back in position after an action, what it was served stands in
    // prevState.
    PetState answered = currentState == PetState::AfterActionAdjustingPos ? prevState : currentState;
    // An open need moves on only if it was the one served: a bath does not clear a wish to sleep.
    if (skip && open && open->GetNeedType() == answered) needs->SetNextNeedStats(-1);
    // Raised only when no pet in the room has a current need any more; empty places in the list
    // are passed over.
    if (std::ranges::none_of(PetsInRoom(), [](auto& pet) { return pet && pet->needs->GetCurrentNeed(); }))
        PetNeeds::OnContentChanged().Raise(true);
    if (breed == Breed::moodiCat) ResetSpecialActionController();
    if (wasSleeping)
        WakeUp();
    else if (currentState != PetState::AfterActionAdjustingPos &&
             !ActionControllerBase::GetSpecificAction(currentState))
        SetState(PetState::Idling);
}

void RoomPetBehaviour::WakeUp() {
    DisableUiModule();
    BedController::The().JumpOutOfBedAndFinishSleeping(*this);
}

// --- first times -----------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetActionCompletedStat(const std::string& actionName) {
    SavedStats::MarkFirst(Completed(ToString(species) + "_" + actionName));
}

bool RoomPetBehaviour::WasActionCompletedBefore(const std::string& actionName) const {
    return SavedStats::GetStat(Completed(ToString(species) + "_" + actionName)) != 0;
}

void RoomPetBehaviour::SetXpIfFirstAction(const std::string& actionName) {
    // This key has no species in it, so whichever species other than dogs comes first sets it for
    // the rest.
    if (species != Species::dog) SavedStats::MarkFirst(Completed(actionName));
}

// --- dropped onto an activity ----------------------------------------------------------------------------------------

void RoomPetBehaviour::ExecuteMidSnapActions(ActionControllerBase& activity) {
    if (auto* bed = dynamic_cast<BedController*>(&activity)) bed->ExecuteMidSnapAction(*this);
}

void RoomPetBehaviour::FinishSnapping(ActionControllerBase& activity) {
    if (auto* bed = dynamic_cast<BedController*>(&activity)) {
        // The bed takes over from here and IncreaseNeed is not called. For other activities the
        // state must be set before IncreaseNeed, which reads it.
        SetOnlyState(PetState::Sleeping);
        bed->LieDown(*this);
        return;
    }
    ResetSortingOrder();  // no longer in the hand
    EnableUiModule();
    SetState(activity.GetActionType());
    IncreaseNeed();
}

// --- giving up -------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::OnPetPickUp() {
    // The state, and below it the rolling, are looked at before the base class handles the
    // pick-up, which may end both.
    if (currentState == PetState::Sleeping) sleep->FreeBed();
    const bool wasRolling = breed == Breed::huskyDog && HuskyRunController::The().IsRolling();
    PetBehaviour::OnPetPickUp();
    if (wasRolling) HuskyRunController::The().ConvertToDrag();
    SetDraggingLearned();
}

void RoomPetBehaviour::CancelAllActions(bool isMidAction) {
    // During the tutorial a bath that is broken off still counts as done. This has to happen while
    // the activity is still set, since FinishNeedIncrease pays the coins through it.
    if (currentState == PetState::Bathing && !TutorialProgress::IsFinished()) FinishNeedIncrease(true);
    if (!isMidAction) ResetCurrentActionController();
    PetBehaviour::CancelAllActions(isMidAction);
    mood->AllowEmotion();
    if (!isMidAction) FreeItsMouth();
}

void RoomPetBehaviour::ResetActions(bool resetState, bool allowToSetSleep) {
    if (stage == Stage::Baby) return;
    // Asked before the actions are cancelled; compared below with whether the pet went back to
    // bed, to tell if it must get out.
    bool wasInBed = sleep->IsInBed();
    CancelAllActions(false);
    petAnimationsController->ResetTrack(0);  // a ball that it is dropping hears of it
    petAnimationsController->StopAnimationOnTrack(1);
    petAnimationsController->SetToSetupPose();
    bool isBackInBed = allowToSetSleep && sleep->SetToSleepIfNeeded();
    if (wasInBed && !isBackInBed) {
        sleep->LeaveBed();
        if (companion) companion->JumpOutOfBed();
        EnableUiModule();
    }
    // Up to here actions, animations and bed are settled. A caller that passes false keeps the
    // state and place the pet has now.
    if (!resetState) return;
    if (isBackInBed) {
        EnableUiModule();
        return;
    }
    // Down to the ground first, then to a free spot, and only then idling, so the idle begins
    // where the pet will stay.
    movement->ComeToGround();
    movement->PlacePetToAvailableSpot();
    SetState(PetState::Idling);
    ExecuteState();
}

// Returns the seconds the drop takes, for AnswerRoutine to wait, or 0 when there is no ball. The
// drop is told not to return to idle, because the caller goes on with something else.
float RoomPetBehaviour::FreeItsMouth() {
    if (!HasMiniBall()) return 0;
    DropMiniBall(false);
    return kMiniBallDrop;
}

bool RoomPetBehaviour::HasMiniBall() const {
    // A pet without this data counts as having no ball.
    return ballsMachineData && ballsMachineData->hasMiniBall;
}
bool RoomPetBehaviour::WantsToDropMiniBall() const {
    return ballsMachineData && ballsMachineData->wantsToDropMiniBall;
}

void RoomPetBehaviour::DropMiniBall(bool returnToIdle) {
    if (ballsMachineData) ballsMachineData->onDrop.Raise(returnToIdle);
}

}  // namespace game
