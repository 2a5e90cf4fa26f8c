#include "game/activities/arcade.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/activebranch.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"

namespace game {

void ArcadeController::Loaded() {
    ScenesManagement::OnSceneChosen().Add(this, &ArcadeController::SendPetAlong);
    PanelsController::OnMiniGamesPanelClosed().Add(this, &ArcadeController::LetPetGo);
}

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
        .SetOnComplete(this, [this, guest = engine::Ref<PetBehaviour>(&pet), isDog] {
            if (isDog && !guest->IsAdult() && IsUsedBy(*guest)) guest->SetToIdle(false);
        });
    PanelsController::The().SetMiniGamesPanel(true);
    player = dynamic_cast<RoomPetBehaviour*>(&pet);
}

// Without one at the machine another goes.
void ArcadeController::SendPetAlong() {
    RoomPetBehaviour* pet = player.Get();
    if (!pet) {
        std::vector<RoomPetBehaviour*> hatched;
        for (auto& other : RoomPetBehaviour::PetsInRoom())
            if (other && other->GetStage() != Stage::Baby) hatched.push_back(other.Get());
        if (!hatched.empty()) pet = engine::Random::Any(hatched);
    }
    ScenesManagement::The().SetMiniGamePet(pet ? ToString(pet->GetBreed()) : "", pet ? pet->GetMiniGameSkinName() : "");
}

void ArcadeController::LetPetGo() {
    if (player) player->CompleteArcadeAction();
    player = nullptr;
}

}  // namespace game
