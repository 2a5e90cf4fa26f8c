/*
 * Plays a randomly drawn animation on the lamp together with the pet's matching one; the end of
 * the pet's animation puts the lamp back to idling and finishes the visit.
 */
#include "game/activities/toys/lavalamp.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void LavaLampController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> watcher = &pet;
    const auto& names = pet.Names().toys.dogs.lavaLamp;
    const int drawn = names.GetRandomIndex();
    Begin(pet);
    // Draws count from 0 and the lamp's animation names from 1, so a draw of 0 plays dogLavaLamp1
    // beside the pet's first animation.
    animationsController->SetAnimation("dogLavaLamp" + std::to_string(drawn + 1), 0);
    pet.Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, watcher] {
        const int idle = engine::Random::Range(1, 3);
        animationsController->SetAnimation("idle" + std::to_string(idle), 0).SetLoop(true);
        Finish(watcher);
    });
}

void LavaLampController::ResetObjectMidAction(PetBehaviour&) {
    animationsController->SetAnimation("idle1", 0).SetLoop(true);
    Unlock();
}

void LavaLampController::ResetObject() {
    animationsController->SetAnimation("idle1", 0, true).SetLoop(true);
    Unlock();
}

}  // namespace game
