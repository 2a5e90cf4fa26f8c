#pragma once
// The badge of a button that leads to another room: something has just been given to the player there.

#include "game/hud/badge.h"
#include "game/records/buildings.h"

namespace game {

class NavigationButtonNotification : public Badge {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Listen() override;
    bool ShouldShow() const override { return isRaised; }

private:
    RoomType roomType = RoomType::MainMap;
    bool isRaised = false;
};

}  // namespace game
