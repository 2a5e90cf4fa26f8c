/*
 * Plays a short, fading bounce when the thing is tapped. The click stores the pose at rest, and a
 * tween then calls Pose, which works out each pose from that stored one and not from the last
 * frame, so errors don't add up. Finish ends the tween and also runs at creation.
 */
#include "game/touch/objectbounce.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {
constexpr float kLength = 0.7f;  // seconds
constexpr float kTurns = 2;      // there and back, each smaller than the one before
constexpr float kSwing = 9;      // degrees
constexpr float kStretch = 0.14f, kSmallStretch = 0.06f;
constexpr float kPi = 3.14159265f;
}  // namespace

void ObjectBounce::Created() {
    // Hides the shadow from the start; the finish event is raised here too, before any bounce.
    Finish();
}

void ObjectBounce::OnPointerClick(engine::PointerEvent&) {
    // A tap during a bounce is ignored, or a pose in mid-swing would be stored as the one at rest.
    if (bounce.IsRunning() || CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked())
        return;
    bounceStartEvent();
    position = object().LocalPosition();
    euler = object().LocalEuler();
    scale = object().LocalScale();
    bounce = engine::tween::Value(this, 0.f, 1.f, kLength, [this](float share) { Pose(share); }).OnComplete([this] {
        Finish();
    });
    PlaySound("Click");
    Vibrate(HapticDuration::Light);
    if (shadow) shadow->SetActive(true);
}

void ObjectBounce::Pose(float share) {
    // At an eighth of the time the sine is 1 and the wave 0.875, a turn of about 7.9 degrees; at
    // the end it is 0, which brings back the pose at rest.
    const float wave = std::sin(share * kTurns * 2 * kPi) * (1 - share);
    if (bounceType == BounceAnimType::TopPivot) {
        const float turn = wave * kSwing, radians = turn * kPi / 180;
        object().SetLocalEuler(euler + engine::Vec3(0, 0, turn));
        // Turning about the object's own place would move the nail, so the place shifts along an
        // arc of radius pivotHeight and the nail stays still.
        object().SetLocalPosition(position + pivotHeight * engine::Vec3(std::sin(radians), 1 - std::cos(radians), 0));
        return;
    }
    const float stretch = wave * (bounceType == BounceAnimType::BottomPivot ? kStretch : kSmallStretch);
    object().SetLocalScale(scale * engine::Vec3(1 + stretch, 1 - stretch, 1));
}

void ObjectBounce::Finish() {
    bounceFinishEvent();
    if (shadow) shadow->SetActive(false);
}

void ObjectBounce::Fields(engine::FieldList& f) {
    f("bounceType", bounceType);
    f("pivotHeight", pivotHeight);
    f("shadow", shadow);
    f("bounceStartEvent", bounceStartEvent);
    f("bounceFinishEvent", bounceFinishEvent);
}

}  // namespace game
