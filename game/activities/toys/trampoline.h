#pragma once
// Bunnies somersault on it.

#include "game/activities/toys/jumptoy.h"

namespace game {

class TrampolineController : public JumpToy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> pet, engine::Vec3 target);

    engine::Ref<engine::GameObject> jumpTargetPosLeft, jumpTargetPosRight;  // for pets that come from there
};

}  // namespace game
