/*
 * Registers the stage's component types with the engine, each under a string that equals its class
 * name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/stage/adtimer.h"
#include "game/minigames/stage/basepetsskincontroller.h"
#include "game/minigames/stage/camerashake.h"
#include "game/minigames/stage/coingainanimation.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/minigames/stage/gamepause.h"
#include "game/minigames/stage/goaluicontainer.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/minigames/stage/timercontroller.h"

// The engine is given the string as the name, so renaming a class leaves the registered name as it
// was until the string is changed too.
void game::AddStageTypes() {
    engine::Add<AdTimer>("AdTimer");
    engine::Add<BasePetsSkinController>("BasePetsSkinController");
    engine::Add<CameraShake>("CameraShake");
    engine::Add<CoinGainAnimation>("CoinGainAnimation");
    engine::Add<DoubleCoinsController>("DoubleCoinsController");
    engine::Add<GamePause>("GamePause");
    engine::Add<GoalUIContainer>("GoalUIContainer");
    engine::Add<MiniGameStage>("MiniGameStage");
    engine::Add<TimerController>("TimerController");
}
