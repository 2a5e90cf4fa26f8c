#pragma once
// A part of a decor item that gives off other particles in each theme. Whoever plays them asks here which.

#include <vector>

#include "game/decor/decoratable.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class DecoratableParticles : public Decoratable {
public:
    using Particles = std::vector<engine::Ref<engine::ParticleSystem>>;
    const Particles& GetCurrentParticles() const { return particleSets.at(current).particles; }

    bool HasThemeSetup(Theme theme) const override;
    void SetColor(engine::Color) override {}

    void Fields(engine::FieldList& f) override;

protected:
    void ChangeTheme(Theme theme) override;

private:
    struct DecoratableParticlesData {
        Theme theme = Theme::Default;
        Particles particles;
        void Fields(engine::FieldList& f);
    };
    std::vector<DecoratableParticlesData> particleSets;
    std::size_t current = 0;
};

}  // namespace game
