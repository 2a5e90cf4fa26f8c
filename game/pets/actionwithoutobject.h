#pragma once
// A pastime without an object of its own, such as two pets meeting. Any pet may take part at any time.

#include "game/pets/actioncontrollerbase.h"

namespace game {

class ActionWithoutObject : public ActionControllerBase {
public:
    bool CanPetBeAssigned() override { return true; }
    bool CanPetBeSnappedOn() override { return true; }
    engine::GameObject* GetTargetObject() override { return nullptr; }
    void OnSnapPetToAction(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;

protected:
    void Admit(PetBehaviour&) override {}
    virtual void ResetControllerMidAction(PetBehaviour& pet) = 0;
};

}  // namespace game
