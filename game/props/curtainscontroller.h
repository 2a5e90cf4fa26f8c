#pragma once
// Curtains that a tap closes and opens.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace game {

class AnimationsController;

class CurtainsController : public engine::Component, public engine::PointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animControl;
    bool isClosed = false;
};

}  // namespace game
