// From the egg in its cradle to the child.

#include "engine/audio/audiosource.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/hud/buttonscontroller.h"
#include "game/market/marketcontroller.h"
#include "game/party/hatchcelebrationcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/savedstats.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/timeaway.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/noadspanel.h"
#include "services/ads/adservices.h"

namespace game {

// Counts the egg's time down and turns the baby into a child once that time is spent and hatching
// is confirmed. Hatch subtracts the frame delta, then either breaks the egg or offers the button.
// SetHatchConfirmed sets hatchConfirmed, which the next pass of Hatch reads before it calls
// BreakEgg. An ad shortens curHatchTime through SkipTimeForAd and ReduceHatchTime, and Hatch picks
// the lower value up by itself. A breed that has hatched before needs no confirmation.
void RoomPetBehaviour::Hatch() {
    // SetState refuses a pet in the Baby stage, so the state is set directly and ExecuteState does
    // not run.
    SetOnlyState(PetState::Hatching);
    kidAdultStageVisual->SetActive(false);
    babyStageVisual->SetActive(true);
    // Without this check the loop would start again on each pass and never get beyond its
    // beginning.
    if (!cradleAnimationsController->IsAnimationPlaying(0, "idle")) {
        cradleAnimationsController->SetSkin(ToString(breed));
        cradleAnimationsController->SetAnimation("idle", 0).SetLoop(true);
    }
    curHatchTime -= engine::Time::Delta();
    remainingStateTime = curHatchTime;
    if (curHatchTime <= 0) {
        if (hatchConfirmed || GetStatByBreed("previously_hatched") == 1)
            BreakEgg();
        else
            petUiModule->EnableHatchButton();
    }
    petUiModule->UpdateTimer(remainingStateTime, *this);
}

void RoomPetBehaviour::BreakEgg() {
    remainingStateTime = curSleepTime;  // a saved nap goes on
    petAudioSource->Stop();
    babyStageVisual->SetActive(false);
    kidAdultStageVisual->SetActive(true);
    // The stage must change before SetState, which rejects a Baby, and the names before Idling
    // starts its loop from them.
    stage = Stage::Child;
    UpdateAnimationNames();
    SetState(PetState::Idling);
    WearOwnSkin(GetSkinName());
    // Tested before the stat is written below, so that a breed's first hatching still gets its
    // celebration.
    if (GetStatByBreed("previously_hatched") != 1 && hatchCelebrationController)
        hatchCelebrationController->InitializeCelebration(*this);
    SavedStats::SetStat(ToString(breed) + "_previously_hatched", 1);
}

void RoomPetBehaviour::SetHatchConfirmed() {
    SavedStats::SetStat(ToString(breed) + "_hatch_confirmed", 1);
    if (hatchParticlesPrefab)
        if (auto* particles = hatchParticlesPrefab->Instantiate(&object()).GetInChildren<engine::ParticleSystem>(true))
            particles->Play();
    if (auto* sounds = SoundsController::Instance()) sounds->PlayOneShot("SN-" + ToString(species) + "-growup");
    if (auto* haptics = HapticFeedbackController::Instance()) haptics->Vibrate(HapticDuration::Heavy);
    hatchConfirmed = true;
    SetNextNeedStats(-1);
    petUiModule->DisableHatchButton();
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets", ToString(breed) + "_hatched",
                                         VantelEventsManager::TotalPlayTime());
    SetAge(ageAlpha, 0);
    DataHandler::SaveSoon();
    // The other modes are looked at when the delay ends, not now, since the player may have opened
    // one in the meantime.
    engine::tween::Call(this, 3, [this] {
        auto* market = MarketController::Instance();
        auto* buttons = ButtonsController::Instance();
        if (buttons && !dressUpEnabled && !decorEnabled && !(market && market->IsMarketActive()))
            buttons->TryToEnableButtons();
    });
}

float RoomPetBehaviour::GetHatchProgress(float timeLeft) const {
    // With 600 seconds in all and 150 left this gives 0.75; a hatchTime of zero counts as
    // finished, and a negative timeLeft gives more than 1.
    return hatchTime > 0 ? 1 - timeLeft / hatchTime : 1;
}

bool RoomPetBehaviour::IsAnyPetHatched() {
    for (auto& pet : PetsInRoom())
        if (pet && pet->GetStatByBreed("hatch_confirmed") == 1) return true;
    return false;
}

void RoomPetBehaviour::MovePetsFromHatchPos() {
    // Goes through a copy, so a change to the room's list during the calls cannot upset the loop.
    for (auto& pet : std::vector(PetsInRoom()))
        if (pet && pet != this && pet->stage != Stage::Baby && pet->currentState == PetState::Idling)
            pet->MakeSpaceForNewCradle();
}

// --- shorter for an ad -----------------------------------------------------------------------------------------------

void RoomPetBehaviour::ReduceHatchTimeForAd(float reduceBy) {
    SkipTimeForAd(reduceBy, services::AdLocation::KEYWORD_TIMED_GIFT, &RoomPetBehaviour::ReduceHatchTime);
}

void RoomPetBehaviour::ReduceHatchTime(bool completed) {
    if (!completed) return;
    // May fall below zero: 90 seconds left less 120 gives -30, which Hatch treats like zero.
    curHatchTime -= timerSkipValue;
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                         "reduce_" + ToString(species) + "_hatch_time",
                                         VantelEventsManager::TotalPlayTime());
}

// The seconds of the ad reach all pets, whether it was seen to its end or not, and whoever asked for it.
void RoomPetBehaviour::SkipTimeForAd(float reduceBy, services::AdLocationKeyword location,
                                     void (RoomPetBehaviour::*reduce)(bool)) {
    // Kept in a member because the reduce function is handed only the completed flag.
    timerSkipValue = reduceBy;
    if (!GameManager::ShowRewarded()) {
        (this->*reduce)(true);
        return;
    }
    // The pet may be gone when the ad closes, so the callback checks this reference before it
    // calls reduce.
    engine::Ref<RoomPetBehaviour> pet = this;
    double since = TimeAway::Now();
    bool isShown = services::AdServices::CanShowAd(location) &&
                   services::AdServices::ShowAd(location, [pet, since, reduce](bool completed) {
                       TimeAway::Credit(since);
                       if (pet) ((*pet).*reduce)(completed);
                   });
    if (!isShown && NoAdsPanel::Instance()) NoAdsPanel::The().OpenPanel();
}

}  // namespace game
