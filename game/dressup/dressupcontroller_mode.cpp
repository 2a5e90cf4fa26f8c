// The visit to the wardrobe: the way there, the pets on the podium, the way back. blockInput is set while a sequence
// runs that must not be disturbed.

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/input.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/dressup/dressupcompanionselectionbutton.h"
#include "game/dressup/dressupcontroller.h"
#include "game/dressup/dressuppetselectionbutton.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/dressupcharacter.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/specialpowercontroller.h"
#include "game/records/savedkeys.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/giftpositionhints.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/interstitial.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/straytaps.h"
#include "game/ui/tweenanimator.h"

namespace game {

using namespace engine;

namespace {

constexpr float kWay = 1;  // seconds to the wardrobe and back
constexpr int kCover = 0, kUncover = 1;
constexpr const char *kIdle = "adult00idle1", *kJump = "adult00dressupJump";

}  // namespace

// --- the way there ---------------------------------------------------------------------------------------------------

void DressupController::PrepareDressUp() {
    // An active branch stops a second start while the camera is still on its way, since blockInput
    // is set only later, in ShowPet. On the way back it is the other way round: the branch ends
    // halfway, and blockInput holds until the camera has arrived.
    const bool somebodyCanCome =
        std::ranges::any_of(pets, [](const auto& pet) { return pet && pet->IsAvailableForDressup(); });
    if (ActiveBranch::IsAnyBranchActive() || blockInput || !somebodyCanCome) return;
    if (correspondingGiftBox && !correspondingGiftBox->WasUnboxed()) correspondingGiftBox->Unbox(true);
    wardrobeAnimationsController->SetAnimation("open", 0);
    CameraMovementController& camera = CameraMovementController::The();
    // The tween below moves the camera's object itself, so scrolling must stop and the controller
    // must rest. LeaveWardrobe switches it on again at the very end.
    camera.StopCameraScroll();
    camera.SetEnabled(false);
    GameManager::PlaceAllObjects();
    ActiveBranch::Begin(Branch::Dressup, *this);
    auto& inRoom = RoomPetBehaviour::PetsInRoom();
    if (!inRoom.empty() && inRoom.front()->GetStage() == Stage::Baby) inRoom.front()->Hatching().SetHatchConfirmed();
    dressUpFade->PerformTween(kCover);
    ChangeMusic(true);
    GiftPositionHints::The().SetDressupState(true);
    // The visit goes on in EnterWardrobe only when the camera has arrived.
    tween::MoveLocal(camera.object(), zoomPos, kWay).Ease(Ease::InOutQuad).OnComplete([this] { EnterWardrobe(); });
}

void DressupController::EnterWardrobe() {
    dressUpFade->PerformTween(kUncover);
    // Starts as false on each visit. LeaveWardrobe shows the interstitial only if it has been set
    // to true in the meantime.
    canShowInterstitial = false;
    ScenesManagement::SendEnterTimesEvent("Dress Up", saved::kWardrobeEntered);
    CameraMovementController::The().object().SetPosition(dressUpCamPos);
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) { pet.Hatching().StartOver(); });
    SetUpCarousel();
    StrayTaps::Catch();  // clothes lie where the wardrobe's button was
}

// Builds availablePets anew in the order of pets, and selectedPetIndex counts in that list. All
// pets that can come are sent to the right exit first, then one of them is chosen and jumps onto
// the podium.
void DressupController::SetUpCarousel() {
    availablePets.clear();
    for (const auto& pet : pets) {
        if (!pet || !pet->IsAvailableForDressup()) continue;
        pet->PrepareForDressUp(exitPodiumPosRight, Facing::Left);
        availablePets.push_back(pet);
        // This runs on each visit, so the handler of the last one is removed before it is added
        // again. Otherwise one pet would collect a handler per visit.
        pet->onDisabled.Remove(this);
        pet->onDisabled.Add(this, [this, pet] { RemoveFromAvailablePets(*pet); });
    }
    if (availablePets.empty()) return;
    // A pet picked by SelectPetManually goes first if it is among those that came, else the first
    // in the list does. FinishDressUp forgets the pick, so it does not carry over to the next
    // visit.
    const auto chosen = std::ranges::find(availablePets, manuallySelectedPet);
    selectedPetIndex = manuallySelectedPet && chosen != availablePets.end()
                           ? static_cast<std::size_t>(chosen - availablePets.begin())
                           : 0;
    // With a single pet there is nothing to change to, and ChooseNextPet and ChoosePreviousPet
    // refuse below two as well.
    for (const auto& arrow : choiceButtons) arrow->SetActive(availablePets.size() > 1);
    hiddenInterface.Hide(disableDuringDressUp);
    if (dressUpUi) dressUpUi->SetActive(true);
    ShopController::The().PrepareClothesForDressup();
    SelectPet(*availablePets.at(selectedPetIndex));
    ShowPet(Side::Right);
}

// The change is given the same kWay seconds as the camera's move.
void DressupController::ChangeMusic(bool toWardrobe) const {
    const auto &from = toWardrobe ? roomMusic : wardrobeMusic, &to = toWardrobe ? wardrobeMusic : roomMusic;
    SoundsController::The().ChangeMusic(*from, *to, kWay);
}

// --- the carousel ----------------------------------------------------------------------------------------------------

void DressupController::SelectPetManually(DressupCharacter& pet) {
    manuallySelectedPet = &pet;
}

void DressupController::ChooseNextPet() {
    if (blockInput || availablePets.size() < 2) return;
    // Wraps at the end: with three pets, index 2 gives (2 + 1) % 3 = 0.
    SwitchPet((selectedPetIndex + 1) % availablePets.size(), Side::Right);
}

void DressupController::ChoosePreviousPet() {
    if (blockInput || availablePets.size() < 2) return;
    // The size is added before 1 is taken away because the index is unsigned and must not drop
    // below zero. With three pets, index 0 gives (0 + 3 - 1) % 3 = 2.
    SwitchPet((selectedPetIndex + availablePets.size() - 1) % availablePets.size(), Side::Left);
}

// A tap on the pet that is already on the podium does nothing. A pet called from the list comes
// from the right, wherever it stands in the order.
void DressupController::ChoosePetByBreed(Breed breed) {
    DressupCharacter* pet = AvailablePet(breed);
    if (blockInput || !pet || selectedPet.Get() == pet) return;
    // The search cannot miss, since AvailablePet has just taken the pet from this same list.
    const auto place = std::ranges::find(availablePets, Ref(pet));
    SwitchPet(static_cast<std::size_t>(place - availablePets.begin()), Side::Right);
}

DressupCharacter* DressupController::AvailablePet(Breed breed) const {
    for (const auto& pet : availablePets)
        if (pet && pet->GetBreed() == breed) return pet.Get();
    return nullptr;
}

// Both jumps run at the same time: the old pet leaves at one end while the new one comes in from
// the given side. The index must be valid for availablePets, which the callers see to.
void DressupController::SwitchPet(std::size_t index, Side side) {
    PlaySound("SN-jump");
    if (selectedPet) {
        DressupCharacter& before = *selectedPet;
        before.ShowOriginAttachments();
        // The buttons are found through the pet's preview items, so they are hidden before
        // ResetPreviewAttachments.
        SetRemoveButtons(before, false);
        before.ResetPreviewAttachments();
        HidePet(before, side);
    }
    selectedPetIndex = index;
    SelectPet(*availablePets.at(index));
    ShowPet(side);
}

// The side is where the pet comes from, and it looks the other way: from the right it starts at
// rightSpawnBone and faces left. A pet must be selected. Input stays blocked until JumpOntoPodium
// has landed it.
void DressupController::ShowPet(Side side) {
    blockInput = true;
    DressupCharacter& pet = *selectedPet;
    const int spawnBone = side == Side::Right ? rightSpawnBone : leftSpawnBone;
    pet.SetRotation(side == Side::Right ? Facing::Left : Facing::Right);
    pet.object().SetPosition(podiumAnimationsController->GetSkeletonAnimation().BonePosition(spawnBone));
    SetRemoveButtons(pet, true);
    ShowPetsInList();
    for (const auto& button : petSelectionButtons)
        if (button->GetBreed() == pet.GetBreed()) button->ShowInList();
    Start(JumpOntoPodium(&pet, side));
}

// Here the side is the one from which the next pet comes, so this one leaves by the opposite end.
// For Side::Right it faces left and jumps to leftSpawnBone. Its companion does not jump along but
// is moved to companionHidePos at once.
void DressupController::HidePet(DressupCharacter& pet, Side side) {
    if (PetCompanionController* companion = pet.GetAttachedCompanion()) {
        companion->TeleportToPos(companionHidePos->Position());
        companion->ResetParticles();
    }
    pet.SetRotation(side == Side::Left ? Facing::Right : Facing::Left);
    Start(JumpOffPodium(&pet, side));
}

Routine DressupController::JumpOntoPodium(Ref<DressupCharacter> pet, Side side) {
    const float seconds = Jump(*pet, jumpTargetBone, 0, 1);
    co_await Seconds(seconds);
    // Freed before the pet is checked, so that a pet which vanished during the jump does not leave
    // the input blocked.
    blockInput = false;
    if (!pet) co_return;
    pet->GetAnimControl()->SetAnimation(kIdle, 0).SetLoop(true);
    // The companion appears only after the landing, on the side from which the pet came.
    if (PetCompanionController* companion = pet->GetAttachedCompanion()) PlaceCompanion(*companion, side);
}

Routine DressupController::JumpOffPodium(Ref<DressupCharacter> pet, Side side) {
    const float seconds = Jump(*pet, side == Side::Left ? rightSpawnBone : leftSpawnBone, 1, 0);
    co_await Seconds(seconds);
    // The pet may be gone after the wait. If it is still there, the jump is cleared from its track
    // and the pose set back, ready for its next turn.
    if (!pet) co_return;
    pet->GetAnimControl()->StopAnimationOnTrack(0);
    pet->GetAnimControl()->SetToSetupPose();
}

// To a bone of the podium, out of nothing or into it. Answers how long it takes.
float DressupController::Jump(DressupCharacter& pet, int bone, float fromAlpha, float toAlpha) {
    AnimationsController& animations = *pet.GetAnimControl();
    // The length of the jump animation sets the time for everything here, so fade, movement and
    // jump end together and the callers can wait for the answer.
    const float seconds = animations.GetAnimationDuration(kJump);
    const Ref<DressupCharacter> jumper(&pet);
    animations.SetAlpha(fromAlpha);
    // The two curves mirror each other, so a pet is faint for most of the way between bone and
    // podium. Halfway in time a coming pet has alpha 0.5^4 = 0.0625, and a leaving one 1 - 0.9375
    // = 0.0625 as well.
    tween::Value(pet, fromAlpha, toAlpha, seconds, [jumper](float alpha) {
        jumper->GetAnimControl()->SetAlpha(alpha);
    }).Ease(toAlpha > 0 ? Ease::InQuart : Ease::OutQuart);
    // This pet's power has an alpha of its own, which the fade above does not set. With OutQuart
    // in both directions it comes early: halfway through the jump in, it is already at 0.9375.
    if (SpecialPowerController* power = pet.GetSpecialPowerController(); power && pet.GetBreed() == Breed::moodiCat)
        tween::Value(pet, fromAlpha, toAlpha, seconds, [power = Ref(power)](float alpha) {
            power->SetAlpha(alpha);
        }).Ease(Ease::OutQuart);

    const Vec3 start = pet.object().Position();
    tween::Value(pet, 0, 1, seconds, [this, jumper, start, bone](float share) {
        // The bone is asked for anew at each step, so the pet still lands on it if the podium's
        // animation moves it. The start stays fixed.
        const Vec3 target = podiumAnimationsController->GetSkeletonAnimation().BonePosition(bone);
        jumper->object().SetPosition(glm::mix(start, target, share));
    });
    animations.SetAnimation(kJump, 0, true);
    return seconds;
}

// Walkers stand at the same spot for both sides. The others hover at the place that belongs to the
// side. Either way the companion looks back towards the other side.
void DressupController::PlaceCompanion(PetCompanionController& companion, Side side) {
    const auto& flying = side == Side::Right ? companionFlyRightPos : companionFlyLeftPos;
    Vec3 place = (companion.IsWalker() ? companionStandPos : flying)->Position();
    // On a screen taller than wide this replaces the choice above, for flying companions too. A
    // stand at (3, 0, 0) would give (1.3, 0, -1.5).
    if (Screen::Width() < Screen::Height())  // there is nothing to be seen beside the podium
        place = companionStandPos->Position() + Vec3(-1.7f, 0, -1.5f);
    companion.TeleportToPos(place);
    companion.SetRotation(side == Side::Right ? Facing::Left : Facing::Right);
}

// Covers the items that the pet is trying on and its companion. A companion without a button in
// the list is passed over.
void DressupController::SetRemoveButtons(DressupCharacter& pet, bool shown) {
    for (const std::string& item : pet.GetPreviewAttachments()) ShowRemoveButton(item, shown);
    if (const PetCompanionController* companion = pet.GetAttachedCompanion())
        if (auto* button = ButtonOf(companion->GetCompanionBreed())) button->SetRemoveButtonActiveState(shown);
}

// Called when a pet is disabled. The selection is dropped before the list shrinks, and an index
// past the new end goes back to 0: with three pets and index 2, losing the last leaves two, and 2
// becomes 0. In an empty list even 0 is no valid index, so LeaveWardrobe checks it.
void DressupController::RemoveFromAvailablePets(const DressupCharacter& pet) {
    if (selectedPet.Get() == &pet) selectedPet = nullptr;
    std::erase_if(availablePets, [&pet](const auto& available) { return available.Get() == &pet; });
    if (selectedPetIndex >= availablePets.size()) selectedPetIndex = 0;
}

// --- the way back ----------------------------------------------------------------------------------------------------

void DressupController::FinishDressUp() {
    if (blockInput || !ActiveBranch::Is(Branch::Dressup)) return;
    manuallySelectedPet = nullptr;
    // Holds through the whole of LeaveWardrobe, which frees it in its last steps.
    blockInput = true;
    wardrobeAnimationsController->SetAnimation("close", 0);
    dressUpFade->PerformTween(kCover);
    PlaySound("SN-dressup-approved");
    ChangeMusic(false);
    Start(LeaveWardrobe());
}

// Two waits of kWay each. The first lets the cover close before the pets and the interface change,
// the second lets the camera reach the room before input and scrolling come back.
Routine DressupController::LeaveWardrobe() {
    co_await Seconds(kWay);
    dressUpFade->PerformTween(kUncover);
    GiftPositionHints::The().SetDressupState(false);
    ActiveBranch::End(Branch::Dressup);
    if (selectedPet) SetRemoveButtons(*selectedPet, false);
    if (canShowInterstitial) ShowInterstitial(services::AdLocation::KEYWORD_BRANCH_START_END, "after_dressup");
    dressUpUi->SetActive(false);
    ReturnPets();
    // Read after ReturnPets, so the camera heads for the place where the chosen pet is now and not
    // for the podium. If no pet is left, it keeps the x of zoomPos.
    ReturnCamera(selectedPetIndex < availablePets.size() ? availablePets[selectedPetIndex]->object().Position().x
                                                         : zoomPos.x);
    hiddenInterface.Restore();
    ActiveBranch::OnRoomFree().Raise();
    co_await Seconds(kWay);
    blockInput = false;
    CameraMovementController::The().SetEnabled(true);
}

void DressupController::ReturnPets() {
    // Goes through a copy, because the onDisabled handler erases from availablePets. A pet
    // disabled on its return would otherwise change the list in the middle of the loop.
    for (const auto& pet : std::vector(availablePets)) {
        if (!pet) continue;
        // Pets that jumped off the podium were faded to 0 and would stay invisible in the room.
        pet->GetAnimControl()->SetAlpha(1);
        pet->ResetPreviewAttachments();
        pet->ShowOriginAttachments();
        pet->ReturnFromDressUp();
    }
}

// The camera is first put at x in the zoomed position. Its x is then read back, so the tween keeps
// whatever place UpdatePosition settled on and goes on to the room's y and z.
void DressupController::ReturnCamera(float x) {
    CameraMovementController& camera = CameraMovementController::The();
    camera.UpdatePosition({x, zoomPos.y, zoomPos.z});
    const Vec3 inRoom{camera.object().Position().x, roomCamPos.y, roomCamPos.z};
    tween::MoveLocal(camera.object(), inRoom, kWay).Ease(Ease::InOutQuad);
}

}  // namespace game
