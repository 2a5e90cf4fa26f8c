#pragma once
// A coin on a platform. Flies to the money panel when the bunny touches it, and to the bunny when a magnet pulls.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace game {
class AnimationsController;
}

namespace game::jumper {

class Collectable : public engine::Component {
public:
    void CollectWithMagnet(const engine::GameObject& bunny);

    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    void Collect();
    void Leave();  // the platform, which may vanish
    void FlyToMoneyPanel();
    engine::Tween FlyTo(engine::Ref<const engine::GameObject> target);

    int rewardAmount = 1;
    engine::Ref<AnimationsController> animControl;
    bool collected = false, magnetUsed = false;
};

}  // namespace game::jumper
