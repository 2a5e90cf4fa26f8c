#pragma once
// Leads through the first visit of the garden: sow, harvest, mix, hatch, and give the companion to a pet; then it
// celebrates. Until then the camera goes only where the tutorial sends it.
//
// The step is a stat, stored at once. Plants, eggs and companions are stored with the record: on entry the step follows
// what the record holds, so that the tutorial goes on wherever the game was left.

#include <vector>

#include "engine/core/enum.h"
#include "engine/tween/tween.h"
#include "game/companions/sanctuarydata.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
class ParticleSystem;
}  // namespace engine

namespace game {

class Module;

ENGINE_ENUM(SanctuaryTutorial, BuySeeds, GatherPlant, ChooseEgg, HatchEgg, ChooseCompanion, FinishTutorial)

class SanctuaryManager : public MonoSingleton<SanctuaryManager> {
public:
    static constexpr PlantEnum kTutorialPlant = PlantEnum::Radish;
    static constexpr CompanionBreed kTutorialCompanion = CompanionBreed::Frog1;

    static SanctuaryTutorial GetTutorialProgress();
    static bool IsTutorialFinished() { return GetTutorialProgress() == SanctuaryTutorial::FinishTutorial; }
    static bool IsTutorialStep(SanctuaryTutorial step);  // or it is finished
    // The player has done what `step` asks for; ignored at any other step.
    void IncreaseTutorialProgress(SanctuaryTutorial step, bool setupNext);
    void SetupTutorialStep();
    void SkipTutorial();
    bool IsCelebrating() const { return celebration.IsRunning(); }

    void Started() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;

private:
    static SanctuaryTutorial StepOfRecord();
    void LockRoom();
    void SetRoomInteractable(bool state);
    engine::Routine Celebrate();
    void PlayParticleSound();

    engine::Ref<engine::GameObject> seedPanelLock, selectPlantingSpotHint;     // while the first seed is chosen
    engine::Ref<engine::GameObject> hatchPanelLock, pressHatchingMachineHint;  // while the first recipe is chosen
    engine::Ref<engine::GameObject> scrollLeftArrow, scrollRightArrow;
    engine::Ref<engine::GameObject> tutorialRecipeTransform;  // comes first in the tutorial
    engine::Ref<engine::Button> dressupButton;
    engine::Ref<engine::GameObject> dressupButtonNotification;
    std::vector<engine::Ref<engine::Button>> disableInteractableButtonsOnZoom;
    engine::Ref<Module> hatchingModule, companionsModule;
    engine::Ref<engine::GameObject> camPos;  // of the celebration
    engine::Ref<engine::ParticleSystem> heartParticles;

    engine::RoutineSlot celebration;
};

}  // namespace game
