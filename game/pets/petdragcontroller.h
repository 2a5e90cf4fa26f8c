#pragma once
// Lets the player pick a pet up, carry it over the room and drop it: on the floor, or onto an activity that takes it.
// A press released within 0.1 s is a tap and lifts nothing.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/activities/pickupobject.h"
#include "game/pets/identities.h"

namespace engine {
class Camera;
}

namespace game {

class ActionColliderTrigger;
class PetBehaviour;
class SceneDragInfoSO;

class PetDragController : public PickupObject,
                          public engine::PointerDownHandler,
                          public engine::DragHandler,
                          public engine::PointerUpHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void PerformPlacement(bool shouldPerform);  // false: drops it where it is, onto no activity
    bool IsDragging() const { return isDragging; }

    void AddActionColliderTrigger(ActionColliderTrigger& trigger);
    void RemoveActionColliderTrigger(ActionColliderTrigger& trigger);

    bool CanOffset(bool finishedAction) const;
    void SetOffset(engine::Vec3 offset);
    bool DraggedLongEnough() const { return prevHoldTime > 0.2f; }
    bool CanPerformAction(PetState state) const;

    void Started() override;
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void ExecuteOnPointerDownActions();  // the pick-up
    void Place(bool shouldPerform);
    void Put(bool shouldPerform);
    ActionColliderTrigger* FindClosestAction() const;
    void ResetActionColliders();
    void Lift();
    void UpdateCamera();
    void FollowFinger();
    float DepthUnderFinger() const;

    engine::Ref<PetBehaviour> petBehaviour;
    engine::Ref<SceneDragInfoSO> dragInfoSO;
    engine::Ref<engine::Camera> cam;
    float holdThreshold = 0;  // seconds before it follows the finger
    bool hasPickupThreshold = false;

    bool clicked = false, isDragging = false, offsetGranted = false, lifted = false;
    float minScreenY = 0, maxScreenY = 0;  // pixels
    float zOffset = 0;
    float timeSinceHold = 0, prevHoldTime = 0;
    float currentMinX = 0, currentMaxX = 0;
    double dragStartTime = 0;
    engine::Tween pickUpCall;
    engine::Vec3 clickOffset{0};
    std::vector<engine::Ref<ActionColliderTrigger>> actionColliders;
};

}  // namespace game
