/*
 * Raises the badge when a gift is reported for the room set in roomType.
 */
#include "game/hud/navigationbuttonnotification.h"

#include "engine/core/fields.h"
#include "game/shell/giftstatus.h"

namespace game {

void NavigationButtonNotification::Listen() {
    GiftStatus::OnGiftWaits().Add(this, [this](RoomType room) {
        // Once raised it stays so: a later gift for another room does not lower it.
        isRaised |= room == roomType;
        Refresh();
    });
}

void NavigationButtonNotification::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("roomType", roomType);
}

}  // namespace game
