#include "game/tutorial/tutorialcontrollerbase.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "game/tutorial/statemachine.h"

namespace game {

void TutorialControllerBase::Fields(engine::FieldList& f) {
    f("tutorialStateMachinePrefab", tutorialStateMachinePrefab);
    f("dragTutorialHand", dragTutorialHand);
    f("tapTutorialHand", tapTutorialHand);
    f("stateDurationUntilHintIsShown", stateDurationUntilHintIsShown);
}

}  // namespace game
