/*
 * Plays and stops one particle system on request; flyingParticles must have been set through
 * Fields before either call.
 */
#include "game/pets/powers/flyingcontroller.h"

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"

namespace game {

void FlyingController::StartFlyingEffects() {
    flyingParticles->Play();
}
void FlyingController::StopFlyingEffects() {
    flyingParticles->Stop();
}
void FlyingController::Fields(engine::FieldList& f) {
    f("flyingParticles", flyingParticles);
}

}  // namespace game
