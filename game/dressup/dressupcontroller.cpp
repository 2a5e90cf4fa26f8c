/*
 * Connects the wardrobe's clothes and companion buttons with the pet being dressed. Created
 * subscribes to the clothes events, and SelectPet decides whom they act on. An owned item goes
 * straight to SetAttachment; any other goes to the shop first and comes back through OnBought.
 * Changes to clothes update the pet, then the remove buttons and the pet list. While blockInput is
 * set, choosing clothes and cheering are ignored.
 */
#include "game/dressup/dressupcontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/data/dataasset.h"
#include "engine/data/prefab.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/giftitem.h"
#include "game/dressup/companionswitchpanel.h"
#include "game/dressup/dressupcompanionselectionbutton.h"
#include "game/dressup/dressuppetselectionbutton.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/dressupcharacter.h"
#include "game/pets/petbehaviour.h"
#include "game/records/petdata.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/secondtap.h"
#include "game/ui/tweenanimator.h"

namespace game {

using namespace engine;

namespace {

Ref<DressupController> instance;

bool Contains(const std::vector<std::string>& items, const std::string& name) {
    return std::ranges::find(items, name) != items.end();
}

}  // namespace

DressupController::DressupController() {
    actionType = PetState::DressUp;
    actionAccessType = ActionAccessType::SnappableOnly;
}

DressupController* DressupController::Instance() {
    return instance.Get();
}

void DressupController::Created() {
    ActionWithObject::Created();
    // The newest controller wins: an older one still alive is destroyed with its object before the
    // new one takes its place.
    if (instance && instance.Get() != this) instance->object().Destroy();
    instance = this;
    ClothesPurchasable::OnChosen().Add(this, [this](ClothesPurchasable& item) {
        // Tested before the branch, so a quick second tap can neither take the item off again nor
        // start another purchase.
        if (blockInput || IsSecondTap()) return;
        if (item.IsOwned())
            SetAttachment(*item.Attachment(), false);
        else
            ShopController::The().Purchase(&item);
    });
    // No second-tap test here, so an item just paid for is not lost to it. The true makes
    // SetAttachment keep the item on even if it was already shown.
    ClothesPurchasable::OnBought().Add(this, [this](ClothesPurchasable& i) { SetAttachment(*i.Attachment(), true); });
    ClothesPurchasable::OnTakenOff().Add(this, [this](ClothesPurchasable& item) {
        if (!IsSecondTap()) RemoveAttachment(*item.Attachment());
    });
    // Without companion buttons there is nowhere to put a portrait, so no pet records are loaded.
    if (companionSelectionButtons.empty()) return;
    for (int i = 0; i < Count<Breed>(); ++i) {
        const auto breed = static_cast<Breed>(i);
        const auto record = DataHandler::LoadPetData(breed);
        if (!record) continue;
        // A breed whose companion has no button here is passed over.
        if (auto* button = ButtonOf(record->attachedCompanion)) button->SetSelectedByPet(PortraitOf(breed));
    }
}

void DressupController::Started() {
    // Without a podium the bone indices stay at -1 and no carousel is set up here.
    if (!podiumAnimationsController) return;
    SkeletonAnimation& podium = podiumAnimationsController->GetSkeletonAnimation();
    jumpTargetBone = podium.FindBone("standingTarget");
    rightSpawnBone = podium.FindBone("spawnRight");
    leftSpawnBone = podium.FindBone("spawnLeft");
    if (ScenesManagement::IsActiveScene(Scenes::Sanctuary)) SetUpCarousel();
}

void DressupController::ExecuteActionSequence(PetBehaviour& pet) {
    pet.Animations().SetAnimation(pet.Names().idle.idle1, 0).SetLoop(true);
    // Must precede PrepareDressUp, which opens the mode with the pet chosen here.
    SelectPetManually(pet);
    PrepareDressUp();
    if (!ActiveBranch::Is(Branch::Dressup)) pet.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

// --- dressing --------------------------------------------------------------------------------------------------------

void DressupController::SelectPet(DressupCharacter& pet) {
    selectedPet = &pet;
}

void DressupController::RemoveSameKind(std::vector<std::string>& worn, const std::string& itemName) {
    // The result is the name of what was removed, or empty if nothing was; in that case there is
    // no remove button to hide.
    const std::string removed = SkeletonSlotAttachment::RemoveSameKind(worn, itemName);
    if (!removed.empty()) ShowRemoveButton(removed, false);
}

void DressupController::SetAttachment(const SkeletonSlotAttachment& item, bool afterPurchase) {
    if (blockInput || !selectedPet) return;
    std::vector<std::string>& owned = selectedPet->GetOriginAttachments();
    std::vector<std::string>& shown = selectedPet->GetPreviewAttachments();
    canShowInterstitial = true;
    // Has to be read before RemoveSameKind changes the list below, or a tap on a worn item could
    // not be told from a tap on a new one.
    const bool wasShown = Contains(shown, item.name);
    PlaySound("SN-dressup-item-on");
    RemoveSameKind(owned, item.name);
    RemoveSameKind(shown, item.name);
    // A tap on a worn hat (shown, not bought) skips this block, so the removal above takes it off.
    // A hat not yet worn is added to both lists in place of the old one. A hat bought while shown
    // is added again and stays on.
    if (!wasShown || afterPurchase) {
        owned.push_back(item.name);
        shown.push_back(item.name);
        ShowRemoveButton(item.name, true);
        if (clothesSelectParticles) clothesSelectParticles->Instantiate(selectParticlesSpawnPos.Get());
    }
    // The lists have been changed in place through references, so the pet has to be told to redraw
    // itself from them.
    selectedPet->ShowPreviewAttachments();
    ShowPetsInList();
}

void DressupController::Cheer() {
    if (!selectedPet || blockInput) return;
    AnimationsController& animations = *selectedPet->GetAnimControl();
    // Once the cheer ends the pet goes back to its looping idle; the looping is set there, not on
    // the cheer.
    animations.SetAnimation("dressupHappy" + std::to_string(Random::Range(1, 5)), 0).SetOnComplete(this, [&animations] {
        animations.SetAnimation("adult00idle1", 0).SetLoop(true);
    });
}

void DressupController::RemoveAttachment(const SkeletonSlotAttachment& item) {
    if (!selectedPet) return;
    selectedPet->TakeOff(item);
    ShowRemoveButton(item.name, false);
    ShowPetsInList();
}

void DressupController::ShowPetsInList() {
    // A missing dressUpUi counts as open. One that exists but is hidden saves the work.
    if (!dressUpUi || dressUpUi->IsActive())
        for (const auto& button : petSelectionButtons) button->PrepareContent();
}

void DressupController::ShowRemoveButton(const std::string& itemName, bool shown) {
    // Does not stop at the first match, so each entry with this name is switched; empty entries
    // are skipped.
    for (const auto& entry : ShopController::The().Clothes())
        if (entry && entry->GetName() == itemName) entry->SetRemoveButtonActiveState(shown);
}

// --- authored values -------------------------------------------------------------------------------------------------

void DressupController::PetSpritePair::Fields(FieldList& f) {
    f("petBreed", petBreed);
    f("petSprite", petSprite);
}

void DressupController::Fields(FieldList& f) {
    // The base class adds its own fields first. State that arises while playing, such as
    // selectedPet, availablePets and blockInput, is not listed.
    ActionWithObject::Fields(f);
    f("pets", pets);
    f("zoomPos", zoomPos);
    f("dressUpCamPos", dressUpCamPos);
    f("roomCamPos", roomCamPos);
    f("exitPodiumPosRight", exitPodiumPosRight);
    f("dressUpUi", dressUpUi);
    f("clothesSelectParticles", clothesSelectParticles);
    f("selectParticlesSpawnPos", selectParticlesSpawnPos);
    f("wardrobeAnimationsController", wardrobeAnimationsController);
    f("podiumAnimationsController", podiumAnimationsController);
    f("choiceButtons", choiceButtons);
    f("disableDuringDressUp", disableDuringDressUp);
    f("dressUpFade", dressUpFade);
    f("roomMusic", roomMusic);
    f("wardrobeMusic", wardrobeMusic);
    f("correspondingGiftBox", correspondingGiftBox);
    f("switchPanel", switchPanel);
    f("petSelectionButtons", petSelectionButtons);
    f("companionSelectionButtons", companionSelectionButtons);
    f("petSprites", petSprites);
    f("companionStandPos", companionStandPos);
    f("companionFlyRightPos", companionFlyRightPos);
    f("companionFlyLeftPos", companionFlyLeftPos);
    f("companionHidePos", companionHidePos);
    f("getMorePanel", getMorePanel);
}

void DressupController::Operations(OperationList& o) {
    // ChangeCompanionConfirm and RemoveCompanionFrom are left out: CompanionSwitchPanel calls them
    // directly, in the order they need.
    ActionWithObject::Operations(o);
    o("PrepareDressUp", &DressupController::PrepareDressUp);
    o("FinishDressUp", &DressupController::FinishDressUp);
    o("ChooseNextPet", &DressupController::ChooseNextPet);
    o("ChoosePreviousPet", &DressupController::ChoosePreviousPet);
    o("RemoveCompanion", &DressupController::RemoveCompanion);
    o("Cheer", &DressupController::Cheer);
}

}  // namespace game
