#pragma once
// How many presents were won for each room since the scene was entered: small games and rooms count them on their
// buttons.

#include "engine/core/event.h"
#include "game/records/buildings.h"

namespace game {

class GiftStatus {
public:
    static inline engine::AppEvent<RoomType> OnGiftWaits;  // something was given to the player in that room
    static void RoomReceivedGift(MapObjectEnum room);
    static int GetGiftGainedCount(MapObjectEnum room);
    static void ResetRoomGiftGainedCount();  // of all rooms, after a scene has loaded

    static void RoomReceivedNewLevelGifts(MapObjectEnum room);
    static void ResetRoomNewGiftStatus(MapObjectEnum room);
    static bool HasRoomNewGifts(MapObjectEnum room);
};

}  // namespace game
