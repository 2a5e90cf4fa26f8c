#pragma once
// Grown bunnies play a tune on it, young ones hop on the bars.

#include "game/activities/toys/toy.h"

namespace game {

class XylophoneController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObject() override;

private:
    engine::Routine PlayTune(engine::Ref<PetBehaviour> pet);
    engine::Routine HopOnBars(engine::Ref<PetBehaviour> pet);
};

}  // namespace game
