#pragma once
// Dogs howl at it and are told how well they did.

#include "game/activities/toys/toy.h"

namespace game {

class HowlMeterController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { Rest(); }
    void ResetObject() override;

private:
    void Rest();
    engine::Routine Howl(engine::Ref<PetBehaviour> dog);
    engine::Routine React(engine::Ref<PetBehaviour> dog, int score);
};

}  // namespace game
