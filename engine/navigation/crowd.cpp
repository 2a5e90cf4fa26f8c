/*
 * Moves the agents of the crowd by one step of time. Step first notes all obstacles and agents as
 * flat circles, then lets each agent either settle on a free place or walk its path. Walk sets the
 * pace and hands the step's length to Advance, which uses up corners from the back of the agent's
 * list and asks InTheWay and RoundIt for a detour before each stretch. The circles must be
 * gathered before agents move, since settling and steering both read them.
 */
#include "engine/navigation/crowd.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/navigation/navmesh.h"

namespace engine {

namespace {

constexpr float kFarthestSpot = 8;   // units
constexpr float kStuckAfter = 1.5f;  // seconds without getting nearer
constexpr float kThroughAll = 1;     // seconds
constexpr float kLookAhead = 1.5f;   // units, for others that walk too
constexpr float kDrop = 5;           // units per second down to the floor
constexpr float kGap = 0.001f;       // kept from circles

Vec2 Flat(Vec3 p) {
    return {p.x, p.z};
}

// A sine of 1 with a cosine of 0 is a quarter turn: (1, 0) becomes (0, 1).
Vec2 Turned(Vec2 v, float sine, float cosine) {
    return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}

}  // namespace

Crowd& TheCrowd() {
    static AppStatic<Crowd> crowd;
    return *crowd;
}

void Crowd::Step(float seconds) {
    // Walk divides by the time to get a velocity, so a step of no length must end here.
    if (seconds <= 0) return;
    GatherCircles();
    agents.ForEach("its walk", [&](NavAgent& agent) {
        if (agent.settling > 0)
            Settle(agent, seconds);
        else
            Walk(agent, seconds);
    });
}

// Places are those from before the moves of this step, and whether an agent walks is read from the
// pace of its last one. An agent that settles is entered where it is going to stand.
void Crowd::GatherCircles() {
    circles.clear();
    for (const NavObstacle* obstacle : obstacles)
        circles.push_back({Flat(obstacle->Center()), obstacle->radius, &obstacle->object(), false});
    agents.ForEach("its place", [&](const NavAgent& agent) {
        const Vec3 place = agent.settling > 0 ? agent.destination : agent.object().Position();
        circles.push_back({Flat(place), agent.radius, &agent.object(), agent.pace > 0});
    });
}

// --- finding a place to stand --------------------------------------------------------------------------------------

void Crowd::Settle(NavAgent& agent, float seconds) {
    const NavMesh* mesh = AllNavMeshes().For(agent.agentType);
    // Without a mesh the time left stays untouched, so the search for a place waits until there is
    // one.
    if (!mesh) return;
    GameObject& object = agent.object();
    // Enabled stores exactly this value, so equality marks the first step after switching on, when
    // the place is chosen.
    if (agent.settling == NavAgent::kSettleTime) {
        agent.destination = FreeSpot(agent, *mesh) + Vec3(0, agent.baseOffset, 0);
        for (Circle& circle : circles)  // others who settle now keep away from it
            if (circle.object == &object) circle.center = Flat(agent.destination);
        // A way of 3 units at 2 units per second adds 1.5 s to the 0.08 s.
        if (agent.settlingSpeed > 0)
            agent.settling += Distance(Flat(object.Position()), Flat(agent.destination)) / agent.settlingSpeed;
    }
    // Taking this share of what is left keeps the speed even: with 0.08 s left, a step of 0.02 s
    // covers a quarter of the way, the next one a third of the rest. A share of 1 lands exactly.
    const float share = std::min(1.0f, seconds / agent.settling);
    agent.settling = std::max(0.0f, agent.settling - seconds);
    if (object.Position() != agent.destination)
        object.SetPosition(share == 1 ? agent.destination : Lerp(object.Position(), agent.destination, share));
}

// Tries rings round the nearest mesh point, each 0.1 wider, and takes the first free spot, so the
// result is close to the nearest one. When all are taken it falls back to the mesh point itself,
// and without mesh in reach to where the agent is.
Vec3 Crowd::FreeSpot(const NavAgent& agent, const NavMesh& mesh) const {
    const Vec3 position = agent.object().Position() - Vec3(0, agent.baseOffset, 0);
    const std::optional<Vec3> nearest = mesh.Sample(position, 1000);
    if (!nearest) return position;
    if (IsFree(agent, *nearest)) return *nearest;
    constexpr int kDirections = 24;
    for (float distance = 0.1f; distance < kFarthestSpot; distance += 0.1f) {
        for (int i = 0; i < kDirections; ++i) {
            const float angle = 2 * kPi * static_cast<float>(i) / kDirections;
            const Vec3 spot = *nearest + Vec3(std::cos(angle), 0, std::sin(angle)) * distance;
            if (IsFree(agent, spot) && mesh.Sample(spot, kGap)) return spot;
        }
    }
    return *nearest;
}

// Who walks past will be gone in a moment.
bool Crowd::IsFree(const NavAgent& agent, Vec3 spot) const {
    // Circles that just touch leave the spot free: two radii of 0.5 need centers 1 apart.
    for (const Circle& circle : circles)
        if (circle.object != &agent.object() && !circle.walking &&
            Distance(circle.center, Flat(spot)) < circle.radius + agent.radius)
            return false;
    return true;
}

// --- walking -------------------------------------------------------------------------------------------------------

bool Crowd::Replan(NavAgent& agent) {
    const NavPath path = Navigation::FindPath(agent.object().Position(), agent.destination, agent.agentType);
    agent.hasPath = !path.corners.empty();
    agent.pathComplete = path.complete;
    // Stored backwards, so that a reached corner is popped off the back and the front stays the
    // end of the path.
    agent.corners.assign(path.corners.rbegin(), path.corners.rend());
    // A path of a single corner keeps it: Walk reads the front corner whenever hasPath is set.
    if (agent.corners.size() > 1) agent.corners.pop_back();  // where it stands
    agent.lengthAfterNext = 0;
    // For corners at 0, 3 and 7 on a line, 3 is next and this sums to 4; RemainingDistance adds
    // the 3 up to it.
    for (std::size_t i = 1; i < agent.corners.size(); ++i)
        agent.lengthAfterNext += Distance(agent.corners[i - 1], agent.corners[i]);
    return agent.hasPath;
}

void Crowd::EndPath(NavAgent& agent) {
    agent.hasPath = false;
    agent.corners.clear();
    agent.lengthAfterNext = agent.pace = agent.withoutProgress = 0;
    agent.roundWhat = nullptr;
    agent.velocity = Vec3(0);
}

void Crowd::Walk(NavAgent& agent, float seconds) {
    const float left = agent.RemainingDistance() - agent.stoppingDistance;
    // Exactly 0 left still goes on, so that Advance can take the last corner and the path ends.
    // Within a stopping distance the agent stands but keeps its path.
    if (!agent.hasPath || agent.stopped || left < 0) {
        agent.pace = 0;
        agent.velocity = Vec3(0);
        return;
    }
    WatchProgress(agent, seconds);
    // The speed from which it can still brake in the way left: with acceleration 8 and 0.25 units
    // left, the root of 4, so 2. A tenth of full speed is the least, or it would creep ever slower
    // towards the target.
    const float braking = std::max(std::sqrt(2 * agent.acceleration * left), agent.speed * 0.1f);
    agent.pace = std::min({agent.speed, agent.pace + agent.acceleration * seconds, braking});

    GameObject& object = agent.object();
    const Vec3 before = object.Position();
    Vec3 position = before - Vec3(0, agent.baseOffset, 0);
    position.y = MoveTowards(position.y, agent.corners.front().y, kDrop * seconds);
    Advance(agent, position, agent.pace * seconds);
    const bool arrived = agent.corners.empty();
    object.SetPosition(position + Vec3(0, agent.baseOffset, 0));
    // Taken from the real move, so detours and the drop to the floor are in it. EndPath must
    // follow, as it sets the velocity to 0.
    agent.velocity = (object.Position() - before) / seconds;
    if (arrived) EndPath(agent);
}

void Crowd::WatchProgress(NavAgent& agent, float seconds) {
    agent.throughAll = std::max(0.0f, agent.throughAll - seconds);
    const float remaining = agent.RemainingDistance();
    // The best value stays until it is beaten by more than 0.05, so trembling on the spot does not
    // count as progress while slow steps add up.
    if (remaining < agent.bestRemaining - 0.05f) {
        agent.bestRemaining = remaining;
        agent.withoutProgress = 0;
        return;
    }
    agent.withoutProgress += seconds;
    if (agent.withoutProgress < kStuckAfter) return;
    agent.throughAll = kThroughAll;
    agent.withoutProgress = 0;
    // Measured afresh from here, since a detour may have made the way longer than the best so far.
    agent.bestRemaining = remaining;
}

// Spends the step over several corners if need be: with 0.5 to go and a corner 0.2 away, 0.3 is
// left for the next stretch.
void Crowd::Advance(NavAgent& agent, Vec3& position, float step) {
    while (!agent.corners.empty()) {
        const Vec3 next = agent.corners.back();
        const Vec2 from = Flat(position), to = Flat(next);
        const Circle* circle = InTheWay(agent, from, to);
        const std::optional<Vec2> past = circle ? RoundIt(agent, *circle, from, to) : std::nullopt;
        if (past) {
            // A detour uses the whole step at once. Where it would leave the mesh, the agent stays
            // put for this step and then ignores circles for a while.
            const Vec2 aside = from + *past * step;
            const std::optional<Vec3> onMesh = Navigation::Sample({aside.x, next.y, aside.y}, step, agent.agentType);
            if (!onMesh)
                agent.throughAll = kThroughAll;
            else
                position = MoveTowards(position, {onMesh->x, position.y, onMesh->z}, step);
            return;
        }
        if (agent.roundWhat) {  // past it: the old corners may be out of sight from here
            agent.roundWhat = nullptr;
            // Replan starts from the object's position, so the way made so far in this step must
            // be stored first. If it fails, no corners are left and Walk ends the path.
            agent.object().SetPosition(position + Vec3(0, agent.baseOffset, 0));
            if (!Replan(agent)) return;
            continue;
        }
        const float distance = Distance(from, to);
        if (distance > step) {
            const Vec2 at = from + (to - from) / distance * step;
            position = {at.x, position.y, at.y};
            return;
        }
        step -= distance;
        position = {next.x, position.y, next.z};
        agent.corners.pop_back();
        // The last corner also gives its height, so the agent lands exactly. Otherwise the stretch
        // to the new next corner leaves the sum, as RemainingDistance now measures it from the
        // agent.
        if (agent.corners.empty())
            position.y = next.y;
        else
            agent.lengthAfterNext = std::max(0.0f, agent.lengthAfterNext - Distance(next, agent.corners.back()));
    }
}

// Treats the agent as a point and widens the circles by its radius instead. With a sum of 1, a
// center 3 ahead and 0.6 aside blocks a long stretch, one 1.2 aside does not.
const Crowd::Circle* Crowd::InTheWay(const NavAgent& agent, Vec2 from, Vec2 to) const {
    if (!agent.avoidance || agent.throughAll > 0) return nullptr;
    const float length = Distance(from, to);
    if (length == 0) return nullptr;
    const Vec2 along = (to - from) / length;
    const Vec2 target = Flat(agent.corners.front());
    const Circle* nearest = nullptr;
    float nearestAhead = length;
    for (const Circle& circle : circles) {
        const float radius = circle.radius + agent.radius;
        const Vec2 toCenter = circle.center - from;
        const float ahead = glm::dot(toCenter, along);
        if (ahead <= 0 || ahead - radius > nearestAhead || circle.object == &agent.object()) continue;
        if (circle.walking && ahead > radius + kLookAhead) continue;
        const Vec2 aside = toCenter - along * std::min(ahead, length);
        // The gap lets an agent slide along a circle's edge without being held up by rounding.
        if (glm::length(aside) >= radius - kGap) continue;
        // An agent already inside a circle has no tangent to follow, and a target inside one could
        // not be reached by going round.
        if (glm::length(toCenter) < radius - kGap || Distance(circle.center, target) < radius) continue;
        if (nearest && ahead >= nearestAhead) continue;
        nearest = &circle;
        nearestAhead = ahead;
    }
    return nearest;
}

std::optional<Vec2> Crowd::RoundIt(NavAgent& agent, const Circle& circle, Vec2 from, Vec2 to) const {
    const float radius = circle.radius + agent.radius;
    const Vec2 toCenter = circle.center - from;
    // At least the radius, so the sine stays at most 1. At the edge the way is then square to the
    // center; with radius 1 and distance 2 it is 30 degrees off it.
    const float distance = std::max(glm::length(toCenter), radius);
    const float sine = radius / distance, cosine = std::sqrt(std::max(0.0f, 1 - sine * sine));
    const Vec2 ahead = toCenter / distance;
    const float height = agent.corners.back().y;
    // Tests the circle's flank, the point a quarter turn to the side, where the agent's middle
    // would pass.
    auto fits = [&](float side) {
        const Vec2 flank = circle.center + Turned(ahead, side, 0) * radius;
        return Navigation::Sample({flank.x, height, flank.y}, 0.05f, agent.agentType).has_value();
    };
    auto detour = [&](float side) {
        const Vec2 touch = from + Turned(ahead, side * sine, cosine) * (distance * cosine);
        return Distance(from, touch) + Distance(touch, to);
    };
    // The shorter side is chosen only when it comes from a free way. Going from one circle
    // straight to the next keeps the side, so it does not turn back between two that stand close.
    if (!agent.roundWhat) agent.roundSide = detour(1) <= detour(-1) ? 1.0f : -1.0f;
    if (agent.roundWhat != circle.object) {
        if (!fits(agent.roundSide)) agent.roundSide = -agent.roundSide;
        if (!fits(agent.roundSide)) return std::nullopt;
        agent.roundWhat = circle.object;
    }
    return Turned(ahead, agent.roundSide * sine, cosine);
}

}  // namespace engine
