/*
 * Keeps one current state, hands it each Update and announces every state entered. Initialize must
 * come first, since TransitionTo refuses to work without a current state.
 */
#include "game/ui/statemachine.h"

#include "engine/core/gameobject.h"
#include "engine/core/log.h"

namespace game {

void StateMachine::Initialize(IState& state) {
    CurrentState = &state;
    state.Enter();
    onStateChanged(state);
}

void StateMachine::TransitionTo(IState& next) {
    if (!CurrentState) {
        engine::LogError("Transition can not happen, since CurrentState is null, returning");
        return;
    }
    // During Exit CurrentState is still the old state; during Enter and the event it is already
    // the new one.
    CurrentState->Exit();
    CurrentState = &next;
    next.Enter();
    onStateChanged(next);
}

void StateMachine::Terminate(bool shouldExitLastState) {
    if (shouldExitLastState && CurrentState) CurrentState->Exit();
    CurrentState = nullptr;
}

void StateMachine::DestroyStateMachine() {
    Terminate(false);
    object().Destroy();
}

void StateMachine::Update() {
    if (CurrentState) CurrentState->Update();
}

}  // namespace game
