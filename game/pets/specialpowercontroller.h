#pragma once
// The power of a special breed. Its pet asks it at fixed moments: when it looks for something to do, at every change of
// state, when it handles an action, for its special idle, and when what it did is given up.

#include "engine/core/component.h"
#include "game/shell/identities.h"

namespace game {

class PetBehaviour;

class SpecialPowerController : public engine::Component {
public:
    PetState GetSpecialActionState() const { return specialActionState; }

    virtual void SetAlpha(float alpha) = 0;  // the pet's, for what the power shows
    virtual void OnPetStateChanged(PetBehaviour& pet) = 0;
    virtual void OnPetHandleAction(PetBehaviour& pet) = 0;
    virtual bool ShouldForceStartExecuteSequence() = 0;  // before its cooldown is over
    virtual bool HasExecuteSequence() = 0;
    virtual void ExecuteSequence(PetBehaviour& pet) = 0;        // the pet is in the special action state
    virtual bool TryExecuteSpecialIdle(PetBehaviour& pet) = 0;  // true: it took the special idle over
    virtual void ResetSpecialActionController(PetBehaviour& pet) = 0;

    void Fields(engine::FieldList& f) override;

private:
    PetState specialActionState = PetState::None;
};

}  // namespace game
