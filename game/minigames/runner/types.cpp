#include "game/types.h"

void game::AddRunnerTypes() {}
