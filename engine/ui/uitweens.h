#pragma once
#include "engine/tween/tween.h"

namespace engine {
class RectTransform;
}

namespace engine::tween {

// From where the rectangle is when the tween begins; z is its local one.
Tween MoveAnchored(RectTransform& rect, Vec3 to, float seconds);

}  // namespace engine::tween
