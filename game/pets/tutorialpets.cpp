/*
 * Ends the tutorial of the first pets and steers the hands that guide the dog's player.
 * FinishTutorial is offered as a named operation; it first grows the pet up through the shared
 * GrowUpAfterTutorial and then loads a scene. The dog's hands are driven by the learning calls,
 * with one delayed call held in pettingHandCall.
 */
#include "game/pets/tutorialpets.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"

namespace game {

namespace {
constexpr float kPettingHintDelay = 4;  // seconds
constexpr int kTutorialOver = 8;
}  // namespace

// Shared by the three pets below. The age becomes 1, 0 and the hatching counts as confirmed, while
// the adult transition is left unconfirmed.
void RoomPetBehaviour::GrowUpAfterTutorial() {
    Growth().SetAge(1, 0);
    Hatching().SetHatchConfirmed();
    Growth().SetAdultTransitionConfirmed(false);
}

void TutorialDog::FinishTutorial() {
    GrowUpAfterTutorial();
    ScenesManagement::The().LoadScene(Scenes::DogRoom, true);
}

void TutorialDog::SetTappingLearned() {
    // Once the tutorial is finished the hands are left as they are.
    if (!IsTutorialFinished()) DisableTutorialHands();
}

void TutorialDog::SetDraggingLearned() {
    DisableTutorialHands();
}

void TutorialDog::ActivatePettingTutorialHand() {
    if (TutorialProgress::IsFinished()) return;
    // A second request restarts the four seconds instead of leaving two calls pending.
    pettingHandCall.Cancel();
    pettingHandCall = engine::tween::Call(this, kPettingHintDelay, [this] {
        if (petTutorialHand) petTutorialHand->SetActive(true);
    });
}

void TutorialDog::DisableTutorialHands() {
    // Without this a waiting call would bring the petting hand back after the hands were hidden.
    pettingHandCall.Cancel();
    for (auto& hand : {tapTutorialHand, dragTutorialHand, petTutorialHand})
        if (hand) hand->SetActive(false);
}

void TutorialDog::Fields(engine::FieldList& f) {
    RoomPetBehaviour::Fields(f);
    f("dragTutorialHand", dragTutorialHand);
    f("tapTutorialHand", tapTutorialHand);
    f("petTutorialHand", petTutorialHand);
}

void TutorialDog::Operations(engine::OperationList& o) {
    RoomPetBehaviour::Operations(o);
    o("FinishTutorial", &TutorialDog::FinishTutorial);
}

void TutorialCat::FinishTutorial() {
    GrowUpAfterTutorial();
    SavedStats::SetStat(saved::kTutorialProgress, kTutorialOver);
    // Comes last, so that age and progress are set before the scene loads again.
    ScenesManagement::The().ReloadCurrentScene();
}

void TutorialCat::Operations(engine::OperationList& o) {
    RoomPetBehaviour::Operations(o);
    o("FinishTutorial", &TutorialCat::FinishTutorial);
}

void TutorialBunny::FinishTutorial() {
    GrowUpAfterTutorial();
    SavedStats::SetStat(saved::kTutorialProgress, kTutorialOver);
    ScenesManagement::The().ReloadCurrentScene();
}

void TutorialBunny::Operations(engine::OperationList& o) {
    RoomPetBehaviour::Operations(o);
    o("FinishTutorial", &TutorialBunny::FinishTutorial);
}

}  // namespace game
