/*
 * Holds a pet's place in the bed and counts its sleep down. SetBedPositionIndex takes a place,
 * SetToSleepIfNeeded puts the pet there with its sleep under way, and FreeBed gives the place
 * back. SetSleepTime starts two clocks together: remainingStateTime runs down with each
 * UpdateStatesTimers, while curSleepTime follows it only when the pet sleeps and is not walking or
 * flying. Progress is read from curSleepTime, the timer on screen from remainingStateTime.
 */
#include "game/pets/petsleep.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleepuiposcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/tutorialprogress.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"

namespace game {

namespace {
constexpr float TUTORIAL_SLEEP_TIME = 5;  // seconds
}

// --- its place -------------------------------------------------------------------------------------------------------

void PetSleep::SetBedPositionIndex(int index) {
    BedController* bed = BedController::Instance();
    // Without a bed, or with an index the bed does not have, the present index stays.
    if (!bed || !bed->HasPlace(index)) return;
    bedPositionIndex = index;
    bed->OccupyBed(index);
}

void PetSleep::ReserveBedPlace(int index) {
    // The old place is released before the new one is taken; asking for the same index again
    // releases nothing.
    if (BedController* bed = BedController::Instance(); bed && bedPositionIndex != index)
        bed->FreeBed(bedPositionIndex);
    SetBedPositionIndex(index);
}

bool PetSleep::SetToSleepIfNeeded() {
    RoomPetBehaviour& pet = *petBehaviour;
    BedController* bed = BedController::Instance();
    // A negative index means no place. On false nothing has been changed, so the caller can put
    // the pet elsewhere.
    if (bedPositionIndex < 0 || !bed || pet.GetStage() == Stage::Baby) return false;
    pet.GetUiModule()->EnableWakeUpButton();
    isInBed = true;
    object().SetPosition(bed->GetBedPosition(bedPositionIndex));
    pet.SetRotation(bed->GetBedRotation(bedPositionIndex));
    pet.ResumeAction(*bed);
    pet.IncreaseNeed();
    if (auto* companion = pet.GetAttachedCompanion()) {
        companion->useTeleport = false;
        companion->ResetToSleep();
    }
    return true;
}

void PetSleep::LieDown() {
    isInBed = true;
    RepositionSleepingUI();
}

void PetSleep::FreeBed() {
    isInBed = false;
    // isInBed is cleared even for a pet without a place; the rest applies only to one that held a
    // place.
    if (bedPositionIndex < 0) return;
    if (BedController* bed = BedController::Instance()) bed->FreeBed(bedPositionIndex);
    bedPositionIndex = -1;
    petBehaviour->GetUiModule()->ResetPosition();
    RepositionSleepingUI();
}

void PetSleep::RepositionSleepingUI() {
    // Lays out all pets of the room together, so it runs whenever one lies down or gives up its
    // place.
    PetSleepUIPosController::The().AdjustSleepingUIPositions(RoomPetBehaviour::PetsInRoom());
}

// --- the timer -------------------------------------------------------------------------------------------------------

void PetSleep::SetSleepTime(float sleepTime, float timeSinceSave) {
    // With 30 s left at the save, 10 s away leave 20 s, while 50 s away give -20, which means the
    // sleep is over.
    curSleepTime = remainingStateTime = sleepTime - timeSinceSave;
    PetNeed* sleep = petBehaviour->Needs().GetNeed(PetState::Sleeping);
    if (curSleepTime > 0 && sleep) sleep->SetSleepValueByTime(curSleepTime);
    // A saved time of 0 or less had no sleep to end, so place and need stay. They also stay until
    // the tutorial is finished.
    if (curSleepTime > 0 || sleepTime <= 0 || !petBehaviour->IsTutorialFinished()) return;
    FreeBed();  // it woke up while the player was away
    petBehaviour->Needs().SetNextNeedStats(-1);
}

float PetSleep::GetSleepTime() const {
    return std::max(curSleepTime, 0.f);
}

float PetSleep::GetSleepProgress() const {
    PetNeed* sleep = petBehaviour->Needs().GetNeed(PetState::Sleeping);
    // During the tutorial the whole is 5 s whatever the need says: 2 s left give a progress of
    // 0.6.
    float whole = TutorialProgress::IsFinished() && sleep ? sleep->GetTotalRefillTime() : TUTORIAL_SLEEP_TIME;
    return 1 - GetSleepTime() / whole;
}

void PetSleep::UpdateStatesTimers() {
    bool isSleeping = petBehaviour->GetCurrentState() == PetState::Sleeping;
    if (remainingStateTime > 0) {
        remainingStateTime -= engine::Time::Delta();
        // On the way to bed curSleepTime stands still although the other clock runs.
        if (isSleeping && !petBehaviour->Movement().IsPetWalkingOrFlying()) curSleepTime = remainingStateTime;
        UpdateUITimers();
    }
    // The last step can take the clock below 0, so the sleep time is set to exactly 0 in that same
    // frame.
    if (remainingStateTime <= 0) curSleepTime = 0;
    if (!isSleeping) UpdateUITimers();
}

void PetSleep::UpdateUITimers() {
    petBehaviour->GetUiModule()->UpdateTimer(remainingStateTime, *petBehaviour);
}

void PetSleep::ReduceSleepTimeBy(float seconds) {
    // The need's value rises even when no timer runs or the pet is in the wardrobe; only the steps
    // after the check are left out then.
    if (PetNeed* sleep = petBehaviour->Needs().GetNeed(PetState::Sleeping)) sleep->ReduceRefillTimeBy(seconds);
    if (remainingStateTime <= 0 || petBehaviour->IsInWardrobe()) return;
    petBehaviour->IncreaseNeed();
    UpdateUITimers();
}

void PetSleep::ReduceSleepTimeForAd(float reduceBy) {
    OfferFilm(petBehaviour->GetSpecies() == Species::dog ? services::AdLocation::KEYWORD_TIMED_GIFT
                                                         : services::AdLocation::KEYWORD_WATCH_AD_BUTTON,
              *this, [this, reduceBy](bool completed, float) {
                  // A film that was not completed shortens nothing and sends no event.
                  if (completed) ReduceSleepTime(reduceBy);
              });
}

void PetSleep::ReduceSleepTime(float seconds) {
    // ReduceSleepTimeBy alone shortens the sleep without reporting it as a reward.
    ReduceSleepTimeBy(seconds);
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                         "reduce_" + ToString(petBehaviour->GetSpecies()) + "_sleep_time");
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetSleep::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
}

void PetSleep::Operations(engine::OperationList& o) {
    o("ReduceSleepTimeForAd", &PetSleep::ReduceSleepTimeForAd);
}

}  // namespace game
