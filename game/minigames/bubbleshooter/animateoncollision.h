#pragma once
// A piece of a layout that answers a ball with a motion and a sound of its own.

#include <string>

#include "engine/core/component.h"

namespace game {
class TweenAnimator;
}

namespace game::bubbleshooter {

class AnimateOnCollision : public engine::Component {
public:
    void CollisionEnter2D(const engine::Collision2D& collision) override;
    void Fields(engine::FieldList& f) override;

private:
    std::string soundName;  // a group
    engine::Ref<TweenAnimator> tweenAnimator;
};

}  // namespace game::bubbleshooter
