#pragma once
// Where the testers' tools lie over the game, so that all of them can be used together, and the game's own buttons with
// them.

#include "engine/core/gameobject.h"
#include "engine/core/math.h"

namespace game {

// Upper left corners, in canvas units from that of the screen.
inline constexpr engine::Vec2 kAgeTool{130, 150}, kCameraTool{130, 312};
inline constexpr engine::Vec2 kFrameRateTool{646, 150}, kAnimationTool{646, 262};

inline constexpr float kGroupsFrom = 54;      // the cheats' buttons, from below: above the console's field
inline constexpr float kOpenGroupFrom = 150;  // above the game's buttons

engine::GameObject& MakeToolPanel(engine::GameObject& tool, engine::Vec2 corner);  // a column

}  // namespace game
