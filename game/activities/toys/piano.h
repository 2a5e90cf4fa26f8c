#pragma once
// The dogs' piano. Children try it out; grown dogs play a piece on it and bow.

#include "game/activities/toys/toy.h"

namespace game {

class PianoController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObject() override;

private:
    engine::Routine Play(engine::Ref<PetBehaviour> pet);
};

}  // namespace game
