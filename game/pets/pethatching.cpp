/*
 * Takes a pet from egg to newborn. Hatch is the frame's step: it counts curHatchTime down, then
 * offers the button until SetHatchConfirmed has stored the tap, and starts ComeOut once the room
 * is seen. ComeOut is a routine that runs over many frames in the slot comingOut; meanwhile Hatch
 * does nothing, and StartOver can stop it and put the egg back. Two saved stats carry the state
 * between sessions: kHatchConfirmed lets the pet hatch, and kPreviouslyHatched, written by
 * BreakEgg, says that it has.
 */
#include "game/pets/pethatching.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/pets/hatchcelebrationcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"

namespace game {

namespace {

constexpr float kPresentHatchTime = 2;  // seconds of an egg from the calendar, until the camera is there
constexpr float kGreeting = 3;          // seconds that belong to the newborn alone
constexpr float kHearts = 6;            // a second, while it smiles
constexpr float kWayThere = 0.6f;       // seconds, for the view
constexpr float kEdge = 0.1f;           // of the view's width

// Nobody hatches behind the player's back, nor while the view still goes to what he has bought.
bool IsRoomSeen() {
    // Asked twice: before the egg starts to open, and again before the newborn is released to the
    // room.
    return !ActiveBranch::IsAnyBranchActive() && !PanelsController::IsAnyPanelOpen() &&
           CameraMovementController::The().IsEnabled();
}

}  // namespace

void PetHatching::Created() {
    // If no settings entry has this breed, hatchTime keeps its former value.
    for (auto& info : GameManager::The().GetCurrentGameSettings().pets)
        if (info && info->breed == petBehaviour->GetBreed()) hatchTime = info->GetUnlockTime();
    StartScreenController::OnPause().Add(this, &PetHatching::StartOver);
}

bool PetHatching::IsPresent() const {
    // Confirmed without a tap on this egg and not hatched yet. BreakEgg ends this state by setting
    // the second stat.
    return petBehaviour->GetStatByBreed(saved::kHatchConfirmed) == 1 &&
           petBehaviour->GetStatByBreed(saved::kPreviouslyHatched) != 1;
}

void PetHatching::SetUpNewEgg() {
    curHatchTime = IsPresent() ? kPresentHatchTime : hatchTime;
    MovePetsFromHatchPos();
}

void PetHatching::MovePetsFromHatchPos() {
    RoomPetBehaviour::ForEachPet([this](RoomPetBehaviour& pet) {
        // Moves other pets that stand idle. Eggs keep their place, and a pet in the middle of
        // something isn't torn out of it.
        if (&pet != petBehaviour.Get() && pet.GetStage() != Stage::Baby && pet.GetCurrentState() == PetState::Idling)
            pet.Movement().PlacePetToAvailableSpot();
    });
}

// --- hatching --------------------------------------------------------------------------------------------------------

void PetHatching::Hatch() {
    // The routine has the egg now. Going on would show the closed egg again in the middle of its
    // hatching.
    if (comingOut.IsRunning()) return;
    ShowEgg();
    // Runs on below zero while the tap or the view is awaited, so the tests ask for 0 or less, not
    // for exactly 0.
    curHatchTime -= engine::Time::Delta();
    petBehaviour->GetUiModule()->UpdateTimer(curHatchTime, *petBehaviour);
    if (curHatchTime > 0) return;
    // The button comes up frame after frame until SetHatchConfirmed stores the tap. From then on
    // MayHatch holds and the other branch waits for the view.
    if (!MayHatch())
        petBehaviour->GetUiModule()->EnableHatchButton();
    else if (IsRoomSeen())
        comingOut.Start(*this, ComeOut());
}

// The market and the wardrobe leave the view elsewhere.
void PetHatching::BringIntoView() const {
    const engine::Vec3 place = object().Position();
    const float seen = engine::Camera::The().WorldToViewport(place).x;
    // Across the view x runs from 0 to 1. An egg at 0.05 lies in the outer tenth and moves the
    // camera; one at 0.5 leaves it where it is.
    if (seen < kEdge || seen > 1 - kEdge) CameraMovementController::The().UpdateHorizontalPosition(place.x, kWayThere);
}

void PetHatching::ShowEgg() {
    petBehaviour->StayInEgg();
    ShowBabyVisual(true);
    // Hatch comes through here every frame, and setting the loop anew would hold it at its first
    // picture. After StartOver another animation is on the track, so the idle loop is set up
    // again.
    if (cradleAnimationsController->IsAnimationPlaying(0, "idle")) return;
    cradleAnimationsController->SetSkin(ToString(petBehaviour->GetBreed()));
    cradleAnimationsController->SetAnimation("idle", 0).SetLoop(true);
}

bool PetHatching::MayHatch() const {
    // The second stat alone is enough too: a pet that has hatched before needs no new tap.
    return petBehaviour->GetStatByBreed(saved::kHatchConfirmed) == 1 ||
           petBehaviour->GetStatByBreed(saved::kPreviouslyHatched) == 1;
}

void PetHatching::EnterRoom() {
    // With the time over and the hatch allowed, the pet comes straight out, without the cradle's
    // show. Otherwise this counts as a first step of the egg.
    if (curHatchTime <= 0 && MayHatch())
        BreakEgg();
    else
        Hatch();
}

// It smiles before it needs anything.
engine::Routine PetHatching::ComeOut() {
    BringIntoView();
    // The routine goes on over many frames, so it holds references to both controllers for its
    // later steps.
    const engine::Ref<AnimationsController> cradle = cradleAnimationsController, pet = &petBehaviour->Animations();
    cradle->SetAnimation("hatch", 0, true);
    co_await Played(cradle);
    // The pet becomes visible inside the opened cradle, and the cradle stays until the pet's own
    // hatch animation has played.
    OpenShell();
    pet->SetAnimation("child00hatch", 0, true).UpdateSkeleton();
    co_await Played(pet);
    ShowBabyVisual(false);
    petBehaviour->Mood().GetHeartParticles()->rateOverTime = kHearts;
    petBehaviour->Mood().GetHeartParticles()->Play();
    co_await Played(pet, "child00birthdayHappy1");
    pet->SetAnimation("child00idle1", 0).SetLoop(true);
    while (!IsRoomSeen()) co_await engine::NextFrame();  // the player celebrates, too
    // From here on the hatch is recorded. If the routine is stopped earlier, kPreviouslyHatched is
    // still unset.
    BreakEgg();
    co_await engine::Seconds(kGreeting);
    // After the greeting the player may have gone into another branch; then listeners aren't told.
    if (!ActiveBranch::IsAnyBranchActive()) OnHatched().Raise();
}

void PetHatching::OpenShell() {
    RoomPetBehaviour& pet = *petBehaviour;
    cradleAnimationsController->SetAnimation("open", 0, true);
    pet.Animations().object().SetActive(true);
    pet.WearOwnSkin(pet.GetSkinName());
    // The particles are optional, both the prefab and a particle system within it.
    if (hatchParticlesPrefab)
        if (auto* particles = hatchParticlesPrefab->Instantiate(&object()).GetInChildren<engine::ParticleSystem>(true))
            particles->Play();
    PlaySound("SN-" + ToString(pet.GetSpecies()) + "-growup");
    Vibrate(HapticDuration::Heavy);
}

void PetHatching::StartOver() {
    // Once the pet is no longer in the Baby stage it is out, and a pause must not turn it back
    // into an egg.
    if (petBehaviour->GetStage() != Stage::Baby || !comingOut.IsRunning()) return;
    // Stopped before ShowEgg, or its next step would open the shell again. The time left stays at
    // or below 0, so Hatch starts the routine anew when the room is seen.
    comingOut.Stop();
    petBehaviour->Animations().StopAnimationOnTrack(0);
    petBehaviour->Mood().GetHeartParticles()->Stop();
    ShowEgg();
}

void PetHatching::BreakEgg() {
    ShowBabyVisual(false);
    // Stops the hearts that ComeOut started; EnterRoom comes here without any.
    petBehaviour->Mood().GetHeartParticles()->Stop();
    petBehaviour->LeaveEgg();
    // A pet that hatched in an earlier session just leaves its egg, with no second celebration.
    if (petBehaviour->GetStatByBreed(saved::kPreviouslyHatched) == 1) return;
    SavedStats::SetStat(saved::OfPet(ToString(petBehaviour->GetBreed()), saved::kPreviouslyHatched), 1);
    DataHandler::SaveSoon();
    if (hatchCelebrationController) hatchCelebrationController->InitializeCelebration(*petBehaviour);
}

void PetHatching::SetHatchConfirmed() {
    RoomPetBehaviour& pet = *petBehaviour;
    // First, because both MayHatch and the SetAge call below read this stat.
    SavedStats::SetStat(saved::OfPet(ToString(pet.GetBreed()), saved::kHatchConfirmed), 1);
    pet.Needs().SetNextNeedStats(-1);
    pet.GetUiModule()->DisableHatchButton();
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets", ToString(pet.GetBreed()) + "_hatched");
    // Passes true to get the pet's own seconds and not those of the age changer. Its age starts at
    // 0.
    pet.Growth().SetAge(pet.Growth().GetAgeAlpha(true), 0);
    DataHandler::SaveSoon();
}

bool PetHatching::IsAnyPetGreeted() {
    // Covers both parts of the greeting: the routine, and the celebration that can follow it.
    return std::ranges::any_of(RoomPetBehaviour::PetsInRoom(), [](const auto& pet) {
        return pet && (pet->Hatching().comingOut.IsRunning() || pet->GetCurrentState() == PetState::HatchCelebration);
    });
}

bool PetHatching::IsAnyPetHatched() {
    for (auto& pet : RoomPetBehaviour::PetsInRoom())
        if (pet && pet->GetStatByBreed(saved::kHatchConfirmed) == 1) return true;
    return false;
}

// --- the time it takes -----------------------------------------------------------------------------------------------

float PetHatching::GetHatchProgress(float timeLeft) const {
    // With 15 of 60 seconds left this is 0.75. A total of 0 counts as done, which also avoids the
    // division. The result isn't clamped: 6 seconds over the time give 1.1.
    return hatchTime > 0 ? 1 - timeLeft / hatchTime : 1;
}

void PetHatching::ReduceHatchTimeForAd(float reduceBy) {
    OfferFilm(services::AdLocation::KEYWORD_TIMED_GIFT, *this, [this, reduceBy](bool completed, float) {
        // A film that was broken off brings no reduction and no event.
        if (!completed) return;
        // May take the time below zero; the next call of Hatch then finds it over.
        ReduceHatchTimeBy(reduceBy);
        VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                             "reduce_" + ToString(petBehaviour->GetSpecies()) + "_hatch_time");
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
