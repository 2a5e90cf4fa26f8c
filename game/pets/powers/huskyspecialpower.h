#pragma once
// The husky's six special idles. Its snowball runs are the HuskyRunController's.

#include "game/pets/specialpowercontroller.h"

namespace game {

class HuskySpecialPower : public SpecialPowerController {
public:
    bool TryExecuteSpecialIdle(PetBehaviour& pet) override;
};

}  // namespace game
