#pragma once
// The volume around an activity's object that notices a held pet over it (or pets under the held object), and shows by
// the object's outline whether that pet may use it. An object that is put down on a pet calls it.
// A pet is over it when they overlap, or when the object is seen under the pet or under the finger that holds it.

#include <vector>

#include "engine/core/component.h"

namespace game {

class ActionControllerBase;
class ObjectDragController;
class ObjectHighlightController;
class PetBehaviour;

class ActionColliderTrigger : public engine::Component {
public:
    static ActionColliderTrigger* FirstOn(const engine::Ray& sight);  // whose object is seen there; null: none

    bool ReachesTo(float depth) const;                      // z
    bool IsUnderHeldPet() const { return isUnderHeldPet; }  // they overlap
    bool CanPerform(PetBehaviour& pet) const;
    void ChangeClosestPet(PetBehaviour* pet);  // null: outlines off
    void ResetValues();

    ActionControllerBase* GetActionController() const;
    ObjectDragController* GetObjectDragController() const;

    void Loaded() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;
    void TriggerStay(engine::Collider& other) override;
    void TriggerExit(engine::Collider& other) override;
    void Fields(engine::FieldList& f) override;

private:
    bool IsOn(const engine::Ray& sight) const;
    bool CanPetPerformAction(PetBehaviour& pet) const;
    void ChooseClosestPet();
    void CallPetBelow();
    void Call(PetBehaviour& pet) const;
    void ForgetPetsBelow();

    engine::Ref<ActionControllerBase> actionController;
    engine::Ref<ObjectDragController> objectDragController;  // only where the object itself can be dragged
    engine::Ref<ObjectHighlightController> highlightController;
    engine::Ref<PetBehaviour> currentPet;
    bool isUnderHeldPet = false;
    std::vector<engine::Ref<PetBehaviour>> petsBelow;  // the held object
};

}  // namespace game
