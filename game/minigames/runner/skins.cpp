/*
 * Dresses the runner's dog and its companion on top of what the base classes do. The dog is
 * dressed in Created, from the skin that the base chose. The companion arrives through
 * SetActiveCompanion, which readies it and passes it to the MovementController.
 */
#include "game/minigames/runner/skins.h"

#include <array>

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/petlook.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

namespace {
constexpr int kYouthTrack = 7;
constexpr std::array kBoards{"coral", "teal", "sun", "lilac", "sky", "rose"};
}  // namespace

// The rig on the board knows the dogs by their plain names. Each dog has a board in its own colour.
void RunnerPetsSkinController::Created() {
    // Must come first: it settles petSkin, from which the look is made.
    BasePetsSkinController::Created();
    const PetLook look(petSkin);
    const std::string skin = SkinExists(look.BreedName(), gameAreaPet.Get()) ? look.BreedName() : "retriever";
    gameAreaPet->initialSkin = skin;
    gameAreaPet->GetSkeleton().SetSkin(skin);
    look.Dress(*gameAreaPet, skin);
    if (look.IsChild()) gameAreaPet->State().Set(kYouthTrack, "07young", true);
    const auto breed = engine::FromString<Breed>(skin);
    // The modulo wraps breeds past the last board: value 7 gets board 1, teal. A skin that names
    // no breed counts as retriever.
    board->GetSkeleton().SetSkin(kBoards[static_cast<std::size_t>(breed.value_or(Breed::retriever)) % kBoards.size()]);
}

void RunnerPetsSkinController::Fields(engine::FieldList& f) {
    BasePetsSkinController::Fields(f);
    f("gameAreaPet", gameAreaPet);
    f("board", board);
}

void RunnerCompanionSkinController::SetActiveCompanion(MinigameCompanionController& companion) {
    if (companion.IsWalker())
        Dress(companion, {"minigameSkateboard"});
    else
        companion.EnableMovement(*activePet);
    companion.SetDefaultSkin();
    MovementController::The().SetCompanion(companion);
}

void RunnerCompanionSkinController::Fields(engine::FieldList& f) {
    BaseCompanionsSkinController::Fields(f);
    f("activePet", activePet);
}

}  // namespace game::runner
