#pragma once
// Brings the companion of the player's cat to the game.

#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/minigames/stage/basecompanionsskincontroller.h"

namespace game::bubbleshooter {

class CompanionSkinController : public BaseCompanionsSkinController {
protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override {
        LevelManager::The().SetCompanion(companion);
    }
    void SetMinigameHat(MinigameCompanionController&) override {}
};

}  // namespace game::bubbleshooter
