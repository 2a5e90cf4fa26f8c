#pragma once
// Where the testers' tools lie over the game, so that all of them can be used together.

#include "engine/core/gameobject.h"
#include "engine/core/math.h"

namespace game {

// Upper left corners, in canvas units from that of the screen.
inline constexpr engine::Vec2 kAgeTool{110, 100}, kCameraTool{110, 262};
inline constexpr engine::Vec2 kFrameRateTool{640, 100}, kAnimationTool{640, 212};

inline constexpr float kGroupsFrom = 54;  // the cheats' buttons, from below: above the console's field

engine::GameObject& MakeToolPanel(engine::GameObject& tool, engine::Vec2 corner);  // a column

}  // namespace game
