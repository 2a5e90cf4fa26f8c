#pragma once
// The badge on a button: something of its list can be bought now. It enters itself with the wallet, and follows every
// change of coins.

#include <vector>

#include "engine/core/component.h"
#include "game/shell/scenes.h"

namespace game {

class Purchasable;

class Notification : public engine::Component {
public:
    void SetupPurchasables(int coins);
    void ShowNotification();
    void CloseNonPersistentNotification();  // by the player; stays closed for these things while the app lives

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    bool isPersistent = false;
    std::vector<engine::Ref<Purchasable>> purchasables;
};

}  // namespace game
