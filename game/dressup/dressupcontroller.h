#pragma once
// The wardrobe: a mode of the room, in which the pets come onto a podium one after another and are dressed, and an
// activity: a pet dropped on the wardrobe opens the mode and is shown first.

#include <memory>
#include <string>
#include <vector>

#include "game/pets/actionwithobject.h"
#include "game/records/companionbreed.h"
#include "game/ui/hiddenobjects.h"

namespace engine {
class AudioSource;
class Prefab;
class SkeletonAnimation;
class Skin;
class Sprite;
}  // namespace engine

namespace game {

class AnimationsController;
class ClothesPurchasable;
class CompanionSwitchPanel;
class DressupCharacter;
class DressupCompanionSelectionButton;
class DressupPetSelectionButton;
class GiftItem;
class PetCompanionController;
class SkeletonSlotAttachment;
class TweenAnimator;

class DressupController : public ActionWithObject {
public:
    DressupController();
    static DressupController* Instance();  // the newest one; null if there is none
    static DressupController& The() { return Existing(Instance()); }

    // --- the mode (dressupcontroller_mode.cpp) -----------------------------------------------------------------------
    void PrepareDressUp();  // opens it
    void FinishDressUp();
    void ChooseNextPet();
    void ChoosePreviousPet();
    void ChoosePetByBreed(Breed breed);
    void SelectPetManually(DressupCharacter& pet);  // who is shown first
    const engine::Ref<DressupCharacter>& GetSelectedPet() const { return selectedPet; }
    DressupCharacter* AvailablePet(Breed breed) const;  // on the carousel; null if it is not there
    bool GetBlockInput() const { return blockInput; }
    void SetBlockInput(bool value) { blockInput = value; }

    // --- companions (dressupcontroller_companions.cpp) ---------------------------------------------------------------
    void SetCompanion(DressupCompanionSelectionButton& button);
    void RemoveCompanion();
    void ChangeCompanionConfirm();  // gives the chosen companion to the pet on the podium
    void RemoveCompanionFrom();     // takes it from the pet that had it
    void OnLockedCompanionClick();

    // --- clothes -----------------------------------------------------------------------------------------------------
    void SelectPet(DressupCharacter& pet);                                       // whom the next ones dress
    void SetAttachment(const SkeletonSlotAttachment& item, bool afterPurchase);  // wears it, or takes it off
    void RemoveAttachment(const SkeletonSlotAttachment& item);
    void Cheer();  // the pet on the podium, also when it is tapped

    // --- the activity ------------------------------------------------------------------------------------------------
    bool CanPetBeAssigned() override { return false; }  // nobody goes there by himself
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour&) override {}

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void ResetObject() override {}
    void ResetObjectMidAction(PetBehaviour&) override {}

private:
    ENGINE_NESTED_ENUM(Side, Right, Left)

    struct PetSpritePair {
        Breed petBreed = Breed::retriever;
        engine::Ref<engine::Sprite> petSprite;
        void Fields(engine::FieldList& f);
    };

    void RemoveSameKind(std::vector<std::string>& worn, const std::string& itemName);
    void ShowRemoveButton(const std::string& itemName, bool shown);
    void ShowPetsInList();

    void EnterWardrobe();
    void SetUpCarousel();
    void RemoveFromAvailablePets(const DressupCharacter& pet);
    void SwitchPet(std::size_t index, Side side);
    void ShowPet(Side side);
    void HidePet(DressupCharacter& pet, Side side);
    engine::Routine JumpOntoPodium(engine::Ref<DressupCharacter> pet, Side side);
    engine::Routine JumpOffPodium(engine::Ref<DressupCharacter> pet, Side side);
    float Jump(DressupCharacter& pet, int bone, float fromAlpha, float toAlpha);
    void PlaceCompanion(PetCompanionController& companion, Side side);
    void SetRemoveButtons(DressupCharacter& pet, bool shown);
    engine::Routine LeaveWardrobe();
    void ReturnPets();
    void ReturnCamera(float x);
    void ChangeMusic(bool toWardrobe) const;

    DressupCompanionSelectionButton* ButtonOf(CompanionBreed companion) const;
    engine::Sprite* PortraitOf(Breed breed) const;

    std::vector<engine::Ref<DressupCharacter>> pets;  // of the scene, that may be dressed
    engine::Vec3 zoomPos{0};                          // the camera's, in front of the wardrobe
    engine::Vec3 dressUpCamPos{0};
    engine::Vec3 roomCamPos{0};          // its height and depth in the room
    engine::Vec3 exitPodiumPosRight{0};  // where pets wait that are not on the podium
    engine::Ref<engine::GameObject> dressUpUi;
    engine::Ref<engine::Prefab> clothesSelectParticles;
    engine::Ref<engine::GameObject> selectParticlesSpawnPos;
    engine::Ref<AnimationsController> wardrobeAnimationsController, podiumAnimationsController;
    std::vector<engine::Ref<engine::GameObject>> choiceButtons, disableDuringDressUp;
    engine::Ref<TweenAnimator> dressUpFade;  // step 0 covers the screen, step 1 uncovers it
    engine::Ref<engine::AudioSource> roomMusic, wardrobeMusic;
    engine::Ref<GiftItem> correspondingGiftBox;  // in which the wardrobe is delivered
    engine::Ref<CompanionSwitchPanel> switchPanel;
    std::vector<engine::Ref<DressupPetSelectionButton>> petSelectionButtons;
    std::vector<engine::Ref<DressupCompanionSelectionButton>> companionSelectionButtons;
    std::vector<PetSpritePair> petSprites;
    engine::Ref<engine::GameObject> companionStandPos, companionFlyRightPos, companionFlyLeftPos, companionHidePos;
    engine::Ref<engine::GameObject> getMorePanel;  // the way to more companions; may be missing

    bool blockInput = false;           // a sequence runs
    bool canShowInterstitial = false;  // something was put on during this visit
    engine::Ref<DressupCharacter> selectedPet, manuallySelectedPet;
    std::vector<engine::Ref<DressupCharacter>> availablePets;  // on the carousel
    std::size_t selectedPetIndex = 0;
    int jumpTargetBone = -1, rightSpawnBone = -1, leftSpawnBone = -1;  // of the podium
    HiddenObjects hiddenInterface;
    engine::Ref<DressupCompanionSelectionButton> selectedCompanion;
    Breed companionSelectedBy = Breed::retriever;  // the pet that has to give it away
};

}  // namespace game
