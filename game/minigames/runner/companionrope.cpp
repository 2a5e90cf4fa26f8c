#include "game/minigames/runner/companionrope.h"

#include "engine/core/fields.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/linerenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

using engine::Vec3;

namespace {
constexpr float kClimbing = 0.5f, kSinking = -3;  // units per second
constexpr int kRopeParts = 6;
constexpr float kSag = 0.12f;
}  // namespace

void CompanionRope::Tow(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
    line = Get<engine::LineRenderer>();
    line->SetEnabled(true);
}

void CompanionRope::LateUpdate() {
    if (!companion) return;
    FollowDog();
    ShowMove(way.front());
    ShowRope();
}

void CompanionRope::FollowDog() {
    const Vec3 leader = dog->Position();
    if (way.empty() || leader.x > way.back().x)
        way.push_back({leader.x, leader.y, dog->Need<engine::Rigidbody2D>().Velocity().y,
                       MovementController::The().GetJumpsCount() == 0});
    const float x = leader.x - distance;
    companion->object().SetPosition({x, HeightAt(x), leader.z});
}

float CompanionRope::HeightAt(float x) {
    while (way.size() > 1 && way[1].x <= x) way.pop_front();
    if (way.size() < 2 || way.front().x >= x) return way.front().y;
    return engine::Lerp(way[0].y, way[1].y, engine::InverseLerp(way[0].x, way[1].x, x));
}

void CompanionRope::ShowMove(const Place& place) {
    AnimationsController& animations = companion->Animations();
    if (place.climb < kSinking) {
        animations.SetAnimation("00skateboardFall", 0).SetLoop(true);
    } else if (place.climb > kClimbing) {
        const std::string now = animations.GetCurrentAnimationName();
        if (now == "00skateboardJump1" || now == "00skateboardJump2") return;
        animations.SetAnimation("00skateboardJump1", 0).SetOnComplete(this, [this] {
            companion->Animations().SetAnimation("00skateboardJump2", 0);
        });
    } else if (place.rides) {
        animations.SetAnimation("00skateboardRide", 0).SetLoop(true);
    }
}

void CompanionRope::ShowRope() {
    const Vec3 from = enginePos->Position(), to = companion->GetSkateboardStickPos()->Position();
    for (int i = 0; i <= kRopeParts; ++i) {
        const float share = static_cast<float>(i) / kRopeParts;
        Vec3 point = engine::Lerp(from, to, share);
        point.y -= kSag * 4 * share * (1 - share);
        line->SetPoint(static_cast<std::size_t>(i), point);
    }
}

void CompanionRope::Fields(engine::FieldList& f) {
    f("dog", dog);
    f("enginePos", enginePos);
    f("distance", distance);
}

}  // namespace game::runner
