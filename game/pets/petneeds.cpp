/*
 * Chooses which need of a pet may fall, shows it once it is low and sends the pet to the activity
 * that answers it. SetNextNeedStats opens one need and fills and locks the others;
 * DecreaseNeedsValues lowers what is unlocked, SetCurrentNeed picks it up when it is low, and
 * ShowCurrentNeed gives it a bubble whose tap runs PerformNeedTagAction. Adults take that same
 * path without a tap. unlockedNeed and currentNeed point into the list, so its storage must not
 * move while they are set.
 */
#include "game/pets/petneeds.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/petdata.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
// GetNextNeed adds the counts up in an int, and this cap keeps a huge saved one from overflowing
// the sum.
constexpr int kMostNeedsPassed = 1'000'000;  // that a damaged record is believed
}  // namespace

// --- the list --------------------------------------------------------------------------------------------------------

PetNeed* PetNeeds::GetNeed(PetState need) {
    int index = GetNeedIndex(need);
    return index < 0 ? nullptr : &needs[static_cast<std::size_t>(index)];
}

int PetNeeds::GetNeedIndex(PetState need) const {
    // If two needs share a type, only the first is found.
    auto found = std::find_if(needs.begin(), needs.end(), [need](const PetNeed& n) { return n.GetNeedType() == need; });
    return found == needs.end() ? -1 : static_cast<int>(found - needs.begin());
}

int PetNeeds::GetCurrentNeedIndex() const {
    return unlockedNeed ? static_cast<int>(unlockedNeed - needs.data()) : -1;
}

bool PetNeeds::HasActiveNeed() const {
    return currentNeed && currentNeed->ShouldBeActivated();
}

std::vector<PetNeedData> PetNeeds::Saved() const {
    std::vector<PetNeedData> saved;
    for (const PetNeed& need : needs)
        saved.push_back({static_cast<int>(saved.size()), need.GetValue(), need.GetNeedsFulfilledSinceSelected()});
    return saved;
}

void PetNeeds::Restore(const std::vector<PetNeedData>& saved) {
    if (needs.empty()) return;
    for (const PetNeedData& record : saved) {
        // An index outside the list lands on its nearest end: 7 in a list of four becomes 3. Only
        // values and counts are restored here; opening a need takes SetNextNeedStats.
        PetNeed& need =
            needs[static_cast<std::size_t>(std::clamp(record.typeIndex, 0, static_cast<int>(needs.size()) - 1))];
        need.SetValue(record.value);
        need.SetNeedsFulfilledSinceSelected(std::clamp(record.needsPassedSinceAssigned, 0, kMostNeedsPassed));
    }
}

// --- opening one -----------------------------------------------------------------------------------------------------

void PetNeeds::SetNextNeedStats(int needIndex) {
    if (needs.empty()) return;
    if (needIndex >= 0) {
        PetNeed& restored = needs[std::min(static_cast<std::size_t>(needIndex), needs.size() - 1)];
        // The need keeps its value, and the time away shortens the new draw: for a lone pet, 65 s
        // drawn and 50 s away leave 15 s for a full need, or 7.5 s for one at 0.5.
        PrepareNeed(restored, static_cast<float>(PlayerController::SecondsSinceLastSave()), true);
        Open(restored);
        return;
    }
    PetState next = GetNextNeed();
    PetNeed* sleeping = GetNeed(PetState::Sleeping);
    // A count of 9 or more sends a young pet to sleep, whatever was drawn and whether or not the
    // gift box is open.
    if (sleeping && !petBehaviour->IsAdult() &&
        sleeping->GetNeedsFulfilledSinceSelected() > MAX_NEEDS_FOR_MANDATORY_SLEEP)
        next = PetState::Sleeping;
    PetNeed* chosen = GetNeed(next);
    // Happens when nothing can be chosen, as for an adult whose list holds only sleep. Every need
    // is then full and locked.
    if (!chosen) {
        LockAllStats(nullptr);
        unlockedNeed = nullptr;
        return;
    }
    for (PetNeed& need : needs)
        if (&need != chosen) need.IncreaseNeedsFulfilledSinceSelected();
    PrepareNeed(*chosen, 0, false);
    Open(*chosen);
}

void PetNeeds::PrepareNeed(PetNeed& need, float passedTime, bool restoring) {
    need.SetNeedsFulfilledSinceSelected(0);
    need.SetDecreaseRate(passedTime, restoring);
}

void PetNeeds::Open(PetNeed& need) {
    unlockedNeed = &need;
    // Locking also fills a need, so the opened one is spared to keep its restored value. Sparing
    // does not unlock it, hence the next line.
    LockAllStats(&need);
    need.SetLock(false);
}

void PetNeeds::LockAllStats(const PetNeed* spared) {
    for (PetNeed& need : needs) {
        if (&need == spared) continue;
        need.SetValue(1);
        need.SetLock(true);
    }
}

// The longer a need has waited, the likelier it comes next.
PetState PetNeeds::GetNextNeed() const {
    // A need takes part once its count is above 2 and its gift box is open. Tutorial pets need no
    // open box, and adults never draw sleep.
    auto isCandidate = [this](const PetNeed& need) {
        return need.CanAssign() &&
               (need.WasGiftUnboxed() || RoomPetBehaviour::IsTutorialPet(petBehaviour->GetBreed())) &&
               !(petBehaviour->IsAdult() && need.GetNeedType() == PetState::Sleeping);
    };
    int total = 0;
    for (const PetNeed& need : needs)
        if (isCandidate(need)) total += need.GetNeedsFulfilledSinceSelected();
    // Each candidate covers a stretch as long as its count. With counts 3 and 5 the total is 8; a
    // random value of 0.5 gives 4, which is past the first stretch, and the remaining 1 falls into
    // the second.
    double drawn = double(engine::Random::Value()) * total;
    for (const PetNeed& need : needs) {
        if (!isCandidate(need)) continue;
        if (drawn < need.GetNeedsFulfilledSinceSelected()) return need.GetNeedType();
        drawn -= need.GetNeedsFulfilledSinceSelected();
    }
    // Reached without candidates, or when the draw equals the total.
    return SelectNeedRandomly();
}

PetState PetNeeds::SelectNeedRandomly() const {
    std::vector<PetState> states;
    // Counts and gift boxes do not matter in this fallback, but adults still get no sleep.
    for (const PetNeed& need : needs)
        if (!petBehaviour->IsAdult() || need.GetNeedType() != PetState::Sleeping) states.push_back(need.GetNeedType());
    if (states.empty()) return PetState::None;
    return engine::Random::Any(states);
}

void PetNeeds::ChangeNeed() {
    // The same need may be drawn again, and Open would spare its low value, so it is filled first.
    if (unlockedNeed) unlockedNeed->SetValue(1);
    SetNextNeedStats(-1);
}

void PetNeeds::CloseNeed() {
    // The pointer stays on the closed need, so GetCurrentNeedIndex still reports it. Being locked,
    // it no longer falls.
    if (unlockedNeed) {
        unlockedNeed->SetValue(1);
        unlockedNeed->SetLock(true);
    }
    petBehaviour->Mood().CheerUp();
}

void PetNeeds::AskSpecificNeed(PetState state) {
    if (petBehaviour->GetStage() == Stage::Baby) return;
    // A type that is not in the list gives -1, so another need is chosen and asked for instead.
    SetNextNeedStats(GetNeedIndex(state));
    if (!unlockedNeed) return;
    // Skips the fall, and the bubble is set up at once instead of waiting for SetCurrentNeed.
    unlockedNeed->SetValue(0);
    currentNeed = unlockedNeed;
    petBehaviour->Mood().StayContent();
    petBehaviour->GetUiModule()->UpdateNeedTag(*currentNeed, [this] { PerformNeedTagAction(); });
}

void PetNeeds::OpenOneIfAllAreLocked() {
    if (!RoomPetBehaviour::IsTutorialPet(petBehaviour->GetBreed()) && std::ranges::all_of(needs, &PetNeed::GetLocked))
        SetNextNeedStats(-1);
}

void PetNeeds::RandomizeUnlockedNeedValue() {
    // The lowest draw, 0.2, is above the activation threshold of 0.1, so the need never asks at
    // once.
    if (unlockedNeed) unlockedNeed->SetValue(engine::Random::Range(0.2f, 1.f));
}

// --- the frame -------------------------------------------------------------------------------------------------------

void PetNeeds::SetCurrentNeed() {
    const PetState state = petBehaviour->GetCurrentState();
    const bool canShow =
        (!petBehaviour->IsBusy() || state == PetState::Dragged) && state != PetState::AskingBubbleMachine;
    if (canShow) {
        // The first low need decides alone: if its activity is taken or absent, currentNeed
        // becomes null and later needs are not looked at.
        for (PetNeed& need : needs) {
            if (!need.ShouldBeActivated()) continue;
            ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(need.GetNeedType());
            bool isFree = need.WasGiftUnboxed() && activity && activity->CanPetBeAssigned();
            currentNeed = need.IsGiftWaiting() || isFree ? &need : nullptr;  // what is wrapped has no activity yet
            return;
        }
    }
    // While the pet snaps onto an activity the current need is kept; otherwise it lapses when the
    // pet is busy or nothing is low.
    if (state != PetState::SnappingToAction) currentNeed = nullptr;
}

void PetNeeds::ShowCurrentNeed() {
    PetUiModule& ui = *petBehaviour->GetUiModule();
    if (!currentNeed || !ui.CanShowNeedsBubble()) {
        ui.DisableNeedTagHolder();
    } else if (!ui.NeedTagIsActive()) {
        // Runs only while no tag is up, so the event is not repeated in each frame of a visible
        // bubble.
        OnContentChanged().Raise(false);
        ui.UpdateNeedTag(*currentNeed, [this] { PerformNeedTagAction(); });
    }
}

void PetNeeds::DecreaseNeedsValues() {
    for (PetNeed& need : needs) need.Decrease();
}

bool PetNeeds::CanPerformActionAutonomously() {
    const RoomPetBehaviour& pet = *petBehaviour;
    // CanPerformAction must stay last because it opens the gift box: a young or dragged pet, or
    // one with a pending retry, must not get that far.
    return currentNeed && pet.IsAdult() && !pet.IsState({PetState::Dragged, PetState::SnappingToAction}) &&
           !pet.WasState({PetState::Dragged}) && !needTapRetry &&
           CanPerformAction(currentNeed->GetNeedType(), pet.GetCurrentState());
}

void PetNeeds::AnswerAutonomously() {
    if (!CanPerformActionAutonomously()) return;
    // Stays set until LeaveItToThePlayer clears it.
    performingNeedAutonomously = true;
    PerformNeedTagAction();
}

void PetNeeds::LeaveItToThePlayer() {
    performingNeedAutonomously = false;
    needTapRetry.Cancel();
}

// --- going there -----------------------------------------------------------------------------------------------------

void PetNeeds::PerformNeedTagAction() {
    // The delayed retry comes through here too, and currentNeed may have been cleared in the
    // meantime.
    if (engine::Input::TouchCount() >= 2 || !currentNeed) return;
    if (!currentNeed->WasGiftSpawned() && !currentNeed->WasGiftUnboxed()) {
        petBehaviour->PlayRefuseAnimation();
        return;
    }
    if (currentNeed->GetNeedType() != PetState::Sleeping) petBehaviour->Animations().SetEmptyAnimation(1);
    petBehaviour->SetTappingLearned();
    PickupObject::SetLastPickedObject(petBehaviour->GetDragController().Get());
    currentNeed->UnboxGift();
    const float pause = GiftItem::TimeUntilBurst();
    if (pause > 0) {
        // More taps during the pause add no second retry. When it runs, the box is already open
        // and UnboxGift does nothing.
        if (!needTapRetry) needTapRetry = engine::tween::Call(this, pause, [this] { PerformNeedTagAction(); });
        return;
    }
    if (auto* activity = ActionControllerBase::GetSpecificAction(currentNeed->GetNeedType()))
        petBehaviour->SetWalkToAction(*activity);
}

void PetNeeds::Answered() {
    currentNeed = nullptr;
    petBehaviour->GetUiModule()->DisableNeedTagHolder();
}

bool PetNeeds::CanPerformAction(PetState state, PetState beforeAction) {
    ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(state);
    // No activity of this type counts as free. A pet that was snapping is tested for the snap,
    // others for assignment.
    bool isFree = !activity || (beforeAction == PetState::SnappingToAction ? activity->CanPetBeSnappedOn()
                                                                           : activity->CanPetBeAssigned());
    PetNeed* need = GetNeed(state);
    if (!need) return isFree && !HasActiveNeed();
    // Evaluated on its own line so that the box opens even when the activity is taken; inside the
    // return, a false isFree would skip it.
    bool isAsked = need->CanPerform();  // opens its gift box
    // Something the pet does not ask for is allowed only while no current need is low.
    return isFree && (isAsked || !HasActiveNeed());
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetNeeds::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("needs", needs);
}

}  // namespace game
