#pragma once
// The arcade machine. A pet that comes here is the one that the player takes into a small game; it waits at the machine
// until the choice of games closes.

#include "game/pets/actionwithobject.h"

namespace game {

class ArcadeController : public ActionWithObject {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override {}
    void ResetObject() override {}
};

}  // namespace game
