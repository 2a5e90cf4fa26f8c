#pragma once
// A pet of the rooms on the garden's podium. It is as old and as dressed as its record says, and what it puts on here
// it wears in its room.

#include "game/pets/dressupcharacter.h"
#include "game/shell/petdata.h"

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
    void ResetPreviewAttachments() override { previewAttachments = originAttachments; }
    std::vector<std::string>* GetOriginAttachments() override { return &originAttachments; }
    std::vector<std::string>* GetPreviewAttachments() override { return &previewAttachments; }
    engine::GameObject& GetTransform() override { return object(); }
    Breed GetBreed() const override { return breed; }
    SpecialPowerController* GetSpecialPowerController() override { return nullptr; }
    std::shared_ptr<const engine::Skin> GetDefaultSkin() override { return defaultSkin; }
    engine::Ref<AnimationsController> GetAnimControl() override;
    PetCompanionController* GetAttachedCompanion() override;
    void SetAttachedCompanion(CompanionBreed companionBreed) override;
    void RemoveAttachedCompanion() override;

    void Fields(engine::FieldList& f) override;

private:
    void SetAttachments(const std::vector<std::string>& worn);
    void SetAgeAlpha(float ageAlpha);
    void TakeDefaultSkin();

    Breed breed = Breed::retriever;
    engine::Ref<AnimationsController> animControl;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;
    std::shared_ptr<const engine::Skin> defaultSkin;
    PetData petData;
    std::vector<std::string> originAttachments, previewAttachments;
    engine::Ref<PetCompanionController> companion;
};

}  // namespace game
