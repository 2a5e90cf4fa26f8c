#pragma once
// What the first-pet tutorial and the market's have in common: a run of steps and the hands that point.

#include <map>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"

namespace engine {
class Prefab;
}

namespace game {

class StateMachine;

class TutorialControllerBase : public engine::Component {
public:
    ENGINE_NESTED_ENUM(TutorialHandType, Tap, Drag, MarketBuy, MarketExit)

    virtual void FinishTutorial() = 0;
    virtual void FinishTutorialState() = 0;
    virtual void IncreaseTutorialProgress() = 0;
    const engine::Ref<StateMachine>& GetTutorialStateMachine() const {
        return tutorialStateMachine;
    }  // none: not running
    float GetStateDurationUntilHintIsShown() const { return stateDurationUntilHintIsShown; }

    void Fields(engine::FieldList& f) override;

protected:
    engine::Ref<engine::Prefab> tutorialStateMachinePrefab;
    engine::Ref<StateMachine> tutorialStateMachine;
    engine::Ref<engine::GameObject> dragTutorialHand, tapTutorialHand;
    float stateDurationUntilHintIsShown = 5;  // seconds
    int tutorialProgress = 0;                 // index of the current step
};

}  // namespace game
