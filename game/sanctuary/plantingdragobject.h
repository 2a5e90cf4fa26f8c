#pragma once
// A garden tool over a tub. Its step is performed once, however it is handled: carried to the earth, carried away, or
// let go. It takes its bone of the tub's puppet along while it is in the hand.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class UtilityBone;
}

namespace game {

class PlantingSpot;

class PlantingDragObject : public engine::Component,
                           public engine::PointerDownHandler,
                           public engine::PointerUpHandler {
public:
    void Offer();  // for the next step; a finger may still hold it from the last one

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Created() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Vec3 PointUnderFinger() const;
    void LetGo();
    void Perform();
    void SlideBack();

    engine::Ref<engine::UtilityBone> skeletonBone;
    engine::Ref<PlantingSpot> plantSpot;
    float minDistToPos = 1;     // so near to the tub it is used
    float maxDistToPos = 2.5f;  // so far to the side it slips out of the hand
    engine::Vec2 yClamp{0.3f, 3};

    engine::Vec3 initialPos{0};  // local
    int finger = 0;              // that holds it
    engine::Vec3 clickOffset{0};
    bool held = false;     // from the press to the release
    bool clicked = false;  // it follows the finger
    bool ignoreClicks = false, performingAction = false;
    engine::Tween reset;
};

}  // namespace game
