#pragma once
// Lets the player pick a companion of the sanctuary up, carry it through the garden and drop it. A press released
// within 0.1 s is a tap, which lifts nothing.

#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/activities/pickupobject.h"

namespace engine {
class Camera;
}

namespace game {

class SanctuaryCompanionController;
class SceneDragInfoSO;

class CompanionDragController : public PickupObject,
                                public engine::PointerDownHandler,
                                public engine::DragHandler,
                                public engine::PointerUpHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void UpdateXClamps();  // the sides count from where the companion is now
    void PerformPlacement();
    bool IsDragging() const { return isDragging; }
    bool CanOffset(bool finishedAction) const;
    void SetOffset(engine::Vec3 offset);
    bool DraggedLongEnough() const { return prevHoldTime > 0.2f; }

    void Started() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void PickUp();
    void Lift();
    void FollowFinger();
    void UpdateCamera();
    float DepthUnderFinger() const;

    engine::Ref<SanctuaryCompanionController> companionController;
    engine::Ref<SceneDragInfoSO> dragInfoSO;
    engine::Ref<engine::Camera> cam;
    float holdThreshold = 0;  // seconds before it follows the finger
    bool hasPickupThreshold = false;
    engine::WiredEvent onClickEvent;

    bool clicked = false, isDragging = false, offsetGranted = false, lifted = false;
    float minScreenY = 0, maxScreenY = 0;  // pixels
    float zOffset = 0;
    float timeSinceHold = 0, prevHoldTime = 0;
    float initMinX = 0, initMaxX = 0;
    double dragStartTime = 0;
    engine::Tween pickUpCall;
    engine::Vec3 clickOffset{0};
};

}  // namespace game
