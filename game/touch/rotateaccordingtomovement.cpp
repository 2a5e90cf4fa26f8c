/*
 * Turns the object about z in proportion to the way it has moved since the position remembered
 * last.
 */
#include "game/touch/rotateaccordingtomovement.h"

#include "engine/core/fields.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

void RotateAccordingToMovement::Started() {
    dragController = GetInParents<ObjectDragController>();
    prevPos = object().Position();
}

void RotateAccordingToMovement::LateUpdate() {
    const engine::Vec3 position = object().Position();
    const bool isCarried = dragController && (dragController->IsDragging() || dragController->IsInShelf());
    if (isCarried) prevPos = position;
    if (position == prevPos) return;
    // The distance counts depth and height too, and x gives only the sign: 0.5 units to the right
    // at speed 120 turn it by -60 degrees.
    const float turn = engine::Distance(position, prevPos) * speed * (prevPos.x >= position.x ? 1 : -1);
    const engine::Vec3 euler = object().LocalEuler();
    object().SetLocalEuler({euler.x, euler.y, euler.z + turn});
    prevPos = position;
}

void RotateAccordingToMovement::Fields(engine::FieldList& f) {
    f("speed", speed);
}

}  // namespace game
