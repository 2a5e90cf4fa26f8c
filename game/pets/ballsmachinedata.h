#pragma once
// What a pet needs to carry a mini ball. Absent on pets that cannot.

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace game {

class BallsMachineData : public engine::Component {
public:
    engine::Vec2 miniBallAutoDropDurationRange{3, 100};  // seconds
    bool hasMiniBall = false, wantsToDropMiniBall = false;
    engine::Tween miniBallAutoDrop;
    // The pet opens its mouth, and whether it idles afterwards. The ball that it carries listens.
    engine::Event<bool> onDrop;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
