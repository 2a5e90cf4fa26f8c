#pragma once
// The raccoon opens this window and throws a frisbee into the room. A dog that came to the window goes after it; a tap
// makes it fly for whichever dog has time.

#include "game/activities/toys/raccoonwindow.h"

namespace engine {
class Prefab;
}

namespace game {

class FrisbeeController;

class FrisbeeWindowController : public RaccoonWindow {
public:
    void StartSequence(PetBehaviour& pet);
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void OpenWindow() override;
    void CancelSequence() override;
    void ResetObjectMidAction(PetBehaviour& pet) override;  // the throw goes on, for another dog
    void ResetObject() override;

private:
    engine::Routine FrisbeeThrowSequence();
    void TakeFrisbee();
    void LetFly();

    float frisbeeSpeed = 2.6f;                                       // units per second
    float frisbeeRotateSpeed = 25;                                   // degrees per second
    float frisbeeInitialDuration = 0.5f;                             // seconds of its way out of the window
    float frisbeeInitialSizeMult = 1.2f;                             // its size in the room
    engine::Ref<engine::GameObject> minDepthTarget, maxDepthTarget;  // between which it swerves
    engine::Ref<engine::GameObject> leftBounds, rightBounds;         // dogs give up beyond
    engine::Ref<engine::GameObject> frisbeeInitialTarget;
    engine::Ref<engine::GameObject> frisbeeBoneFollower;  // the raccoon's hand
    engine::Ref<engine::Prefab> frisbeePrefab;

    engine::RoutineSlot sequence;
    engine::Ref<FrisbeeController> frisbee;  // of the current throw
    engine::Ref<PetBehaviour> targetPet;     // who waits for it; may be none
};

}  // namespace game
