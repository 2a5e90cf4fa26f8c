#pragma once
// One thrown frisbee. It wavers through the room to the left, the nearest dog with time runs after it and leaps: a
// grown dog catches it, a child misses. Dogs reach it through this object only; it is no activity that they could
// choose.

#include <vector>

#include "engine/render/renderer.h"
#include "engine/skeleton/trackentry.h"
#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class BoneFollower;
class SortingGroup;
class TrailRenderer;
}  // namespace engine

namespace game {

class AnimationsController;

class FrisbeeController : public ActionWithObject {
public:
    // In the raccoon's hand, and on its way out of the window.
    void StartAnimations();
    void SetSkeletonMaskInteraction(engine::MaskInteraction interaction);
    void SetTrailRenderersState(bool on);

    // Speeds in units and degrees per second; the bounds are x, dogs give up beyond the left one.
    void StartFlying(PetBehaviour* targetPet, float speed, float rotateSpeed, float minZ, float maxZ, float leftBounds,
                     float rightBounds);
    void StopFlying();
    void StopPetChase();             // it no longer follows where the frisbee flies
    void StartPlaneChaseSequence();  // by the assigned dog
    void SetFrisbeeVisualParent(engine::GameObject& parent);

    void AssignPetToAction(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour&) override {}

    void Created() override {}
    void Update() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    void Steer();
    void SetDepthTarget();
    void TryAssignPetToChase();
    engine::Routine FollowFrisbee();  // keeps the dog running after it
    void EngagePetsInteraction();
    engine::Routine Leap(engine::Ref<PetBehaviour> dog);
    engine::Routine Catch(engine::Ref<PetBehaviour> dog);
    void FadeAway();
    void ResetChasingPet();
    void Release(PetBehaviour& dog);

    float catchDistance = 1.7f;  // of an adult; a child leaps from twice as far
    float catchOffset = 1.4f;    // how far ahead the leap ends
    float scaleMultOnCatch = 0.8f;
    float catchLerpDuration = 0.12f, maxCatchDelayTimer = 1;  // seconds; the latter before the first leap
    float minX = -26, maxX = 26;                              // beyond which it is gone
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::BoneFollower> boneFollower;  // in a dog's mouth
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::GameObject> planeVisualTransform;
    std::vector<engine::Ref<engine::TrailRenderer>> trailRenderers;

    float speed = 0, rotateSpeed = 0, minZ = 0, maxZ = 0, leftBounds = 0, rightBounds = 0;
    bool isMoving = false, movingLeft = true, canChaseFrisbee = false, firstTargetSet = false;
    bool movingBot = false;  // towards the viewer
    float zTarget = 0;
    double jumpCatchTimer = 0;  // game time before which no leap begins
    engine::EntryRef topEntry;  // its weight tilts the frisbee
    engine::Tween petGlide, ownGlide;
};

}  // namespace game
