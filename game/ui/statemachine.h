#pragma once
// Runs one state at a time and gives it the frames. Tutorials, guide hands and the laser's dot are made of such states;
// a state moves on by itself, from its own Update. Owners copy a template with this component for each run.

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace game {

class IState {
public:
    virtual ~IState() = default;
    virtual void Enter() = 0;
    virtual void Update() = 0;  // every frame, from the one after Enter
    virtual void Exit() = 0;
};

class StateMachine : public engine::Component {
public:
    IState* CurrentState = nullptr;         // owned by whoever made it
    engine::Event<IState&> onStateChanged;  // with the state that was entered

    void Initialize(IState& state);
    void TransitionTo(IState& next);  // only from a state
    void Terminate(bool shouldExitLastState);
    void DestroyStateMachine();  // the last state gets no Exit

    void Update() override;
};

}  // namespace game
