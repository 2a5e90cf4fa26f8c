/*
 * Reports the births and deaths of particles by comparing frames. A birth shows in the youngest
 * particle being younger than the youngest of the frame before. The remaining lifetime is copied
 * at birth and counted down here, and a death is reported when that copy runs out, without another
 * look at the particle system.
 */
#include "game/ui/particlelifetimeevents.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"

namespace game {

using namespace engine;

namespace {
float Age(const Particle& particle) {
    return particle.startLifetime - particle.remainingLifetime;
}
}  // namespace

void ParticleLifetimeEvents::Created() {
    if (!particleSystemUsed) particleSystemUsed = Get<ParticleSystem>();
}

void ParticleLifetimeEvents::LateUpdate() {
    // Deaths come first, so a particle found in this frame does not lose this frame's time from
    // its countdown.
    ReportDeaths();
    ReportBirths();
}

void ParticleLifetimeEvents::ReportDeaths() {
    // Going backwards, an erased entry moves only those that have been visited already.
    for (std::size_t i = aliveParticlesRemainingTime.size(); i-- > 0;) {
        aliveParticlesRemainingTime[i] -= Time::Delta();
        if (aliveParticlesRemainingTime[i] > 0) continue;
        aliveParticlesRemainingTime.erase(aliveParticlesRemainingTime.begin() + static_cast<std::ptrdiff_t>(i));
        particleDied();
    }
}

void ParticleLifetimeEvents::ReportBirths() {
    const auto particles = particleSystemUsed->Particles();
    if (particles.empty()) return;
    const float youngest = Age(*std::min_element(particles.begin(), particles.end(),
                                                 [](const Particle& a, const Particle& b) { return Age(a) < Age(b); }));
    // Without a birth the youngest ages, say from 0.30 to 0.32 seconds; a drop to 0.02 means that
    // something new came.
    if (youngest < shortestTimeAlive)
        for (const Particle& particle : particles) {
            // Particles that share the lowest age, as in a burst, are all reported in the same
            // frame.
            if (Age(particle) != youngest) continue;
            aliveParticlesRemainingTime.push_back(particle.remainingLifetime);
            particleWasBorn(particle);
        }
    shortestTimeAlive = youngest;
}

void ParticleLifetimeEvents::SubscribeToBornEvent(Object* owner, std::function<void(const Particle&)> callback) {
    // Each subscription replaces the one before, so there is one listener at a time.
    particleWasBorn.RemoveAll();
    particleWasBorn.Add(owner, std::move(callback));
}

void ParticleLifetimeEvents::SubscribeToDieEvent(Object* owner, std::function<void()> callback) {
    particleDied.RemoveAll();
    particleDied.Add(owner, std::move(callback));
}

void ParticleLifetimeEvents::Fields(FieldList& f) {
    Component::Fields(f);
    f("particleSystemUsed", particleSystemUsed);
    f("particleDied", particleDied);
}

}  // namespace game
