#pragma once
// Hands that show where to press, on the interface or in the world. Each follows a guide of its own, which runs on a
// state machine; a hand whose guide is over waits for the next one.

#include <memory>
#include <vector>

#include "engine/core/enum.h"
#include "game/shell/monosingleton.h"
#include "game/ui/statemachine.h"

namespace engine {
class Prefab;
}

namespace game {

ENGINE_ENUM(GuideHandType, UI, WorldSpace)

class GuideHandState : public IState {
public:
    void Enter() override {}
    void Update() override {}
    void Exit() override {}

    engine::Ref<engine::GameObject> guideHand;  // its hand, given by the controller
};

class GuideHandController : public MonoSingleton<GuideHandController> {
public:
    void CreateNewGuide(std::unique_ptr<GuideHandState> guide, GuideHandType type);
    void TerminateGuide(engine::GameObject& hand);  // also from the guide itself

    void Fields(engine::FieldList& f) override;

private:
    struct GuideHandPrefab {
        GuideHandType type = GuideHandType::UI;
        engine::Ref<engine::Prefab> prefab;
        void Fields(engine::FieldList& f);
    };
    struct GuideHand {
        GuideHandType type;
        engine::Ref<engine::GameObject> hand;
        engine::Ref<StateMachine> machine;  // none: the hand is free
        std::unique_ptr<GuideHandState> guide;
    };

    std::vector<GuideHandPrefab> guideHandPrefabs;  // one for each type
    engine::Ref<engine::Prefab> stateMachinePrefab;
    engine::Ref<engine::GameObject> guideHandPoolPosition;  // where idle hands are kept
    std::vector<GuideHand> guideHands;
};

}  // namespace game
