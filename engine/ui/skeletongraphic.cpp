/*
 * Draws the skeleton found on the same object, adding a SkeletonAnimation when there is none, and
 * draws nothing while that has no rig.
 */
#include "engine/ui/skeletongraphic.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/stretchedpicture.h"

namespace engine {

SkeletonAnimation& SkeletonGraphic::Source() const {
    SkeletonAnimation* source = Get<SkeletonAnimation>();
    return source ? *source : object().Add<SkeletonAnimation>();
}

void SkeletonGraphic::Draw(DrawList& list, const DrawState& state) {
    SkeletonAnimation& source = Source();
    if (!source.rig) return;
    const Mat4 transform = glm::scale(object().LocalToWorld(), Vec3(kCanvasUnitsPerUnit));
    DrawState opaque = state;
    // The alpha goes to the fade around the whole skeleton instead, so that it counts only once.
    opaque.tint.a = 1;
    list.BeginFade(state.tint.a);
    DrawSkeleton(list, opaque, transform, source.GetSkeleton());
    list.EndFade();
}

}  // namespace engine
