#pragma once
// The feel of every button on a canvas: it clicks, shrinks under the finger and springs back, while the area that takes
// the finger keeps its size. May also take the player to another scene.

#include <optional>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/records/scenes.h"

namespace engine {
class Button;
}

namespace game {

class Pulsate;

class ButtonOnClick : public engine::Component, public engine::PointerDownHandler, public engine::PointerUpHandler {
public:
    Scenes scene = Scenes::Pexoverse_Intro;
    bool LoadsScene() const { return loadScene; }
    void SetLoadScene(bool value);

    void PointerDown();  // what a finger does, for wired events
    void PointerUp();
    void InitializeScale(engine::Vec3 scale);  // the size at rest, unless it is known already
    void SetReducedScaleSize();
    static float GetDefaultScalePercent() { return 20; }
    bool IsHeldDown() const { return scaleTarget && scaleTarget->LocalScale() == reducedScale; }

    void Created() override;
    void Disabled() override;
    void OnPointerDown(engine::PointerEvent&) override { PointerDown(); }
    void OnPointerUp(engine::PointerEvent&) override { PointerUp(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void OnClick();
    void AnimateScale(engine::Vec3 target, bool pulsateAfterwards);
    void CreateClickBounds();

    bool loadScene = false;
    bool animateScale = true;
    bool overrideScaleDownPercent = false;
    float scaleDownPercent = 0;  // instead of the usual 20
    bool overrideScaleTarget = false;
    engine::Ref<engine::GameObject> scaleTarget;  // its own object unless overridden
    bool useCustomClickBounds = false;
    engine::Ref<engine::GameObject> customClickBounds;
    bool useCustomClickBoundsSize = false;
    engine::Vec2 customClickBoundsSize{0};

    engine::Ref<engine::Button> btn;
    engine::Ref<Pulsate> pulsate;
    engine::Ref<engine::GameObject> clickBounds;
    engine::Tween tween;
    bool initializedScale = false;
    engine::Vec3 initialScale{1}, reducedScale{1};
};

}  // namespace game
