#pragma once
// A light that goes on and off by itself until it is pressed, and again after the next press. Dark while the room is
// redecorated.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class Blink : public engine::Component, public engine::PointerDownHandler {
public:
    void OnPointerDown(engine::PointerEvent&) override { disabled = !disabled; }
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void OnCustomizationEnter();
    void OnCustomizationExit();
    void DrawWaitTime();

    engine::Vec2 intervals{0.6f, 1.4f};  // range of the seconds between two changes
    engine::Ref<engine::SpriteRenderer> sr;
    float passedTime = 0, waitTime = 0;
    bool disabled = false;  // by the player
    bool srEnabledPrevValue = true;
};

}  // namespace game
