/*
 * Takes orders for an agent and keeps the state that Crowd works on. SetDestination plans the path
 * at once through Crowd::Replan, while the moving waits for the crowd's next step. Enabled starts
 * the settling time, and a target, Warp or Disabled ends it.
 */
#include "engine/navigation/navagent.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/navigation/crowd.h"
#include "engine/navigation/navigation.h"

namespace engine {

bool NavAgent::SetDestination(Vec3 target) {
    // Must be read before the destination is overwritten. A target that shifts by 0.3 with a
    // radius of 0.5 counts as the same, so following something that moves does not restart the
    // watch for being stuck.
    const bool another = !hasPath || Distance(target, destination) > radius;
    destination = target;
    settling = 0;
    if (!Crowd::Replan(*this)) {
        Crowd::EndPath(*this);
        return false;
    }
    if (another) roundWhat = nullptr, withoutProgress = 0;
    bestRemaining = RemainingDistance();
    return true;
}

float NavAgent::RemainingDistance() const {
    if (corners.empty()) return 0;
    const Vec3 own = object().Position(), next = corners.back();
    return Distance(Vec2(own.x, own.z), Vec2(next.x, next.z)) + lengthAfterNext;
}

void NavAgent::SetStopped(bool value) {
    stopped = value;
}

void NavAgent::Warp(Vec3 position) {
    Crowd::EndPath(*this);
    settling = 0;
    const Vec3 lift(0, baseOffset, 0);
    // The mesh knows nothing of the lift, so it is taken off for the question and put back.
    // Without mesh in reach the position is used as given.
    object().SetPosition(Navigation::Sample(position - lift, 1000, agentType).value_or(position - lift) + lift);
}

void NavAgent::Enabled() {
    Crowd::EndPath(*this);
    stopped = false;
    settling = kSettleTime;
    destination = object().Position();
    TheCrowd().agents.Add(*this);
}

void NavAgent::Disabled() {
    Crowd::EndPath(*this);
    settling = 0;
    TheCrowd().agents.Remove(*this);
}

void NavAgent::Fields(FieldList& f) {
    Component::Fields(f);
    f("speed", speed);
    f("acceleration", acceleration);
    f("radius", radius);
    f("stoppingDistance", stoppingDistance);
    f("baseOffset", baseOffset);
    f("avoidance", avoidance);
    f("agentType", agentType);
}

}  // namespace engine
