#pragma once
// For things of the world that belong to the screen: they keep their share of its width, or their place on it.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Camera;
}

namespace game {

class ScaleWithAspect : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void AdjustScaleToAspect(float aspect);

    float scaleModifier = 1;  // its size on a screen that is as wide as it is high
};

class ViewportPosAdjuster : public engine::Component {
public:
    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void AdjustPosition();

    engine::Vec2 viewportPos{0.5f};   // shares of the screen, from its lower left corner
    engine::Ref<engine::Camera> cam;  // that sees it; the main one unless set
    float currentAspect = 0;
};

}  // namespace game
