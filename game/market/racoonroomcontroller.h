#pragma once
// The raccoon that now and then looks in at a room's window. Toys that use the window send it away meanwhile.

#include "engine/core/component.h"

namespace game {

class RacoonRoomController : public engine::Component {
public:
    void HideRaccoon();
    void UnhideRaccoon();
};

}  // namespace game
