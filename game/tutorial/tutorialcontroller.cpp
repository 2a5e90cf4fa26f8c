#include "game/tutorial/tutorialcontroller.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "game/decor/giftitem.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"

namespace game {

using namespace engine;

namespace {

constexpr float kGiftBoxScaleInTime = 0.3f;  // seconds
AppStatic<Ref<TutorialController>> instance;

bool WasFinishReported() { return SavedStats::GetStat("finished_tutorial_event_sent") == 1; }

}  // namespace

TutorialController* TutorialController::Instance() { return instance->Get(); }

void TutorialController::Created() {
    if (*instance) (*instance)->object().Destroy();  // the newer one counts
    *instance = this;
    LoadTutorialProgress();
}

void TutorialController::LoadTutorialProgress() {
    tutorialProgress = WasFinishReported() ? static_cast<int>(tutorialStatesOrder.size())
                                           : SavedStats::GetStat("tutorial_progress");
}

bool TutorialController::IsTutorialFinished() {
    const TutorialController* tutorial = Instance();
    if (!tutorial || !ScenesManagement::IsActiveScene(Scenes::DogRoom) || WasFinishReported()) return true;
    return tutorial->tutorialProgress >= static_cast<int>(tutorial->tutorialStatesOrder.size()) - 1;
}

bool TutorialController::IsTutorialStageFinished(PetState step) {
    TutorialController* tutorial = Instance();
    if (!tutorial) return true;
    tutorial->LoadTutorialProgress();
    return tutorial->StepIndex(step) < tutorial->tutorialProgress;
}

int TutorialController::StepIndex(PetState step) const {
    const auto found = std::find(tutorialStatesOrder.begin(), tutorialStatesOrder.end(), step);
    return found == tutorialStatesOrder.end() ? -1 : static_cast<int>(found - tutorialStatesOrder.begin());
}

void TutorialController::UnlockGiftBoxByState(PetState step) {
    for (const StepGiftBoxes& boxes : tutorialStateGiftBoxes) {
        if (boxes.tutorialState != step) continue;
        for (Ref<GiftItem> item : boxes.tutorialItemGiftBoxes) {
            GameObject& box = item->object();
            if (box.IsActive()) continue;
            const Vec3 size = box.LocalScale();
            box.SetLocalScale(Vec3(0));
            box.SetActive(true);
            tween::Scale(box, size, kGiftBoxScaleInTime);
        }
        return;
    }
}

void TutorialController::StepGiftBoxes::Fields(FieldList& f) {
    f("tutorialState", tutorialState);
    f("tutorialItemGiftBoxes", tutorialItemGiftBoxes);
}

void TutorialController::Fields(FieldList& f) {
    Component::Fields(f);
    f("tutorialStatesOrder", tutorialStatesOrder);
    f("tutorialStateGiftBoxes", tutorialStateGiftBoxes);
}

}  // namespace game
