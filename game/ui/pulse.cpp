#include "game/ui/pulse.h"

#include "engine/core/gameobject.h"
#include "engine/tween/tween.h"

namespace game {

bool Pulse(engine::GameObject& object, float size, float seconds, engine::Ease ease) {
    if (engine::tween::IsTweening(object)) return false;
    engine::tween::Scale(object, object.LocalScale() * size, seconds).PingPong(2).Ease(ease);
    return true;
}

}  // namespace game
