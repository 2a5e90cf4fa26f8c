#pragma once
// Keeps the camera at the height of what it follows, and lets it hop a little in the picture.

#include "engine/core/component.h"

namespace engine {
class Camera;
}

namespace game::jumper {

class CameraFollow : public engine::Component {
public:
    void Follow(engine::GameObject* target) { followTarget = target; }  // null: stays where it is
    void JumpTo(engine::GameObject& target);
    engine::Camera& GetCamera() const;

    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    void SetHeight(float y);

    engine::Ref<engine::GameObject> followTarget;
    float heightAbove = 0;    // the target, so that more is seen of what lies ahead
    float smoothTime = 0.2f;  // seconds in which most of a way is made up
};

}  // namespace game::jumper
