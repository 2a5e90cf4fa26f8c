/*
 * Shows the badge by activating its own object, and gives the engine its authored fields and an
 * operation by name.
 */
#include "game/tutorial/notification.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "game/economy/purchasable.h"

namespace game {

void Notification::SetupPurchasables(int) {}
void Notification::ShowNotification() {
    object().SetActive(true);
}
void Notification::CloseNonPersistentNotification() {}

void Notification::Fields(engine::FieldList& f) {
    f("isPersistent", isPersistent);
    f("purchasables", purchasables);
}

// Listed by name, so the operation can be called without a C++ reference to the method.
void Notification::Operations(engine::OperationList& o) {
    o("CloseNonPersistentNotification", &Notification::CloseNonPersistentNotification);
}

}  // namespace game
