/*
 * Runs a dog's visit to a swing in two halves. A subclass picks the dog's animation, starts Swing
 * as the visit and plays a matching animation on the swing itself. Swing covers the dog: Begin
 * locks the toy, a grown dog hops onto the seat and is then led by a bone, a child stays on the
 * floor, and Finish releases both. The hop tween is shared with the two resets, which cancel it so
 * that it can't fire after the visit.
 */
#include "game/activities/toys/swings.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"

namespace game {

namespace {

constexpr const char* IDLE_ANIMATION = "idle1";
constexpr float kHop = 0.25f;    // seconds
constexpr float kYoung = 0.75f;  // of a grown dog's size: below it the swing's small animations fit

// Children are sorted out first, so size matters for grown dogs alone. The comparison is strict:
// at 0.74 an extra small dog gets toySwingSausageSmallExtra, at 0.75 toySwingSausageExtra.
const std::string& SausageAnimation(const PetBehaviour& pet) {
    const DogToysAnimations& toys = pet.Names().toys.dogs;
    if (!pet.IsAdult()) return toys.toySwingSausage;
    if (pet.GetAgeAnimationAlpha() < kYoung)
        return pet.IsExtraSmallDog() ? toys.toySwingSausageSmallExtra : toys.toySwingSausageSmall;
    return pet.IsExtraSmallDog() ? toys.toySwingSausageExtra : toys.toySwingSausage;
}

}  // namespace

engine::Vec3 SwingController::GetActionStartPosition(PetBehaviour& pet) {
    return pet.IsAdult() ? Toy::GetActionStartPosition(pet) : childPlace->Position();
}

// Both parameters are taken by value, so the coroutine keeps its own copies while it waits.
engine::Routine SwingController::Swing(engine::Ref<PetBehaviour> dog, std::string animation) {
    Begin(*dog);
    // Begin may just have put the dog under parent, so a child is taken out again after it, not
    // before.
    if (dog->IsAdult())
        HopOn(*dog);
    else
        dog->ResetParent();  // in front of it, not between its parts
    co_await Played(dog, animation);
    if (dog->IsAdult()) {
        // The bone lets go before the movement starts, or both would place the dog. The wait of
        // the same 0.25 seconds keeps Finish back until it has landed.
        dog->DisableBoneFollower();
        dog->Movement().SimulateMovementInFixedDuration(kHop, GetActionStartPosition(*dog), false, engine::Vec3(0));
        dog->SetRotation(petRotation);
        co_await engine::Seconds(kHop);
    }
    Finish(dog);
}

// Its animation has begun when it sits.
void SwingController::HopOn(PetBehaviour& dog) {
    dog.Movement().SimulateMovementInFixedDuration(kHop, *seat, false);
    dog.SetRotation(petRotation);
    // The dog may be gone or busy elsewhere when the hop ends, so both are checked before it is
    // tied to the bone.
    hop = engine::tween::Call(this, kHop, [this, rider = engine::Ref(&dog)] {
        if (rider && IsUsedBy(*rider)) rider->EnableBoneFollower(*skeletonRenderer, "placeholder");
    });
}

// The swing's own animation runs on here; a subclass that wants it stopped does so in its
// override.
void SwingController::ResetObjectMidAction(PetBehaviour&) {
    hop.Cancel();
    Unlock();
}

void SwingController::ResetObject() {
    hop.Cancel();
    animationsController->SetAnimation(IDLE_ANIMATION, 0, true).SetLoop(true);
    Unlock();
}

void SwingController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("skeletonRenderer", skeletonRenderer);
    f("seat", seat);
    f("childPlace", childPlace);
}

// --- sausage -------------------------------------------------------------------------------------------------------

void SwingSausageController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Swing(&pet, SausageAnimation(pet)));
    // The swing returns to idle when its own animation completes, whatever the dog's routine is
    // doing.
    animationsController->SetAnimationWithPlaceholder(pet.IsAdult() ? "toySwingSausage" : "toySwingSausageChild", 0)
        .SetOnComplete(this, [this] { animationsController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true); });
}

void SwingSausageController::ResetObjectMidAction(PetBehaviour& pet) {
    SwingController::ResetObjectMidAction(pet);
    animationsController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true);
}

// --- tyre ----------------------------------------------------------------------------------------------------------

void SwingTireController::ExecuteActionSequence(PetBehaviour& pet) {
    const auto& names = pet.Names().toys.dogs.swingTire;
    const int drawn = names.GetRandomIndex();
    // One draw serves dog and swing, so they stay matched. The index counts from 0 and the names
    // from 1: a draw of 0 plays "00toySwingTire1" for a grown dog and "00toySwingTireChild1" for a
    // child.
    const std::string number = std::to_string(drawn + 1);
    visit.Start(*this, Swing(&pet, names.GetByIndex(drawn)));
    animationsController->SetEmptyAnimation(0);  // it may still swing from the last one
    animationsController->SetEmptyAnimation(1);
    animationsController->SetAnimation("01toySwingTire" + number, 1, true);
    animationsController
        ->SetAnimationWithPlaceholder((pet.IsAdult() ? "00toySwingTire" : "00toySwingTireChild") + number, 0)
        .SetOnComplete(this, [this] {
            // The upper bound is exclusive, so this gives idle1 or idle2. Track 1 is left as it
            // is.
            const int idle = engine::Random::Range(1, 3);
            animationsController->SetAnimation("idle" + std::to_string(idle), 0).SetLoop(true);
        });
}

}  // namespace game
