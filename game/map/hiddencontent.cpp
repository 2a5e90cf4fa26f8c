/*
 * Each object shows or hides itself by what is built when it is enabled; once hidden, it needs an
 * outside call of UnlockIfAvailable to appear.
 */
#include "game/map/hiddencontent.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/wallet/playercontroller.h"

namespace game {

void HiddenContentBase::UnlockIfAvailable() {
    object().SetActive(IsAvailable());
}

bool HiddenContentByRoom::IsAvailable() const {
    return PlayerController::IsMapObjectBuilt(roomNeeded);
}

void HiddenContentByRoom::Fields(engine::FieldList& f) {
    f("roomNeeded", roomNeeded);
}

bool HiddenContentByMultipleRooms::IsAvailable() const {
    // An empty list counts as available.
    return std::ranges::all_of(roomsNeeded, PlayerController::IsMapObjectBuilt);
}

void HiddenContentByMultipleRooms::Fields(engine::FieldList& f) {
    f("roomsNeeded", roomsNeeded);
}

}  // namespace game
