#include "game/room/navmeshcontroller.h"

#include "engine/core/fields.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navsurface.h"

namespace game {

using namespace engine;

void NavMeshController::Created() {
    MonoSingleton::Created();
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

void NavMeshController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("defaultSurface", defaultSurface);
    f("customSurface", customSurface);
}

void NavMeshAutoRebake::Enabled() {
    if (auto* controller = NavMeshController::Instance()) controller->RebakeSurfaces();
}

void NavMeshAutoRebake::Disabled() {
    if (auto* controller = NavMeshController::Instance()) controller->RebakeSurfaces();
}

}  // namespace game
