/*
 * Moves its own object to random places around a stored resting place and back again. Shake puts
 * the PerformShake routine into a slot, and the routine calls MoveTowards once a frame until the
 * object is back at rest. Created has to run first, since it stores that place.
 */
#include "game/minigames/match2/camerashake.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/minigames/match2/levelmanager.h"

namespace game::match2 {

using engine::Random;
using engine::Vec2;
using engine::Vec3;

namespace {
constexpr float kJump = 1000;  // farther than any shake
}

void CameraShake::Created() {
    MonoSingleton::Created();
    rest = object().LocalPosition();
}

void CameraShake::Shake(float duration, float magnitude) {
    shake.Start(*this, PerformShake(duration, magnitude));
}

// It jumps at first, then glides from place to place and back to rest.
engine::Routine CameraShake::PerformShake(float duration, float magnitude) {
    const float speed = LevelManager::The().shakeIntensity;  // units per frame
    // From rest the first step arrives at once, so the first random place is chosen in the first
    // frame.
    Vec2 target(rest);
    for (float elapsed = 0; elapsed < duration; elapsed += engine::Time::Delta()) {
        if (MoveTowards(target, elapsed < duration / 6 ? kJump : speed))
            target = Vec2(rest) + Vec2(Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)) * magnitude;
        co_await engine::NextFrame();
    }
    while (!MoveTowards(Vec2(rest), speed)) co_await engine::NextFrame();
}

bool CameraShake::MoveTowards(Vec2 target, float distance) {
    const Vec2 place(object().LocalPosition()), way = target - place;
    const float length = glm::length(way);
    // A length of 0 counts as arrived, which keeps it out of the division below.
    const bool arrives = length <= distance;
    object().SetLocalPosition(Vec3(arrives ? target : place + way * (distance / length), rest.z));
    return arrives;
}

}  // namespace game::match2
