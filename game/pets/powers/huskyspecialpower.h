#pragma once
// The husky's six special idles. Its snowball runs are the HuskyRunController's.

#include "game/pets/specialpowercontroller.h"

namespace game {

class HuskySpecialPower : public SpecialPowerController {
public:
    void SetAlpha(float) override {}
    void OnPetStateChanged(PetBehaviour&) override {}
    void OnPetHandleAction(PetBehaviour&) override {}
    bool ShouldForceStartExecuteSequence() override { return false; }
    bool HasExecuteSequence() override { return false; }
    void ExecuteSequence(PetBehaviour&) override {}
    bool TryExecuteSpecialIdle(PetBehaviour& pet) override;
    void ResetSpecialActionController(PetBehaviour&) override {}
};

}  // namespace game
