#pragma once
// Where pets relieve themselves: a spot of turf for dogs, a box for cats and bunnies.

#include "game/pets/actionwithobject.h"

namespace engine {
class Collider;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class AnimationsController;

class DogWCController : public ActionWithObject {
public:
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> dog);

    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::Collider> clickCollider;  // off meanwhile: touches are for the pet
    float refillTime = 4;                         // seconds of the pet's first animation
    engine::Ref<engine::GameObject> adultWalkTarget, childWalkTarget;
};

class CatBunnyWCController : public ActionWithObject {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> pet);

    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::Collider> clickCollider;  // off meanwhile
    engine::Ref<engine::GameObject> parent;
    engine::Ref<engine::SkeletonAnimation> skeletonRenderer;  // the pet hangs on its bone "placeholder"
};

}  // namespace game
