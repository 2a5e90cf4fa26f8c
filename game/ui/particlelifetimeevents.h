#pragma once
// Tells of the birth and the death of single particles, for effects that must answer to each.
// A birth is seen by a particle being younger than the youngest of the frame before.

#include <functional>
#include <limits>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/wiredevent.h"
#include "engine/render/particlesystem.h"

namespace game {

class ParticleLifetimeEvents : public engine::Component {
public:
    // Each takes the place of whoever listened before. Ends with its owner.
    void SubscribeToBornEvent(engine::Object* owner, std::function<void(const engine::Particle&)> callback);
    void SubscribeToDieEvent(engine::Object* owner, std::function<void()> callback);
    void RemoveBornEvents() { particleWasBorn.RemoveAll(); }
    void RemoveDieEvents() { particleDied.RemoveAll(); }

    void Created() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    void ReportDeaths();
    void ReportBirths();

    engine::Ref<engine::ParticleSystem> particleSystemUsed;  // that of its object unless set
    engine::Event<const engine::Particle&> particleWasBorn;
    engine::WiredEvent particleDied;
    float shortestTimeAlive = std::numeric_limits<float>::max();  // the youngest age of the last frame with particles
    std::vector<float> aliveParticlesRemainingTime;               // one for each reported birth
};

}  // namespace game
