/*
 * Registers component classes of the HUD with the engine, each under a text name that equals its
 * class name. The names are plain strings: renaming a class leaves its string as it was, and
 * whatever looks a component up by that string depends on it.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/hud/buttonscontroller.h"
#include "game/hud/confettibuttonnotification.h"
#include "game/hud/decornavigationnotification.h"
#include "game/hud/levelplate.h"
#include "game/hud/mapobjectbuilteventnotification.h"
#include "game/hud/minigamespopupcontroller.h"
#include "game/hud/navigationbuttonnotification.h"
#include "game/hud/navigationbuttonscontroller.h"
#include "game/hud/newitemsbadge.h"
#include "game/hud/newitemsinview.h"
#include "game/hud/notification.h"
#include "game/hud/pethatchedeventnotification.h"
#include "game/hud/setcanvasposbystage.h"
#include "game/hud/soundsuicontroller.h"

// The qualified name lets the body find the classes without a prefix, and it requires that the
// function is declared in namespace game beforehand.
void game::AddHudTypes() {
    // The compiler checks the type but not the string, so a misspelt name here still builds.
    engine::Add<ButtonsController>("ButtonsController");
    engine::Add<ConfettiButtonNotification>("ConfettiButtonNotification");
    engine::Add<DecorNavigationNotification>("DecorNavigationNotification");
    engine::Add<LevelPlate>("LevelPlate");
    engine::Add<MapObjectBuiltEventNotification>("MapObjectBuiltEventNotification");
    engine::Add<MiniGamesPopUpController>("MiniGamesPopUpController");
    engine::Add<NavigationButtonNotification>("NavigationButtonNotification");
    engine::Add<NavigationButtonsController>("NavigationButtonsController");
    engine::Add<NewItemsBadge>("NewItemsBadge");
    engine::Add<NewItemsInView>("NewItemsInView");
    engine::Add<Notification>("Notification");
    engine::Add<PetHatchedEventNotification>("PetHatchedEventNotification");
    engine::Add<SetCanvasPosByStage>("SetCanvasPosByStage");
    engine::Add<SoundsUiController>("SoundsUiController");
}
