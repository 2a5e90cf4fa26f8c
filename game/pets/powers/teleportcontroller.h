#pragma once
// The sparkle round a rainbow corgi that jumps through space.

#include "game/shell/monosingleton.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class TeleportController : public MonoSingleton<TeleportController> {
public:
    void PlayTeleportParticles();
    void StopTeleportParticles();
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::ParticleSystem> teleportParticles;
};

}  // namespace game
