/*
 * Copies the click setting of an ad surface above it to itself and its collider, and hands taps on
 * to that surface. Without such a surface it switches itself off.
 */
#include "services/ads/ingameadunitclickhandler.h"

#include "engine/physics/collider.h"
#include "services/ads/ingameadunit.h"

namespace services {

void InGameAdUnitClickHandler::Created() {
    ad_unit = GetInParents<InGameAdUnit>(true);
    if (!ad_unit) return SetEnabled(false);
    // The present value is applied by hand, since the event tells only of later changes.
    SetHandling(ad_unit->HandleClick());
    ad_unit->onHandleClickStateChanged.Add(this, [this](InGameAdUnit&, bool value) { SetHandling(value); });
}

void InGameAdUnitClickHandler::SetHandling(bool value) {
    SetEnabled(value);
    if (auto* collider = Get<engine::Collider>()) collider->SetEnabled(value);
}

void InGameAdUnitClickHandler::OnPointerClick(engine::PointerEvent&) {
    if (ad_unit) ad_unit->Interact();
}

}  // namespace services
