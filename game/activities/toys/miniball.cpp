/*
 * Rolls a small ball about by physics until a pet reaches it. AssignPetToAction sends the pet
 * after it, and ExecuteActionSequence holds the ball still and starts KickAway or TakeAlong, whose
 * flight runs beside the pet's animations. readyForGrab tells Update that the rolling is over, and
 * hasMiniBall in the pet's data marks the time between TakeAlong and TakeFromPet. When a visit is
 * broken off, the two reset methods decide by these states whether the ball rolls on, stays with
 * the pet or is destroyed.
 */
#include "game/activities/toys/miniball.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/toys/ballsmachine.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/pets/ballsmachinedata.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/throwableobject.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float DURATION_BEFORE_DESTROY = 30;  // seconds
constexpr int CANNON_SORTING_ORDER = 4;
constexpr float CENTER_HEIGHT_FROM_GROUND = 0.01919f;
constexpr float MINIBALL_ANIM_DURATION_UNTIL_GRAB = 0.58f;
constexpr float kPositionUpdate = 0.1f;  // seconds
// A track apart from track 0, so that the carrying loop can go on while the pet plays other
// animations there.
constexpr int kCarryTrack = 5;
constexpr Vec3 kRoomFrom(-23, 0, 0.7f), kRoomTo(23, 6, 3.4f);  // where it is in view

float RandomSign() {
    return Random::Chance(0.5f) ? 1.f : -1.f;
}

void Play(const char* sound, engine::Ref<engine::AudioSource> source, float volume) {
    SoundsController::The().PlayOneShot(sound, source.Get(), volume);
}

}  // namespace

void MiniBall::Started() {
    SoundsController::The().AddEffectAudioSource(*audioSource);
    prevPos = object().Position();
    // A look that was set before the start is kept; only a ball without one asks the machine.
    if (skeletonAttachment) return;
    auto* machine = dynamic_cast<BallsMachineController*>(GetSpecificAction(PetState::BallsMachine));
    SetAttachment(machine ? machine->GetRandomAttachment() : fallbackAttachment);
}

void MiniBall::SetAttachment(const engine::Ref<SkeletonSlotAttachment>& look) {
    skeletonAttachment = look;
    SetBallSprite(look->GetThumbnail());
}

void MiniBall::SetBallSprite(engine::Sprite* sprite) {
    visualTransform->Need<engine::SpriteRenderer>().sprite = sprite;
}

// Out of the machine's barrel.
void MiniBall::SetCorrectSortingOrderForCannon() {
    object().Need<engine::SortingGroup>().sortingOrder = CANNON_SORTING_ORDER;
}

void MiniBall::ResetSortingOrder() {
    object().Need<engine::SortingGroup>().sortingOrder = 0;
}

void MiniBall::AnimateScaleIn(float seconds) {
    // The size is read before the ball shrinks, so it grows from 70 percent back to what it was.
    const Vec3 size = visualTransform->LocalScale();
    visualTransform->SetLocalScale(0.7f * size);
    engine::tween::Scale(*visualTransform, size, seconds);
}

void MiniBall::HideBall() {
    containerGO->SetActive(false);
}

void MiniBall::RevealBall() {
    containerGO->SetActive(true);
}

void MiniBall::Destroyed() {
    SoundsController::The().RemoveEffectAudioSource(*audioSource);
}

// --- the ball by itself ----------------------------------------------------------------------------------------------

void MiniBall::Update() {
    if (readyForGrab) {
        // Once the ball is in the mouth its shadow fades out by a tween; adjusting it here would
        // overwrite the alpha in each frame.
        if (!WasGrabbed()) AdjustShadow();
        return;
    }
    BounceOffSides(*rb, kRoomFrom, kRoomTo);
    Vec3 position = object().Position();
    // Rolling to the right turns the ball by a negative angle: 0.05 units at a rotateSpeed of 200
    // give -10 degrees.
    float turn = engine::Distance(position, prevPos) * rotateSpeed * (position.x > prevPos.x ? -1 : 1);
    visualTransform->SetEuler({25, 0, visualTransform->Euler().z + turn});
    prevPos = position;
    AdjustShadow();
}

void MiniBall::AdjustShadow() {
    Vec3 ball = object().Position();
    // The shadow lies on the floor at height 0 and sinks only with a ball that is lower than its
    // resting height.
    shadowTransform->SetPosition({ball.x, std::min(ball.y - CENTER_HEIGHT_FROM_GROUND, 0.f), ball.z});
    shadowTransform->SetEuler({25, 0, 0});
    float height = std::max(ball.y - shadowTransform->Position().y, 0.001f);
    // The higher the ball, the fainter the shadow. With the default values a ball at 0.6 gets 0.3
    // / 0.6 = 0.5, one at rest is held at 0.8 and one above 3 at 0.1.
    shadowSpriteRenderer->color.a = std::clamp(alphaModifier / height, minAlpha, maxAlpha);
}

void MiniBall::OnPointerDown(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    // Only a ball that has no pet and has nearly come to rest jumps, so quick taps can't add up
    // their impulses.
    if (!IsFree() || glm::length(rb->Velocity()) >= 0.3f) return;
    float force = Random::Range(3.f, 6.5f);
    // A force of 4 gives 4 upwards and 2 along each floor axis, with the sign of each drawn by
    // itself.
    rb->AddImpulse({RandomSign() * force / 2, force, RandomSign() * force / 2});
}

void MiniBall::CollisionEnter(const engine::Collision& collision) {
    if (glm::length(collision.relativeVelocity) <= 2) return;
    Play("SN-object-toy-machine-ball-bounce", audioSource, 1);
    HapticFeedbackController::The().Vibrate(HapticDuration::Light, &object());
}

void MiniBall::DisappearLater() {
    disappearing = engine::tween::Call(this, DURATION_BEFORE_DESTROY, [this] { DisappearAndDestroySelf(); });
}

// The machine sees to it that not too many of its balls lie about. Nobody counts those of the portals.
void MiniBall::BecomeFree() {
    carrier = nullptr;
    if (spawnedByPortal) DisappearLater();
}

void MiniBall::DisappearAndDestroySelf() {
    // The exchange sets the flag and returns its old value, so a second call ends here and starts
    // no further tweens.
    if (std::exchange(isGettingDestroyed, true)) return;
    engine::tween::Scale(*shadowTransform, Vec3(0), 0.3f);
    engine::tween::Scale(*visualTransform, Vec3(0), 0.3f).OnComplete([this] { containerGO->Destroy(); });
}

// --- a pet goes after it ---------------------------------------------------------------------------------------------

void MiniBall::InitializeForPortal(PetBehaviour& pet) {
    spawnedByPortal = true;
    AssignPetToAction(pet);
}

void MiniBall::InitializeForRandomPet() {
    // Goes through a copy, so a change to the room's list during the loop does no harm. The first
    // pet that is no baby, has no task or need and carries no ball gets this one.
    for (auto& pet : std::vector(RoomPetBehaviour::PetsInRoom())) {
        if (!pet || pet->GetStage() == Stage::Baby || pet->IsBusy() || pet->Needs().GetCurrentNeed()) continue;
        if (pet->Need<BallsMachineData>().hasMiniBall) continue;
        AssignPetToAction(*pet);
        return;
    }
    DisappearLater();
}

Vec3 MiniBall::GetActionStartPosition(PetBehaviour& pet) {
    Vec3 ball = object().Position();
    Vec3 offset = pet.GetStage() == Stage::Child ? childKickTargetOffset : walkTargetOffset;
    // The pet stops on the side it comes from. With a ball at x = 2 and a grown pet at x = 0, the
    // default offset of 0.7 becomes -0.7 and the target 1.3.
    if (pet.object().Position().x < ball.x) offset.x = -offset.x;
    return ball + offset;
}

void MiniBall::AssignPetToAction(PetBehaviour& pet) {
    // A countdown may still run from an earlier pet or a portal; it would destroy the ball while
    // this pet is on its way.
    disappearing.Cancel();
    pet.Movement().PrepareAgentForAction(PetMovement::AGENT_STOPPING_DISTANCE, false);  // it may be strolling
    ActionWithObject::AssignPetToAction(pet);
    pet.ChangeActionSequence(*this);
    visit.Start(*this, FollowBall(&pet));
    ballsMachineData = pet.Get<BallsMachineData>();
    // Without this the pet would push the ball away with its own body when it comes near.
    for (auto* part : pet.object().GetAllInChildren<engine::Collider>(true))
        engine::Physics::IgnoreCollision(*miniBallCollider, *part);
}

engine::Routine MiniBall::FollowBall(engine::Ref<PetBehaviour> pet) {
    while (true) {
        // The target is worked out anew each time, as the ball moves and may pass to the other
        // side of the pet.
        pet->Movement().UpdateAgentDestination(GetActionStartPosition(*pet));
        co_await engine::Seconds(kPositionUpdate);
    }
}

void MiniBall::CancelPetGoingToAction(PetBehaviour* pet) {
    // Here the countdown starts for every ball, not only for one of a portal; the next
    // AssignPetToAction cancels it.
    DisappearLater();
    ActionWithObject::CancelPetGoingToAction(pet);
}

void MiniBall::ExecuteActionSequence(PetBehaviour& pet) {
    pet.SetRotationToLookAt(object().Position());
    // Comes before the routines, as FlyTo moves the ball by hand and physics must not pull at it
    // meanwhile.
    HoldStill();
    visit.Start(*this, pet.GetStage() == Stage::Child ? KickAway(&pet) : TakeAlong(&pet));
}

void MiniBall::HoldStill() {
    rb->SetVelocity(Vec3(0));
    rb->SetAngularVelocity(Vec3(0));
    rb->SetKinematic(true);
    readyForGrab = true;
}

engine::Routine MiniBall::FlyTo(engine::Ref<PetBehaviour> pet, std::string_view bone) {
    const Vec3 start = object().Position();
    const engine::Ref skeleton = &pet->Animations().GetSkeletonAnimation();
    const int target = skeleton->FindBone(bone);
    for (float passed = 0; passed < MINIBALL_ANIM_DURATION_UNTIL_GRAB; passed += engine::Time::Delta()) {
        const float share = passed / MINIBALL_ANIM_DURATION_UNTIL_GRAB;
        // The bone is read in each frame because the pet is moving, while the start stays fixed.
        // After 0.29 s the share is 0.5 and the ball is halfway to where the bone is then.
        object().SetPosition(engine::Lerp(start, skeleton->BonePosition(target), share));
        co_await engine::NextFrame();
    }
}

void MiniBall::Release() {
    rb->SetKinematic(false);
    readyForGrab = false;
}

// --- a child kicks it ------------------------------------------------------------------------------------------------

engine::Routine MiniBall::KickAway(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.ballsMachine;
    flight.Start(*this, FlyOffThePaw(pet));
    co_await Played(pet, names.toyKick0);
    co_await Played(pet, names.toyKick1);
    // Only after both animations does the ball count as free, although it has been back in physics
    // since it left the paw.
    BecomeFree();
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

engine::Routine MiniBall::FlyOffThePaw(engine::Ref<PetBehaviour> pet) {
    co_await FlyTo(pet, "fore-near-paw");
    // Has to come before the impulse, which a kinematic body would not take up.
    Release();
    const float force = Random::Range(3.5f, 6.f);
    // The ball flies away from the pet: with the pet on its left, a force of 4 gives 3 to the
    // right, 4 upwards and -2 or 0.4 in depth.
    const float away = pet->object().Position().x < object().Position().x ? 0.75f : -0.75f;
    rb->AddImpulse(force * Vec3(away, 1, Random::Chance(0.5f) ? -0.5f : 0.1f));
}

// --- a grown pet carries it ------------------------------------------------------------------------------------------

engine::Routine MiniBall::TakeAlong(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.ballsMachine;
    carrier = pet;
    // All ties to the pet are made before the flight begins. A reset during the flight therefore
    // finds hasMiniBall set and knows that it has to undo them.
    WearBall(*pet, true);
    ballsMachineData->onDrop.Add(this, &MiniBall::ExecuteDropMiniBallSequence);
    ballsMachineData->hasMiniBall = true;
    pet->Movement().DisableObstacle();
    pet->Animations().AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "squeak") Play("SN-bath-toy-click", audioSource, 0.3f);
    });
    flight.Start(*this, FlyIntoTheMouth(pet));
    co_await Played(pet, names.toy1);
    // Starts the countdown only when toy1 has ended; ResetObjectMidAction relies on this when it
    // cuts toy1 short.
    DropLater();
    co_await Played(pet, names.toy2);
    pet->Animations().SetAnimation(names.toy, kCarryTrack).SetLoop(true);
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

engine::Routine MiniBall::FlyIntoTheMouth(engine::Ref<PetBehaviour> pet) {
    co_await FlyTo(pet, "toy");
    // From here on WasGrabbed is true, which keeps Update away from the shadow while it fades.
    visualTransform->SetActive(false);
    const float taking = pet->Animations().GetAnimationDuration(pet->Names().toys.ballsMachine.toy1);
    // The fade takes what is left of toy1 after the flight: with 1.5 s in all, 1.5 - 0.58 = 0.92
    // s.
    engine::tween::Fade(*shadowSpriteRenderer, 0, taking - MINIBALL_ANIM_DURATION_UNTIL_GRAB);
}

bool MiniBall::WasGrabbed() const {
    return !visualTransform->IsActive();
}

void MiniBall::DropLater() {
    const engine::Vec2 range = ballsMachineData->miniBallAutoDropDurationRange;
    ballsMachineData->miniBallAutoDrop =
        engine::tween::Call(ballsMachineData.Get(), Random::Range(range.x, range.y),
                            [data = ballsMachineData] { data->wantsToDropMiniBall = data->hasMiniBall; });
}

void MiniBall::ExecuteDropMiniBallSequence(bool resetToIdle) {
    // The callback holds the pet by itself, as it still needs it after LoseBall has destroyed the
    // ball. There must be a carrier when this is called.
    engine::Ref pet = carrier;
    ballsMachineData->miniBallAutoDrop.Cancel();
    AnimationsController& animations = pet->Animations();
    animations.SetEmptyAnimation(0);
    // Ends the carrying loop, which would otherwise go on over the dropping animation.
    animations.SetEmptyAnimation(kCarryTrack);
    animations.SetAnimation(pet->Names().toys.ballsMachine.toy3, 0)
        .SetOnInterrupt(this, [this] { LoseBall(); })
        .SetOnComplete(this, [this, pet, resetToIdle] {
            LoseBall();
            pet->SetToIdle(resetToIdle);
        });
}

void MiniBall::TakeFromPet() {
    // Undoes the ties made in TakeAlong and needs the carrier for it, so it has to run before
    // BecomeFree clears that. The wish to drop is cleared too, or it would pass on to the pet's
    // next ball.
    WearBall(*carrier, false);
    carrier->Animations().RemoveEventHandleCallback(this);
    ballsMachineData->miniBallAutoDrop.Cancel();
    ballsMachineData->onDrop.Remove(this);
    ballsMachineData->hasMiniBall = ballsMachineData->wantsToDropMiniBall = false;
}

void MiniBall::LoseBall() {
    TakeFromPet();
    containerGO->Destroy();
}

void MiniBall::WearBall(PetBehaviour& pet, bool worn) {
    worn ? pet.PutOnForAMoment(*skeletonAttachment) : pet.TakeOff(*skeletonAttachment);
}

// --- given up --------------------------------------------------------------------------------------------------------

void MiniBall::ResetObject() {
    if (!assignedPet) return;
    flight.Stop();
    // The ball was not taken yet, or was being kicked, so it goes back to physics. A ball that was
    // taken is lost with the visit.
    if (!ballsMachineData->hasMiniBall) {
        Release();
        BecomeFree();
        return;
    }
    assignedPet->Animations().StopAnimationOnTrack(kCarryTrack);
    LoseBall();
}

// A pet that was lifted keeps the ball that it has just taken. While it shakes the ball it loses it; a bunny does not.
void MiniBall::ResetObjectMidAction(PetBehaviour& pet) {
    const auto& names = pet.Names().toys.ballsMachine;
    bool isTaking = pet.Animations().GetCurrentAnimationName() == names.toy1;
    if (WasGrabbed() && (isTaking || pet.GetSpecies() == Species::bunny)) {
        pet.Animations().SetAnimation(names.toy, kCarryTrack).SetLoop(true);
        // During toy1 the countdown has not started yet, as TakeAlong gets to it only afterwards;
        // later it is already running.
        if (isTaking) DropLater();
        return;
    }
    flight.Stop();
    if (WasGrabbed()) {
        LoseBall();
        return;
    }
    // The ball was still flying to the mouth: the pet gives up its ties, but the ball stays in the
    // room and falls.
    if (ballsMachineData->hasMiniBall) TakeFromPet();
    Release();
    BecomeFree();
}

void MiniBall::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("containerGO", containerGO);
    f("rb", rb);
    f("miniBallCollider", miniBallCollider);
    f("visualTransform", visualTransform);
    f("shadowTransform", shadowTransform);
    f("shadowSpriteRenderer", shadowSpriteRenderer);
    f("walkTargetOffset", walkTargetOffset);
    f("childKickTargetOffset", childKickTargetOffset);
    f("rotateSpeed", rotateSpeed);
    f("alphaModifier", alphaModifier);
    f("minAlpha", minAlpha);
    f("maxAlpha", maxAlpha);
    f("audioSource", audioSource);
    f("fallbackAttachment", fallbackAttachment);
}

}  // namespace game
