#pragma once
// Turns a point on the screen into a point of the world at a chosen depth, so that what is dragged follows the finger.

#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class PerspectiveRaycaster : public MonoSingleton<PerspectiveRaycaster> {
public:
    // The point on the plane z = camera z + distance; (0, 0, 0) when the plane is not in front of the screen point.
    engine::Vec3 ScreenToWorldPosition(engine::Vec2 screenPoint, float distanceFromCamera = 100) const;
};

}  // namespace game
