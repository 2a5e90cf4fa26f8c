#pragma once
// Hands on the interface that show where to press. Each follows a guide of its own, which runs on a state machine; a
// hand whose guide is over waits for the next one.

#include <memory>
#include <vector>

#include "game/shell/monosingleton.h"
#include "game/tutorial/statemachine.h"

namespace engine {
class Prefab;
}

namespace game {

class GuideHandState : public IState {
public:
    void Enter() override {}
    void Update() override {}
    void Exit() override {}

    engine::Ref<engine::GameObject> guideHand;  // its hand, given by the controller
};

class GuideHandController : public MonoSingleton<GuideHandController> {
public:
    void CreateNewGuide(std::unique_ptr<GuideHandState> guide);
    void TerminateGuide(engine::GameObject& hand);  // also from the guide itself

    void Fields(engine::FieldList& f) override;

private:
    struct GuideHand {
        engine::Ref<engine::GameObject> hand;
        engine::Ref<StateMachine> machine;  // none: the hand is free
        std::unique_ptr<GuideHandState> guide;
    };

    engine::Ref<engine::Prefab> guideHandPrefab, stateMachinePrefab;
    engine::Ref<engine::GameObject> guideHandPoolPosition;  // where idle hands are kept
    std::vector<GuideHand> guideHands;
};

}  // namespace game
