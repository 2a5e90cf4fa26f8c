/*
 * Tows a companion along the path the dog has taken. Each frame the dog's place is added to a
 * queue, the companion is set a fixed distance behind at the height recorded there, and the front
 * of the queue chooses its animation. The rope is drawn last, when both ends are in place. Nothing
 * happens until Tow has been called.
 */
#include "game/minigames/runner/companionrope.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/linerenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

using engine::Vec3;

namespace {
constexpr float kClimbing = 0.5f, kSinking = -3, kLanding = -8;  // units per second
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
    const MovementController& run = MovementController::The();
    // One place replaces the whole path, so HeightAt returns its height and the companion sinks to
    // the ground instead of repeating old jumps.
    if (run.IsDropping() || run.GetFinished())
        way = {Land(leader.x)};
    else if (way.empty() || leader.x > way.back().x)
        way.push_back({leader.x, leader.y, dog->Need<engine::Rigidbody2D>().Velocity().y, run.GetJumpsCount() == 0});
    // Places are added only when the dog has got further, which keeps the queue sorted by x, as
    // HeightAt needs.
    const float x = leader.x - distance;
    companion->object().SetPosition({x, HeightAt(x), leader.z});
}

// The dog comes to a stop while it may still be in the air.
CompanionRope::Place CompanionRope::Land(float x) const {
    // Sinks 8 units per second and stops at zero: from height 1 a frame of 0.02 seconds leads to
    // 0.84. Until it is down, the climb of -8 selects the fall animation, then 0 selects the ride.
    const float y = std::max(0.f, companion->object().Position().y + kLanding * engine::Time::Delta());
    return {x, y, y > 0 ? kLanding : 0, true};
}

float CompanionRope::HeightAt(float x) {
    while (way.size() > 1 && way[1].x <= x) way.pop_front();
    // Passed places are gone by now except the last one, where the interpolation starts. Between
    // height 0 at x 4 and height 2 at x 5, x 4.25 gives 0.5. Before the first recorded place its
    // height is used.
    if (way.size() < 2 || way.front().x >= x) return way.front().y;
    return engine::Lerp(way[0].y, way[1].y, engine::InverseLerp(way[0].x, way[1].x, x));
}

// Near the top of a jump none of the cases applies, and the current animation goes on.
void CompanionRope::ShowMove(const Place& place) {
    AnimationsController& animations = companion->Animations();
    if (place.climb < kSinking) {
        animations.SetAnimation("00skateboardFall", 0).SetLoop(true);
    } else if (place.climb > kClimbing) {
        const std::string now = animations.GetCurrentAnimationName();
        // Called every frame, so a jump already showing must not be started again.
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
        // A parabola that is zero at both ends and reaches the full 0.12 in the middle, where 4 *
        // 0.5 * 0.5 is 1.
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
