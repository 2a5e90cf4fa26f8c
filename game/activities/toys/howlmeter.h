#pragma once
// Dogs howl at it and are told how well they did.

#include "game/activities/toys/toy.h"

namespace game {

class HowlMeterController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { Rest(); }
    void ResetObject() override;

private:
    void Rest();
    void FinishAction(engine::Ref<PetBehaviour> pet, int score);
};

}  // namespace game
