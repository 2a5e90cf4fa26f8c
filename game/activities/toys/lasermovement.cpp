/*
 * Moves a dot over the floor with one routine slot and one tween. GeneratePoints lays out a route
 * that alternates between two sides, and ChangeToNextTarget sends the dot to its next point and
 * wraps at the end. RunOn plays the wavy run and passes into Circle, which loops until the slot is
 * restarted or stopped. StartLaserSequence has to come first, because ChangeToNextTarget does
 * nothing without a running routine.
 */
#include "game/activities/toys/lasermovement.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/tween/spline.h"

namespace game {

using engine::Vec3;

namespace {

constexpr int MAX_POINT_GENERATE_ATTEMPTS = 10;
constexpr float kCircle = 20;  // seconds of one round
constexpr float kBackToStart = 0.5f;
constexpr int kRosePoints = 360, kWavePoints = 51;
constexpr float kPi = 3.14159265f;

float Draw(engine::Vec2 range) {
    return engine::Random::Range(range.x, range.y);
}

// A rose with n petals round the centre.
engine::Spline Rose(Vec3 centre, float n, float size) {
    std::vector<Vec3> way;
    for (int degrees = 0; degrees < kRosePoints; ++degrees) {
        // The radius is 0 at angle 0, so the path starts at the centre. It need not end there, as
        // n is drawn as a fraction: n = 2.3 gives sin(825.7°), about 0.96 of the size, at the last
        // point. Circle therefore moves the dot back before the next round.
        const float angle = static_cast<float>(degrees) * kPi / 180, r = size * std::sin(n * angle);
        way.push_back(centre + r * Vec3(std::cos(angle), 0, std::sin(angle)));
    }
    return engine::Spline(way);
}

engine::Spline Waves(Vec3 from, Vec3 to, float height, float count) {
    std::vector<Vec3> way;
    for (int i = 0; i < kWavePoints; ++i) {
        const float share = static_cast<float>(i) / (kWavePoints - 1);
        // The count is in half waves, so 2 makes one full wave that ends on the goal. With 2.5 the
        // sine ends at 1, and the dot stops a full height beside the goal.
        way.push_back(engine::Lerp(from, to, share) + Vec3(0, 0, height * std::sin(share * kPi * count)));
    }
    return engine::Spline(way);
}

}  // namespace

Vec3 LaserMovementController::GetLaserPointPosition() const {
    return laserEndPoint->Position();
}

// --- the route -------------------------------------------------------------------------------------------------------

void LaserMovementController::GeneratePoints() {
    const engine::Bounds area = movementBounds->WorldBounds();
    // Rounded up, so a draw of 4.2 gives 5 points. The minimum of 1 keeps points.front() valid.
    const int count = std::max(1, static_cast<int>(std::ceil(Draw(numberOfPoints))));
    points.clear();
    for (int i = 0; i < count; ++i) points.push_back(GeneratePoint(i % 2 == 0 ? area.max.x : area.min.x));
}

Vec3 LaserMovementController::GeneratePoint(float x) const {
    const engine::Bounds area = movementBounds->WorldBounds();
    const auto draw = [&] {
        return Vec3(x, movementBounds->object().Position().y, engine::Random::Range(area.min.z, area.max.z));
    };
    const auto isFar = [this](Vec3 point) {
        // Compares with the points drawn so far. For the first one the list is empty and any place
        // will do.
        return std::ranges::all_of(
            points, [&](Vec3 other) { return engine::Distance(point, other) >= minDistanceBetweenPoints; });
    };
    const Vec3 fallback = draw();
    for (int attempt = 0; attempt < MAX_POINT_GENERATE_ATTEMPTS; ++attempt)
        if (const Vec3 point = draw(); isFar(point)) return point;
    // When ten draws are all too close, an unchecked one is taken, so the minimum distance is a
    // wish and not a guarantee.
    return fallback;
}

// --- moving ----------------------------------------------------------------------------------------------------------

void LaserMovementController::StartLaserSequence() {
    GeneratePoints();
    // The dot doesn't go to this point now but circles where it is. The first change of target
    // leads to the second point.
    currentTarget = points.front();
    SetIdleState();
}

void LaserMovementController::ChangeToNextTarget(bool fast) {
    if (!run.IsRunning()) return;
    const auto current = std::ranges::find(points, currentTarget);
    // After the last point the route starts over. With 5 points both ends lie on the same side, so
    // that run doesn't cross the floor.
    currentTarget = current == points.end() || current + 1 == points.end() ? points.front() : current[1];
    run.Start(*this, RunOn(fast ? fastMoveDuration : Draw(moveDuration)));
}

void LaserMovementController::SetIdleState() {
    run.Start(*this, Circle());
}

void LaserMovementController::TerminateSequence() {
    run.Stop();
    // The tween runs apart from the routine, so stopping only the routine would let the dot glide
    // on.
    glide.Cancel();
}

engine::Routine LaserMovementController::RunOn(float seconds) {
    const engine::Spline waves = Waves(laserEndPoint->Position(), currentTarget, Draw(amplitude), Draw(frequency));
    glide.Cancel();
    glide = engine::tween::MoveAlong(*laserEndPoint, waves, seconds);
    co_await engine::Seconds(seconds);
    // Doesn't return by itself, so the dot circles at its goal until it is sent on.
    co_await Circle();
}

engine::Routine LaserMovementController::Circle() {
    const Vec3 centre = laserEndPoint->Position();
    const engine::Spline rose = Rose(centre, Draw(movementFrequency), Draw(wanderDistance));
    glide.Cancel();
    while (true) {
        glide = engine::tween::MoveAlong(*laserEndPoint, rose, kCircle);
        co_await engine::Seconds(kCircle);
        glide = engine::tween::Move(*laserEndPoint, centre, kBackToStart);
        co_await engine::Seconds(kBackToStart);
    }
}

void LaserMovementController::Fields(engine::FieldList& f) {
    f("movementBounds", movementBounds);
    f("laserEndPoint", laserEndPoint);
    f("minDistanceBetweenPoints", minDistanceBetweenPoints);
    f("fastMoveDuration", fastMoveDuration);
    f("numberOfPoints", numberOfPoints);
    f("moveDuration", moveDuration);
    f("frequency", frequency);
    f("amplitude", amplitude);
    f("movementFrequency", movementFrequency);
    f("wanderDistance", wanderDistance);
}

}  // namespace game
