/*
 * Reads the agent types from the surfaces once, at creation, and then samples the mesh for the
 * default agent. The static lookup hands back the given point when there is no controller or
 * nothing walkable in reach, so a caller gets a usable position without checking.
 */
#include "game/room/navmeshcontroller.h"

#include "engine/core/fields.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navsurface.h"

namespace game {

using namespace engine;

namespace {
constexpr float kLandingDistance = 6;
}

void NavMeshController::Created() {
    MonoSingleton::Created();
    // The default surface has to be assigned by now. The custom one is optional, and its ID stays
    // 0 without it.
    defaultAgentID = defaultSurface->AgentType();
    if (customSurface) customAgentID = customSurface->AgentType();
}

void NavMeshController::RebakeSurfaces() {
    if (defaultSurface) defaultSurface->Build();
    if (customSurface) customSurface->Build();
}

std::pair<bool, Vec3> NavMeshController::FindPositionWithinNavmesh(Vec3 point, float maxDistance) const {
    const auto found = Navigation::Sample(point, maxDistance, defaultAgentID);
    return {found.has_value(), found.value_or(point)};
}

Vec3 NavMeshController::NearestWalkable(Vec3 point, float maxDistance) {
    const NavMeshController* mesh = Instance();
    return mesh ? mesh->FindPositionWithinNavmesh(point, maxDistance).second : point;
}

Vec3 FindLandingPlace(const GameObject& wanted) {
    const Vec3 place = NavMeshController::NearestWalkable(wanted.Position(), kLandingDistance);
    // The height is 0 whatever was sampled; with nothing walkable within 6 units, this is the spot
    // straight below or above the object.
    return {place.x, 0, place.z};
}

void NavMeshController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("defaultSurface", defaultSurface);
    f("customSurface", customSurface);
}

}  // namespace game
