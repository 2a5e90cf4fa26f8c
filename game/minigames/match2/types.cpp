#include "game/types.h"

void game::AddMatch2Types() {}
