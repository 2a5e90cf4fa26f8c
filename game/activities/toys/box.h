#pragma once
// A cardboard box that cats jump into, from whichever side they come. Closed while nobody is inside.

#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"

namespace game {

class BoxController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> cat);
    void JumpIn(engine::Ref<PetBehaviour> cat);
    void JumpOut(engine::Ref<PetBehaviour> cat);
    void Fly(engine::Ref<PetBehaviour> cat, engine::Vec3 target);
    void Shut();
    void Clear();  // nothing of the visit goes on

    engine::Ref<engine::GameObject> placeholder;  // on the bone that lifts and lowers the cat
    engine::Ref<engine::GameObject> exitPosition;
    engine::Ref<engine::GameObject> enterPositionRight, enterPositionLeft;

    engine::Tween setParent, flight;
};

}  // namespace game
