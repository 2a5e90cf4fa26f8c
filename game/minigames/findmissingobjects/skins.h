#pragma once
// Brings the companion of the player's cat into the kitchen, and once more into the bread box, with a chef's hat.

#include "game/minigames/stage/basecompanionsskincontroller.h"

namespace game::findmissingobjects {

class CompanionsSkinController : public BaseCompanionsSkinController {
protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override;
    void SetMinigameHat(MinigameCompanionController& companion) override;

private:
    bool firstCompanionActive = false;
};

}  // namespace game::findmissingobjects
