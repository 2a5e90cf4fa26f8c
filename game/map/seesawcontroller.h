#pragma once
// The seesaw with its two ducks. A pet that comes brings another one along, if one is free. They jump on one after the
// other and leave in the same way, so long after the last one sat down.
//
// Both places hold their pet from the moment it sets out; the framework's `assignedPet` is not used.

#include <string>

#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace game {

class AnimationsController;

class SeesawController : public ActionWithObject {
public:
    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;  // null: both
    bool CanPetBeAssigned() override;
    bool CanPetBeSnappedOn() override;
    void OnSnapPetToAction(PetBehaviour& pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void ResetActionController(PetBehaviour& pet) override;
    void ResetActionControllerMidAction(PetBehaviour& pet) override;

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    void Admit(PetBehaviour&) override {}
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    struct SeesawDuck {
        engine::Ref<PetBehaviour> pet;
        engine::Ref<engine::GameObject> enterTransform;                 // where it waits
        engine::Ref<engine::GameObject> placeHolder;                    // the seat
        bool atEnterPosition = false, jumpsOn = false, inDuck = false;  // waits; is on its way up; sits
        bool isDone = false;                                            // the time is up for its pet
        engine::Tween seating;                                          // until its pet moves with it
        bool IsWaiting() const { return pet && atEnterPosition; }
        bool IsBeingPutOn() const;  // by the player's hand, a moment ago
        bool IsOccupied() const { return atEnterPosition || jumpsOn || inDuck; }
        bool CanBeTaken() const { return !IsOccupied(); }  // also when a pet is on its way there
        void Empty();
        void Fields(engine::FieldList& f);
    };

    engine::Routine Ride();
    engine::Routine TakeTurns();
    engine::Routine JumpOn(SeesawDuck& duck);
    engine::Routine JumpOff(SeesawDuck& duck);
    void Settle();
    void PlaySoloAnimation(SeesawDuck& duck);
    void FollowSeat(SeesawDuck& duck, const std::string& height);
    void SendHome(SeesawDuck& duck);
    void TryAssigningCompanion(PetBehaviour& pet);
    SeesawDuck& GetCloserSeesawDuckOnAssign(const PetBehaviour& pet);
    SeesawDuck& GetCloserSeesawDuckOnSnap(const PetBehaviour& pet);
    bool IsLeftCloser(const PetBehaviour& pet) const;
    bool IsLeft(const SeesawDuck& duck) const { return &duck == &duckL; }
    const char* SideOf(const SeesawDuck& duck) const { return IsLeft(duck) ? "Left" : "Right"; }
    SeesawDuck& Other(const SeesawDuck& duck) { return IsLeft(duck) ? duckR : duckL; }

    engine::Ref<AnimationsController> animationController;
    SeesawDuck duckL, duckR;
    float seesawActionTimer = 15;                          // seconds after the last pet sat down
    float soloAnimationDelay = 2;                          // seconds until a lone pet rocks by itself
    engine::Ref<engine::GameObject> shadow, clickHandler;  // the latter off while pets use it

    engine::RoutineSlot ride;
    float currentActionTime = 0;  // seconds left
    engine::Tween soloAnimation;
};

}  // namespace game
