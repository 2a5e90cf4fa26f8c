#pragma once
// Bends a label along a curve, letter by letter: arched titles.

#include "engine/core/component.h"
#include "engine/tween/curve.h"

namespace engine {
class Label;
}

namespace game {

class WarpText : public engine::Component {
public:
    void CurveText();
    void SetPropertiesChanged(bool value);
    void SetPropertiesChangedOnNextFrame(bool value);  // at the end of this frame

    void Enabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine SetPropertiesChangedLater(bool value);

    engine::Curve vertexCurve{{0, 0, 0, 10}, {0.5f, 2, 0, 0}, {1, 0, -10, 0}};  // over the label's width, 0 to 1
    float curveScale = 1;
    engine::Ref<engine::Label> textComponent;
};

}  // namespace game
