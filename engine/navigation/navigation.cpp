/*
 * Hands questions to the mesh of the agent type and the frame's step to TheCrowd. A question may
 * first cost a build when that mesh is outdated; without a mesh the answer is nullopt or an empty
 * path.
 */
#include "engine/navigation/navigation.h"

#include "engine/navigation/crowd.h"
#include "engine/navigation/navmesh.h"

namespace engine {

float NavPath::Length() const {
    float length = 0;
    for (std::size_t i = 1; i < corners.size(); ++i) length += Distance(corners[i - 1], corners[i]);
    return length;
}

std::optional<Vec3> Navigation::Sample(Vec3 point, float maxDistance, int agentType) {
    const NavMesh* mesh = AllNavMeshes().For(agentType);
    return mesh ? mesh->Sample(point, maxDistance) : std::nullopt;
}

NavPath Navigation::FindPath(Vec3 from, Vec3 to, int agentType) {
    const NavMesh* mesh = AllNavMeshes().For(agentType);
    return mesh ? mesh->FindPath(from, to) : NavPath{};
}

void Navigation::Step(float seconds) {
    TheCrowd().Step(seconds);
}

}  // namespace engine
