#include "game/decor/giftunboxtrigger.h"

#include "engine/physics/collider.h"
#include "game/decor/giftitem.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void GiftUnboxTrigger::TriggerEnter(engine::Collider& other) {
    if (other.object().tag != "Highlighter") return;
    const auto* pet = other.GetInParents<RoomPetBehaviour>(true);
    if (pet && pet->GetCurrentState() == PetState::Dragged) giftItem->Unbox(true);
}

}  // namespace game
