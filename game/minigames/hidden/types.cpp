#include "game/types.h"

void game::AddHiddenTypes() {}
