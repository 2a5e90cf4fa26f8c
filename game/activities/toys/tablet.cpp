/*
 * Plays one of three numbered animations on the tablet and the cat together, and ends the visit
 * from the completion callback of the cat's animation instead of a routine.
 */
#include "game/activities/toys/tablet.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {

constexpr int TABLET_ANIMATIONS_COUNT = 3, TABLET_IDLE_ANIMATIONS_COUNT = 3;

// The upper bound of Range is exclusive, hence the + 1: a count of 3 draws 1, 2 or 3.
std::string AnyOf(const std::string& prefix, int count) {
    return prefix + std::to_string(engine::Random::Range(1, count + 1));
}

}  // namespace

void TabletController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> cat = &pet;
    const std::string number = AnyOf("", TABLET_ANIMATIONS_COUNT);
    Begin(pet);
    animationsController->SetAnimation("tablet" + number, 0);
    pet.Animations()
        .SetAnimation(pet.Names().toys.cats.tabletAnimations.tablet + number, 0)
        .SetOnComplete(this, [this, cat] {
            // The reset comes first because Finish does nothing once the cat has left; the tablet
            // is back at idle and unlocked either way.
            ResetObject();
            Finish(cat);
        });
}

void TabletController::ResetObject() {
    animationsController->SetAnimation(AnyOf("idle", TABLET_IDLE_ANIMATIONS_COUNT), 0).SetLoop(true);
    Unlock();
}

}  // namespace game
