#include "game/minigames/runner/companionrope.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/linerenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"

namespace game::runner {

using engine::Vec2;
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
    const Vec3 leader = dog->Position();
    way.emplace_back(leader.x, leader.y);
    const float x = leader.x - distance, before = companion->object().Position().y, height = HeightAt(x);
    companion->object().SetPosition({x, height, leader.z});
    if (engine::Time::Delta() > 0) ShowMove((height - before) / engine::Time::Delta());
    ShowRope();
}

float CompanionRope::HeightAt(float x) {
    while (way.size() > 1 && way[1].x <= x) way.pop_front();
    if (way.size() < 2 || way.front().x >= x) return way.front().y;
    return engine::Lerp(way[0].y, way[1].y, engine::InverseLerp(way[0].x, way[1].x, x));
}

void CompanionRope::ShowMove(float climb) {
    AnimationsController& animations = companion->Animations();
    if (climb < kSinking) {
        animations.SetAnimation("00skateboardFall", 0).SetLoop(true);
    } else if (climb > kClimbing) {
        const std::string now = animations.GetCurrentAnimationName();
        if (now == "00skateboardJump1" || now == "00skateboardJump2") return;
        animations.SetAnimation("00skateboardJump1", 0).SetOnComplete(this, [this] {
            companion->Animations().SetAnimation("00skateboardJump2", 0);
        });
    } else if (companion->object().Position().y <= 0.05f) {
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
