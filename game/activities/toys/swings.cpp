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

void SwingController::Mount(PetBehaviour& pet) {
    Begin(pet);
    if (!pet.IsAdult()) {
        pet.ResetParent();  // in front of it, not between its parts
        return;
    }
    pet.Movement().SimulateMovementInFixedDuration(kHop, *seat, false);
    pet.SetRotation(petRotation);
    hop = engine::tween::Call(this, kHop, [this, rider = engine::Ref(&pet)] {
        if (rider && IsUsedBy(*rider)) rider->EnableBoneFollower(*skeletonRenderer, "placeholder");
    });
}

void SwingController::Dismount(engine::Ref<PetBehaviour> pet) {
    if (!pet || !IsUsedBy(*pet)) return;
    if (!pet->IsAdult()) {
        Finish(pet);
        return;
    }
    pet->DisableBoneFollower();
    pet->Movement().SimulateMovementInFixedDuration(kHop, GetActionStartPosition(*pet), false, engine::Vec3(0));
    pet->SetRotation(petRotation);
    hop = engine::tween::Call(this, kHop, [this, pet] { Finish(pet); });
}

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
    engine::Ref<PetBehaviour> player = &pet;
    Mount(pet);
    animationsController->SetAnimationWithPlaceholder(pet.IsAdult() ? "toySwingSausage" : "toySwingSausageChild", 0)
        .SetOnComplete(this, [this] { animationsController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true); });
    pet.Animations().SetAnimation(SausageAnimation(pet), 0).SetOnComplete(this, [this, player] { Dismount(player); });
}

void SwingSausageController::ResetObjectMidAction(PetBehaviour& pet) {
    SwingController::ResetObjectMidAction(pet);
    animationsController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true);
}

// --- tyre ----------------------------------------------------------------------------------------------------------

void SwingTireController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> player = &pet;
    const auto& names = pet.Names().toys.dogs.swingTire;
    const int drawn = names.GetRandomIndex();
    const std::string number = std::to_string(drawn + 1);
    Mount(pet);
    animationsController->SetEmptyAnimation(1);
    animationsController->SetAnimation("01toySwingTire" + number, 1, true);
    animationsController
        ->SetAnimationWithPlaceholder((pet.IsAdult() ? "00toySwingTire" : "00toySwingTireChild") + number, 0)
        .SetOnComplete(this, [this] {
            const int idle = engine::Random::Range(1, 3);
            animationsController->SetAnimation("idle" + std::to_string(idle), 0).SetLoop(true);
        });
    pet.Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, player] { Dismount(player); });
}

}  // namespace game
