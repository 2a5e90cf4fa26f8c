#pragma once
// An activity with an object of its own, used by one pet at a time. Nearly every activity is one.

#include "game/pets/actioncontrollerbase.h"

namespace game {

class ActionWithObject : public ActionControllerBase {
public:
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;  // also while the assigned pet is still on its way
    engine::GameObject* GetTargetObject() override { return targetObject.Get(); }
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // the nearest of dynamicPositions

    void Fields(engine::FieldList& f) override;

protected:
    virtual void ResetObjectMidAction(PetBehaviour& pet) = 0;  // the pet was lifted out of it
    virtual void ResetObject() = 0;                            // back to its idle look, free again

    engine::Ref<engine::GameObject> targetObject;
    std::vector<engine::Ref<engine::GameObject>> dynamicPositions;
};

}  // namespace game
