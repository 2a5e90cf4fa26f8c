/*
 * Eases the camera's height towards that of a target plus a fixed lead and leaves the other two
 * coordinates alone. JumpTo covers the way at once, LateUpdate bit by bit.
 */
#include "game/minigames/jumper/camerafollow.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"

namespace game::jumper {

engine::Camera& CameraFollow::GetCamera() const {
    return Need<engine::Camera>();
}

void CameraFollow::JumpTo(engine::GameObject& target) {
    Follow(&target);
    SetHeight(target.Position().y + heightAbove);
}

void CameraFollow::LateUpdate() {
    if (!followTarget) return;
    // The share grows with the frame time, so the pace is alike at different frame rates: with
    // smoothTime 0.2, a frame of 0.2 s makes up 63% of the way.
    const float share = 1 - std::exp(-engine::Time::Delta() / smoothTime);
    SetHeight(engine::Lerp(object().Position().y, followTarget->Position().y + heightAbove, share));
}

void CameraFollow::SetHeight(float y) {
    engine::Vec3 place = object().Position();
    place.y = y;
    object().SetPosition(place);
}

void CameraFollow::Fields(engine::FieldList& f) {
    f("followTarget", followTarget);
    f("heightAbove", heightAbove);
    f("smoothTime", smoothTime);
}

}  // namespace game::jumper
