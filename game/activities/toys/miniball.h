#pragma once
// A small rubber ball for one pet, which goes after it while it still rolls. A child kicks it away; a grown pet takes
// it in its mouth, carries it about for a while and drops it, and the dropped ball is gone. A ball without a pet jumps
// when it is tapped.

#include <string_view>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class AudioSource;
class Collider;
class Rigidbody;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class BallsMachineData;
class SkeletonSlotAttachment;

class MiniBall : public ActionWithObject, public engine::PointerDownHandler {
public:
    void InitializeForRandomPet();  // that has time for it; without one it vanishes after a while
    void InitializeForSpecificPet(PetBehaviour& pet) { AssignPetToAction(pet); }
    void InitializeForPortal(PetBehaviour& pet);
    void ExecuteDropMiniBallSequence(bool resetToIdle);  // 0.668 s
    void DisappearAndDestroySelf();
    void SetAttachment(const engine::Ref<SkeletonSlotAttachment>& look);  // how it looks, also in a pet's mouth
    void SetBallSprite(engine::Sprite* sprite);                           // on the floor alone
    void SetCorrectSortingOrderForCannon();                               // before the barrel that it leaves
    void ResetSortingOrder();
    void AnimateScaleIn(float seconds);
    bool IsFree() const { return !assignedPet && !carrier; }
    void HideBall();
    void RevealBall();

    void AssignPetToAction(PetBehaviour& pet) override;
    void CancelPetGoingToAction(PetBehaviour* pet) override;
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void OnPointerDown(engine::PointerEvent& event) override;
    void Created() override {}  // it is handed to its pet, never found by others
    void Started() override;
    void Update() override;
    void CollisionEnter(const engine::Collision& collision) override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour& pet) override;
    void ResetObject() override;

private:
    engine::Routine FollowBall(engine::Ref<PetBehaviour> pet);  // while it rolls
    void HoldStill();
    engine::Routine FlyTo(engine::Ref<PetBehaviour> pet, std::string_view bone);
    engine::Routine KickAway(engine::Ref<PetBehaviour> pet);
    engine::Routine FlyOffThePaw(engine::Ref<PetBehaviour> pet);
    engine::Routine TakeAlong(engine::Ref<PetBehaviour> pet);
    engine::Routine FlyIntoTheMouth(engine::Ref<PetBehaviour> pet);
    void DropLater();
    void Release();  // free for physics and for others
    void WearBall(PetBehaviour& pet, bool worn);
    void TakeFromPet();
    void LoseBall();
    void BecomeFree();
    void DisappearLater();
    void AdjustShadow();
    bool WasGrabbed() const;

    engine::Ref<engine::GameObject> containerGO;  // all of it
    engine::Ref<engine::Rigidbody> rb;
    engine::Ref<engine::Collider> miniBallCollider;
    engine::Ref<engine::GameObject> visualTransform, shadowTransform;
    engine::Ref<engine::SpriteRenderer> shadowSpriteRenderer;
    engine::Vec3 walkTargetOffset{0.7f, 0, 0}, childKickTargetOffset{0.6f, 0, 0};  // where a pet takes it
    float rotateSpeed = 200;                                                       // degrees per unit
    float alphaModifier = 0.3f, minAlpha = 0.1f, maxAlpha = 0.8f;
    engine::Ref<engine::AudioSource> audioSource;
    engine::Ref<SkeletonSlotAttachment> fallbackAttachment;  // its look where no machine gives it one

    engine::Ref<SkeletonSlotAttachment> skeletonAttachment;
    engine::Ref<PetBehaviour> carrier;               // takes it or has it in its mouth, whatever else it does
    engine::Ref<BallsMachineData> ballsMachineData;  // of its pet
    engine::RoutineSlot flight;                      // to the pet
    engine::Tween disappearing;
    engine::Vec3 prevPos{0};
    bool readyForGrab = false, isGettingDestroyed = false, spawnedByPortal = false;
};

}  // namespace game
