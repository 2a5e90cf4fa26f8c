#pragma once
// A fruit. Which kind it is, the level's goals say; one touch of a ball is enough.

#include "engine/core/component.h"
#include "game/minigames/bubbleshooter/levels.h"

namespace engine {
class SpriteRenderer;
}

namespace game {
class TweenAnimator;
}

namespace game::bubbleshooter {

class Target : public engine::Component {
public:
    TargetType GetTargetType() const { return targetType; }
    bool GetHit() const { return hit; }

    void Started() override;
    void CollisionEnter2D(const engine::Collision2D& collision) override;
    void Fields(engine::FieldList& f) override;

private:
    int goalIndex = 0;
    engine::Ref<engine::SpriteRenderer> sprite, shadowSprite, splashSprite;
    engine::Ref<TweenAnimator> tweenAnimator;
    TargetType targetType = TargetType::Watermelon;
    bool hit = false;
};

}  // namespace game::bubbleshooter
