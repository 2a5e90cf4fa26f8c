#pragma once
// Dresses pets: puts what they wear onto their own look. Also the dress-up mode of a room.

#include <memory>
#include <string>
#include <vector>

#include "game/pets/identities.h"
#include "game/shell/monosingleton.h"

namespace engine {
class SkeletonAnimation;
class Skin;
}

namespace game {

class DressupCharacter;
class DressupCompanionSelectionButton;
class SkeletonSlotAttachment;

class DressupController : public MonoSingleton<DressupController> {
public:
    using SkinRef = std::shared_ptr<const engine::Skin>;

    // --- the mode: pets on a podium, one after another ---------------------------------------------------------------
    void PrepareDressUp();  // opens it
    void FinishDressUp();
    void ChooseNextPet();
    void ChoosePreviousPet();
    void ChoosePetByBreed(Breed breed);
    void SelectPetManually(DressupCharacter& pet);  // who is shown first
    const engine::Ref<DressupCharacter>& GetSelectedPet() const { return selectedPet; }
    bool IsDressUpActive() const { return dressUpActive; }
    void RemoveFromAvailablePets(const DressupCharacter& pet);

    // --- companions --------------------------------------------------------------------------------------------------
    void SetCompanion(DressupCompanionSelectionButton& button);
    void RemoveCompanion();
    void OnLockedCompanionClick();

    // --- clothes, in every scene with pets ---------------------------------------------------------------------------
    void SelectPet(DressupCharacter& pet);                        // whom the next ones dress
    void SetAttachment(const SkeletonSlotAttachment& item, bool afterPurchase);  // wears it, or takes it off
    void AddAttachment(SkeletonSlotAttachment& item);       // toys add theirs to the catalogue
    const SkeletonSlotAttachment* FindAttachmentByName(const std::string& name) const;
    void SetAttachmentPreview(const SkeletonSlotAttachment& item, bool playSound);
    void RemoveAttachment(const SkeletonSlotAttachment& item);

    void LoadPreviewAttachments(DressupCharacter& pet);
    void LoadOriginAttachments(DressupCharacter& pet);            // selects it and dresses it in what it owns
    // The default look with the named items on top; for copies of a pet too.
    static void LoadAttachments(engine::SkeletonAnimation& skeleton, const SkinRef& defaultSkin,
                                const std::vector<std::string>& items);

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    std::vector<engine::Ref<DressupCharacter>> pets;             // of the scene, that may be dressed
    std::vector<engine::Ref<SkeletonSlotAttachment>> attachments;  // all that can be found by name
    void ShowSelectedPet(const std::vector<std::string>& items);

    bool dressUpActive = false;
    engine::Ref<DressupCharacter> selectedPet;
};

}  // namespace game
