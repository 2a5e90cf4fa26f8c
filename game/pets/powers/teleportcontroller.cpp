/*
 * Starts and stops one particle system, wired in through Fields, for callers that reach it through
 * the singleton.
 */
#include "game/pets/powers/teleportcontroller.h"

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"

namespace game {

void TeleportController::PlayTeleportParticles() {
    teleportParticles->Play();
}
void TeleportController::StopTeleportParticles() {
    teleportParticles->Stop();
}
void TeleportController::Fields(engine::FieldList& f) {
    f("teleportParticles", teleportParticles);
}

}  // namespace game
