#pragma once
// The two swings of the dogs. Grown dogs ride on the swing's bone "placeholder", children push it from the floor.

#include "engine/tween/tween.h"
#include "game/activities/toys/toy.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class SwingController : public Toy {
public:
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    engine::Routine Swing(engine::Ref<PetBehaviour> dog, std::string animation);  // from the floor to the floor
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;
    engine::Ref<engine::GameObject> seat;        // moves with that bone
    engine::Ref<engine::GameObject> childPlace;  // beside the seat, in reach of a small paw

private:
    void HopOn(PetBehaviour& dog);

    engine::Tween hop;
};

// A sausage in a bun.
class SwingSausageController : public SwingController {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
};

// A tyre below a little tree.
class SwingTireController : public SwingController {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
};

}  // namespace game
