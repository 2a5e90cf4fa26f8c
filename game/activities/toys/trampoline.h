#pragma once
// Bunnies somersault on it.

#include "game/activities/toys/jumptoy.h"

namespace game {

class TrampolineController : public JumpToy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

private:
    void Bounce(engine::Ref<PetBehaviour> pet);
    void Leave(engine::Ref<PetBehaviour> pet);

    engine::Ref<engine::GameObject> jumpTargetPosLeft, jumpTargetPosRight;  // for pets that come from there
};

}  // namespace game
