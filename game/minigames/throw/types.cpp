#include "game/types.h"

void game::AddThrowTypes() {}
