/*
 * Starts one swell and return, but refuses while a tween runs on the object or its button is held,
 * because the current scale is taken as the base.
 */
#include "game/ui/pulse.h"

#include "engine/core/gameobject.h"
#include "engine/tween/tween.h"
#include "game/ui/buttononclick.h"

namespace game {

bool Pulse(engine::GameObject& object, float size, float seconds, engine::Ease ease) {
    const auto* button = object.Get<ButtonOnClick>();
    if (engine::tween::IsTweening(object) || (button && button->IsHeldDown())) return false;
    engine::tween::Scale(object, object.LocalScale() * size, seconds).PingPong(2).Ease(ease);
    return true;
}

}  // namespace game
