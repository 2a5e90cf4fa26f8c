/*
 * Passes the clicks on the two buttons to DecorController, and shows the exit button on the
 * controller's enter event instead of on the click, so another way into the mode shows it too.
 */
#include "game/decor/decornavigationbutton.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decoruicontroller.h"

namespace game {

void DecorNavigationButton::Created() {
    exitButton->SetActive(false);
    DecorController::OnEnterAction().Add(this, [this] { exitButton->SetActive(true); });
}

void DecorNavigationButton::OnEnterButtonClicked() {
    DecorController::The().EnterDecor();
}

void DecorNavigationButton::OnExitButtonClicked() {
    if (DecorUIController::The().PointAtPrice()) return;  // what is not paid is gone outside
    // ExitDecor can refuse by returning false; the button then stays, so that the player can try
    // again.
    if (DecorController::The().ExitDecor()) exitButton->SetActive(false);
}

void DecorNavigationButton::Fields(engine::FieldList& f) {
    f("exitButton", exitButton);
}

void DecorNavigationButton::Operations(engine::OperationList& o) {
    o("OnEnterButtonClicked", &DecorNavigationButton::OnEnterButtonClicked);
    o("OnExitButtonClicked", &DecorNavigationButton::OnExitButtonClicked);
}

}  // namespace game
