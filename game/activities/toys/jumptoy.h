#pragma once
// A toy that pets jump onto and off again. A bone of the toy lifts and lowers the pet, the pet itself flies sideways,
// so that both meet whatever side it comes from.

#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"

namespace game {

class JumpToy : public Toy {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Prepare(PetBehaviour& pet, engine::Vec3 target);  // locks the toy; the pet stands ready and looks there
    // The toy plays the animation, the pet flies along. On its way in it becomes part of the toy, between its front
    // and back.
    void JumpIn(PetBehaviour& pet, const std::string& animation, engine::Vec3 target);
    void JumpOut(PetBehaviour& pet, const std::string& animation);
    void Land(engine::Ref<PetBehaviour> pet);
    void ResetObject() override;

    engine::Ref<engine::GameObject> placeholder;  // on the bone
    engine::Ref<engine::GameObject> jumpOutPos;

private:
    void Fly(PetBehaviour& pet, const std::string& animation, engine::Vec3 target);

    engine::Tween delayedCall;  // the change of parents
};

}  // namespace game
