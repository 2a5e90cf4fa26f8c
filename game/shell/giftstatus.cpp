/*
 * Holds two independent marks for each room in memory, a count of gained presents and a flag for
 * new ones; nothing here saves them.
 */
#include "game/shell/giftstatus.h"

#include <vector>

#include "engine/core/appstatic.h"

namespace game {

namespace {
struct Gifts {
    int gained = 0;
    bool isNew = false;
};
engine::AppStatic<std::vector<Gifts>> gifts([] { return std::vector<Gifts>(engine::Count<MapObjectEnum>()); });
// The enum value is the index, so the values must run from 0 without gaps.
Gifts& Of(MapObjectEnum room) {
    return (*gifts)[static_cast<std::size_t>(room)];
}
}  // namespace

void GiftStatus::RoomReceivedGift(MapObjectEnum room) {
    ++Of(room).gained;
}
int GiftStatus::GetGiftGainedCount(MapObjectEnum room) {
    return Of(room).gained;
}
// Leaves the isNew flags alone; those are cleared room by room.
void GiftStatus::ResetRoomGiftGainedCount() {
    for (Gifts& room : *gifts) room.gained = 0;
}

void GiftStatus::RoomReceivedNewLevelGifts(MapObjectEnum room) {
    Of(room).isNew = true;
}
void GiftStatus::ResetRoomNewGiftStatus(MapObjectEnum room) {
    Of(room).isNew = false;
}
bool GiftStatus::HasRoomNewGifts(MapObjectEnum room) {
    return Of(room).isNew;
}

}  // namespace game
