/*
 * Handles a pet's visit to the arcade machine and its trip into a small game and back.
 * ExecuteActionSequence opens the panel of games and remembers the pet as player. From there
 * events take over: choosing a scene hands the pet's names to ScenesManagement, closing the panel
 * frees the pet, and a pet coming into the room is checked for being the one that was away.
 */
#include "game/activities/arcade.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/petmovement.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/interstitial.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"

namespace game {

namespace {

engine::AppStatic<bool> adBeingShown;  // one followed a small game in this launch

// The breed's name followed by "Adult" or "Child", depending on whether the pet has had its adult
// transition.
std::string SkinOf(const RoomPetBehaviour& pet) {
    return ToString(pet.GetBreed()) + (pet.Growth().HadAdultTransition() ? "Adult" : "Child");
}

}  // namespace

void ArcadeController::Loaded() {
    ScenesManagement::OnSceneChosen().Add(this, &ArcadeController::SendPetAlong);
    PanelsController::OnMiniGamesPanelClosed().Add(this, &ArcadeController::LetPetGo);
    RoomPetBehaviour::OnCameIn().Add(this, &ArcadeController::BringBack);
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
            // The pet may have left the machine by the time the animation ends, so only a young
            // dog that still uses it is set to idle.
            if (isDog && !guest->IsAdult() && IsUsedBy(*guest)) guest->SetToIdle(false);
        });
    PanelsController::The().SetMiniGamesPanel(true);
    // Stays null if the pet isn't a RoomPetBehaviour; SendPetAlong then picks one at random.
    player = dynamic_cast<RoomPetBehaviour*>(&pet);
}

// Without one at the machine another goes.
void ArcadeController::SendPetAlong() {
    RoomPetBehaviour* pet = player.Get();
    if (!pet) {
        std::vector<RoomPetBehaviour*> hatched;
        // Babies can't go along. If nobody else is in the room, pet stays null and both names are
        // passed on empty.
        for (auto& other : RoomPetBehaviour::PetsInRoom())
            if (other && other->GetStage() != Stage::Baby) hatched.push_back(other.Get());
        if (!hatched.empty()) pet = engine::Random::Any(hatched);
    }
    ScenesManagement::The().SetMiniGamePet(pet ? ToString(pet->GetBreed()) : "", pet ? SkinOf(*pet) : "");
}

void ArcadeController::LetPetGo() {
    // The player may have been taken off the machine already; then its state is left alone and
    // only the reference is dropped.
    if (player && IsUsedBy(*player)) {
        player->ResetCurrentActionController();
        player->SetState(PetState::Idling);
        if (player->IsTutorialFinished()) player->Movement().RandomizeWalkTarget();
    }
    player = nullptr;
}

// The one that was in the small game stands here again.
void ArcadeController::BringBack(RoomPetBehaviour& pet) {
    const ScenesManagement& scenes = ScenesManagement::The();
    // The name kept for the small game is the breed's, so the pet is recognised only if its object
    // bears that name.
    if (!scenes.WasLastScene(kMiniGames) || scenes.GetMiniGamePetName() != pet.object().name) return;
    if (pet.GetStage() == Stage::Baby) return;  // its record was reset meanwhile
    // Keeps the result, so after one ad was shown no other follows in this launch, while a failed
    // attempt is repeated at the next return. It stands before the check for sleep, so a sleeping
    // pet doesn't prevent it.
    if (pet.IsTutorialFinished() && !*adBeingShown)
        *adBeingShown = ShowInterstitial(services::AdLocation::KEYWORD_BETWEEN_SCENES, "after_mini_games");
    if (pet.GetCurrentState() == PetState::Sleeping) return;
    auto& camera = CameraMovementController::The();
    const engine::Vec3 position = camera.GetCurrentPosition();
    // Only x moves to the machine; height and depth of the camera stay as they are.
    camera.UpdatePosition({cameraX, position.y, position.z});
    pet.Movement().SetPosition(GetActionStartPosition(pet));
    // Comes after SetPosition, as it corrects the place just given.
    pet.Movement().PlacePetToAvailableSpot();
    if (pet.IsTutorialFinished()) pet.Movement().RandomizeWalkTarget();
}

void ArcadeController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("cameraX", cameraX);
}

}  // namespace game
