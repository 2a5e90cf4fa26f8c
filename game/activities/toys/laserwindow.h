#pragma once
// The raccoon climbs onto this window's sill and plays with a laser pointer. The nearest cat that has time hunts the
// dot; after four catches, or when nobody comes, the raccoon goes home.

#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/raccoonwindow.h"

namespace engine {
class LineRenderer;
}

namespace game {

class LaserMovementController;

class LaserWindowController : public RaccoonWindow {
public:
    void CancelSequence() override;
    void AssignPetToAction(PetBehaviour& pet) override;  // no walk: it waits for the dot where it is
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void OpenWindow() override;
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Visit();
    engine::Routine CloseWindow();
    void SetUpLaser();
    void ResetLaser();
    void DrawPetIn();
    void ReleasePet();

    engine::Routine Hunt(engine::Ref<PetBehaviour> cat);
    engine::Routine FollowDot(engine::Ref<PetBehaviour> cat);
    engine::Routine WalkToDot(engine::Ref<PetBehaviour> cat);
    engine::Routine Watch(engine::Ref<PetBehaviour> cat, int times);  // then the dot runs on
    engine::Routine Pounce(engine::Ref<PetBehaviour> cat);
    engine::Routine Smack(engine::Ref<PetBehaviour> cat);
    void LeapToDot(PetBehaviour& cat, float seconds);
    int RandomWaits() const;

    engine::Curve minDistanceToTargetReachedByAge{{0, 1, 0, 0}};  // by the cat's age: a walking one has reached the dot
    engine::Curve maxPetJumpDistance{{0, 3.5f, 0, 0}};            // and from how far it pounces
    float petJumpDistance = 0.6f;                                 // of the dot from its goal: the cat has it
    float minLaserDistanceToTargetToStopChase = 0.8f;             // from here on the dot is still running
    float laserDotSmackDistance = 1.4f;
    int idleAnimationsInSequenceLimit = 3;  // excluded
    engine::Ref<engine::LineRenderer> laserBeam;
    engine::Ref<engine::GameObject> laserOriginPoint, laserTargetPoint, laserTransform;  // tip, dot, pointer
    engine::Ref<LaserMovementController> laserMovementController;
    engine::Ref<AnimationsController> laserPointerAnimationController;

    engine::RoutineSlot sequence;  // the raccoon's
    engine::Tween petLeap;
    engine::Vec3 initialRaccoonScale{1};
    int sequenceCounter = 0;  // catches
    bool isLaserInitialized = false;
    bool canPetRun = false;  // the next pounce; the first one after each move of the dot is a jump
};

}  // namespace game
