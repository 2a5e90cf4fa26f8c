/*
 * Moves the object to a random offset from the local position it had when enabled, once per
 * interval, while a tween takes the offset's size from amount.x to amount.y. Disabling stops the
 * tween and restores that position.
 */
#include "game/touch/objectshake.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"

namespace game {

void ObjectShake::Enabled() {
    startingPos = object().LocalPosition();
    growth =
        engine::tween::Value(this, amount.x, amount.y, transitionDuration, [this](float now) { currentAmount = now; });
}

void ObjectShake::Disabled() {
    growth.Cancel();
    currentAmount = 0;
    object().SetLocalPosition(startingPos);
}

void ObjectShake::Update() {
    timeSinceMoved += engine::Time::Delta();
    if (timeSinceMoved < frequency) return;
    timeSinceMoved = 0;
    // The axes are drawn separately: with currentAmount 2 a diagonal jump can reach about 2.83.
    const engine::Vec3 way(engine::Random::Range(-1.f, 1.f), engine::Random::Range(-1.f, 1.f), 0);
    object().SetLocalPosition(startingPos + currentAmount * way);
}

void ObjectShake::Fields(engine::FieldList& f) {
    f("frequency", frequency);
    f("amount", amount);
    f("transitionDuration", transitionDuration);
}

}  // namespace game
