#pragma once
// The steps of the first-pet tutorial. Each asks the pet for something, points at what the player may do about it, and
// hands over to the next one when it is done. None minds what else the player does meanwhile.

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "game/ui/statemachine.h"

namespace game {

class GiftItem;
class PetUiModule;
class RoomPetBehaviour;
enum class PetState : int;

class TutorialStateBase : public IState {
public:
    TutorialStateBase(RoomPetBehaviour& pet, GiftItem* giftBox);

    void Enter() override;
    void Update() override;
    void Exit() override;

protected:
    virtual bool CheckForTransitionCondition() = 0;
    virtual void Finish();  // goes on with the next step
    virtual void HandleTutorialHandHints() { PointAtBubble(); }
    virtual void HandleCameraHints();  // an arrow leads to the gift box, or to the pet where there is none

    bool Waited();                             // long enough to be helped; the clock rests while the game is paused
    void PointAtBubble();                      // or at the sign that wakes the pet
    void PointAtThing(const GiftItem& thing);  // wrapped or not
    void LeadToPet();
    PetUiModule& Signs() const;  // above the pet

    engine::Ref<RoomPetBehaviour> petBehavior;
    engine::Ref<GiftItem> giftBox;  // brings what the step is about; may be missing
    float elapsedTimeWithoutHints = 0;

private:
    bool HasWaited() const;
};

// The egg breaks under the player's finger.
class TutorialHatchState : public TutorialStateBase {
public:
    explicit TutorialHatchState(RoomPetBehaviour& pet) : TutorialStateBase(pet, nullptr) {}
    void Enter() override;

protected:
    bool CheckForTransitionCondition() override;
    void HandleTutorialHandHints() override;
};

// The pet needs something, and is given it.
class TutorialNeedStateBase : public TutorialStateBase {
public:
    TutorialNeedStateBase(RoomPetBehaviour& pet, GiftItem* giftBox, PetState need);
    void Enter() override;
    void Update() override;

protected:
    bool CheckForTransitionCondition() override;
    void HandleCameraHints() override;

private:
    PetState needState;
};

// It sleeps for a moment only, and the player wakes it up.
class TutorialSleepState : public TutorialNeedStateBase {
public:
    TutorialSleepState(RoomPetBehaviour& pet, GiftItem* bed);
    void Update() override;

private:
    bool isSleepTimerEnabled = false;
};

// A visit to any small game. Afterwards the player can pay for another pet.
class TutorialArcadeState : public TutorialStateBase {
public:
    TutorialArcadeState(RoomPetBehaviour& pet, GiftItem* arcade, int priceOfFirstPet);
    void Enter() override;
    void Exit() override;

protected:
    bool CheckForTransitionCondition() override;
    void HandleTutorialHandHints() override;

private:
    int priceOfFirstPet;
};

// The pet comes to the front to be petted.
class TutorialCloseUpState : public TutorialStateBase {
public:
    explicit TutorialCloseUpState(RoomPetBehaviour& pet) : TutorialStateBase(pet, nullptr) {}
    void Enter() override;
    void Exit() override;

protected:
    bool CheckForTransitionCondition() override;

private:
    bool isCloseUpActionControllerApplied = false;
};

// The raccoon's market, and what was bought there. Ends the tutorial.
class TutorialMarketState : public TutorialStateBase {
public:
    using TutorialStateBase::TutorialStateBase;
    void Enter() override;

protected:
    bool CheckForTransitionCondition() override;
    void Finish() override;
    void HandleTutorialHandHints() override;
    void HandleCameraHints() override;

private:
    engine::Ref<GiftItem> lastPurchasedItem;
    bool wasMarketOpened = false;
};

// A present with a toy; can end the tutorial in place of the market.
class TutorialGiftState : public TutorialStateBase {
public:
    using TutorialStateBase::TutorialStateBase;
    void Enter() override;

protected:
    bool CheckForTransitionCondition() override;
    void Finish() override;
    void HandleTutorialHandHints() override;
};

}  // namespace game
