#pragma once
// The room's queue of reward gift boxes. A scene may lack it.

#include "game/shell/monosingleton.h"

namespace game {

class GiftBoxProgressHandler : public MonoSingleton<GiftBoxProgressHandler> {
public:
    virtual int PrepareBirthdayGiftBox(int coinAmount) = 0;            // out of sight; answers its index
    virtual void PlaceBirthdayGiftBox(int index, bool animateDrop) = 0;  // -1: nothing
    virtual void SetGiftsTo(bool shown) = 0;
};

}  // namespace game
