#pragma once

#include "engine/tween/ease.h"

namespace engine {
class GameObject;
}

namespace game {

// Swells to so many times its size and shrinks back, in `seconds` each. False: it is not at rest.
bool Pulse(engine::GameObject& object, float size, float seconds, engine::Ease ease = engine::Ease::Linear);

}  // namespace game
