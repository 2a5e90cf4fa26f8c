#pragma once
// The badge of a button behind which something can be bought now: the coins suffice and it is not owned. The player
// closes it by looking; it then stays away for these things until the next start of the game.

#include "game/hud/badge.h"
#include "game/records/buildings.h"

namespace game {

class Purchasable;

class Notification : public Badge {
public:
    void CloseNonPersistentNotification();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void Listen() override;
    bool ShouldShow() const override;

private:
    bool IsAvailable(const Purchasable& item) const;

    engine::Ref<engine::GameObject> list;     // what is for sale stands below it
    RoomType roomNeeded = RoomType::MainMap;  // it is silent until this is built
    bool isPersistent = false;                // cannot be closed by looking
};

}  // namespace game
