/*
 * Ends the level: the touch locks input, and the landing wins the game.
 */
#include "game/minigames/jumper/winplatform.h"

#include "game/animation/animationscontroller.h"
#include "game/minigames/jumper/levelmanager.h"

namespace game::jumper {

void WinPlatform::OnPlatformTouched() {
    if (wasTouched) return;
    shouldMove = false;
    // The base's method isn't called, so the level generator gets no row update for this platform.
    wasTouched = true;
    LevelManager::The().SetInputAllowed(false);
}

void WinPlatform::OnPlatformJumped(engine::Vec2 jumpPoint) {
    if (wasJumped) return;
    // Sets wasJumped, which keeps GameWon to one call, and plays the landing below.
    PlatformBase::OnPlatformJumped(jumpPoint);
    LevelManager::The().GameWon();
}

void WinPlatform::ShowLanding() {
    animControl->SetAnimation("win", 0);
}

}  // namespace game::jumper
