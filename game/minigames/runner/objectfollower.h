#pragma once
// Keeps the camera level with the dog until the run is finished. When the dog is put somewhere else, it catches up
// softly; when it jumps out of the picture, the camera rises with it. A narrow window shows as much of the way ahead as
// a screen of 4:3 does, and more sky.

#include "engine/core/component.h"

namespace engine {
class Camera;
}

namespace game::runner {

class ObjectFollower : public engine::Component {
public:
    void Shake();  // a bump was felt

    void Started() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    float FitWay();  // answers how much higher the middle of the view lies than on a wide screen

    engine::Ref<engine::GameObject> objectToFollow;
    bool xAxis = true, yAxis = false;
    float viewportOffsetX = 0;  // in widths of the view; to the left
    engine::Ref<engine::Camera> cam;
    float lastX = 0, behind = 0;
    float startY = 0, startSize = 0;  // on a wide screen
    float shaken = 0;                 // by how much
};

}  // namespace game::runner
