/*
 * Switches its object off when the decor mode is entered and later gives back the state it had, so
 * one that was off before stays off.
 */
#include "game/decor/disablerondecor.h"

#include "engine/core/gameobject.h"
#include "game/decor/decorcontroller.h"

namespace game {

void DisablerOnDecor::Started() {
    DecorController::OnEnterAction().Add(this, &DisablerOnDecor::Hide);
    DecorController::OnExitAction().Add(this, &DisablerOnDecor::Restore);
}

void DisablerOnDecor::Hide() {
    wasActive = object().IsActive();
    object().SetActive(false);
}

void DisablerOnDecor::Restore() {
    object().SetActive(wasActive);
}

}  // namespace game
