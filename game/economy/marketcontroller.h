#pragma once
// The raccoon's market in a room. While it is open the room and its camera belong to it.

#include "game/shell/monosingleton.h"

namespace game {

class MarketController : public MonoSingleton<MarketController> {
public:
    bool IsMarketActive() const { return isMarketActive; }

private:
    bool isMarketActive = false;
};

}  // namespace game
