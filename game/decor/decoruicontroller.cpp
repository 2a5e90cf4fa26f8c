#include "game/decor/decoruicontroller.h"

#include "engine/core/fields.h"
#include "game/economy/shopcontroller.h"
#include "game/hud/buttonintroductionpanel.h"
#include "game/shell/savedstats.h"
#include "game/tutorial/tutorialcontroller.h"

namespace game {

void DecorUIController::TryToEnableDecorButton() {
    const bool wasIntroduced = SavedStats::GetStat("decor_panel_shown") == 1;
    const ShopController* shop = ShopController::Instance();
    const bool hasSecondPet = shop && shop->GetPurchasedAndHatchedPetsAmount() > 1;
    if (!TutorialController::IsTutorialFinished() || (!hasSecondPet && !wasIntroduced)) {
        decorButton->SetActive(false);
        return;
    }
    if (wasIntroduced || !decorIntroductionPanel) {
        decorButton->SetActive(true);
        return;
    }
    SavedStats::SetStat("decor_panel_shown", 1);
    decorIntroductionPanel->StartIntroductionSequence();
}

void DecorUIController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("decorButton", decorButton);
    f("decorIntroductionPanel", decorIntroductionPanel);
}

}  // namespace game
