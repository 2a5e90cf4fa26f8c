#pragma once
// A button in the room itself, hit through its box collider: shrinks under the finger, springs back, clicks.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace game {

class Pulsate;

class WorldSpaceButton : public engine::Component,
                         public engine::PointerDownHandler,
                         public engine::PointerUpHandler,
                         public engine::PointerClickHandler {
public:
    engine::WiredEvent eventOnClick;

    virtual void OnClick();

    void Created() override;
    void Disabled() override;
    void OnPointerDown(engine::PointerEvent&) override;
    void OnPointerUp(engine::PointerEvent&) override;
    void OnPointerClick(engine::PointerEvent&) override;  // ignored at the end of a pan
    void Fields(engine::FieldList& f) override;

private:
    void AnimateScale(engine::Vec3 target, bool pulsateAfterwards);
    void CreateClickBounds();

    bool animateScale = true;
    bool overrideScaleDownPercent = false;
    float scaleDownPercent = 20;
    engine::Ref<engine::GameObject> scaleTarget;  // its own object unless set

    engine::Ref<Pulsate> pulsate;
    engine::Ref<engine::GameObject> clickBounds;
    engine::Tween tween;
    engine::Vec3 initialScale{1};
};

}  // namespace game
