/*
 * Shakes its object around a resting place by moving to random points nearby. PerformShake picks
 * the points and sets the pace, and MoveTowards takes one step per frame. The depth stays that of
 * rest.
 */
#include "game/minigames/stage/camerashake.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"

namespace game {

using engine::Random;
using engine::Vec2;
using engine::Vec3;

namespace {
constexpr float kJump = 1000;  // farther than any shake
}

void CameraShake::Created() {
    MonoSingleton::Created();
    // Taken once, so a shake that cuts off another still ends at the true resting place.
    rest = object().LocalPosition();
}

void CameraShake::Shake(float seconds, float distance) {
    shake.Start(*this, PerformShake(seconds, distance));
}

// It jumps at first, then glides from place to place and back to rest.
engine::Routine CameraShake::PerformShake(float seconds, float distance) {
    Vec2 target(rest);
    for (float elapsed = 0; elapsed < seconds; elapsed += engine::Time::Delta()) {
        // In the first sixth, about 0.08 of 0.5 seconds, a step reaches its target at once and a
        // new one is drawn. The first target is rest itself.
        if (MoveTowards(target, elapsed < seconds / 6 ? kJump : intensity))
            target = Vec2(rest) + Vec2(Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)) * distance;
        co_await engine::NextFrame();
    }
    while (!MoveTowards(Vec2(rest), intensity)) co_await engine::NextFrame();
}

bool CameraShake::MoveTowards(Vec2 target, float distance) {
    if (engine::Time::Scale() == 0) return false;  // paused
    const Vec2 place(object().LocalPosition()), way = target - place;
    const float length = glm::length(way);
    const bool arrives = length <= distance;
    // A target 0.08 away takes about 8 steps of 0.01. Counting a short way as arrived also avoids
    // dividing by a length of 0.
    object().SetLocalPosition(Vec3(arrives ? target : place + way * (distance / length), rest.z));
    return arrives;
}

void CameraShake::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("intensity", intensity);
    f("magnitude", magnitude);
    f("duration", duration);
}

}  // namespace game
