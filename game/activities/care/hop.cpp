/*
 * Flies a pet into or out of an object in a set time and changes its parent halfway through. HopIn
 * ties the pet to the bone after the flight and HopOut unties it before, so the bone and the
 * flight do not both move it.
 */
#include "game/activities/care/hop.h"

#include "engine/skeleton/skeletonanimation.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"

namespace game {

namespace {

constexpr const char* kPlace = "placeholder";

// Upright, and facing as it does.
void Fly(PetBehaviour& pet, engine::Vec3 target, float seconds) {
    pet.Movement().SimulateMovementInFixedDuration(seconds, target, true, engine::Vec3(0));
}

}  // namespace

engine::Routine HopIn(engine::Ref<PetBehaviour> pet, engine::Ref<engine::GameObject> inside,
                      engine::Ref<engine::SkeletonAnimation> object, float seconds) {
    // The bone's place is read once, at take-off.
    Fly(*pet, object->BonePosition(object->FindBone(kPlace)), seconds);
    // A leap of 0.28 seconds changes the parent after 0.14.
    co_await engine::Seconds(seconds / 2);
    pet->SetParent(*inside);
    co_await engine::Seconds(seconds / 2);
    pet->EnableBoneFollower(*object, kPlace);
}

engine::Routine HopOut(engine::Ref<PetBehaviour> pet, engine::Vec3 landing, float seconds) {
    pet->DisableBoneFollower();
    Fly(*pet, landing, seconds);
    co_await engine::Seconds(seconds / 2);
    pet->ResetParent();
    co_await engine::Seconds(seconds / 2);
}

}  // namespace game
