#pragma once
// The power of a special breed. Its pet asks it at fixed moments: when it looks for something to do, at every change of
// state, when it handles an action, for its special idle, and when what it did is given up.

#include "engine/core/component.h"
#include "game/records/petstate.h"

namespace game {

class PetBehaviour;

class SpecialPowerController : public engine::Component {
public:
    PetState GetSpecialActionState() const { return specialActionState; }

    // A power overrides what it has to do with.
    virtual void SetAlpha(float) {}  // the pet's, for what the power shows
    virtual void OnPetStateChanged(PetBehaviour&) {}
    virtual void OnPetHandleAction(PetBehaviour&) {}
    virtual bool HasExecuteSequence() { return false; }                  // that may begin now
    virtual bool ShouldForceStartExecuteSequence() { return false; }     // before its cooldown is over
    virtual void ExecuteSequence(PetBehaviour&) {}                       // the pet is in the special action state
    virtual bool TryExecuteSpecialIdle(PetBehaviour&) { return false; }  // true: it took the special idle over
    virtual void ResetSpecialActionController(PetBehaviour&) {}

    void Fields(engine::FieldList& f) override;

private:
    PetState specialActionState = PetState::None;
};

}  // namespace game
