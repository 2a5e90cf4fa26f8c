#pragma once
// What lies on a cell of the board. The treats' numbers are saved; their names are those of prefabs and pictures in
// the folder match2.

#include "engine/core/enum.h"

namespace game::match2 {

ENGINE_ENUM(TileType, BottomEmpty, TopEmpty, Background, PinkFish, YellowFish, PinkStar, GreenStar, YellowBone,
            GreenBone, SpreadBlock, Item1, Item2, Item3, Item4, Item5, Item6, Item7, Item8, Item9, Item10, Item11,
            Item12, Item13, Item14, Item15, Item16, Item17, Item18)

ENGINE_ENUM(PowerupType, None, Bomb, VerticalLine, HorizontalLine)

}  // namespace game::match2
