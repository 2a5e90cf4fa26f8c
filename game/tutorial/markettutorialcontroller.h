#pragma once
// The first visit to the raccoon's market: a hand on something that the player can pay, then on the way out. It is
// offered once.

#include <memory>

#include "game/tutorial/tutorialcontrollerbase.h"

namespace game {

class RaccoonMarketController;

class MarketTutorialController : public TutorialControllerBase {
public:
    // --- for the steps -----------------------------------------------------------------------------------------------
    void FinishTutorialState();  // goes on with the way out
    void FinishTutorial();
    using TutorialControllerBase::TerminateStateMachine;

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void MarketOpened();
    void MarketClosed();

    engine::Ref<RaccoonMarketController> raccoonMarketController;
    std::unique_ptr<IState> buyState, exitState;
};

}  // namespace game
