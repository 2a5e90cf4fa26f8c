#pragma once
// A number on the screen that runs from what it shows to its new value. Cancel the run before the next one starts.

#include "engine/tween/tween.h"

namespace engine {
class Label;
}

namespace game {

engine::Tween CountTo(engine::tween::Owner owner, engine::Label& text, int number, float seconds);

}  // namespace game
