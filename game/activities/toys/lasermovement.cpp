#include "game/activities/toys/lasermovement.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider.h"
#include "engine/tween/spline.h"
#include "engine/tween/tween.h"
#include "game/ui/statemachine.h"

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

// Rounds on a rose with n petals, without end.
class LaserIdleState : public IState {
public:
    LaserIdleState(engine::GameObject& dot, float petals, float loopSize) : dot(&dot), n(petals), size(loopSize) {}

    void Enter() override {
        const Vec3 centre = dot->Position();
        for (int degrees = 0; degrees < kRosePoints; ++degrees) {
            const float angle = static_cast<float>(degrees) * kPi / 180, r = size * std::sin(n * angle);
            way.push_back(centre + r * Vec3(std::cos(angle), 0, std::sin(angle)));
        }
        Circle();
    }
    void Update() override {}
    void Exit() override { run.Cancel(); }

private:
    void Circle() {
        run = engine::tween::MoveAlong(*dot, engine::Spline(way), kCircle).OnComplete([this] {
            run = engine::tween::Move(*dot, way.front(), kBackToStart).OnComplete([this] { Circle(); });
        });
    }

    engine::Ref<engine::GameObject> dot;
    float n, size;
    std::vector<Vec3> way;
    engine::Tween run;
};

class MoveLaserToPointSineWaveState : public IState {
public:
    MoveLaserToPointSineWaveState(LaserMovementController& controller, engine::GameObject& dot, Vec3 destination,
                                  float seconds, float waveHeight, float waves)
        : laserMovementController(&controller),
          dot(&dot),
          moveDestination(destination),
          moveDuration(seconds),
          amplitude(waveHeight),
          frequency(waves) {}

    void Enter() override {
        const Vec3 start = dot->Position();
        std::vector<Vec3> way;
        for (int i = 0; i < kWavePoints; ++i) {
            const float share = static_cast<float>(i) / (kWavePoints - 1);
            way.push_back(engine::Lerp(start, moveDestination, share) +
                          Vec3(0, 0, amplitude * std::sin(share * kPi * frequency)));
        }
        run = engine::tween::MoveAlong(*dot, engine::Spline(way), moveDuration).OnComplete([this] {
            laserMovementController->SetIdleState();
        });
    }
    void Update() override {}
    void Exit() override { run.Cancel(); }

private:
    engine::Ref<LaserMovementController> laserMovementController;
    engine::Ref<engine::GameObject> dot;
    Vec3 moveDestination;
    float moveDuration, amplitude, frequency;
    engine::Tween run;
};

}  // namespace

LaserMovementController::LaserMovementController() = default;
LaserMovementController::~LaserMovementController() = default;

Vec3 LaserMovementController::GetLaserPointPosition() const {
    return laserEndPoint->Position();
}

// --- the route -------------------------------------------------------------------------------------------------------

void LaserMovementController::GeneratePoints() {
    const engine::Bounds area = movementBounds->WorldBounds();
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
        return std::ranges::all_of(
            points, [&](Vec3 other) { return engine::Distance(point, other) >= minDistanceBetweenPoints; });
    };
    const Vec3 fallback = draw();
    for (int attempt = 0; attempt < MAX_POINT_GENERATE_ATTEMPTS; ++attempt)
        if (const Vec3 point = draw(); isFar(point)) return point;
    return fallback;
}

// --- moving ----------------------------------------------------------------------------------------------------------

void LaserMovementController::StartLaserSequence() {
    TerminateSequence();
    GeneratePoints();
    currentTarget = points.front();
    stateMachine = stateMachinePrefab->Instantiate(&object()).Get<StateMachine>();
    state = MakeIdleState();
    stateMachine->Initialize(*state);
}

void LaserMovementController::ChangeToNextTarget(bool fast) {
    if (!stateMachine) return;
    const auto current = std::ranges::find(points, currentTarget);
    currentTarget = current == points.end() || current + 1 == points.end() ? points.front() : current[1];
    const float seconds = fast ? fastMoveDuration : Draw(moveDuration);
    TransitionTo(std::make_unique<MoveLaserToPointSineWaveState>(*this, *laserEndPoint, currentTarget, seconds,
                                                                 Draw(amplitude), Draw(frequency)));
}

void LaserMovementController::SetIdleState() {
    TransitionTo(MakeIdleState());
}

std::unique_ptr<IState> LaserMovementController::MakeIdleState() {
    return std::make_unique<LaserIdleState>(*laserEndPoint, Draw(movementFrequency), Draw(wanderDistance));
}

void LaserMovementController::TransitionTo(std::unique_ptr<IState> next) {
    stateMachine->TransitionTo(*next);
    std::swap(state, next);  // the one before has ended by now
}

void LaserMovementController::TerminateSequence() {
    if (!stateMachine) return;
    stateMachine->Terminate(true);
    stateMachine->object().Destroy();
    stateMachine = nullptr;
}

void LaserMovementController::Fields(engine::FieldList& f) {
    f("stateMachinePrefab", stateMachinePrefab);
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
