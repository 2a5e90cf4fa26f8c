#pragma once
// The buildings of the map, and the rooms. Names are parts of record keys, values are stored in records: change
// neither.

#include "engine/core/enum.h"

namespace game {

// What can be bought and built on the map.
ENGINE_ENUM(MapObjectEnum, DogsRoom, CatsRoom, BunniesRoom, TreeSlide, Seesaw, FerrisWheel)

// Where a decor item belongs.
ENGINE_ENUM(RoomType, MainMap, DogsRoom, CatsRoom, BunniesRoom)

}  // namespace game
