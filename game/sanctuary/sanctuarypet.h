#pragma once
// A pet of the rooms on the garden's podium. It is as old and as dressed as its record says, and what it puts on here
// it wears in its room.

#include "game/pets/dressupcharacter.h"
#include "game/records/petdata.h"

namespace game {

class BirthdayProgressionSO;

class SanctuaryPet : public DressupCharacter {
public:
    PetData GetData() const;  // with what it wears now

    bool IsAvailableForDressup() override;  // hides itself if it is not
    void PrepareForDressUp(engine::Vec3 startPosition, Facing rotation) override;
    void ReturnFromDressUp() override {}  // it lives here
    void SetRotation(Facing rotation) override;
    Facing GetRotationEnum() const override;
    Breed GetBreed() const override { return breed; }
    SpecialPowerController* GetSpecialPowerController() override { return nullptr; }
    engine::Ref<AnimationsController> GetAnimControl() override;
    void SetAttachedCompanion(CompanionBreed companionBreed) override;

    void Fields(engine::FieldList& f) override;

private:
    void SetAgeAlpha(float ageAlpha);
    void TakeDefaultSkin();

    Breed breed = Breed::retriever;
    engine::Ref<AnimationsController> animControl;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;
    PetData petData;
};

}  // namespace game
