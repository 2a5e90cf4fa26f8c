#pragma once
// What the first-pet tutorial and the market's have in common: a run of steps, of which one is current, and the hands
// that point. The steps are made by the derived controller and live as long as it does.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"

namespace engine {
class Prefab;
}

namespace game {

class IState;
class StateMachine;

class TutorialControllerBase : public engine::Component {
public:
    ENGINE_NESTED_ENUM(TutorialHandType, Tap, Drag, MarketBuy, MarketExit, Minigames)

    bool IsTutorialInProgress() const;
    float GetStateDurationUntilHintIsShown() const { return stateDurationUntilHintIsShown; }

    void ShowTutorialHand(TutorialHandType type, engine::Vec3 position);  // also moves one that is shown
    void ShowTutorialUIHand(TutorialHandType type, engine::GameObject* parent = nullptr);  // null: where it stands
    void HideTutorialHands();

    void Fields(engine::FieldList& f) override;

protected:
    StateMachine& StartStateMachine(IState& first);
    void TransitionTo(IState& next);
    void TerminateStateMachine();  // the current step gets no Exit

private:
    struct Hand {
        TutorialHandType type = TutorialHandType::Tap;
        engine::Ref<engine::GameObject> hand;
        void Fields(engine::FieldList& f);
    };
    engine::GameObject* FindHand(TutorialHandType type) const;

    std::vector<Hand> hands;
    engine::Ref<engine::Prefab> tutorialStateMachinePrefab;
    engine::Ref<StateMachine> tutorialStateMachine;  // none: not running
    float stateDurationUntilHintIsShown = 5;         // seconds
};

}  // namespace game
