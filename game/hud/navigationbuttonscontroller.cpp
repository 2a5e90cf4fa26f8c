/*
 * Goes once through five destinations when the component starts, shows the arrow of the active
 * scene and hides the others, and tells the buttons whether to load their scene. Arrows and
 * buttons may be missing.
 */
#include "game/hud/navigationbuttonscontroller.h"

#include "engine/core/fields.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/buttononclick.h"

namespace game {

using namespace engine;

void NavigationButtonsController::Started() {
    const bool onMap = ScenesManagement::IsActiveScene(Scenes::MainMap);
    for (const Destination* place : {&map, &dogs, &cats, &bunnies, &sanctuary}) {
        // In the dogs' room the dogs' button does not load and the other four do; on the map only
        // the map's own button is changed.
        const bool isHere = ScenesManagement::IsActiveScene(place->scene);
        if (place->arrow) place->arrow->SetActive(isHere);
        // On the map the other buttons keep what the scene says.
        if (place->button && (isHere || !onMap)) place->button->SetLoadScene(!isHere);
    }
}

void NavigationButtonsController::Fields(FieldList& f) {
    Component::Fields(f);
    f("mapButton", map.button);
    f("dogsButton", dogs.button);
    f("catsButton", cats.button);
    f("bunniesButton", bunnies.button);
    f("sanctuaryButton", sanctuary.button);
    f("mapButtonArrow", map.arrow);
    f("dogsButtonArrow", dogs.arrow);
    f("catsButtonArrow", cats.arrow);
    f("bunniesButtonArrow", bunnies.arrow);
    f("sanctuaryButtonArrow", sanctuary.arrow);
}

}  // namespace game
