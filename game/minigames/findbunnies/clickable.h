#pragma once
// Something in the picture that answers a tap with a little jump and its own sound.

#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace game::findbunnies {

class Clickable : public engine::Component, public engine::PointerClickHandler {
public:
    void Started() override { initialScale = object().LocalScale(); }
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    void Bounce();

    float bounceStrength = 1.1f, bounceDuration = 0.2f;  // seconds, up and down each
    std::string soundName = "Click";                     // a group
    bool wasClicked = false;
    engine::Vec3 initialScale{1};
};

}  // namespace game::findbunnies
