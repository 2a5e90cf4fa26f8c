#pragma once
// Questions to the navigation mesh, and the step that moves all agents.

#include <optional>
#include <vector>

#include "engine/core/math.h"

namespace engine {

struct NavPath {
    bool complete = false;      // false: it ends at the nearest point that can be reached
    std::vector<Vec3> corners;  // from the start to the end; empty without a mesh near the start
    float Length() const;
};

class Navigation {
public:
    // The nearest point on the mesh within the distance (in space). A point on the mesh comes back unchanged.
    static std::optional<Vec3> Sample(Vec3 point, float maxDistance, int agentType = 0);
    static NavPath FindPath(Vec3 from, Vec3 to, int agentType = 0);

    // Called by the main loop once a frame, after tweens: moves the agents by the frame's game time.
    static void Step(float seconds);
};

}  // namespace engine
