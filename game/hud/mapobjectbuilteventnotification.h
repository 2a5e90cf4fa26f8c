#pragma once
// The badge of the button to the map: the player has not been there yet, or a house or ride is ready to be opened.

#include "game/hud/badge.h"

namespace game {

class MapObjectBuiltEventNotification : public Badge {
protected:
    void Listen() override {}  // time that passes elsewhere is looked at when a scene opens
    bool ShouldShow() const override;
};

}  // namespace game
