/*
 * Holds the waiting times and the tint for hints, which others read, and shows or hides the hand
 * that points at a place.
 */
#include "game/minigames/match2/hintcontroller.h"

#include "engine/core/fields.h"

namespace game::match2 {

void HintController::HintAt(engine::Vec3 position) {
    // The offset has no depth, so the hand keeps the z of the position.
    handObject->SetPosition(position + engine::Vec3(handOffset, 0));
    handObject->SetActive(true);
}

void HintController::DisableHint() {
    handObject->SetActive(false);
}

void HintController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("timeForFirstHint", timeForFirstHint);
    f("timeForHint", timeForHint);
    f("timeForDefaultHint", timeForDefaultHint);
    f("defaultHintDuration", defaultHintDuration);
    f("grayOutColor", grayOutColor);
    f("handOffset", handOffset);
    f("handObject", handObject);
}

}  // namespace game::match2
