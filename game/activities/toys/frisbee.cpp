#include "game/activities/toys/frisbee.h"

#include <cmath>
#include <limits>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/trailrenderer.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/nearestpet.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/activebranch.h"

namespace game {

using engine::Ref;
using engine::Vec3;

namespace {

constexpr float MAX_ROTATION_ANGLE = 10;    // degrees of yaw
constexpr double JUMP_CATCH_COOLDOWN = 10;  // seconds
constexpr float kAim = 0.05f;               // seconds between two looks at where it flies
constexpr float kFade = 1;
constexpr int kSpinTrack = 1, kTiltTrack = 2;

// Where a leap may end.
Vec3 LandingPlace(Vec3 place) {
    return NavMeshController::NearestWalkable({place.x, 0, place.z}, 2.5f);
}

}  // namespace

void FrisbeeController::StartAnimations() {
    animControl->SetAnimation("spin", kTiltTrack).SetLoop(true);
    topEntry = animControl->GetCurrentTrackEntry();
    topEntry->SetWeight(0.5f);
}

void FrisbeeController::SetSkeletonMaskInteraction(engine::MaskInteraction interaction) {
    animControl->SetMaskInteraction(interaction);
}

void FrisbeeController::SetTrailRenderersState(bool on) {
    for (auto& trail : trailRenderers) trail->object().SetActive(on);
}

// --- the flight ------------------------------------------------------------------------------------------------------

void FrisbeeController::StartFlying(PetBehaviour* targetPet, float newSpeed, float newRotateSpeed, float newMinZ,
                                    float newMaxZ, float newLeftBounds, float newRightBounds) {
    speed = newSpeed;
    rotateSpeed = newRotateSpeed;
    minZ = newMinZ;
    maxZ = newMaxZ;
    leftBounds = newLeftBounds;
    rightBounds = newRightBounds;
    if (targetPet) targetPet->ChangeActionSequence(*this);
    isMoving = movingLeft = canChaseFrisbee = true;
    SetDepthTarget();
    animControl->SetAnimation("spin", kSpinTrack).SetLoop(true);
    StartAnimations();
    TryAssignPetToChase();
}

void FrisbeeController::StopFlying() {
    isMoving = canChaseFrisbee = false;
    ResetChasingPet();
}

void FrisbeeController::SetDepthTarget() {
    const float z = object().Position().z;
    zTarget = engine::Random::Range(minZ, std::exchange(firstTargetSet, true) ? maxZ : z);
    movingBot = z > zTarget;
}

void FrisbeeController::Update() {
    if (!isMoving) return;
    if (ActiveBranch::IsAnyBranchActive()) {  // nobody plays now
        StopFlying();
        FadeAway();
        return;
    }
    Steer();
    const float way = speed * engine::Time::Delta() * (movingLeft ? -1.f : 1.f);
    object().SetPosition(object().Position() + way * object().DirectionToWorld({1, 0, 0}));
    EngagePetsInteraction();
    const Vec3 place = object().Position();
    if (canChaseFrisbee && movingLeft && place.x < leftBounds) {
        canChaseFrisbee = false;
        ResetChasingPet();
    }
    if (movingBot ? place.z < zTarget : place.z > zTarget) SetDepthTarget();
    if (place.x < minX || place.x > maxX) object().Destroy();
}

void FrisbeeController::Steer() {
    float yaw = object().Euler().y;
    if (yaw > 180) yaw -= 360;
    const float wanted = movingBot == movingLeft ? -1.f : 1.f;  // the side to which the yaw must turn
    if (std::abs(yaw) > MAX_ROTATION_ANGLE && yaw * wanted > 0) return;
    const float tilt = engine::Clamp01((yaw + 45) / 90);
    if (topEntry) topEntry->SetWeight(movingLeft ? tilt : 1 - tilt);
    object().SetEuler({0, yaw + wanted * rotateSpeed * engine::Time::Delta(), 0});
}

// --- the dog that runs after it --------------------------------------------------------------------------------------

void FrisbeeController::TryAssignPetToChase() {
    Ref<PetBehaviour> dog = assignedPet;
    if (!dog)
        dog = FindNearestPet(object().Position(), [](const RoomPetBehaviour& pet) {
            return !pet.IsBusy() && !pet.HasMiniBall() && !pet.Needs().HasActiveNeed();
        });
    if (!dog) return;
    jumpCatchTimer = engine::Time::Now() + maxCatchDelayTimer;
    dog->ChangeActionSequence(*this);
    StartPlaneChaseSequence();
    AssignPetToAction(*dog);
    visit.Start(*this, FollowFrisbee());
}

void FrisbeeController::StartPlaneChaseSequence() {
    if (assignedPet) assignedPet->SetState(PetState::FrisbeeChasing);
}

void FrisbeeController::StopPetChase() {
    visit.Stop();
}

void FrisbeeController::AssignPetToAction(PetBehaviour& pet) {
    pet.Movement().WalkToTarget(LandingPlace(object().Position()));
}

engine::Routine FrisbeeController::FollowFrisbee() {
    while (true) {
        if (assignedPet->GetCurrentState() == PetState::FrisbeeChasing)
            assignedPet->Movement().UpdateAgentDestination(LandingPlace(object().Position()));
        co_await engine::Seconds(kAim);
    }
}

void FrisbeeController::EngagePetsInteraction() {
    if (!canChaseFrisbee) return;
    if (!assignedPet) {
        TryAssignPetToChase();
        return;
    }
    if (!IsUsedBy(*assignedPet) || assignedPet->GetCurrentState() != PetState::FrisbeeChasing) return;
    const Vec3 between = assignedPet->object().Position() - object().Position();
    const float reach = assignedPet->IsAdult() ? catchDistance : 2 * catchDistance;
    if (std::abs(between.x) + std::abs(between.z) >= reach || engine::Time::Now() < jumpCatchTimer) return;
    jumpCatchTimer = engine::Time::Now() + JUMP_CATCH_COOLDOWN;
    canChaseFrisbee = false;  // nobody else goes after this one
    visit.Start(*this, Leap(assignedPet));
}

// --- the leap --------------------------------------------------------------------------------------------------------

engine::Routine FrisbeeController::Leap(Ref<PetBehaviour> dog) {
    const auto& names = dog->Names().toys.dogs.frisbee;
    dog->Movement().LeaveFloor();
    dog->SetRotationToLookAt(object().Position());
    dog->SetState(PetState::FrisbeeCatch);

    const float takeOff = dog->Animations().GetAnimationDuration(names.toyFrisbee1);
    const float flight = takeOff + dog->Animations().GetAnimationDuration(names.toyFrisbee2);
    const Vec3 frisbee = object().Position(), start = dog->object().Position();
    const Vec3 landing = LandingPlace(frisbee - Vec3(catchOffset, 0, 0));
    petGlide = engine::tween::Move(dog->object(), {landing.x, start.y, landing.z}, flight);
    if (dog->IsAdult()) {
        isMoving = false;
        topEntry->SetWeight(0.5f);
        ownGlide = engine::tween::Move(object(), frisbee - Vec3(catchOffset / 2, 0, 0), takeOff);
    } else {
        ownGlide = engine::tween::Move(object(), {landing.x, frisbee.y + 0.4f, landing.z}, flight);  // out of reach
    }
    co_await Played(dog, names.toyFrisbee1);
    if (dog->IsAdult()) Start(Catch(dog));
    co_await Played(dog, names.toyFrisbee2);
    if (dog->IsAdult()) {
        co_await Played(dog, names.toyFrisbee3);
        FadeAway();
    }
    Release(*dog);
}

// Into the mouth, and on with the dog.
engine::Routine FrisbeeController::Catch(Ref<PetBehaviour> dog) {
    for (int track : {0, kSpinTrack, kTiltTrack}) animControl->SetEmptyAnimation(track);
    object().SetParent(dog->GetSortingGroupTransform());
    sortingGroup->SetEnabled(false);
    SetTrailRenderersState(false);
    boneFollower->Bind(&dog->Animations().GetSkeletonAnimation(), "toy");
    boneFollower->SetEnabled(true);
    engine::tween::Scale(object(), object().LocalScale() * scaleMultOnCatch, catchLerpDuration);
    const Vec3 from = planeVisualTransform->Position();
    for (float passed = 0; passed < catchLerpDuration; passed += engine::Time::Delta()) {
        planeVisualTransform->SetPosition(
            engine::Lerp(from, boneFollower->object().Position(), passed / catchLerpDuration));
        co_await engine::NextFrame();
    }
    SetFrisbeeVisualParent(boneFollower->object());
    planeVisualTransform->SetLocalPosition(Vec3(0));
}

void FrisbeeController::SetFrisbeeVisualParent(engine::GameObject& visualParent) {
    planeVisualTransform->SetParent(&visualParent);
}

void FrisbeeController::FadeAway() {
    object().SetParent(nullptr);
    sortingGroup->SetEnabled(true);
    boneFollower->SetEnabled(false);
    engine::tween::MoveY(*planeVisualTransform, 0.1f, kFade / 3).Ease(engine::Ease::InQuad);
    engine::tween::Fade(*animControl, 0, kFade).OnComplete([this] { object().Destroy(); });
}

// --- the dog goes its own way again ----------------------------------------------------------------------------------

void FrisbeeController::Release(PetBehaviour& dog) {
    if (!IsUsedBy(dog)) return;
    dog.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void FrisbeeController::ResetChasingPet() {
    if (!assignedPet || assignedPet->GetCurrentState() != PetState::FrisbeeChasing) return;  // a leap goes on
    StopPetChase();
    assignedPet->SetToIdle(true);
    Release(*assignedPet);
}

void FrisbeeController::ResetObjectMidAction(PetBehaviour& pet) {
    if (pet.GetCurrentState() != PetState::FrisbeeCatch) return;  // it flies on, for another dog
    petGlide.Cancel();
    object().Destroy();
}

void FrisbeeController::ResetObject() {
    petGlide.Cancel();
    object().Destroy();
}

void FrisbeeController::Destroyed() {
    if (assignedPet) Release(*assignedPet);
}

void FrisbeeController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("catchDistance", catchDistance);
    f("catchOffset", catchOffset);
    f("scaleMultOnCatch", scaleMultOnCatch);
    f("catchLerpDuration", catchLerpDuration);
    f("maxCatchDelayTimer", maxCatchDelayTimer);
    f("minX", minX);
    f("maxX", maxX);
    f("animControl", animControl);
    f("boneFollower", boneFollower);
    f("sortingGroup", sortingGroup);
    f("planeVisualTransform", planeVisualTransform);
    f("trailRenderers", trailRenderers);
}

}  // namespace game
