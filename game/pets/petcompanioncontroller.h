#pragma once
// A companion that belongs to a pet and goes along with what it does.

#include "game/companions/companioncontrollerbase.h"

namespace game {

class PetBehaviour;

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
    void JumpOutOfBed();
    void ResetToSleep();  // it is found asleep

    bool IsPetWalking() override;
    Facing GetPetRotation() override;
    bool IsPetIdling() override;
    bool IsPetBusy() override;

    void Fields(engine::FieldList& f) override;

protected:
    void SetToSleeping() override;
    void LeaveBed() override;

private:
    void LieWithPet();
    engine::Routine JumpIntoBed();
    engine::Routine JumpToFloor();
    void LeavePet(engine::Vec3 place);

    engine::Ref<PetBehaviour> pet;
    bool resetToSleep = false;  // lies beside it without a jump the first time
};

}  // namespace game
