#pragma once
// Passes taps on its collider to the ad surface above it.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace services {

class InGameAdUnit;

class InGameAdUnitClickHandler : public engine::Component, public engine::PointerClickHandler {
public:
    void Created() override;
    void OnPointerClick(engine::PointerEvent& event) override;

private:
    void SetHandling(bool value);

    engine::Ref<InGameAdUnit> ad_unit;
};

}  // namespace services
