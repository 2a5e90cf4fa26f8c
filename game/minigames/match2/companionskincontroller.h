#pragma once
// Brings the companion of the player's dog into the kitchen.

#include "game/minigames/match2/petcontroller.h"
#include "game/minigames/stage/basecompanionsskincontroller.h"

namespace game::match2 {

class CompanionSkinController : public BaseCompanionsSkinController {
protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override {
        PetController::The().SetCompanion(companion);
    }
    void SetMinigameHat(MinigameCompanionController&) override {}
};

}  // namespace game::match2
