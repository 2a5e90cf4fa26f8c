#pragma once
// A confetti popper that stands in a room until it is fired, once.

#include "engine/core/component.h"
#include "game/party/confetti.h"

namespace engine {
class ParticleSystem;
class Renderer;
}

namespace game {

class AnimationsController;

class ConfettiHandler : public engine::Component {
public:
    void ShootConfetti();
    void PauseShooting();
    void DestroyConfetti();
    void DisableEnableColliders(bool enabled);
    bool WasUsed() const { return wasUsed; }
    ConfettiType GetConfettiType() const { return data.type; }
    Confetti GetData() const;                      // with the place where it stands now
    void SetData(const Confetti& value) { data = value; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::ParticleSystem> confettiParticles;
    engine::Ref<engine::GameObject> colliders;
    Confetti data;
    bool wasUsed = false;
};

}  // namespace game
