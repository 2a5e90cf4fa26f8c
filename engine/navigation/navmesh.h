#pragma once
// The walkable mesh of one agent type, for the files of this folder. Everything is in the plane of the floor.

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/navigation/navigation.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

class NavArea;
class NavSurface;

struct NavMesh {
    explicit NavMesh(NavSurface& surface);
    ~NavMesh();

    int AgentType() const;
    void Build(std::span<NavArea* const> areas);
    std::optional<Vec3> Sample(Vec3 point, float maxDistance) const;
    NavPath FindPath(Vec3 from, Vec3 to) const;

    NavSurface& surface;
    bool outdated = true;

private:
    struct Deleter {
        void operator()(dtNavMesh* mesh) const;
        void operator()(dtNavMeshQuery* query) const;
    };
    std::unique_ptr<dtNavMesh, Deleter> mesh;
    std::unique_ptr<dtNavMeshQuery, Deleter> query;
    float floor = 0;
};

// All surfaces and areas that are switched on.
struct NavMeshes {
    std::vector<std::unique_ptr<NavMesh>> meshes;
    std::vector<NavArea*> areas;
    const NavMesh* For(int agentType);  // built if need be; null when there is no such surface
};
NavMeshes& AllNavMeshes();

}  // namespace engine
