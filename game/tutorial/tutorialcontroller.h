#pragma once
// Leads a new player through the first pet's day in the dog room, one step after the other: hatching, its needs, the
// arcade, petting, the market. How far the player has got is saved with every step; the list of steps is the same in
// every scene, because all of them save its end when it is over.
//
// All other scenes count as finished, and so does a scene without a tutorial.

#include <map>
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "game/shell/identities.h"
#include "game/tutorial/tutorialcontrollerbase.h"

namespace game {

class GiftItem;
class PetPurchasableInfoSO;
class RoomPetBehaviour;

class TutorialController : public TutorialControllerBase {
public:
    static bool IsTutorialFinished();
    static bool IsTutorialStageFinished(PetState step);
    static bool WasStepPassed(PetState step);  // false for what is no step, and without a tutorial
    // In any scene, small games too. Nothing pops up by itself before: no film, calendar or introduction.
    static bool KnowsTheGame();
    static engine::Event<>& OnTutorialFinish();  // also whenever a scene opens after it
    static TutorialController* Instance();
    static TutorialController& The() { return Existing(Instance()); }

    void UnlockGiftBoxByState(PetState step);  // the presents that belong to it appear in the room

    // --- for the steps -----------------------------------------------------------------------------------------------
    void FinishTutorialState();  // goes on with the next step
    void KeepAnsweredStep();     // its need is filled, though the pet is still at it
    void FinishTutorial();
    void SendFinishedTutorialEvent();
    void SetBathroomWalkClamps();

    // --- for the testers' tools --------------------------------------------------------------------------------------
    int GetMaxTutorialStep() const { return static_cast<int>(tutorialStatesOrder.size()) - 1; }
    void TestFinishTutorial();

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    struct StepGiftBoxes {
        PetState tutorialState = PetState::None;
        std::vector<engine::Ref<GiftItem>> tutorialItemGiftBoxes;
        void Fields(engine::FieldList& f);
    };

    void LoadTutorialProgress();
    void InitializeTutorial();
    void SkipAnsweredStep();
    void PlacePet();
    void InitializeStateDictionary();
    IState& GetState(int index);
    GiftItem* GetGiftBox(PetState needed) const;  // null if no present serves it
    int StepIndex(PetState step) const;           // -1 for one that the tutorial does not have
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
