/*
 * Makes a fixed row of dots once and, for each aim, lays them along the parabola that the ball
 * will take. The dots are used again each time: hiding one means alpha 0. Each dot's own collider
 * tells whether something is in the way there.
 */
#include "game/minigames/bubbleshooter/trajectory.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/physics2d.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/bubbleshooter/ball.h"

namespace game::bubbleshooter {

using engine::Vec2;
using engine::Vec3;

namespace {

// Neither triggers nor other balls end the line.
bool IsBlocked(const engine::GameObject& dot) {
    const auto touched = engine::Physics2D::Touching(dot.Need<engine::Collider2D>());
    return std::ranges::any_of(touched, [](const auto& collider) {
        return !collider->IsTrigger() && !collider->object().template Get<Ball>();
    });
}

}  // namespace

void Trajectory::Created() {
    MonoSingleton::Created();
    PrepareDots();
}

void Trajectory::PrepareDots() {
    for (int i = 0; i < pointsAmount; ++i) {
        engine::GameObject& dot = pointPrefab->Instantiate(pointsParent.Get());
        dot.SetLocalScale(Vec3(pointsSize));
        pointsList.push_back(&dot.Need<engine::SpriteRenderer>());
    }
    HideAllPoints();
}

void Trajectory::UpdateDots(Vec2 ball, float gravityScale, Vec2 velocity) {
    const Vec2 gravity = engine::Physics2D::Gravity() * gravityScale;
    float time = 0;
    bool blocked = false;
    for (const auto& dot : pointsList) {
        // Time grows before its first use, so the first dot is one spacing ahead of the ball; 18
        // dots at 0.06 seconds show 1.08 seconds of flight.
        time += pointsSpacing;
        const Vec2 place = ball + velocity * time + gravity * (time * time / 2);
        dot->object().SetPosition(Vec3(place, 0));
        // The dot has to be moved first, as its collider is tested where it stands. Once one is
        // blocked, the rest stay hidden, even in free space behind the obstacle.
        blocked = blocked || IsBlocked(dot->object());
        dot->color.a = blocked ? 0 : 1;
    }
}

void Trajectory::HideAllPoints() {
    for (const auto& dot : pointsList) dot->color.a = 0;
}

void Trajectory::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("pointsAmount", pointsAmount);
    f("pointsSpacing", pointsSpacing);
    f("pointsSize", pointsSize);
    f("pointsParent", pointsParent);
    f("pointPrefab", pointPrefab);
}

}  // namespace game::bubbleshooter
