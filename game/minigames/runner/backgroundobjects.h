#pragma once
// Things scattered over the scenery once, when the run begins: balloons and birds in the sky.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Prefab;
}

namespace game::runner {

// On each thing: where and how densely it is scattered.
class BackgroundObject : public engine::Component {
public:
    engine::Vec2 minMaxPosX{0}, minMaxPosY{0};
    engine::Vec2 maxMinScale{1};  // at the lowest and at the highest place
    engine::Vec2 distanceBetweenObjects{1};
    bool canBeFlipped = false;
    float priority = 0;  // where two meet, the lower one goes
    int limit = 100;

    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;
};

class BackgroundObjectsGenerator : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void Scatter(const engine::Prefab& thing);

    std::vector<engine::Ref<engine::Prefab>> backgroundObjects;
};

}  // namespace game::runner
