#pragma once
// All agents and obstacles that are switched on, and how they move. For the files of this folder.

#include <optional>
#include <vector>

#include "engine/core/steplist.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"

namespace engine {

struct NavMesh;

struct Crowd {
    StepList<NavAgent> agents;
    std::vector<NavObstacle*> obstacles;

    void Step(float seconds);
    static bool Replan(NavAgent& agent);
    static void EndPath(NavAgent& agent);

private:
    struct Circle {
        Vec2 center;
        float radius;
        const GameObject* object;
        bool walking;
    };

    void GatherCircles();
    void Settle(NavAgent& agent, float seconds);
    Vec3 FreeSpot(const NavAgent& agent, const NavMesh& mesh) const;
    bool IsFree(const NavAgent& agent, Vec3 spot) const;

    void Walk(NavAgent& agent, float seconds);
    void Advance(NavAgent& agent, Vec3& position, float step);
    void WatchProgress(NavAgent& agent, float seconds);
    const Circle* InTheWay(const NavAgent& agent, Vec2 from, Vec2 to) const;
    // The way past the circle, of length 1; none when it does not fit through on either side.
    std::optional<Vec2> RoundIt(NavAgent& agent, const Circle& circle, Vec2 from, Vec2 to) const;

    std::vector<Circle> circles;  // of this step
};
Crowd& TheCrowd();

}  // namespace engine
