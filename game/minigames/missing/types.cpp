#include "game/types.h"

void game::AddMissingTypes() {}
