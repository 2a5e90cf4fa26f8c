#pragma once
// A tablet with a fish on its screen, which cats hunt.

#include "game/activities/toys/toy.h"

namespace game {

class TabletController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObject() override;
};

}  // namespace game
