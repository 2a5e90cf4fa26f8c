#include "game/dressup/dressupcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/dressup/dressupcharacter.h"
#include "game/dressup/skeletonslotattachment.h"
#include "game/shell/soundscontroller.h"

namespace game {

using namespace engine;

namespace {

bool Contains(const std::vector<std::string>& items, const std::string& name) {
    return std::find(items.begin(), items.end(), name) != items.end();
}

void Play(const char* sound) {
    if (SoundsController* sounds = SoundsController::Instance()) sounds->PlayOnce(sound);
}

}  // namespace

void DressupController::PrepareDressUp() {}
void DressupController::FinishDressUp() {}
void DressupController::ChooseNextPet() {}
void DressupController::ChoosePreviousPet() {}
void DressupController::ChoosePetByBreed(Breed) {}
void DressupController::SelectPetManually(DressupCharacter&) {}
void DressupController::SetCompanion(DressupCompanionSelectionButton&) {}
void DressupController::RemoveCompanion() {}
void DressupController::OnLockedCompanionClick() {}
void DressupController::SetAttachment(const SkeletonSlotAttachment&, bool) {}

void DressupController::AddAttachment(SkeletonSlotAttachment& item) {
    if (std::ranges::find(attachments, Ref(&item)) == attachments.end()) attachments.emplace_back(&item);
}

const SkeletonSlotAttachment* DressupController::FindAttachmentByName(const std::string& name) const {
    for (const auto& item : attachments)
        if (item->name == name) return item.Get();
    return nullptr;
}

void DressupController::SelectPet(DressupCharacter& pet) { selectedPet = &pet; }

void DressupController::RemoveFromAvailablePets(const DressupCharacter& pet) {
    if (selectedPet.Get() == &pet) selectedPet = nullptr;
}

void DressupController::SetAttachmentPreview(const SkeletonSlotAttachment& item, bool playSound) {
    std::vector<std::string>* worn = selectedPet->GetPreviewAttachments();
    if (!worn) return;
    if (!Contains(*worn, item.name)) {
        worn->push_back(item.name);
        if (playSound) Play("SN-dressup-item-on");
    }
    ShowSelectedPet(*worn);
}

void DressupController::RemoveAttachment(const SkeletonSlotAttachment& item) {
    Play("SN-dressup-item-off");
    std::vector<std::string>* owned = selectedPet->GetOriginAttachments();
    std::vector<std::string>* shown = selectedPet->GetPreviewAttachments();
    if (owned) std::erase(*owned, item.name);
    if (shown) std::erase(*shown, item.name);
    if (shown || owned) ShowSelectedPet(shown ? *shown : *owned);
}

void DressupController::LoadOriginAttachments(DressupCharacter& pet) {
    SelectPet(pet);
    if (const std::vector<std::string>* owned = pet.GetOriginAttachments()) ShowSelectedPet(*owned);
}

void DressupController::LoadPreviewAttachments(DressupCharacter& pet) {
    SelectPet(pet);
    if (const std::vector<std::string>* shown = pet.GetPreviewAttachments()) ShowSelectedPet(*shown);
}

void DressupController::ShowSelectedPet(const std::vector<std::string>& items) {
    LoadAttachments(selectedPet->GetAnimControl()->GetSkeletonAnimation(), selectedPet->GetDefaultSkin(), items);
}

void DressupController::LoadAttachments(SkeletonAnimation& skeleton, const SkinRef& defaultSkin,
                                        const std::vector<std::string>& items) {
    if (!defaultSkin) return;
    const auto dressed = std::make_shared<Skin>(*defaultSkin);
    for (const std::string& item : items)
        if (const engine::SkinRef skin = skeleton.rig->FindSkin(item)) dressed->Add(*skin);
    skeleton.GetSkeleton().SetSkin(dressed);
}

void DressupController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("pets", pets);
    f("attachments", attachments);
}

void DressupController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("PrepareDressUp", &DressupController::PrepareDressUp);
    o("FinishDressUp", &DressupController::FinishDressUp);
    o("ChooseNextPet", &DressupController::ChooseNextPet);
    o("ChoosePreviousPet", &DressupController::ChoosePreviousPet);
    o("RemoveCompanion", &DressupController::RemoveCompanion);
}

}  // namespace game
