#include "game/minigames/runner/objectfollower.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

namespace {
constexpr float kJump = 1;              // farther in one frame than it can ride
constexpr float kCatchUpSpeed = 6;      // share of what is left, per second
constexpr float kHighest = 2.8f;        // a dog at this height is wholly in the picture ...
constexpr float kAboveHighest = 0.25f;  // ... and so much above it, too
constexpr float kNarrowest = 4 / 3.f;   // width for a height, of windows that need no more sky
constexpr float kShakeTime = 0.4f, kShakeHeight = 0.14f, kShakes = 4;
}  // namespace

void ObjectFollower::Shake() {
    engine::tween::Value(this, 0, 1, kShakeTime, [this](float share) {
        shaken = kShakeHeight * (1 - share) * std::sin(share * kShakes * 2 * engine::kPi);
    });
}

void ObjectFollower::Started() {
    cam = engine::Camera::Main();
    lastX = objectToFollow->Position().x;
    startY = object().Position().y;
    startSize = cam->orthographicSize;
}

float ObjectFollower::FitWay() {
    cam->orthographicSize = startSize * std::max(1.f, kNarrowest / cam->Aspect());
    return cam->orthographicSize - startSize;
}

void ObjectFollower::LateUpdate() {
    const engine::Vec3 target = objectToFollow->Position();
    engine::Vec3 place = object().Position();
    const float above = std::max(0.f, target.y - kHighest);
    place.y = FitWay() + (yAxis ? target.y : startY + above * above / (above + kAboveHighest) + shaken);
    object().SetPosition(place);
    if (MovementController::The().GetFinished()) return;
    if (target.x - lastX > kJump) behind += target.x - lastX;
    lastX = target.x;
    behind *= std::exp(-kCatchUpSpeed * engine::Time::Delta());

    const float viewWidth = 2 * cam->orthographicSize * cam->Aspect();
    if (xAxis) place.x = target.x - behind - viewWidth * viewportOffsetX;
    object().SetPosition(place);
}

void ObjectFollower::Fields(engine::FieldList& f) {
    f("objectToFollow", objectToFollow);
    f("xAxis", xAxis);
    f("yAxis", yAxis);
    f("viewportOffsetX", viewportOffsetX);
}

}  // namespace game::runner
