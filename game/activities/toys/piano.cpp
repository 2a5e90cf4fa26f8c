/*
 * Runs one dog's turn at the piano as a routine held by visit. Each dog does the first animation,
 * and an adult goes on to a piece, the coins and a closing animation. The instrument plays beside
 * the dog and falls back to its idle loop by itself when its piece is over.
 */
#include "game/activities/toys/piano.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr const char* PIANO_IDLE_ANIMATION = "piano1idle";
}

void PianoController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Play(&pet));
}

engine::Routine PianoController::Play(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.dogs.piano;
    const int piece = engine::Random::Range(2, 4);
    // One number picks both halves: piece 2 gives "piano2" on the instrument and index 1 for the
    // dog.
    const std::string plays = names.GetByIndex(piece - 1);
    Begin(*pet);
    co_await Played(pet, names.toyPiano1);
    if (pet->IsAdult()) {
        animationsController->SetAnimation("piano" + std::to_string(piece), 0).SetOnComplete(this, [this] {
            animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
        });
        co_await Played(pet, plays);
        DropCoins(false);
        co_await Played(pet, names.toyPiano4);
    }
    Finish(pet, false);
}

void PianoController::ResetObject() {
    animationsController->StopSounds();
    animationsController->SetAnimation(PIANO_IDLE_ANIMATION, 0).SetLoop(true);
    Unlock();
}

}  // namespace game
