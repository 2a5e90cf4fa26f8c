/*
 * Passes a room type through an app-wide event to the listening badges, so whoever raises it needs
 * no reference to them.
 */
#include "game/tutorial/navigationbuttonnotification.h"

#include "engine/core/appstatic.h"
#include "engine/core/event.h"
#include "engine/core/fields.h"

namespace game {

namespace {
engine::AppStatic<engine::Event<RoomType>> onNavigationNotificationAppear;
}

void NavigationButtonNotification::ShowNotification(RoomType room) {
    onNavigationNotificationAppear->Raise(room);
}

void NavigationButtonNotification::Listen() {
    onNavigationNotificationAppear->Add(this, [this](RoomType room) {
        // Only ever sets the flag: a later event for another room does not clear it.
        isRaised |= room == roomType;
        Refresh();
    });
}

void NavigationButtonNotification::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("roomType", roomType);
}

}  // namespace game
