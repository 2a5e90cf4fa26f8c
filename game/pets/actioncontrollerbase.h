#pragma once
// A room object or pastime that serves one pet state: the bowl serves Drinking, the piano Piano.
//
// Road of a pet through an activity: AssignPetToAction sends it walking, or OnSnapPetToAction takes a pet that was
// dropped here; on arrival the pet calls ExecuteActionSequence, which returns at once and runs its sequence; at its end
// the activity calls the pet's OnActionFinish. A pet that gives up is let go by CancelPetGoingToAction, one that is
// lifted by ResetActionControllerMidAction, one whose actions are reset by ResetActionController.
//
// Who uses what is written by the pet alone, in one place: it begins a use before it sets out, and every end of it
// frees the activity, too. Guard rule: an activity acts on a pet only while IsUsedBy(pet) holds. A reset for any other
// pet changes nothing.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "game/records/identities.h"
#include "game/records/petstate.h"

namespace game {

class PetBehaviour;

class ActionControllerBase : public engine::Component {
public:
    // Randomizable: pets may choose it by themselves. SnappableOnly: its trigger accepts every dropped pet.
    ENGINE_NESTED_ENUM(ActionAccessType, Randomizable, NotRandomizable, SnappableOnly)

    // What a pet must know of an activity; authored with it, under the same names.
    struct Rules {
        float arriveWithin = 0;     // units from its start position; 0: anywhere
        bool movesPetIn = false;    // from there it is brought to the very place
        bool petsRunThere = false;  // even those that would walk
        bool petsDropBall = false;  // it takes a free mouth
        bool showsPet = false;      // an invisible pet can be seen in it
    };

    // --- the activities of the scene, by the state they serve; the first one created for a state wins ----------------
    static ActionControllerBase* GetSpecificAction(PetState state);  // null if there is none
    static std::vector<ActionControllerBase*> AllActions();
    static std::vector<ActionControllerBase*> GetAllAvailableActions(bool isAdult);  // that a pet may choose itself

    ActionAccessType GetActionAccessType() const { return actionAccessType; }
    PetState GetActionType() const { return actionType; }
    Stage GetMinStageRequired() const { return minStageRequired; }
    const Rules& GetRules() const { return rules; }
    void DropCoins(bool hadNeed) const;  // for a pet that was here
    PetBehaviour* GetAssignedPet() const;
    bool IsUsedBy(const PetBehaviour& pet) const;

    virtual void AssignPetToAction(PetBehaviour& pet);       // sends it on its way
    virtual void CancelPetGoingToAction(PetBehaviour* pet);  // lets the assigned pet go, whoever is named
    virtual bool CanPetBeAssigned() = 0;
    virtual bool CanPetBeSnappedOn() = 0;
    virtual bool CanPetBeLifted() const { return true; }
    virtual engine::GameObject* GetTargetObject() = 0;  // what a slow pet turns to; may be null
    virtual void OnSnapPetToAction(PetBehaviour&) {}
    virtual void ResetActionController(PetBehaviour& pet) = 0;
    virtual void ResetActionControllerMidAction(PetBehaviour& pet) = 0;
    virtual engine::Vec3 GetActionStartPosition(PetBehaviour& pet) = 0;  // kNoStartPosition if it has none
    virtual void ExecuteActionSequence(PetBehaviour& pet) = 0;
    engine::Event<> onBegin;  // a pet of the room is about to begin it

    void Created() override;  // registers it; overrides call this first
    void Fields(engine::FieldList& f) override;

protected:
    // An activity for several pets keeps them in places of its own, and has no assignedPet.
    virtual void Admit(PetBehaviour& pet);
    void Forget(const PetBehaviour& pet);  // the next one may come, also while this one is still busy here

    ActionAccessType actionAccessType = ActionAccessType::Randomizable;
    PetState actionType = PetState::Dragged;  // must be set in the scene
    Stage minStageRequired = Stage::Child;
    Rules rules;
    engine::Ref<PetBehaviour> assignedPet;  // walking to it or using it; to be read only
    engine::RoutineSlot visit;              // what assignedPet does here; ends when it leaves, whatever takes it away

private:
    friend PetBehaviour;  // begins and ends each use
};

extern const engine::Vec3 kNoStartPosition;  // infinite in all three coordinates
bool HasStartPosition(engine::Vec3 position);

}  // namespace game
