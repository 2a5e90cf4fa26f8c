#include "game/activities/toys/piano.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr const char* PIANO_IDLE_ANIMATION = "piano1idle";
}

void PianoController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> pianist = &pet;
    Begin(pet);
    pet.Animations().SetAnimation(pet.Names().toys.dogs.piano.toyPiano1, 0).SetOnComplete(this, [this, pianist] {
        if (pianist->IsAdult())
            PlayPiece(pianist);
        else
            Finish(pianist, false);
    });
}

void PianoController::PlayPiece(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    const int piece = engine::Random::Range(2, 4);
    animationsController->SetAnimation("piano" + std::to_string(piece), 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
    });
    pet->Animations()
        .SetAnimation(pet->Names().toys.dogs.piano.GetByIndex(piece - 1), 0)
        .SetOnComplete(this, [this, pet] { Bow(pet); });
}

void PianoController::Bow(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    DropCoins(false);
    pet->Animations().SetAnimation(pet->Names().toys.dogs.piano.toyPiano4, 0).SetOnComplete(this, [this, pet] {
        Finish(pet, false);
    });
}

void PianoController::ResetObject() {
    animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
    Unlock();
}

}  // namespace game
