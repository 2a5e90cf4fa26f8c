/*
 * Raises one action per tap, in order and round again, unless the camera or the game is holding
 * input back.
 */
#include "game/touch/actiononclick.h"

#include "engine/core/fields.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"

namespace game {

void ActionOnClick::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked() || actions.empty()) return;
    // Wraps at the tap, not after the last action, so one added in between still gets its turn.
    if (currentAction >= actions.size()) currentAction = 0;
    actions[currentAction++].Raise();
}

void ActionOnClick::AddAction(std::function<void()> listener) {
    actions.emplace_back().Add(std::move(listener));
}

void ActionOnClick::ClearActions() {
    actions.clear();
    currentAction = 0;
}

void ActionOnClick::Fields(engine::FieldList& f) {
    f("actions", actions);
}

}  // namespace game
