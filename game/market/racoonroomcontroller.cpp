/*
 * Hiding and unhiding are empty here: neither call changes any state.
 */
#include "game/market/racoonroomcontroller.h"

namespace game {

void RacoonRoomController::HideRaccoon() {}
void RacoonRoomController::UnhideRaccoon() {}

}  // namespace game
