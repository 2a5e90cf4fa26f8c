#pragma once
// A funny head on a spring. The pet at its right plays with it, one at its left watches. Who comes to play may bring
// a playmate, and waits for him.
//
// Its pets are kept by the two positions, not by assignedPet.

#include "engine/tween/curve.h"
#include "game/activities/toys/toy.h"

namespace game {

class SpringToyController : public Toy {
public:
    struct SpringToyPetPosition {
        engine::Ref<PetBehaviour> pet;  // there or on its way
        engine::Ref<engine::GameObject> startPosTransform;
        bool petInPosition = false;
        void Fields(engine::FieldList& f);
    };

    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}
    void ResetObject() override;

private:
    SpringToyPetPosition& PositionForSnapping(const PetBehaviour& pet);
    void LookForPlaymate(PetBehaviour& pet);
    void Wait(PetBehaviour& pet);
    engine::Routine Play();
    void SetWatchAnimation();
    void Leave(PetBehaviour& pet);
    void Release(SpringToyPetPosition& position);

    SpringToyPetPosition leftPetPosition, rightPetPosition;
    float companionInteractionRadius = 5;  // how far a playmate may be
    engine::Curve startPosOffsetByAge;     // by which a dropped pet stands nearer to the toy

    int currentAnimationIndex = 0;  // of the four plays
    bool isWatchAnimationSynced = false;
    bool isCompanionAssigned = false;  // and on its way
};

}  // namespace game
