#include "engine/core/componenttype.h"
#include "game/tutorial/tutorialcontroller.h"
#include "game/types.h"
#include "game/ui/hinthand.h"

namespace game {

void AddTutorialTypes() {
    engine::Add<HintHand>("HintHand");
    engine::Add<TutorialController>("TutorialController");
}

}  // namespace game
