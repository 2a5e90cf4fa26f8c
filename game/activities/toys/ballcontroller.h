#pragma once
// The big ball of a room. A pet walks up beside it and kicks it; near an end of the room it kicks it back to the
// middle.

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace game {

class ObjectDragController;
class ThrowableObject;

class BallController : public ActionWithObject {
public:
    bool CanPetBeAssigned() override;
    void AssignPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    // For a portal that throws it out.
    bool CanBeMovedWithPortal(PetBehaviour& pet, engine::Vec3 target);
    void AppearAt(engine::Vec3 place, float seconds);
    void ScaleIn(float seconds);
    void ScaleOut(float seconds);
    void ResetScale();

    void Loaded() override;
    void Created() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    bool IsWithinReach(const PetBehaviour& pet) const;
    void StartKick(PetBehaviour& pet);
    void Kick(const PetBehaviour& pet);

    engine::Ref<ObjectDragController> objectDragController;
    engine::Ref<ThrowableObject> throwableObject;
    engine::Vec2 xRangeToKick{-10, 10};  // where a portal may put it
    float kickForce = 110;
    float offset = 0.95f;  // of the pet beside it
    engine::Vec3 initialScale{1};
    engine::Tween scaling;
};

}  // namespace game
