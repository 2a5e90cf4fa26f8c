#pragma once
// The badge of the confetti button: confetti came as a present, and the table was not looked at since. Also on the next
// day.

#include "game/hud/badge.h"

namespace game {

class ConfettiButtonNotification : public Badge {
protected:
    void Listen() override;
    bool ShouldShow() const override;
};

}  // namespace game
