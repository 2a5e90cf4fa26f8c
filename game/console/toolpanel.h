#pragma once
// Where the testers' tools lie over the game, so that all of them can be used together.

#include "engine/core/gameobject.h"
#include "engine/core/math.h"

namespace game {

// A column; its upper left corner from that of the screen, in canvas units.
engine::GameObject& MakeToolPanel(engine::GameObject& tool, engine::Vec2 corner);

}  // namespace game
