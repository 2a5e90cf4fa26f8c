/*
 * Keeps the triangles from BuildMesh and draws them again in later frames until the rectangle or
 * the flag asks for new ones.
 */
#include "engine/ui/meshgraphic.h"

#include "engine/ui/recttransform.h"

namespace engine {

void MeshGraphic::Draw(DrawList& list, const DrawState& state) {
    const Rect rect = Rectangle().LocalRect();
    // A moved pivot shifts the rectangle and rebuilds too.
    if (!built || rect != builtFor) {
        vertices.clear();
        indices.clear();
        BuildMesh(vertices, indices);
        builtFor = rect;
        built = true;
    }
    if (indices.empty()) return;
    list.Add(state, object().LocalToWorld(), vertices, indices);
}

}  // namespace engine
