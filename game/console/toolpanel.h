#pragma once
// Where the testers' tools lie over the game: a column at the upper edge, between the buttons of the corners.

#include "engine/core/gameobject.h"

namespace game {

engine::GameObject& MakeToolPanel(engine::GameObject& tool);

}  // namespace game
