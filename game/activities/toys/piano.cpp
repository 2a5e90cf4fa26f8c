#include "game/activities/toys/piano.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr const char* PIANO_IDLE_ANIMATION = "piano1idle";
}

void PianoController::ExecuteActionSequence(PetBehaviour& pet) {
    Start(Play(&pet));
}

engine::Routine PianoController::Play(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.dogs.piano;
    const int piece = engine::Random::Range(2, 4);
    const std::string plays = names.GetByIndex(piece - 1);
    Begin(*pet);
    bool stays = co_await Played(pet, names.toyPiano1);
    if (!stays) co_return;
    if (pet->IsAdult()) {
        animationsController->SetAnimation("piano" + std::to_string(piece), 0).SetOnComplete(this, [this] {
            animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
        });
        stays = co_await Played(pet, plays);
        if (!stays) co_return;
        DropCoins(false);
        stays = co_await Played(pet, names.toyPiano4);
    }
    if (stays) Finish(pet, false);
}

void PianoController::ResetObject() {
    animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
    Unlock();
}

}  // namespace game
