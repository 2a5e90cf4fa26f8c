/*
 * Sets the time scale to 0 for the pause and to 1 after it, whatever it was before, and takes the
 * sound effects and the game manager along.
 */
#include "game/minigames/stage/gamepause.h"

#include "engine/core/time.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"

namespace game {

void GamePause::SetPaused(bool paused) {
    engine::Time::SetScale(paused ? 0 : 1);
    if (GameManager* manager = GameManager::Instance()) manager->SetGamePaused(paused, *this);
    if (paused)
        SoundsController::The().PauseEffectsSources();
    else
        SoundsController::The().UnPauseEffectsSources();
}

}  // namespace game
