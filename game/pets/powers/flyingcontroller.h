#pragma once
// The star dust behind a flying galaxy cat.

#include "game/shell/monosingleton.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class FlyingController : public MonoSingleton<FlyingController> {
public:
    void StartFlyingEffects();
    void StopFlyingEffects();
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::ParticleSystem> flyingParticles;
};

}  // namespace game
