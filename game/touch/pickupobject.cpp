/*
 * Keeps one application-wide record of the thing held and the thing taken last.
 */
#include "game/touch/pickupobject.h"

namespace game {

engine::AppStatic<PickupObject::Hand> PickupObject::hand;

bool PickupObject::AnyObjectIsClicked() {
    return bool(hand->holds);
}
PickupObject* PickupObject::LastPickedObject() {
    return hand->last.Get();
}
void PickupObject::SetLastPickedObject(PickupObject* object) {
    hand->last = object;
}

void PickupObject::Hold() {
    hand->holds = this;
}

void PickupObject::Release() {
    // A thing that has meanwhile taken over the hold keeps it.
    if (hand->holds == this) hand->holds = nullptr;
}

void PickupObject::Disabled() {
    Release();
}

}  // namespace game
