/*
 * Shows the badge while the saved value for entering decor is 0 or the controller has new
 * notifications; the two events only make it look at this again.
 */
#include "game/hud/decornavigationnotification.h"

#include "game/decor/decorcontroller.h"
#include "game/decor/decordatahandler.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"

namespace game {

void DecorNavigationNotification::Listen() {
    DecorDataHandler::OnNotificationStateChanged().Add(this, [this] { Refresh(); });
    DecorController::OnEnterAction().Add(this, [this] { Refresh(); });
}

bool DecorNavigationNotification::ShouldShow() const {
    // With 0 saved, the controller is not asked at all.
    return SavedStats::GetStat(saved::kDecorEntered) == 0 || DecorController::The().HasNewNotifications();
}

}  // namespace game
