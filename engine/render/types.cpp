/*
 * Ties each render component class to the string that names it. The strings stand apart from the
 * class names, so renaming a class leaves scene files valid, while changing a string does not.
 */
#include "engine/render/types.h"

#include "engine/core/componenttype.h"
#include "engine/render/camera.h"
#include "engine/render/linerenderer.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/spritemask.h"
#include "engine/render/spriterenderer.h"
#include "engine/render/trailrenderer.h"

namespace engine {

void AddRenderTypes() {
    Add<Camera>("Camera");
    Add<SpriteRenderer>("SpriteRenderer");
    Add<SpriteMask>("SpriteMask");
    Add<SortingGroup>("SortingGroup");
    Add<LineRenderer>("LineRenderer");
    Add<TrailRenderer>("TrailRenderer");
    Add<ParticleSystem>("ParticleSystem");
}

}  // namespace engine
