#include "game/pets/pethatching.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/hatchcelebrationcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/petneeds.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/savedkeys.h"
#include "game/shell/savedstats.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"

namespace game {

namespace {

// Seconds. The child has seen it out of its egg in the calendar; here it only waits until the camera is there.
constexpr float kPresentHatchTime = 2;

engine::AppStatic<engine::Event<>> onHatched;

// Not yet while the camera is on its way there: who hatches then still comes along.
bool IsAnyPetInWardrobe() {
    return std::ranges::any_of(RoomPetBehaviour::PetsInRoom(),
                               [](const auto& pet) { return pet && pet->IsInWardrobe(); });
}

}  // namespace

engine::Event<>& PetHatching::OnHatched() {
    return *onHatched;
}

void PetHatching::Created() {
    for (auto& info : GameManager::The().GetCurrentGameSettings().pets)
        if (info && info->breed == petBehaviour->GetBreed()) hatchTime = info->GetUnlockTime();
}

bool PetHatching::IsPresent() const {
    return petBehaviour->GetStatByBreed(saved::kHatchConfirmed) == 1 &&
           petBehaviour->GetStatByBreed(saved::kPreviouslyHatched) != 1;
}

void PetHatching::SetUpNewEgg() {
    curHatchTime = IsPresent() ? kPresentHatchTime : hatchTime;
    MovePetsFromHatchPos();
}

void PetHatching::MovePetsFromHatchPos() {
    RoomPetBehaviour::ForEachPet([this](RoomPetBehaviour& pet) {
        if (&pet != petBehaviour.Get() && pet.GetStage() != Stage::Baby && pet.GetCurrentState() == PetState::Idling)
            pet.PlacePetToAvailableSpot();
    });
}

// --- hatching --------------------------------------------------------------------------------------------------------

void PetHatching::Hatch() {
    RoomPetBehaviour& pet = *petBehaviour;
    pet.StayInEgg();
    ShowBabyVisual(true);
    if (!cradleAnimationsController->IsAnimationPlaying(0, "idle")) {
        cradleAnimationsController->SetSkin(ToString(pet.GetBreed()));
        cradleAnimationsController->SetAnimation("idle", 0).SetLoop(true);
    }
    curHatchTime -= engine::Time::Delta();
    if (curHatchTime <= 0 && !IsAnyPetInWardrobe()) {  // the camera is there: nobody would see it
        if (pet.GetStatByBreed(saved::kHatchConfirmed) == 1 || pet.GetStatByBreed(saved::kPreviouslyHatched) == 1)
            BreakEgg();
        else
            pet.GetUiModule()->EnableHatchButton();
    }
    pet.GetUiModule()->UpdateTimer(curHatchTime, pet);
}

void PetHatching::BreakEgg() {
    ShowBabyVisual(false);
    petBehaviour->LeaveEgg();
    if (petBehaviour->GetStatByBreed(saved::kPreviouslyHatched) != 1 && hatchCelebrationController)
        hatchCelebrationController->InitializeCelebration(*petBehaviour);
    SavedStats::SetStat(saved::OfPet(ToString(petBehaviour->GetBreed()), saved::kPreviouslyHatched), 1);
}

void PetHatching::SetHatchConfirmed() {
    RoomPetBehaviour& pet = *petBehaviour;
    SavedStats::SetStat(saved::OfPet(ToString(pet.GetBreed()), saved::kHatchConfirmed), 1);
    if (hatchParticlesPrefab)
        if (auto* particles = hatchParticlesPrefab->Instantiate(&object()).GetInChildren<engine::ParticleSystem>(true))
            particles->Play();
    PlaySound("SN-" + ToString(pet.GetSpecies()) + "-growup");
    Vibrate(HapticDuration::Heavy);
    pet.Needs().SetNextNeedStats(-1);
    pet.GetUiModule()->DisableHatchButton();
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets", ToString(pet.GetBreed()) + "_hatched",
                                         VantelEventsManager::TotalPlayTime());
    pet.Growth().SetAge(pet.Growth().GetAgeAlpha(true), 0);
    DataHandler::SaveSoon();
    engine::tween::Call(this, 3, [this] {
        if (!petBehaviour->IsInWardrobe() && !petBehaviour->IsInDecorMode() && !ActiveBranch::Is(Branch::Market))
            onHatched->Raise();
    });
}

bool PetHatching::IsAnyPetHatched() {
    for (auto& pet : RoomPetBehaviour::PetsInRoom())
        if (pet && pet->GetStatByBreed(saved::kHatchConfirmed) == 1) return true;
    return false;
}

// --- the time it takes -----------------------------------------------------------------------------------------------

float PetHatching::GetHatchProgress(float timeLeft) const {
    return hatchTime > 0 ? 1 - timeLeft / hatchTime : 1;
}

void PetHatching::ReduceHatchTimeForAd(float reduceBy) {
    OfferFilm(services::AdLocation::KEYWORD_TIMED_GIFT, *this, [this, reduceBy](bool completed, float) {
        if (!completed) return;
        ReduceHatchTimeBy(reduceBy);
        VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                             "reduce_" + ToString(petBehaviour->GetSpecies()) + "_hatch_time",
                                             VantelEventsManager::TotalPlayTime());
    });
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetHatching::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("babyStageVisual", babyStageVisual);
    f("cradleAnimationsController", cradleAnimationsController);
    f("hatchParticlesPrefab", hatchParticlesPrefab);
    f("hatchCelebrationController", hatchCelebrationController);
}

void PetHatching::Operations(engine::OperationList& o) {
    o("SetHatchConfirmed", &PetHatching::SetHatchConfirmed);
    o("ReduceHatchTimeForAd", &PetHatching::ReduceHatchTimeForAd);
}

}  // namespace game
