#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/tutorial/confettibuttonnotification.h"
#include "game/tutorial/decornavigationnotification.h"
#include "game/tutorial/guidehandcontroller.h"
#include "game/tutorial/mapobjectbuilteventnotification.h"
#include "game/tutorial/markettutorialcontroller.h"
#include "game/tutorial/navigationbuttonnotification.h"
#include "game/tutorial/newitemsbadge.h"
#include "game/tutorial/newitemsinview.h"
#include "game/tutorial/notification.h"
#include "game/tutorial/pethatchedeventnotification.h"
#include "game/tutorial/tutorialcontroller.h"

void game::AddTutorialTypes() {
    engine::Add<ConfettiButtonNotification>("ConfettiButtonNotification");
    engine::Add<DecorNavigationNotification>("DecorNavigationNotification");
    engine::Add<GuideHandController>("GuideHandController");
    engine::Add<MapObjectBuiltEventNotification>("MapObjectBuiltEventNotification");
    engine::Add<MarketTutorialController>("MarketTutorialController");
    engine::Add<NavigationButtonNotification>("NavigationButtonNotification");
    engine::Add<NewItemsBadge>("NewItemsBadge");
    engine::Add<NewItemsInView>("NewItemsInView");
    engine::Add<Notification>("Notification");
    engine::Add<PetHatchedEventNotification>("PetHatchedEventNotification");
    engine::Add<TutorialController>("TutorialController");
}
