#pragma once
// The first lessons: at chosen places the run stands still until the player presses the right button.

#include <string>

#include "engine/core/enum.h"
#include "engine/core/routine.h"
#include "game/shell/monosingleton.h"

namespace engine {
class BoxCollider2D;
class EventTrigger;
}  // namespace engine

namespace game::runner {

class RunnerTutorialController : public MonoSingleton<RunnerTutorialController> {
public:
    ENGINE_NESTED_ENUM(Actions, Jump, Crouch)

    engine::EventTrigger& GetActionButton(Actions action) const;
    engine::GameObject& GetTutorialHand(Actions action) const;

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::EventTrigger> crouchButton, jumpButton;
    engine::Ref<engine::GameObject> crouchTutorialHand, jumpTutorialHand;
};

// The place of a lesson, before the thing that it is about. Who comes flying is taught after the landing: in time for
// the thing or behind it. Who gets past it in the right way knows it already.
class TutorialCollider : public engine::Component {
public:
    bool IsLearnt() const;  // in any run

    void Started() override;
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    std::string Stat() const { return "tutorial_" + stepName + "_completed"; }
    bool CanShowTutorialStep() const;
    float WayFromThing() const;  // the dog's; below 0 before it
    bool IsAtThing() const;      // too near to be taught in time, and not yet past it
    bool HasMasteredIt() const;  // by itself
    engine::Routine Teach();
    void CompleteStep();

    std::string stepName;
    RunnerTutorialController::Actions requiredAction = RunnerTutorialController::Actions::Jump;
    engine::RoutineSlot lesson;
};

}  // namespace game::runner
