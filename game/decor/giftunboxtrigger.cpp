/*
 * Opens the linked gift with sound when a collider tagged "Highlighter" enters while the
 * DragController above it is dragging; other contacts are ignored.
 */
#include "game/decor/giftunboxtrigger.h"

#include "engine/physics/collider.h"
#include "game/decor/giftitem.h"
#include "game/touch/dragcontroller.h"

namespace game {

void GiftUnboxTrigger::TriggerEnter(engine::Collider& other) {
    if (other.object().tag != "Highlighter") return;
    const auto* pet = other.GetInParents<DragController>(true);
    if (pet && pet->IsDragging()) giftItem->Unbox(true);
}

}  // namespace game
