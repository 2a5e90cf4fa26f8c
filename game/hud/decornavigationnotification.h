#pragma once
// The badge of the decor button: a thing of the scene has a look that the player has not seen, or the player does not
// know the decor mode yet.

#include "game/hud/badge.h"

namespace game {

class DecorNavigationNotification : public Badge {
protected:
    void Listen() override;
    bool ShouldShow() const override;
};

}  // namespace game
