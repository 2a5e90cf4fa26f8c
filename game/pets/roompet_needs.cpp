// Which need of a pet is open, when it shows its bubble, and what a tap on it does; and the pet's states.

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/teleportcontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
// Chooses which of a pet's needs is open, shows it as a bubble, sends the pet to answer it and
// switches the pet's states. SetNextNeedStats unlocks one need and locks the others at full value.
// SetCurrentNeed then decides whether a due need can be shown, ShowCurrentNeed puts up its tag,
// and a tap on that runs PerformNeedTagAction. unlockedNeed and currentNeed point into the needs
// list, so that list must not be resized while they are in use. SetState changes the state and
// ExecuteState starts what belongs to it.
constexpr double kGiftOpenPause = 0.3;  // seconds
engine::AppStatic<engine::Event<bool>> onContentChanged;
}  // namespace

engine::Event<bool>& RoomPetBehaviour::OnContentChanged() {
    return *onContentChanged;
}

// --- the list --------------------------------------------------------------------------------------------------------

PetNeed* RoomPetBehaviour::GetNeed(PetState need) {
    // A state without a need gives -1, which becomes null here; callers must check for it.
    int index = GetNeedIndex(need);
    return index < 0 ? nullptr : &needs[static_cast<std::size_t>(index)];
}

int RoomPetBehaviour::GetNeedIndex(PetState need) const {
    auto found = std::find_if(needs.begin(), needs.end(), [need](const PetNeed& n) { return n.GetNeedType() == need; });
    return found == needs.end() ? -1 : static_cast<int>(found - needs.begin());
}

int RoomPetBehaviour::GetCurrentNeedIndex() const {
    // Pointer distance gives the position, so the third need yields 2. This works only while
    // unlockedNeed points into needs.
    return unlockedNeed ? static_cast<int>(unlockedNeed - needs.data()) : -1;
}

// Looks only at the need being shown, while HasNeed searches the whole list.
bool RoomPetBehaviour::HasActiveNeed() const {
    return currentNeed && currentNeed->ShouldBeActivated();
}

bool RoomPetBehaviour::HasNeed() {
    return std::any_of(needs.begin(), needs.end(), [](const PetNeed& need) { return need.ShouldBeActivated(); });
}

// Returns true when the pet has no such need or the need is not due, and false when it is due.
// Callers rely on this sense.
bool RoomPetBehaviour::NeedShouldBeActivated(PetState state) {
    PetNeed* need = GetNeed(state);
    return !need || !need->ShouldBeActivated();
}

// These breeds may be given needs whose gift is still wrapped, and OpenNeedIfAllAreLocked leaves
// them alone.
bool RoomPetBehaviour::IsTutorialPet(Breed breed) {
    return breed == Breed::retriever || breed == Breed::orangeCat || breed == Breed::greyBunny;
}

RoomPetBehaviour* RoomPetBehaviour::GetPetWithNeed(PetState state) {
    for (auto& ref : PetsInRoom()) {
        RoomPetBehaviour* pet = ref.Get();
        if (!pet || pet->IsBusy() || !pet->currentNeed || pet->currentNeed->GetNeedType() != state) continue;
        // Asked last because CanPerform does more than test; pets that are busy or need something
        // else must not be touched by it.
        if (pet->currentNeed->CanPerform()) return pet;
    }
    return nullptr;
}

// --- opening one -----------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetNextNeedStats(int needIndex) {
    if (needs.empty()) return;
    // An index of zero or more opens that very need; a negative one, as from GetNeedIndex for an
    // unknown state, leads to a draw.
    if (needIndex >= 0) {
        // An index past the end is cut to the last need: 7 in a list of five becomes 4. The empty
        // check above keeps size() - 1 from wrapping.
        PetNeed& restored = needs[std::min(static_cast<std::size_t>(needIndex), needs.size() - 1)];
        PrepareNeed(restored, static_cast<float>(PlayerController::SecondsSinceLastSave()), true);
        Open(restored);
        return;
    }
    PetState next = GetNextNeed();
    PetNeed* sleeping = GetNeed(PetState::Sleeping);
    // A child that has had too many other needs since its last sleep must sleep now, whatever was
    // drawn.
    if (sleeping && !IsAdult() && sleeping->GetNeedsFulfilledSinceSelected() > MAX_NEEDS_FOR_MANDATORY_SLEEP)
        next = PetState::Sleeping;
    PetNeed* chosen = GetNeed(next);
    if (!chosen) {
        LockAllStats(nullptr);
        unlockedNeed = nullptr;
        return;
    }
    // The needs passed over gain weight for the next draw, while PrepareNeed sets the chosen one
    // back to zero.
    for (PetNeed& need : needs)
        if (&need != chosen) need.IncreaseNeedsFulfilledSinceSelected();
    PrepareNeed(*chosen, 0, false);
    Open(*chosen);
}

void RoomPetBehaviour::PrepareNeed(PetNeed& need, float passedTime, bool restoring) {
    need.SetNeedsFulfilledSinceSelected(0);
    need.SetDecreaseRate(passedTime, restoring);
}

// Afterwards this is the only unlocked need in the list.
void RoomPetBehaviour::Open(PetNeed& need) {
    unlockedNeed = &need;
    LockAllStats(&need);
    need.SetLock(false);
}

// Locked needs are held at 1, so none looks due; null spares none of them.
void RoomPetBehaviour::LockAllStats(const PetNeed* spared) {
    for (PetNeed& need : needs) {
        if (&need == spared) continue;
        need.SetValue(1);
        need.SetLock(true);
    }
}

// The longer a need has waited, the likelier it comes next.
PetState RoomPetBehaviour::GetNextNeed() const {
    // Adults are never given sleep by the draw, and a need whose gift is still wrapped counts only
    // for tutorial pets.
    auto isCandidate = [this](const PetNeed& need) {
        return need.CanAssign() && (need.WasGiftUnboxed() || IsTutorialPet(breed)) &&
               !(IsAdult() && need.GetNeedType() == PetState::Sleeping);
    };
    int total = 0;
    for (const PetNeed& need : needs)
        if (isCandidate(need)) total += need.GetNeedsFulfilledSinceSelected();
    // With weights 1, 3 and 0 the total is 4, and a random 0.5 draws 2. The first need takes off
    // 1, and the remaining 1 is below 3, so the second is chosen.
    double drawn = double(engine::Random::Value()) * total;
    for (const PetNeed& need : needs) {
        if (!isCandidate(need)) continue;
        if (drawn < need.GetNeedsFulfilledSinceSelected()) return need.GetNeedType();
        drawn -= need.GetNeedsFulfilledSinceSelected();
    }
    // Reached when all weights are zero, since nothing is below zero, or when the draw equals the
    // total. This fallback does not ask about gifts or CanAssign.
    return SelectNeedRandomly();
}

PetState RoomPetBehaviour::SelectNeedRandomly() const {
    std::vector<PetState> states;
    for (const PetNeed& need : needs)
        if (!IsAdult() || need.GetNeedType() != PetState::Sleeping) states.push_back(need.GetNeedType());
    if (states.empty()) return PetState::None;
    return engine::Random::Any(states);
}

void RoomPetBehaviour::ChangeNeed() {
    if (unlockedNeed) unlockedNeed->SetValue(1);
    SetNextNeedStats(-1);
}

// Leaves the open need full and locked without choosing another; OpenNeedIfAllAreLocked can do
// that later for pets outside the tutorial.
void RoomPetBehaviour::CloseNeed() {
    if (unlockedNeed) {
        unlockedNeed->SetValue(1);
        unlockedNeed->SetLock(true);
    }
    currentFeeling = Feeling::Happy;
    SetEmotion(true);
}

void RoomPetBehaviour::AskSpecificNeed(PetState state) {
    if (stage == Stage::Baby) return;
    SetNextNeedStats(GetNeedIndex(state));
    // The draw may end with no need at all, which leaves this null.
    if (!unlockedNeed) return;
    unlockedNeed->SetValue(0);
    // Set here directly, so the bubble appears at once instead of waiting for SetCurrentNeed and
    // its checks.
    currentNeed = unlockedNeed;
    timeSinceLastNeed = 0;
    petUiModule->UpdateNeedTag(*currentNeed, [this] { PerformNeedTagAction(); });
}

void RoomPetBehaviour::OpenNeedIfAllAreLocked() {
    // An empty list also passes all_of, but SetNextNeedStats returns at once for it.
    if (!IsTutorialPet(breed) && std::ranges::all_of(needs, &PetNeed::GetLocked)) SetNextNeedStats(-1);
}

// --- the frame -------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetCurrentNeed() {
    bool canShow = (!IsBusy() || currentState == PetState::Dragged) && currentState != PetState::AskingBubbleMachine;
    if (canShow) {
        for (PetNeed& need : needs) {
            // The first due need settles the matter: if it cannot be shown, currentNeed becomes
            // null and later needs are not tried.
            if (!need.ShouldBeActivated()) continue;
            ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(need.GetNeedType());
            bool isFree = need.WasGiftUnboxed() && activity && activity->CanPetBeAssigned();
            currentNeed = need.IsGiftWaiting() || isFree ? &need : nullptr;  // what is wrapped has no activity yet
            return;
        }
    }
    // A pet that is snapping to its action keeps the need it came for; in other states the need is
    // dropped.
    if (currentState != PetState::SnappingToAction) currentNeed = nullptr;
}

void RoomPetBehaviour::ShowCurrentNeed() {
    if (!currentNeed || !petUiModule->CanShowNeedsBubble()) {
        petUiModule->DisableNeedTagHolder();
    } else if (!petUiModule->NeedTagIsActive()) {
        // Raised only when a bubble newly appears, as an active tag is left alone.
        OnContentChanged().Raise(false);
        petUiModule->UpdateNeedTag(*currentNeed, [this] { PerformNeedTagAction(); });
    }
}

void RoomPetBehaviour::DecreaseNeedsValues() {
    for (PetNeed& need : needs) need.Decrease();
}

bool RoomPetBehaviour::CanPerformActionAutonomously() {
    // Only adults act by themselves, and not just after being dragged or while a tap is waiting
    // for its retry.
    return currentNeed && IsAdult() && !IsState({PetState::Dragged, PetState::SnappingToAction}) &&
           prevState != PetState::Dragged && !needTapRetry &&
           CanPerformAction(currentNeed->GetNeedType(), currentState);
}

// --- going there -----------------------------------------------------------------------------------------------------

void RoomPetBehaviour::PerformNeedTagAction() {
    // currentNeed is tested again because the delayed retry below enters here too, and the need
    // may have gone by then.
    if (engine::Input::TouchCount() >= 2 || !currentNeed) return;
    if (!currentNeed->WasGiftSpawned() && !currentNeed->WasGiftUnboxed()) {
        PlayRefuseAnimation();
        return;
    }
    // The emotion track is cleared for the walk, except for sleep, where the sleepy face may stay.
    if (currentNeed->GetNeedType() != PetState::Sleeping) petAnimationsController->SetEmptyAnimation(1);
    SetTappingLearned();
    PickupObject::SetLastPickedObject(petDragController.Get());
    // Unboxed before the pause is worked out, so that a box opened by this tap is counted as well.
    currentNeed->UnboxGift();
    // A gift opened at 10.0 with the time now 10.1 leaves 0.2 seconds to wait; a gift opened long
    // ago gives a negative pause and no wait.
    double pause = GiftItem::LastGiftOpenTime() + kGiftOpenPause - engine::Time::Now();
    if (pause > 0) {  // the box that brought the object is still bursting
        // More taps during the pause do not schedule a second walk.
        if (!needTapRetry)
            needTapRetry = engine::tween::Call(this, static_cast<float>(pause), [this] { PerformNeedTagAction(); });
        return;
    }
    if (auto* activity = ActionControllerBase::GetSpecificAction(currentNeed->GetNeedType()))
        SetWalkToAction(*activity);
}

bool RoomPetBehaviour::CanPerformAction(PetState state, PetState beforeAction) {
    ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(state);
    // A state without a controller counts as free. A pet already snapping is asked about snapping,
    // not about being assigned anew.
    bool isFree = !activity || (beforeAction == PetState::SnappingToAction ? activity->CanPetBeSnappedOn()
                                                                           : activity->CanPetBeAssigned());
    PetNeed* need = GetNeed(state);
    if (!need) return isFree && !HasActiveNeed();
    // Called before the result is combined, so its effect happens even if the activity is taken.
    bool isAsked = need->CanPerform();  // opens its gift box
    // The pet may go if this need can be performed or if no other need is pressing.
    return isFree && (isAsked || !HasActiveNeed());
}

// Not while it needs something else.
bool RoomPetBehaviour::AgreesToWalkTo(ActionControllerBase& activity) {
    PetState goal = activity.GetActionType();
    // Activities that answer no need are accepted without further checks.
    if (!GetNeed(goal)) return true;
    if (!CanPerformAction(goal, PetState::WalkingToAction)) {
        PlayRefuseAnimation();
        return false;
    }
    if (goal == PetState::Sleeping)
        SetNextNeedStats(GetNeedIndex(PetState::Sleeping));  // going to bed always answers it
    return true;
}

// --- states ----------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetState(PetState state) {
    // Entering the same state again does nothing, so its animation is not restarted.
    if (state == currentState) return;
    if (stage == Stage::Baby) {
        engine::LogError(engine::Format("[{}] cannot SetState because stage is: {}", object().name, ToString(stage)));
        return;
    }
    if (currentState == PetState::Dragged && breed == Breed::glitterBunny && !IsAdult()) ResetSpecialActionController();
    // Must come before the state changes, while it is still known that the pet was asleep.
    if (currentState == PetState::Sleeping && !decorEnabled) sleep->FreeBed();

    // The new state is in place before ExecuteState, so callbacks fired by its animations already
    // see it.
    SetOnlyState(state);
    if (prevState == PetState::Teleport)
        if (auto* teleport = TeleportController::Instance()) teleport->StopTeleportParticles();
    ExecuteState();
}

void RoomPetBehaviour::ExecuteState() {
    canSetEmotion = true;
    // A copy, because a call below may change the state again, and the companion is to hear of the
    // one entered here.
    PetState state = currentState;
    switch (state) {
        case PetState::Dragged:
            petAnimationsController->Unsubscribe();
            // A husky that is rolling turns its roll into the drag instead of starting the usual
            // animation.
            if (auto* roll = breed == Breed::huskyDog ? HuskyRunController::Instance() : nullptr;
                roll && roll->IsRolling())
                roll->ConvertToDrag();
            else
                petAnimationsController->SetAnimation(animNames.care.userInteraction, 0).SetLoop(true);
            sleep->StopTimer();
            break;
        case PetState::Idling:
            LoopIdle();
            // Refreshes the face after the loop starts, so a pet that is still sad shows it again.
            SetEmotion(false);
            break;
        // These states start nothing here, but the power and the companion are still told after
        // the switch.
        case PetState::Walking:
        case PetState::InteractingWithPets:
        case PetState::InteractingWithBall:
        case PetState::AnimatingMovement:
        case PetState::Teleport:
        case PetState::AfterActionAdjustingPos:
        case PetState::SnappingToAction:
        case PetState::Disabled:
            break;
        case PetState::DropMiniBall:
            DropMiniBall(true);
            break;
        case PetState::WalkingToAction:
            if (auto* activity = GetCurrentActionController()) activity->AssignPetToAction(*this);
            break;
        default:
            if (specialPower && specialPower->GetSpecialActionState() == state) {
                // Doing its special action also counts towards the pet's need.
                IncreaseNeed();
            } else if (!WasState({PetState::SnappingToAction, PetState::WalkingToAction}) &&
                       !IsState({PetState::FrisbeeChasing, PetState::FrisbeeCatch}) &&
                       !ActionControllerBase::GetSpecificAction(state)) {
                // Logged only for a state that no action led to, that is not part of the frisbee
                // game and that has no controller.
                engine::LogError(engine::Format("{} action not found", ToString(state)));
            }
    }
    if (specialPower) specialPower->OnPetStateChanged(*this);
    if (companion) companion->OnStateChangeHandle(state);
}

}  // namespace game
