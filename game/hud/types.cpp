#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/hud/buttonintroductionpanel.h"
#include "game/hud/buttonscontroller.h"
#include "game/hud/camerapositionhints.h"
#include "game/hud/giftpositionhints.h"
#include "game/hud/giftvisualui.h"
#include "game/hud/minigamespopupcontroller.h"
#include "game/hud/moneypanel.h"
#include "game/hud/moneytext.h"
#include "game/hud/navigationbuttonscontroller.h"
#include "game/hud/newcontentpanel.h"
#include "game/hud/purchasedpetsvisualscontroller.h"

void game::AddHudTypes() {
    engine::Add<ButtonIntroductionPanel>("ButtonIntroductionPanel");
    engine::Add<ButtonsController>("ButtonsController");
    engine::Add<CameraPositionHints>("CameraPositionHints");
    engine::Add<GiftPositionHints>("GiftPositionHints");
    engine::Add<GiftVisualUI>("GiftVisualUI");
    engine::Add<MiniGamesPopUpController>("MiniGamesPopUpController");
    engine::Add<MoneyPanel>("MoneyPanel");
    engine::Add<MoneyText>("MoneyText");
    engine::Add<NavigationButtonsController>("NavigationButtonsController");
    engine::Add<NewContentPanel>("NewContentPanel");
    engine::Add<PurchasedPetVisual>("PurchasedPetVisual");
    engine::Add<PurchasedPetsVisualsController>("PurchasedPetsVisualsController");
}
