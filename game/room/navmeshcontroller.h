#pragma once
// The room's walkable surfaces: rebuilds them when something that shapes them comes, goes or moves, and finds the legal
// place nearest to a point.

#include <utility>

#include "game/shell/monosingleton.h"

namespace engine {
class NavSurface;
}

namespace game {

class NavMeshController : public MonoSingleton<NavMeshController> {
public:
    void RebakeSurfaces();
    // The nearest walkable point within the distance, or false and the point itself.
    std::pair<bool, engine::Vec3> FindPositionWithinNavmesh(engine::Vec3 point, float maxDistance) const;
    static engine::Vec3 NearestWalkable(engine::Vec3 point, float maxDistance);  // the point itself without a mesh, too
    int GetDefaultAgentID() const { return defaultAgentID; }
    int GetCustomAgentID() const { return customAgentID; }

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::NavSurface> defaultSurface;
    engine::Ref<engine::NavSurface> customSurface;  // for another kind of walker; may be missing
    int defaultAgentID = 0, customAgentID = 0;
};

// On the floor next to this object: where a pet may jump off something.
engine::Vec3 FindLandingPlace(const engine::GameObject& wanted);

}  // namespace game
