// Sleeping, from the pet's side: its place in the bed, the timer of the tutorial's nap, and waking.

#include <algorithm>

#include "engine/core/time.h"
#include "game/activities/actioncontrollerbase.h"
#include "game/activities/care/bedcontroller.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/petcompanioncontroller.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/tutorial/tutorialcontroller.h"
#include "services/ads/adservices.h"

namespace game {

// --- its place -------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetBedPositionIndex(int index) {
    BedController* bed = BedController::Instance();
    // Without a bed in the room, or with an index the bed does not have, such as one from an old
    // record, the present index stays as it is.
    if (!bed || !bed->HasPlace(index)) return;
    bedPositionIndex = index;
    bed->OccupyBed(index);
}

// The old place is given up before the new one is taken, so that the pet does not hold two.
// Reserving the same place again skips the freeing.
void RoomPetBehaviour::ReserveBedPlace(int index) {
    if (BedController* bed = BedController::Instance(); bed && bedPositionIndex != index)
        bed->FreeBed(bedPositionIndex);
    SetBedPositionIndex(index);
}

// Puts the pet straight into its bed and returns true, or returns false and changes nothing if it
// has no place, there is no bed, or it is still a Baby.
bool RoomPetBehaviour::SetToSleepIfNeeded() {
    BedController* bed = BedController::Instance();
    if (bedPositionIndex < 0 || !bed || stage == Stage::Baby) return false;
    currentActionController = bed;
    petUiModule->EnableWakeUpButton();
    isInBed = true;
    object().SetPosition(bed->GetBedPosition(bedPositionIndex));
    SetRotation(bed->GetBedRotation(bedPositionIndex));
    // Written directly and not through SetState, so no leaving or entering steps run. Controller,
    // position and state are all set before IncreaseNeed is called.
    currentState = prevState = PetState::Sleeping;
    IncreaseNeed();
    if (companion) {
        companion->useTeleport = false;
        companion->ResetToSleep();
    }
    return true;
}

// May be called for a pet without a place; it then only clears isInBed. The index is reset after
// the bed has been told, since the bed needs the old value.
void RoomPetBehaviour::FreeBed() {
    isInBed = false;
    if (bedPositionIndex < 0) return;
    if (BedController* bed = BedController::Instance()) bed->FreeBed(bedPositionIndex);
    bedPositionIndex = -1;
    petUiModule->ResetPosition();
    RepositionSleepingUI();
}

void RoomPetBehaviour::OnPetPickUp() {
    // Tested before the base class handles the pick-up, while the state still tells that the pet
    // was asleep.
    if (currentState == PetState::Sleeping) FreeBed();
    PetBehaviour::OnPetPickUp();
}

void RoomPetBehaviour::RepositionSleepingUI() {
    if (auto* spread = PetSleepUIPosController::Instance()) spread->AdjustSleepingUIPositions(PetsInRoom());
}

// References that are gone count as asleep, and an empty room gives true.
bool RoomPetBehaviour::AllPetsAreSleeping() {
    return std::all_of(PetsInRoom().begin(), PetsInRoom().end(),
                       [](auto& pet) { return !pet || pet->currentState == PetState::Sleeping; });
}

// --- the timer -------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetSleepTime(float sleepTime, float timeSinceSave) {
    // With 300 seconds saved and 120 away, 180 are left. With 400 away the result is -100, which
    // means that the sleep ended in the meantime.
    curSleepTime = remainingStateTime = sleepTime - timeSinceSave;
    PetNeed* sleep = GetNeed(PetState::Sleeping);
    if (curSleepTime > 0 && sleep) sleep->SetSleepValueByTime(curSleepTime);
    // A saved time of 0 means there was no sleep to end, so nothing is freed. Before the tutorial
    // is finished the pet keeps its bed even when the time is up.
    if (curSleepTime > 0 || sleepTime <= 0 || !IsTutorialFinished()) return;
    FreeBed();  // it woke up while the player was away
    SetNextNeedStats(-1);
}

float RoomPetBehaviour::GetSleepTime() const {
    // The stored value can be negative after a long absence; callers see 0 instead.
    return std::max(curSleepTime, 0.f);
}

float RoomPetBehaviour::GetSleepProgress() {
    PetNeed* sleep = GetNeed(PetState::Sleeping);
    float whole = TutorialController::IsTutorialFinished() && sleep ? sleep->GetTotalRefillTime() : TUTORIAL_SLEEP_TIME;
    // With 150 of 600 seconds left the progress is 0.75; once the time is up it is 1.
    return 1 - GetSleepTime() / whole;
}

void RoomPetBehaviour::UpdateStatesTimers() {
    bool isSleeping = currentState == PetState::Sleeping;
    if (remainingStateTime > 0) {
        remainingStateTime -= engine::Time::Delta();
        // The sleep time follows the timer only while the pet lies still asleep; on the way it
        // keeps its last value.
        if (isSleeping && !IsPetWalkingOrFlying()) curSleepTime = remainingStateTime;
        petUiModule->UpdateTimer(remainingStateTime, *this);
    }
    if (remainingStateTime <= 0) curSleepTime = 0;
    if (!isSleeping) petUiModule->UpdateTimer(remainingStateTime, *this);
}

// --- shorter for an ad -----------------------------------------------------------------------------------------------

void RoomPetBehaviour::ReduceSleepTimeForAd(float reduceBy) {
    SkipTimeForAd(reduceBy,
                  species == Species::dog ? services::AdLocation::KEYWORD_TIMED_GIFT
                                          : services::AdLocation::KEYWORD_WATCH_AD_BUTTON,
                  &RoomPetBehaviour::ReduceSleepTime);
}

void RoomPetBehaviour::ReduceSleepTime(bool completed) {
    if (!completed) return;
    ReduceSleepTimeBy(timerSkipValue);
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                         "reduce_" + ToString(species) + "_sleep_time",
                                         VantelEventsManager::TotalPlayTime());
}

void RoomPetBehaviour::ReduceSleepTimeBy(float seconds) {
    // The need's refill time is shortened even for a pet in the wardrobe or one whose timer has
    // run out; only the steps after the next line are left out for them.
    if (PetNeed* sleep = GetNeed(PetState::Sleeping)) sleep->ReduceRefillTimeBy(seconds);
    if (remainingStateTime <= 0 || dressUpEnabled) return;
    IncreaseNeed();
    UpdateUITimers();
}

}  // namespace game
