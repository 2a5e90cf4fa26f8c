#pragma once
// Leads a new player through the first pet's day in the dog room, one step after the other: hatching, its needs, the
// arcade, petting, the market. How far the player has got is saved with every step and known to all as
// TutorialProgress; the list of steps is the same in every scene, because all of them save its end when it is over.

#include <map>
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "game/records/petstate.h"
#include "game/tutorial/tutorialcontrollerbase.h"

namespace game {

class GiftItem;
class PetPurchasableInfoSO;
class RoomPetBehaviour;

class TutorialController : public TutorialControllerBase {
public:
    static TutorialController* Instance();
    static TutorialController& The() { return Existing(Instance()); }
    static inline engine::AppEvent<> OnTutorialFinish;  // also in every scene that opens afterwards

    void UnlockGiftBoxByState(PetState step);  // the presents that belong to it appear in the room

    // --- for the steps -----------------------------------------------------------------------------------------------
    void FinishTutorialState();  // goes on with the next step
    void KeepAnsweredStep();     // its need is filled, though the pet is still at it
    void FinishTutorial();
    void SendFinishedTutorialEvent();
    void SetBathroomWalkClamps();

    void TestFinishTutorial();  // for the testers' tools

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    struct StepGiftBoxes {
        PetState tutorialState = PetState::None;
        std::vector<engine::Ref<GiftItem>> tutorialItemGiftBoxes;
        void Fields(engine::FieldList& f);
    };

    void InitializeTutorial();
    void SkipAnsweredStep();
    void PlacePet();
    void InitializeStateDictionary();
    IState& GetState(int index);
    GiftItem* GetGiftBox(PetState needed) const;  // null if no present serves it
    void PointAtPetShop();
    void WakeNeedsOfTutorialPet();

    std::vector<PetState> tutorialStatesOrder;
    std::vector<StepGiftBoxes> tutorialStateGiftBoxes;
    engine::Ref<RoomPetBehaviour> tutorialPet;       // none: this scene has no steps
    engine::Ref<PetPurchasableInfoSO> firstPetData;  // the first one that can be bought
    engine::Ref<engine::GameObject> petBuyUIButton;  // may be missing
    float bathSequenceWalkBoundsXClamp = 0;          // keeps the pet near the bathroom
    std::map<PetState, std::unique_ptr<IState>> tutorialStateByBehaviorStateMap;
    bool isInitialized = false;
};

}  // namespace game
