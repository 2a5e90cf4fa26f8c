/*
 * Hides its object when the decor or market mode is entered and restores its former state on
 * leaving. Both modes share the two handlers and one remembered flag.
 */
#include "game/market/disablerondecor.h"

#include "engine/core/gameobject.h"
#include "game/decor/decorcontroller.h"
#include "game/market/marketcontroller.h"

namespace game {

void DisablerOnDecor::Started() {
    for (auto* entered : {&DecorController::OnEnterAction(), &MarketController::OnEnterAction()})
        entered->Add(this, &DisablerOnDecor::Hide);
    for (auto* left : {&DecorController::OnExitAction(), &MarketController::OnExitAction()})
        left->Add(this, &DisablerOnDecor::Restore);
}

void DisablerOnDecor::Hide() {
    // Read before hiding, so an object that was already off stays off afterwards.
    wasActive = object().IsActive();
    object().SetActive(false);
}

void DisablerOnDecor::Restore() {
    object().SetActive(wasActive);
}

}  // namespace game
