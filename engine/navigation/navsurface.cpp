/*
 * Enters areas and surfaces in AllNavMeshes while they are switched on; a surface owns no mesh
 * itself but has a NavMesh there that refers back to it. Build just marks that mesh as outdated,
 * and the next question does the work.
 */
#include "engine/navigation/navsurface.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/navigation/navmesh.h"

namespace engine {

// Meshes already built stay as they are until their surface is told to build.
void NavArea::Enabled() {
    AllNavMeshes().areas.push_back(this);
}
void NavArea::Disabled() {
    std::erase(AllNavMeshes().areas, this);
}

std::vector<Vec2> NavArea::WorldOutline() const {
    std::vector<Vec2> corners = outline;
    if (corners.empty()) {
        const Vec2 half = size / 2.0f;
        corners = {{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}};
    }
    // The object's turn and scale go into the corners; the height is dropped.
    for (Vec2& corner : corners) {
        const Vec3 world = object().ToWorld({corner.x, 0, corner.y});
        corner = {world.x, world.z};
    }
    return corners;
}

void NavArea::Fields(FieldList& f) {
    Component::Fields(f);
    f("outline", outline);
    f("size", size);
    f("cut", cut);
    f("agentTypes", agentTypes);
}

void NavSurface::Build() {
    for (auto& mesh : AllNavMeshes().meshes)
        if (&mesh->surface == this) mesh->outdated = true;
}

void NavSurface::Enabled() {
    // A new NavMesh starts outdated, so areas switched on after it still count if they come before
    // the first question.
    AllNavMeshes().meshes.push_back(std::make_unique<NavMesh>(*this));
}

void NavSurface::Disabled() {
    std::erase_if(AllNavMeshes().meshes, [this](const auto& mesh) { return &mesh->surface == this; });
}

void NavSurface::Fields(FieldList& f) {
    Component::Fields(f);
    f("agentType", agentType);
    f("cellSize", cellSize);
}

}  // namespace engine
