/*
 * Plays one of six idles on track 0, named by idleSpecial with a number from 1 to 6 added, then
 * loops idle1 when it completes.
 */
#include "game/pets/powers/huskyspecialpower.h"

#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

bool HuskySpecialPower::TryExecuteSpecialIdle(PetBehaviour& pet) {
    std::string idle = pet.Names().idle.idleSpecial + std::to_string(engine::Random::Range(1, 7));
    pet.Animations().SetAnimation(idle, 0).SetOnComplete(
        &pet, [&pet] { pet.Animations().SetAnimation(pet.Names().idle.idle1, 0).SetLoop(true); });
    return true;
}

}  // namespace game
