#pragma once
// The arrows at the left and right edge of the screen that lead to what is out of view. A tap on one takes the camera
// there.

#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {
class FieldList;
class GameObject;
}  // namespace engine

namespace game {

class EdgeArrows {
public:
    bool IsInView(engine::Vec3 target) const;
    void PointTo(engine::Vec3 target);  // nowhere while the camera is on its way
    void Hide();
    void MoveCameraTo(engine::Vec3 target);

    void Fields(engine::FieldList& f);

private:
    engine::Ref<engine::GameObject> leftArrow, rightArrow;
    float cameraMoveDuration = 0.8f;
    float proximityArea = 5.2f;  // from the camera's x to what is well in view on the floor, in a window of 16:9
    double arrival = 0;          // of the camera, in seconds of play
};

}  // namespace game
