#pragma once
// A finger that moves to and fro turns the throwing arm.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
struct Touch;
}

namespace game::throwing {

class Cat;

class AimController : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float MOVEMENT_BEGIN_THRESHOLD = 2;  // pixels in a frame

    bool IsMoving(const engine::Touch& finger) const;
    bool StopEulerChangeY() const;
    void OnAim();
    void SetEulerAngles();

    float aim = 0;  // where the arm is, within the range
    engine::Vec2 aimRange{0, 3.5f};
    engine::Vec2 rotationRange{-85, 20};  // degrees of the hand at both ends
    float sensitivityAndroid = 0.008f;    // aim per pixel of a screen that is 720 high
    engine::Ref<engine::GameObject> hand, hintHandBrush;
    engine::Ref<Cat> cat;
    bool hintHandBrushShown = false, aimLearnt = false;
};

}  // namespace game::throwing
