#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/hud/buttonscontroller.h"
#include "game/hud/giftvisualui.h"
#include "game/hud/minigamespopupcontroller.h"
#include "game/hud/navigationbuttonscontroller.h"
#include "game/hud/purchasedpetsvisualscontroller.h"
#include "game/hud/setcanvasposbystage.h"
#include "game/hud/soundsuicontroller.h"

void game::AddHudTypes() {
    engine::Add<ButtonsController>("ButtonsController");
    engine::Add<GiftVisualUI>("GiftVisualUI");
    engine::Add<MiniGamesPopUpController>("MiniGamesPopUpController");
    engine::Add<NavigationButtonsController>("NavigationButtonsController");
    engine::Add<PurchasedPetVisual>("PurchasedPetVisual");
    engine::Add<PurchasedPetsVisualsController>("PurchasedPetsVisualsController");
    engine::Add<SetCanvasPosByStage>("SetCanvasPosByStage");
    engine::Add<SoundsUiController>("SoundsUiController");
}
