/*
 * Hands the first companion to the cat itself and, once the flag is set, further ones to its box;
 * also puts a chef's hat on a companion.
 */
#include "game/minigames/missing/companionsskincontroller.h"

#include "game/minigames/missing/catcontroller.h"

namespace game::missing {

void CompanionsSkinController::SetActiveCompanion(MinigameCompanionController& companion) {
    if (firstCompanionActive) return CatController::The().SetBoxCompanion(companion);
    CatController::The().SetCompanion(companion);
    firstCompanionActive = true;
}

void CompanionsSkinController::SetMinigameHat(MinigameCompanionController& companion) {
    Dress(companion, {"hat"});
    companion.EnableHat("Chef");
}

}  // namespace game::missing
