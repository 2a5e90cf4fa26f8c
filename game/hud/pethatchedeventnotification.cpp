/*
 * Looks at the pets of one room while another scene is active. The badge needs that room to be
 * built and at least one breed that counts as unseen by its saved data.
 */
#include "game/hud/pethatchedeventnotification.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/petdata.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"

namespace game {

bool PetHatchedEventNotification::ShouldShow() const {
    return !ScenesManagement::IsActiveScene(scene) && PlayerController::IsRoomBuilt(roomNeeded) &&
           std::ranges::any_of(breeds, [this](Breed breed) { return IsUnseen(breed); });
}

bool PetHatchedEventNotification::IsUnseen(Breed breed) const {
    // Comes first, so that a pet marked as hatched is silent, even a tutorial pet.
    if (SavedStats::GetStat(saved::OfPet(ToString(breed), saved::kPreviouslyHatched)) == 1) return false;
    if (RoomPetBehaviour::IsTutorialPet(breed)) return true;
    // Without a record there is nothing to tell. With one, a hatch time of 60 is due once 60 have
    // passed since that scene was saved.
    const auto record = DataHandler::LoadPetData(breed);
    return record &&
           record->hatchTime <= static_cast<float>(PlayerController::GetPassedTimeSinceLastSaveByScene(scene));
}

void PetHatchedEventNotification::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("roomNeeded", roomNeeded);
    f("scene", scene);
    f("breeds", breeds);
}

}  // namespace game
