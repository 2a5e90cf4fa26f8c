#pragma once
// The player's bunny and its companion, dressed for their magic show.

#include "game/minigames/findbunnies/magicianbunnycontroller.h"
#include "game/minigames/stage/basecompanionsskincontroller.h"
#include "game/minigames/stage/basepetsskincontroller.h"

namespace game::findbunnies {

class FindBunniesPetsSkinController : public BasePetsSkinController {
public:
    void Created() override;
};

class FindBunniesCompanionsSkinController : public CompanionSkinController<MagicianBunnyController> {
protected:
    void SetMinigameHat(MinigameCompanionController& companion) override;

private:
    static constexpr const char *kHatSkin = "hat", *kMagicianHatSkin = "hatMagician";
};

}  // namespace game::findbunnies
