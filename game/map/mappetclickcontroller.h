#pragma once
// A tap on a pet of the map does nothing: it must not reach the ride on which the pet sits.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace game {

class MapPetClickController : public engine::Component, public engine::PointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent&) override {}
};

}  // namespace game
