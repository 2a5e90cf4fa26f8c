#pragma once
// A piece of a layout that rings like glass, whatever touches it.

#include "engine/core/component.h"

namespace game {
class TweenAnimator;
}

namespace game::bubbleshooter {

class IndestructibleTarget : public engine::Component {
public:
    void CollisionEnter2D(const engine::Collision2D& collision) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<TweenAnimator> tweenAnimator;
};

}  // namespace game::bubbleshooter
