/*
 * Holds sets of particle systems by theme and notes the index of the one in use, which
 * GetCurrentParticles reads; nothing here plays or stops them.
 */
#include "game/decor/decoratableparticles.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/render/particlesystem.h"

namespace game {

bool DecoratableParticles::HasThemeSetup(Theme theme) const {
    return std::ranges::find(particleSets, theme, &DecoratableParticlesData::theme) != particleSets.end();
}

void DecoratableParticles::ChangeTheme(Theme theme) {
    // A theme without a set keeps the former index. With no sets at all the index stays 0 and
    // GetCurrentParticles throws from at().
    for (std::size_t i = 0; i < particleSets.size(); ++i)
        if (particleSets[i].theme == theme) current = i;
}

void DecoratableParticles::DecoratableParticlesData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("particles", particles);
}

void DecoratableParticles::Fields(engine::FieldList& f) {
    Decoratable::Fields(f);
    f("particleSets", particleSets);
}

}  // namespace game
