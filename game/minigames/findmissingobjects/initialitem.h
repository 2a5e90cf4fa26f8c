#pragma once
// Rides onto the table, and into the juicer unless the raccoon takes it.

#include "engine/core/math.h"
#include "game/minigames/findmissingobjects/iitem.h"

namespace engine {
class Prefab;
}

namespace game::findmissingobjects {

class InitialItem : public IItem {
public:
    void Drop(float duration);  // into the bread box; gone when it is there

    void Fields(engine::FieldList& f) override;

private:
    engine::Vec3 fallTarget{0};
    engine::Ref<engine::Prefab> hitParticles;  // where it is grabbed
    engine::Ref<engine::GameObject> trails;
    engine::Vec2 trailTimeRange{0.1f, 0.25f};  // seconds
};

}  // namespace game::findmissingobjects
