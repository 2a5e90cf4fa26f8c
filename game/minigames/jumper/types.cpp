#include "game/types.h"

void game::AddJumperTypes() {}
