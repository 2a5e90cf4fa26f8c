#pragma once
// The bowls: one for water, one for food. The pet stands at the bowl until it is empty.

#include "game/pets/actionwithobject.h"

namespace engine {
class Collider;
}

namespace game {

class AnimationsController;
struct CareActivityAnimations;

class FeederController : public ActionWithObject {
public:
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // children stand nearer: their necks are short
    void AssignPetToAction(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    struct Names {
        std::string bowlFilling, bowlDepletion, fillUpSound;
        std::string CareActivityAnimations::*first;   // the pet's, at the bowl
        std::string CareActivityAnimations::*second;  // until it is empty
        std::string CareActivityAnimations::*third;
    };
    virtual const Names& GetNames() const = 0;
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Meal(engine::Ref<PetBehaviour> pet);

    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::Collider> clickCollider;  // off while a pet is at the bowl
    engine::Ref<engine::GameObject> parent;       // of a dog or cat at the bowl
    Facing petRotation = Facing::Left;
    float childDistance = 0.88f;  // of an adult's
    float refillTime = 10;        // seconds until the bowl is empty
};

class WaterFeederController : public FeederController {
protected:
    const Names& GetNames() const override;
};

class FoodFeederController : public FeederController {
protected:
    const Names& GetNames() const override;
};

}  // namespace game
