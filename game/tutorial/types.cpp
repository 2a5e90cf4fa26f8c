#include "engine/core/componenttype.h"
#include "game/tutorial/hinthand.h"
#include "game/tutorial/tutorialcontroller.h"
#include "game/types.h"

namespace game {

void AddTutorialTypes() {
    engine::Add<HintHand>("HintHand");
    engine::Add<TutorialController>("TutorialController");
}

}  // namespace game
