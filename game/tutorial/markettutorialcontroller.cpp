/*
 * Runs a two-step guide on the market's enter and exit events. Opening the market creates both
 * states and starts the buying one, which points at the cheapest item and marks the tutorial as
 * finished at once. When something is sold it passes on to the exit state, which waits for the
 * purchase animation to end before pointing at the way out. Closing the market hides the hands and
 * stops the machine at whichever step it is.
 */
#include "game/tutorial/markettutorialcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "game/economy/decoritempurchasable.h"
#include "game/market/marketcontroller.h"
#include "game/market/marketuicontroller.h"
#include "game/market/raccoonmarketcontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/statemachine.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {

constexpr const char *kFinished = "market_tutorial_finished", *kReported = "market_tutorial_finished_event_sent";
using HandType = TutorialControllerBase::TutorialHandType;

class MarketTutorialBuyState : public IState {
public:
    MarketTutorialBuyState(MarketTutorialController& tutorial, RaccoonMarketController& raccoon)
        : tutorial(tutorial), raccoonMarketController(&raccoon) {}

    void Enter() override {
        initialItem = MarketController::The().GetCheapestAvailableItem();
        // The hand appears only for an item that is still locked and can be paid; the item is kept
        // either way, as Update needs it.
        if (!initialItem->IsUnlocked() && CanPay())
            tutorial.ShowTutorialUIHand(HandType::MarketBuy, &initialItem->object());
        tutorial.FinishTutorial();  // offered once, whatever happens next
    }

    void Update() override {
        const bool hasSoldSomething = raccoonMarketController->IsPurchaseAnimationPlaying();
        // The animation counts for a purchase of any item, not just the one pointed at.
        if (hasSoldSomething || initialItem->IsUnlocked()) {
            tutorial.FinishTutorialState();
            return;
        }
        // Scrolling waits until the item is active in the hierarchy, then happens once.
        if (scrollToItemFinished || !initialItem->object().IsActiveInHierarchy()) return;
        scrollToItemFinished = true;
        MarketUIController::The().ScrollToSpecificItem(initialItem->object());
        // A player who cannot pay is still shown the item, but the guide ends here without a step
        // for the way out.
        if (!CanPay()) tutorial.TerminateStateMachine();
    }

    void Exit() override {}

private:
    bool CanPay() const { return PlayerController::The().CanPerformPurchase(*initialItem, true); }

    MarketTutorialController& tutorial;
    engine::Ref<RaccoonMarketController> raccoonMarketController;
    engine::Ref<DecorItemPurchasable> initialItem;
    bool scrollToItemFinished = false;
};

class MarketTutorialExit : public IState {
public:
    MarketTutorialExit(MarketTutorialController& tutorial, RaccoonMarketController& raccoon)
        : tutorial(tutorial), raccoonMarketController(&raccoon) {}

    void Enter() override {}
    void Exit() override {}

    void Update() override {  // the raccoon hands the present over first
        const bool isPlaying = raccoonMarketController->IsPurchaseAnimationPlaying();
        // The hand comes on the change from playing to not playing. Over four updates with no,
        // yes, yes, no it is shown on the fourth only, and not before an animation has been seen.
        if (hasPurchaseAnimationStartedPlaying && !isPlaying) tutorial.ShowTutorialUIHand(HandType::MarketExit);
        hasPurchaseAnimationStartedPlaying = isPlaying;
    }

private:
    MarketTutorialController& tutorial;
    engine::Ref<RaccoonMarketController> raccoonMarketController;
    bool hasPurchaseAnimationStartedPlaying = false;
};

}  // namespace

void MarketTutorialController::Created() {
    MarketController::OnEnterAction().Add(this, &MarketTutorialController::MarketOpened);
    MarketController::OnExitAction().Add(this, &MarketTutorialController::MarketClosed);
}

void MarketTutorialController::MarketOpened() {
    if (SavedStats::GetStat(kFinished) == 1 || IsTutorialInProgress()) return;
    // New states for each start, so that their flags begin at false. The controller owns them
    // because the machine is only given references.
    buyState = std::make_unique<MarketTutorialBuyState>(*this, *raccoonMarketController);
    exitState = std::make_unique<MarketTutorialExit>(*this, *raccoonMarketController);
    StartStateMachine(*buyState);
}

void MarketTutorialController::MarketClosed() {
    // This also runs when the market closes without a tutorial having started.
    HideTutorialHands();
    TerminateStateMachine();
}

void MarketTutorialController::FinishTutorialState() {
    HideTutorialHands();
    TransitionTo(*exitState);
}

void MarketTutorialController::FinishTutorial() {
    SavedStats::SetStat(kFinished, 1);
    // The report has a stat of its own, apart from the finished one set above.
    if (SavedStats::MarkFirst(kReported))
        VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Tutorial", kFinished);
}

void MarketTutorialController::Fields(engine::FieldList& f) {
    TutorialControllerBase::Fields(f);
    f("raccoonMarketController", raccoonMarketController);
}

}  // namespace game
