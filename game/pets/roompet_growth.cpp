// Growing while it is looked after, and what a birthday changes.

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/activebranch.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/dressup/dressupcontroller.h"
#include "game/economy/playercontroller.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/birthdayprogressionso.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/customcolors.h"
#include "game/shell/datahandler.h"
#include "game/shell/log.h"
#include "game/shell/savedstats.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

namespace {


void SendProgress(const std::string& stat) {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets", stat,
                                         VantelEventsManager::TotalPlayTime());
}

}  // namespace

// --- the frame's growth ----------------------------------------------------------------------------------------------

void RoomPetBehaviour::UpdateAgeAlpha(bool skipAgeCheck, bool skipBirthdayCheck) {
    if (ageChangerActive || stage == Stage::Baby) return;
    // Once a birthday is due, growing stops here until the age goes up. While the tutorial runs
    // this is passed over and the pet simply grows on.
    if (!skipBirthdayCheck && birthdayProgressionSO->HasReachedNextBirthday(ageAlpha, age) && IsTutorialFinished()) {
        OfferBirthday();
        return;
    }
    petUiModule->DisableTransitionButton();
    // Taken before this frame's time is added, so a new step is noticed one frame later. With 10
    // steps to a unit, 0.37 would be step 3.
    int step = static_cast<int>(std::floor(double(ageAlpha) * AGE_STEPS));
    if (timeSinceLastAction < STOP_GROWING_WITH_NO_ACTION_IN) ageAlpha += engine::Time::Delta();
    // What follows runs once per step and not in each frame, unless the caller skips the check, as
    // the confirmed transition does.
    if (!skipAgeCheck && step <= previousAgeStep) return;
    previousAgeStep = step;
    if (adultTransitionConfirmed && !IsAdult()) BecomeAdult();
}

void RoomPetBehaviour::OfferBirthday() {
    auto* dressup = DressupController::Instance();
    // A pet in bed, a busy one or an open dress-up takes the button away. Being dragged does not
    // count as busy here.
    if (bedPositionIndex >= 0 || (IsBusy() && currentState != PetState::Dragged) ||
        (dressup && dressup->IsDressUpActive())) {
        petUiModule->DisableTransitionButton();
        return;
    }
    if (unlockedNeed && unlockedNeed->IsNeedValueBelowThreshold()) return;  // the need goes first
    petUiModule->EnableTransitionButton();
    if (IsAdult()) return;
    // Filled and locked, so that no new wish gets in the way of the party. BecomeAdult sees the
    // lock and changes the need.
    if (unlockedNeed) {
        unlockedNeed->SetValue(1);
        unlockedNeed->SetLock(true);
    }
    currentFeeling = Feeling::Happy;
    SetEmotion(true);
}

void RoomPetBehaviour::BecomeAdult() {
    stage = Stage::Adult;  // first: recording the transition comes back here
    SetAdultTransitionConfirmed(false);
    petUiModule->DisableTransitionButton();
    if (!birthdayEnabled) TakeBabyThingsOff(petAnimationsController->GetSkeletonAnimation().State());
    if (unlockedNeed && (unlockedNeed->GetNeedType() == PetState::Sleeping || unlockedNeed->GetLocked()))
        ChangeNeed();  // adults never sleep, and the party closed the need
    UpdateAnimationNames();
    Log::Message(Log::FormatString("{0} became adult!", {breed}), kYellow, LogArea::Aging);
}

// --- age and size ----------------------------------------------------------------------------------------------------

void RoomPetBehaviour::SetAge(float newAgeAlpha, int newAge) {
    // Before hatching, saved ages are ignored. Afterwards the order matters: the scale is worked
    // out from the age that HandleAgeDataUpdate sets.
    if (!hatchConfirmed) return;
    SetAgeAlpha(newAgeAlpha);
    HandleAgeDataUpdate(newAge);
    UpdatePetScale();
}

void RoomPetBehaviour::SetAgeAlpha(float savedAgeAlpha) {
    // Limits how much a pet grows while the game is closed. If GetAlphaFromAge gave 100, the limit
    // would be 100 * 60 * 0.1 = 600: five minutes away add 300 seconds, two hours add only 600.
    // Negative time adds nothing, and the max with 0 keeps the upper bound of clamp from falling
    // below the lower one.
    float mostForTimeAway =
        birthdayProgressionSO->GetAlphaFromAge(static_cast<float>(birthdayProgressionSO->maxAge)) * 60 * 0.1f;
    ageAlpha = savedAgeAlpha + std::clamp(static_cast<float>(PlayerController::SecondsSinceLastSave()), 0.f,
                                          std::max(mostForTimeAway, 0.f));
}

void RoomPetBehaviour::HandleAgeDataUpdate(int savedAge) {
    age = savedAge;
    if (savedAge != 0 || GetStatByBreed("adult_transition_confirmed") != 1) return;
    age = birthdayProgressionSO->maxAge;  // grown up before ages were counted
    // The age must be set first, since the call checks it against the maximum.
    SetAdultTransitionConfirmed(false);
}

void RoomPetBehaviour::SetAgeAlphaAnimation() {
    ShowAge(GetAgeAnimationAlpha());
}

void RoomPetBehaviour::ShowAge(float weight) {
    // The entry is kept so that AnimatePetGrowth can start from the weight that is showing.
    agingTrackEntry = ShowGrowth(petAnimationsController->GetSkeletonAnimation().State(), weight);
}

void RoomPetBehaviour::SetAgeScale() {
    SetPetScale(birthdayProgressionSO->GetScaleFromAge(age));
}

void RoomPetBehaviour::SetPetScale(float share) {
    // A straight line from minScale at 0 to maxScale at 1: between 0.5 and 1.0 a share of 0.4
    // gives 0.7. The share is not clamped.
    kidAdultStageVisual->SetLocalScale(engine::Vec3(minScale + share * (maxScale - minScale)));
}

void RoomPetBehaviour::UpdatePetScale() {
    SetAgeAlphaAnimation();
    SetAgeScale();
}

// Belongs to nobody's object: the game is paused meanwhile, and that holds the pet's own tweens.
void RoomPetBehaviour::AnimatePetGrowth() {
    // The tweens are not tied to the pet and may outlast it, so each step checks this reference.
    engine::Ref<RoomPetBehaviour> pet = this;
    float weight = agingTrackEntry ? agingTrackEntry->Weight() : 0;
    engine::tween::Value(nullptr, weight, GetAgeAnimationAlpha(), 2, [pet](float value) {
        if (pet) pet->ShowAge(value);
    });
    // The age has already gone up by now, so the size grows from that of the year before.
    engine::tween::Value(nullptr, birthdayProgressionSO->GetScaleFromAge(age - 1),
                         birthdayProgressionSO->GetScaleFromAge(age), 2, [pet](float value) {
                             if (pet) pet->SetPetScale(value);
                         });
}

float RoomPetBehaviour::GetAgeAlpha(bool ignoreAgeChanger) const {
    // While the age changer is active its value stands in for the real one, unless the caller asks
    // to ignore it.
    return ageChangerActive && !ignoreAgeChanger ? ageChangerAlpha : ageAlpha;
}

bool RoomPetBehaviour::HasReachedMaxAnimationAlpha() const {
    return birthdayProgressionSO->HasReachedMaxAnimationAlpha(age - 1);
}

// --- birthdays -------------------------------------------------------------------------------------------------------

void RoomPetBehaviour::IncreaseAge() {
    ++age;
    DataHandler::SaveSoon();
    SendProgress(ToString(breed) + "_age_reached_" + std::to_string(age));
}

void RoomPetBehaviour::SetAdultTransitionConfirmed(bool skipMaxAgeCheck) {
    // Skipping the check confirms the transition at any age; otherwise nothing is recorded before
    // the maximum age.
    if (!skipMaxAgeCheck && !birthdayProgressionSO->HasReachedMaxAge(age)) return;
    std::string stat = ToString(breed) + "_adult_transition_confirmed";
    // Looked up before it is set to 1 below, so a breed reports its first adult only once.
    if (SavedStats::GetStat(stat) == 0) SendProgress(ToString(breed) + "_adult_reached");
    SavedStats::SetStat(stat, 1);
    engine::Ref<RoomPetBehaviour> pet = this;  // the party's pause would hold a call of the pet's own
    engine::tween::Call(nullptr, 0.3f, [pet] {
        if (!pet) return;
        pet->adultTransitionConfirmed = true;
        // Both checks are skipped, so the pet grows up at once and does not wait for the next step
        // or stop at a birthday that is due. Names and skin are refreshed after it, when the stage
        // has changed.
        pet->UpdateAgeAlpha(true, true);
        pet->UpdateAnimationNames();
        pet->petAnimationsController->SetSkin(pet->GetSkinName());
    });
}

void RoomPetBehaviour::StartBirthday() {
    // The party does not start while another branch is open; the pet keeps its age and can be
    // asked again.
    if (ActiveBranch::IsAnyBranchActive()) {
        engine::LogInfo("Cannot enter birth day sequence, since other branch is active!");
        return;
    }
    Log::Message(object().name + " is starting birthday sequence!");
    if (auto* party = BirthdaySequenceController::Instance()) party->StartBirthdaySequence(*this);
}

}  // namespace game
