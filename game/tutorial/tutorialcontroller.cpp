/*
 * Drives the first pet through an authored list of steps, with TutorialProgress holding the
 * current index. Created publishes the instance and loads the progress; the first Update places
 * the pet, builds a state for each kind of step and starts the machine. The states report back
 * through FinishTutorialState, which saves the next index, prepares its presents and changes
 * state, or through FinishTutorial, which ends the whole. A scene without a pet, or a finished
 * tutorial, skips the steps and only repeats the finish once it has been reported.
 */
#include "game/tutorial/tutorialcontroller.h"

#include <algorithm>
#include <utility>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftitem.h"
#include "game/economy/shopcontroller.h"
#include "game/hud/buttonscontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/datahandler.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/tutorialprogress.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/tutorial/guidehandcontroller.h"
#include "game/tutorial/petbuybuttonguide.h"
#include "game/tutorial/tutorialsteps.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

namespace {

// Holds the index of the answered step, not a yes or no; 0 stands for none.
constexpr const char* kAnswered = "tutorial_answered_step";
constexpr int kTestCoins = 50;
AppStatic<Ref<TutorialController>> instance;

TutorialProgress& Progress() {
    return TutorialProgress::Now();
}

}  // namespace

TutorialController* TutorialController::Instance() {
    return instance->Get();
}

void TutorialController::Created() {
    if (*instance) (*instance)->object().Destroy();  // the newer one counts
    *instance = this;
    // The authored order is handed over here, so a step index means a place in
    // tutorialStatesOrder.
    Progress().tutorial = this;
    Progress().steps = tutorialStatesOrder;
    Progress().Load();
    // These presents wait for the event and not for a step of the tutorial.
    ButtonsController::OnDressUpKnown().Add(this, [this] { UnlockGiftBoxByState(PetState::DressUp); });
}

// --- beginning -------------------------------------------------------------------------------------------------------

// In the first frame: the pet has started by then, and has become a child again.
void TutorialController::Update() {
    // exchange returns the old value, so the flag is false on the first call only.
    if (!std::exchange(isInitialized, true)) InitializeTutorial();
}

void TutorialController::InitializeTutorial() {
    if (!tutorialPet || TutorialProgress::IsFinished()) {
        TerminateStateMachine();
        // Raises the finish again for listeners in this scene. The analytics event is not sent
        // twice, since SendFinishedTutorialEvent returns early once it is reported.
        if (TutorialProgress::WasFinishReported()) FinishTutorial();
        return;
    }
    // Must come first: PlacePet and the choice of the first state below both read the step that
    // this may move on.
    SkipAnsweredStep();
    PlacePet();
    tutorialPet->Needs().LockAllStats(nullptr);
    // Has to be filled before GetState, which throws for a step without a state.
    InitializeStateDictionary();
    int first = Progress().step;
    if (first == Progress().StepIndex(PetState::Closeup)) ++first;  // who comes back has been petted enough
    UnlockGiftBoxByState(tutorialStatesOrder.at(static_cast<std::size_t>(first)));
    Progress().runningStep = &StartStateMachine(GetState(first));
}

// Who leaves while the pet still bathes has done all that was asked for, and comes back to the next step.
void TutorialController::SkipAnsweredStep() {
    const int step = Progress().step;
    // With step 3 and a stored answer of 3 the player resumes at 4; a stored 2 changes nothing.
    // Step 0 is left out because 0 also means that nothing was answered.
    if (step > 0 && SavedStats::GetStat(kAnswered) == step) Progress().SetStep(step + 1);
}

void TutorialController::KeepAnsweredStep() {
    SavedStats::SetStat(kAnswered, Progress().step);
}

// The first steps happen around the bowls and the bed, the next ones near the bathroom.
void TutorialController::PlacePet() {
    // Steps before Wc use the tutorial clamps, those from there until bathing is finished the
    // bathroom ones. Later steps return without touching clamps or position.
    if (Progress().step < Progress().StepIndex(PetState::Wc)) {
        CameraMovementController::The().SetTutorialClamp();
        WalkBoundsManager::The().SetToTutorialWalkingClampX();
    } else if (!TutorialProgress::IsStageFinished(PetState::Bathing)) {
        SetBathroomWalkClamps();
    } else {
        return;
    }
    // A pet with a bed index of 0 or more stays where it is.
    if (tutorialPet->Sleep().GetBedPositionIndex() < 0) tutorialPet->Movement().SetRandomPosition();
}

void TutorialController::SetBathroomWalkClamps() {
    WalkBoundsManager::The().SetWalkingClampFromX(bathSequenceWalkBoundsXClamp);
}

// Filling the map again destroys the states of an earlier run, so no machine may still be using
// them. GetGiftBox can give null, which is passed on to the state as it is.
void TutorialController::InitializeStateDictionary() {
    RoomPetBehaviour& pet = *tutorialPet;
    auto& states = tutorialStateByBehaviorStateMap;
    // These four differ only in the need and its present, so they share a class.
    for (const PetState need : {PetState::Eating, PetState::Drinking, PetState::Wc, PetState::Bathing})
        states[need] = std::make_unique<TutorialNeedStateBase>(pet, GetGiftBox(need), need);
    states[PetState::Hatching] = std::make_unique<TutorialHatchState>(pet);
    states[PetState::Sleeping] = std::make_unique<TutorialSleepState>(pet, GetGiftBox(PetState::Sleeping));
    states[PetState::Arcade] =
        std::make_unique<TutorialArcadeState>(pet, GetGiftBox(PetState::Arcade), firstPetData->GetPrice());
    states[PetState::Closeup] = std::make_unique<TutorialCloseUpState>(pet);
    states[PetState::Market] = std::make_unique<TutorialMarketState>(pet, GetGiftBox(PetState::Market));
    states[PetState::BallsMachine] = std::make_unique<TutorialGiftState>(pet, GetGiftBox(PetState::BallsMachine));
}

IState& TutorialController::GetState(int index) {
    return *tutorialStateByBehaviorStateMap.at(tutorialStatesOrder.at(static_cast<std::size_t>(index)));
}

// --- presents --------------------------------------------------------------------------------------------------------

GiftItem* TutorialController::GetGiftBox(PetState needed) const {
    // Searches the presents of all steps by the need they serve, not by the step they are listed
    // under; the first match wins.
    for (const StepGiftBoxes& boxes : tutorialStateGiftBoxes)
        for (const auto& box : boxes.tutorialItemGiftBoxes)
            if (box->GetStateType() == needed) return box.Get();
    return nullptr;
}

void TutorialController::UnlockGiftBoxByState(PetState step) {
    // A step without an entry has no presents, and nothing happens.
    const auto boxes = std::ranges::find(tutorialStateGiftBoxes, step, &StepGiftBoxes::tutorialState);
    if (boxes != tutorialStateGiftBoxes.end()) GiftBoxController::The().PrepareGiftBoxes(boxes->tutorialItemGiftBoxes);
}

// --- going on --------------------------------------------------------------------------------------------------------

void TutorialController::FinishTutorialState() {
    // Not for the last step: the index after it is outside the list, and at() would throw. The
    // last one ends through FinishTutorial.
    const int next = Progress().step + 1;
    Progress().SetStep(next);
    SavedStats::SetStat(kAnswered, 0);
    UnlockGiftBoxByState(tutorialStatesOrder.at(static_cast<std::size_t>(next)));
    TransitionTo(GetState(next));
    // The market is introduced by its own step, not while the pet is petted.
    if (!TutorialProgress::IsStageFinished(PetState::Bathing)) ButtonsController::The().TryToEnableButtons();
    DataHandler::SaveSoon();  // whatever happens to the game, no step comes twice
}

void TutorialController::FinishTutorial() {
    // On the first finish the listeners run before the step moves to the end and before the
    // machine stops.
    OnTutorialFinish().Raise();
    // One past the last index: a list of ten steps, 0 to 9, ends at 10. SendFinishedTutorialEvent
    // passes the value on to SetStep.
    Progress().step = static_cast<int>(tutorialStatesOrder.size());
    HideTutorialHands();
    // After hiding the tutorial's hands, so that the new one is not affected. Its guide runs on a
    // machine made by GuideHandController, apart from the one terminated next.
    PointAtPetShop();
    TerminateStateMachine();
    SendFinishedTutorialEvent();
    WakeNeedsOfTutorialPet();
}

void TutorialController::PointAtPetShop() {
    if (petBuyUIButton && !ShopController::The().HasPaidPet())
        GuideHandController::The().CreateNewGuide(std::make_unique<PetBuyButtonGuide>(*petBuyUIButton),
                                                  GuideHandType::UI);
}

void TutorialController::SendFinishedTutorialEvent() {
    // Comes before the early return, so the end is recorded in this call even if the event went
    // out long ago.
    Progress().SetStep(Progress().step);
    if (TutorialProgress::WasFinishReported()) return;
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Tutorial", "tutorial_finished");
    TutorialProgress::SetFinishReported();
    DataHandler::SaveSoon();
}

// The last steps have locked them all, and only an answered need opens another one.
void TutorialController::WakeNeedsOfTutorialPet() {
    // Babies are left alone, and so is a pet with at least one need already open.
    if (tutorialPet && tutorialPet->GetStage() != Stage::Baby &&
        std::ranges::all_of(tutorialPet->Needs().All(), &PetNeed::GetLocked))
        tutorialPet->Needs().SetNextNeedStats(-1);
}

// Jumps to the end from any step, then loads the progress and initializes again as a newly opened
// scene would. By then the finish has been reported, so the finished branch of InitializeTutorial
// can go on to FinishTutorial, which raises the event that is not raised here.
void TutorialController::TestFinishTutorial() {
    Progress().step = static_cast<int>(tutorialStatesOrder.size());
    HideTutorialHands();
    // The machine has to stop before InitializeTutorial, which may replace the states it runs on.
    TerminateStateMachine();
    SendFinishedTutorialEvent();
    CameraMovementController::The().SetDefaultClamp();
    Progress().Load();
    InitializeTutorial();
    ButtonsController::The().TryToEnableButtons();
    PlayerController::The().PerformMoneyAddition(kTestCoins);
}

// --- authored values -------------------------------------------------------------------------------------------------

void TutorialController::StepGiftBoxes::Fields(FieldList& f) {
    f("tutorialState", tutorialState);
    f("tutorialItemGiftBoxes", tutorialItemGiftBoxes);
}

void TutorialController::Fields(FieldList& f) {
    TutorialControllerBase::Fields(f);
    f("tutorialStatesOrder", tutorialStatesOrder);
    f("tutorialStateGiftBoxes", tutorialStateGiftBoxes);
    f("tutorialPet", tutorialPet);
    f("firstPetData", firstPetData);
    f("petBuyUIButton", petBuyUIButton);
    f("bathSequenceWalkBoundsXClamp", bathSequenceWalkBoundsXClamp);
}

}  // namespace game
