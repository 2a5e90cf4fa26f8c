#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/stage/basepetsskincontroller.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/minigames/stage/timercontroller.h"

void game::AddStageTypes() {
    engine::Add<BasePetsSkinController>("BasePetsSkinController");
    engine::Add<DoubleCoinsController>("DoubleCoinsController");
    engine::Add<TimerController>("TimerController");
}
