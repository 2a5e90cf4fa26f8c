#pragma once
// A bag of fresh grass that bunnies jump into. The player opens and closes it with a tap, and it stays so for the next
// launch; after a visit it is closed.

#include "engine/core/event.h"
#include "game/activities/toys/jumptoy.h"

namespace game {

class GrassBagController : public JumpToy {
public:
    void OnClickAction();
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Started() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    void Open();
    void Close();
    engine::Routine Visit(engine::Ref<PetBehaviour> pet);

    engine::Ref<engine::GameObject> jumpTargetPos;
    bool isClosed = true;
    engine::Subscription taps = 0;
};

}  // namespace game
