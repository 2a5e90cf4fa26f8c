#pragma once
// A lava lamp that pets sit down to watch.

#include "game/activities/toys/toy.h"

namespace game {

class LavaLampController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;
};

}  // namespace game
