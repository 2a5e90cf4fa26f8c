#pragma once
// What lies behind the way: the world of the level's theme, in layers that drift at their own speeds.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Prefab;
}

namespace game::runner {

// Shows the scenery of the theme in which the level lies. In the first level of a theme, the one before ends at the
// start gate.
class BackgroundController : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    struct Loop {
        std::string folder;  // of its themes
        engine::Ref<engine::Prefab> scenery;
        void Fields(engine::FieldList& f);
    };
    std::vector<Loop> loops;
};

// Drifts with the dog's speed, and stays on the ground when the camera rises.
class ScrollingBackground : public engine::Component {
public:
    void Started() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    float movementSpeed = 0;  // share of the dog's; below 0 for what hangs on the camera
    float height = 0;
};

// Fills the view also where that is higher than on a wide screen.
class Sky : public engine::Component {
public:
    void Started() override;
    void LateUpdate() override;

private:
    engine::Vec3 scale{1};
    float viewSize = 0;  // to which that belongs
};

}  // namespace game::runner
