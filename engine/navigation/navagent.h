#pragma once
// Walks its object over the navigation mesh, round the obstacles and other agents in its way.
//
// An agent lands exactly on its target and then reports a remaining distance of 0. The path and its length are known as
// soon as SetDestination returns. A target that cannot be reached is approached as near as possible.
// Obstacles never stop an agent for good: one that gets nowhere for a while walks through.
// Switched on without a target, it moves its object onto the nearest point of the mesh and out of the circles of all
// that stand: within 0.1 s, or at its settling speed. Others keep off that place at once. One with a target is never
// pushed off it. Never have it on together with a NavObstacle of the same object.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class NavAgent : public Component {
public:
    float speed = 3.5f;      // units per second
    float acceleration = 8;  // units per second squared
    float radius = 0.5f;
    float stoppingDistance = 0;  // it stops when at most this much of the path is left
    float baseOffset = 0;        // height of the object above the mesh
    bool avoidance = true;       // steer round obstacles and other agents
    int agentType = 0;
    float settlingSpeed = 0;  // units per second to the place that it finds when it is switched on; 0: at once

    // False when there is no mesh near the agent; it stays where it is then.
    bool SetDestination(Vec3 target);
    Vec3 Destination() const { return destination; }  // as it was asked for, or found when it was switched on
    float TimeToSettle() const { return settling; }   // seconds until it stands there; 0 once it has a target
    bool HasPath() const { return hasPath; }          // until it has arrived
    bool IsPathComplete() const { return pathComplete; }
    float RemainingDistance() const;  // along the path; 0 without one
    Vec3 Velocity() const { return velocity; }

    void SetStopped(bool value);  // stands still and keeps its path
    void Warp(Vec3 position);     // to the nearest point of the mesh, without a path

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    friend struct Crowd;

    Vec3 destination{0};
    Vec3 velocity{0};
    std::vector<Vec3> corners;  // what is left of the path, the next corner last
    float lengthAfterNext = 0;  // of the path behind the next corner
    bool hasPath = false;
    bool pathComplete = false;
    bool stopped = false;

    float pace = 0;                         // speed along the path
    const GameObject* roundWhat = nullptr;  // what it steers round now; only compared, never followed
    float roundSide = 0;                    // 1: past its left side, -1: past its right
    float bestRemaining = 0;                // the least so far, and for how long it has not become less
    float withoutProgress = 0;
    float throughAll = 0;                        // seconds left in which nothing is in its way
    static constexpr float kSettleTime = 0.08f;  // seconds; callers allow 0.1
    float settling = 0;                          // seconds left
};

}  // namespace engine
