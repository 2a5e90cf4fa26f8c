#pragma once
// A companion that belongs to a pet and goes along with what it does.

#include "game/companions/companioncontrollerbase.h"

namespace game {

class PetCompanionController : public CompanionControllerBase {
public:
    void SetUp(PetBehaviour* owner, CompanionBreed newBreed);

    void OnStateChangeHandle(PetState state);  // of its pet
    void OnHandleAction(PetState state);
    void OnEmotionChange(CompanionEmotion emotion);
    void PrepareForDressup();
    void PrepareForBirthday();
    void ResetAfterAction();
    void MoveFromScene();
    void ReturnToArea();

    bool IsPetWalking() override;
    Facing GetPetRotation() override;
    bool IsPetBusy() override;
    engine::Ref<PetBehaviour> GetPet() override;

private:
    engine::Ref<PetBehaviour> pet;
};

}  // namespace game
