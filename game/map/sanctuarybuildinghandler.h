#pragma once
// The garden's glass house on the map. It stands there once the rooms have introduced the garden; a tap leads inside.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace game {

class AnimationsController;

class SanctuaryBuildingHandler : public engine::Component, public engine::PointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> sanctuaryHandler;  // the button that leads there, too
    engine::Ref<AnimationsController> animController;
    engine::Vec3 camZoomPos{0};  // where the camera flies
};

}  // namespace game
