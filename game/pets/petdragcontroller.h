#pragma once
// Lets the player pick a pet up, carry it over the room and drop it: on the floor, or onto an activity that takes it.

#include <vector>

#include "game/touch/dragcontroller.h"

namespace game {

class ActionColliderTrigger;
class PetBehaviour;
enum class PetState : int;

class PetDragController : public DragController {
public:
    void PerformPlacement(bool shouldPerform);  // false: drops it where it is, onto no activity

    void AddActionColliderTrigger(ActionColliderTrigger& trigger);
    void RemoveActionColliderTrigger(ActionColliderTrigger& trigger);

    bool CanOffset(bool finishedAction) const;
    void SetOffset(engine::Vec3 offset);
    bool CanPerformAction(PetState state) const;

    void Created() override;
    void OnPointerDown(engine::PointerEvent& event) override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    bool CanPickUp(const engine::PointerEvent& press) override;
    void PickedUp() override;
    void LetGo() override;
    float Eagerness() const override;
    float Height() const override { return 0; }
    Edges CameraEdges() const override { return {.alsoAtLimits = true}; }

private:
    void PointAt(ActionColliderTrigger* trigger);  // null: at nothing
    void Put(bool shouldPerform);
    ActionColliderTrigger* FindClosestAction() const;
    ActionColliderTrigger* FindPointedAt() const;
    void ResetActionColliders();
    void Answer();

    engine::Ref<PetBehaviour> petBehaviour;
    double answeredAt = -1;  // game time
    bool offsetGranted = false;
    std::vector<engine::Ref<ActionColliderTrigger>> actionColliders;  // under the held pet
    engine::Ref<ActionColliderTrigger> pointedAt;                     // one of them, under the finger or the pet
};

}  // namespace game
