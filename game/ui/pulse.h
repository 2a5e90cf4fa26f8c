#pragma once

namespace engine {
class GameObject;
}

namespace game {

// Swells to so many times its size and shrinks back, in `seconds` each. False: it moves or changes its size already.
bool Pulse(engine::GameObject& object, float size, float seconds);

}  // namespace game
