/*
 * Hands companions to the cat controller by order of arrival: the first goes to SetCompanion and
 * sets a flag, and while that is set later ones go to SetBoxCompanion.
 */
#include "game/minigames/findmissingobjects/skins.h"

#include "game/minigames/findmissingobjects/catcontroller.h"

namespace game::findmissingobjects {

void CompanionsSkinController::SetActiveCompanion(MinigameCompanionController& companion) {
    if (firstCompanionActive) return CatController::The().SetBoxCompanion(companion);
    CatController::The().SetCompanion(companion);
    firstCompanionActive = true;
}

void CompanionsSkinController::SetMinigameHat(MinigameCompanionController& companion) {
    Dress(companion, {"hat"});
    companion.EnableHat("Chef");
}

}  // namespace game::findmissingobjects
