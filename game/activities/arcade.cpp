#include "game/activities/arcade.h"

#include "engine/core/log.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/activebranch.h"
#include "game/ui/panelscontroller.h"

namespace game {

void ArcadeController::ExecuteActionSequence(PetBehaviour& pet) {
    if (ActiveBranch::IsAnyBranchActive()) {
        engine::LogInfo("Cannot open arcade panel, since other branch is active!");
        CancelPetGoingToAction(&pet);
        return;
    }
    const bool isDog = pet.GetSpecies() == Species::dog;
    pet.SetRotation(isDog ? Facing::Left : Facing::Right);
    pet.Animations()
        .SetAnimation(isDog ? pet.Names().toys.dogs.piano.toyPiano1 : pet.Names().idle.idle3, 0)
        .SetOnComplete(this, [this, player = engine::Ref<PetBehaviour>(&pet), isDog] {
            if (isDog && !player->IsAdult() && IsUsedBy(*player)) player->SetToIdle(false);
        });
    PanelsController::The().SetMiniGamesPanel(true);
    if (auto* chosen = dynamic_cast<RoomPetBehaviour*>(&pet)) RoomPetBehaviour::SelectMiniGamePet(chosen);
}

}  // namespace game
