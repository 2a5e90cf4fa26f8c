/*
 * Leads through the tutorial as a chain of steps kept in one saved stat, and ends it with a
 * celebration. On entry the step is worked out from the record, the room is locked and the step is
 * set up; from then on IncreaseTutorialProgress moves the stat on by one and, if asked, sets up
 * the next step. The last step starts a routine that takes over camera, pet and buttons and
 * unlocks the room at its end. SkipTutorial writes the last step directly and reloads the scene
 * instead.
 */
#include "game/sanctuary/sanctuarymanager.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/particlesystem.h"
#include "engine/ui/button.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/dressupcharacter.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarywardrobe.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/particlelifetimeevents.h"

namespace game {

using namespace engine;

namespace {

// Serves as the upper bound of the stat, so FinishTutorial has to stay the last of the steps.
constexpr int MAX_TUTORIAL_STEP = static_cast<int>(SanctuaryTutorial::FinishTutorial);
constexpr const char* heartParticleSoundEffectName = "SN-heart-pop-";
constexpr int heartParticleSoundEffectsCount = 3;  // the last one is never drawn
constexpr float kCameraToCompanion = 1;            // seconds

void SetProgress(SanctuaryTutorial step) {
    SavedStats::SetStat(saved::kGardenProgress, static_cast<int>(step));
}

}  // namespace

// --- progress --------------------------------------------------------------------------------------------------------

SanctuaryTutorial SanctuaryManager::GetTutorialProgress() {
    // A stored number outside the steps is pulled to the nearest one: -1 counts as BuySeeds, 9 as
    // FinishTutorial.
    return static_cast<SanctuaryTutorial>(
        std::clamp(SavedStats::GetStat(saved::kGardenProgress, MAX_TUTORIAL_STEP), 0, MAX_TUTORIAL_STEP));
}

bool SanctuaryManager::IsTutorialStep(SanctuaryTutorial step) {
    return GetTutorialProgress() == step || IsTutorialFinished();
}

void SanctuaryManager::IncreaseTutorialProgress(SanctuaryTutorial step, bool setupNext) {
    // A report that comes twice or too late changes nothing, and the step can't run past
    // FinishTutorial. The new step is stored before the setup, which reads it back from the stat.
    // Without setupNext the caller has to call SetupTutorialStep when it is ready.
    if (IsTutorialFinished() || GetTutorialProgress() != step) return;
    SetProgress(static_cast<SanctuaryTutorial>(static_cast<int>(step) + 1));
    if (setupNext) SetupTutorialStep();
}

SanctuaryTutorial SanctuaryManager::StepOfRecord() {
    const SanctuaryDataController& record = SanctuaryDataController::The();
    const SanctuaryData& data = record.GetSanctuaryData();
    const auto holds = [](const auto& entries, auto field, auto value) {
        return std::ranges::find(entries, value, field) != entries.end();
    };
    // Asked from the latest step back to the first, so the furthest one wins: with one radish
    // harvested and another still in the ground, the answer is ChooseEgg, not GatherPlant.
    // FinishTutorial is never the answer, as giving the companion to a pet is not looked up here.
    if (record.IsCompanionUnlocked(kTutorialCompanion)) return SanctuaryTutorial::ChooseCompanion;
    if (holds(data.basketsData, &BasketData::companion, kTutorialCompanion)) return SanctuaryTutorial::HatchEgg;
    if (record.GetPlantsAmount(kTutorialPlant) > 0) return SanctuaryTutorial::ChooseEgg;
    if (holds(data.plantingSpotsData, &PlantingSpotData::seedName, kTutorialPlant))
        return SanctuaryTutorial::GatherPlant;
    return SanctuaryTutorial::BuySeeds;
}

// --- the first visit -------------------------------------------------------------------------------------------------

void SanctuaryManager::Started() {
    ScenesManagement::SendEnterTimesEvent("Sanctuary", saved::kGardenEntered);
    if (IsTutorialFinished()) return;
    SetProgress(StepOfRecord());
    // Locking comes before the setup, because ChooseCompanion switches the dress-up button on
    // again and the lock would switch it off.
    LockRoom();
    SetupTutorialStep();
}

void SanctuaryManager::Destroyed() {
    CameraMovementController::SetBlockCanMoveChanges(false);  // left in the middle of the tutorial
}

void SanctuaryManager::LockRoom() {
    SetRoomInteractable(false);
    tutorialRecipeTransform->SetAsFirstSibling();
    // Panning is switched off before changes to it are blocked; the other way round the block
    // would hold back this change too.
    CameraMovementController::ChangeCanMoveState(false);
    CameraMovementController::SetBlockCanMoveChanges(true);
}

void SanctuaryManager::SetRoomInteractable(bool state) {
    // Seed and recipe buttons are not given the state: their owners are only told to update them.
    Gathering::The().UpdateSeedButtonInteractable();
    CompanionHatching::The().UpdateRecipePanelButtonInteractable();
    dressupButton->SetInteractable(state);
    dressupButtonNotification->SetActive(state);
    scrollLeftArrow->SetActive(state);
    scrollRightArrow->SetActive(state);
}

void SanctuaryManager::SetupTutorialStep() {
    const SanctuaryTutorial step = GetTutorialProgress();
    const bool buysSeeds = step == SanctuaryTutorial::BuySeeds, choosesEgg = step == SanctuaryTutorial::ChooseEgg;
    // Set on each call, for the current step or against it, so the locks and hints of the step
    // before disappear by themselves. BuySeeds and HatchEgg need nothing beyond this.
    seedPanelLock->SetActive(buysSeeds);
    selectPlantingSpotHint->SetActive(buysSeeds);
    hatchPanelLock->SetActive(choosesEgg);
    pressHatchingMachineHint->SetActive(choosesEgg);

    switch (step) {
        case SanctuaryTutorial::GatherPlant:
            PlaySound("SN-ui-click-main");
            break;
        case SanctuaryTutorial::ChooseEgg:
            // Works although panning is blocked, since MoveToModule lets the camera go while the
            // tutorial is unfinished.
            RoomModules::The().MoveToModule(hatchingModule);
            break;
        case SanctuaryTutorial::ChooseCompanion:
            dressupButton->SetInteractable(true);  // for who leaves the wardrobe without a choice
            dressupButtonNotification->SetActive(true);
            SanctuaryWardrobe::The().Open();
            companionsModule->ResumeCompanions();
            break;
        case SanctuaryTutorial::FinishTutorial:
            SanctuaryWardrobe::The().Close();
            PlaySound("SN-runner-win");
            celebration.Start(*this, Celebrate());
            break;
        default:
            break;
    }
}

void SanctuaryManager::SkipTutorial() {
    Log::Message("Skipping Sanctuary tutorial.");
    SetProgress(SanctuaryTutorial::FinishTutorial);
    CameraMovementController::SetBlockCanMoveChanges(false);
    CameraMovementController::ChangeCanMoveState(true);
    // After the reload Started finds the tutorial finished and returns before it locks the room.
    ScenesManagement::The().ReloadCurrentScene();
}

// --- the celebration -------------------------------------------------------------------------------------------------

Routine SanctuaryManager::Celebrate() {
    DressupController::The().SetBlockInput(true);  // the pet is too happy to answer taps
    // There may be no selected pet, and a pet may have no companion, so both are checked before
    // they are used below.
    Ref<DressupCharacter> pet = DressupController::The().GetSelectedPet();
    Ref<AnimationsController> petAnimations = pet ? pet->GetAnimControl() : nullptr;
    Ref<PetCompanionController> companion = pet ? pet->GetAttachedCompanion() : nullptr;

    auto& births = heartParticles->Need<ParticleLifetimeEvents>();
    births.SubscribeToBornEvent(this, [this](const Particle&) { PlayParticleSound(); });
    heartParticles->Play();
    for (const auto& button : disableInteractableButtonsOnZoom) button->SetInteractable(false);

    RoomModules::The().ZoomIn(*camPos, {.seconds = kCameraToCompanion});
    // Waits as long as the camera travels, so the dance starts when it has arrived. The
    // companion's animation loops while the pet's plays through once, which sets the length of the
    // celebration.
    co_await Seconds(kCameraToCompanion);
    if (companion) companion->Animations().SetAnimation("04specialIdle", 0).SetLoop(true);
    co_await Played(petAnimations, "adult00birthdayHappy1");
    heartParticles->Stop();

    RoomModules::The().ZoomOut({.seconds = kCameraToCompanion});
    co_await Seconds(kCameraToCompanion);
    if (companion) companion->Animations().SetAnimation("00idle", 0).SetLoop(true);
    if (petAnimations) petAnimations->SetAnimation("adult00idle1", 0).SetLoop(true);
    // The sound is tied to each heart that is born; without this a later start of the same
    // particles would still play it.
    births.RemoveBornEvents();
    DressupController::The().SetBlockInput(false);
    for (const auto& button : disableInteractableButtonsOnZoom) button->SetInteractable(true);
    SetRoomInteractable(true);
    // The block goes first, then panning is switched on. The end of ZoomOut asks for panning too,
    // but may do so while the block still stands, so it is asked for again here.
    CameraMovementController::SetBlockCanMoveChanges(false);
    CameraMovementController::ChangeCanMoveState(true);
}

void SanctuaryManager::PlayParticleSound() {
    // The upper bound is left out of the draw, so with a count of 3 the names end in 01 or 02.
    PlaySound(heartParticleSoundEffectName + ("0" + std::to_string(Random::Range(1, heartParticleSoundEffectsCount))));
}

// --- authored values -------------------------------------------------------------------------------------------------

void SanctuaryManager::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("seedPanelLock", seedPanelLock);
    f("selectPlantingSpotHint", selectPlantingSpotHint);
    f("hatchPanelLock", hatchPanelLock);
    f("pressHatchingMachineHint", pressHatchingMachineHint);
    f("scrollLeftArrow", scrollLeftArrow);
    f("scrollRightArrow", scrollRightArrow);
    f("tutorialRecipeTransform", tutorialRecipeTransform);
    f("dressupButton", dressupButton);
    f("dressupButtonNotification", dressupButtonNotification);
    f("disableInteractableButtonsOnZoom", disableInteractableButtonsOnZoom);
    f("hatchingModule", hatchingModule);
    f("companionsModule", companionsModule);
    f("camPos", camPos);
    f("heartParticles", heartParticles);
}

}  // namespace game
