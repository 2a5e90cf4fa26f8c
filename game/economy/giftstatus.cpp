/*
 * Keeps one shared map of presents for each room; asking about a room without an entry adds one
 * with zero.
 */
#include "game/economy/giftstatus.h"

#include <map>

#include "engine/core/appstatic.h"

namespace game {

static engine::AppStatic<std::map<MapObjectEnum, int>> gained;

void GiftStatus::RoomReceivedGift(MapObjectEnum room) {
    ++(*gained)[room];
}
int GiftStatus::GetGiftGainedCount(MapObjectEnum room) {
    return (*gained)[room];
}
void GiftStatus::ResetRoomGiftGainedCount() {
    gained->clear();
}

}  // namespace game
