/*
 * Registers the tutorial's component types under the names scene files use, so a string and the
 * scenes naming it must change together.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/tutorial/guidehandcontroller.h"
#include "game/tutorial/markettutorialcontroller.h"
#include "game/tutorial/tutorialcontroller.h"

void game::AddTutorialTypes() {
    engine::Add<GuideHandController>("GuideHandController");
    engine::Add<MarketTutorialController>("MarketTutorialController");
    engine::Add<TutorialController>("TutorialController");
}
