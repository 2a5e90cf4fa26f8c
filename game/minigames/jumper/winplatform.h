#pragma once
// The last one, with the flag. Nobody jumps off it.

#include "game/minigames/jumper/platformbase.h"

namespace game::jumper {

class WinPlatform : public PlatformBase {
public:
    void OnPlatformTouched() override;
    void OnPlatformJumped(engine::Vec2 jumpPoint) override;

protected:
    void ShowLanding() override;
};

}  // namespace game::jumper
