/*
 * Moves a pet onto a toy and off again in time with the toy's own clips. Derived toys call
 * Prepare, JumpIn, JumpOut and Land in that order, and ResetObject when a visit breaks off. The
 * length of the toy's clip sets both the flight time and the moment the pet changes parents.
 */
#include "game/activities/toys/jumptoy.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"

namespace game {

namespace {

// For a clip of 2 seconds the pet flies for 1.6 and changes parents after 0.8.
constexpr float kFlight = 0.8f, kInside = 0.4f;  // shares of the toy's animation: until the pet is there, and half way

}  // namespace

void JumpToy::Prepare(PetBehaviour& pet, engine::Vec3 target) {
    Lock();
    pet.DisableUiModule();
    pet.Movement().DisableObstacle();
    pet.SetRotationToLookAt(target);
}

void JumpToy::Fly(PetBehaviour& pet, const std::string& animation, engine::Vec3 target) {
    PlayFromStart(animation, *placeholder);
    const float seconds = animationsController->GetAnimationDuration(animation);
    pet.Movement().SimulateJumpAnimation(seconds, kFlight * seconds, *placeholder, target);
}

void JumpToy::JumpIn(PetBehaviour& pet, const std::string& animation, engine::Vec3 target) {
    engine::Ref<PetBehaviour> player = &pet;
    // Kept in a member so that ResetObject can cancel it. Otherwise a pet taken away in the first
    // part of the jump would still be put into the toy.
    delayedCall = engine::tween::Call(this, kInside * animationsController->GetAnimationDuration(animation),
                                      [this, player] { player->SetParent(*parent); });
    Fly(pet, animation, target);
}

void JumpToy::JumpOut(PetBehaviour& pet, const std::string& animation) {
    // Looked up once, so the pet turns to the very place it then flies to.
    const engine::Vec3 landing = FindLandingPlace(*jumpOutPos);
    pet.SetRotationToLookAt(landing);
    Fly(pet, animation, landing);
}

void JumpToy::Land(engine::Ref<PetBehaviour> pet) {
    // The pet may have gone or left the toy during the last clip, and then there is nothing to
    // finish.
    if (!pet || !IsUsedBy(*pet)) return;
    pet->Movement().CancelScriptedMoves();  // the bone goes back now
    Finish(pet);
}

void JumpToy::ResetObject() {
    delayedCall.Cancel();
    animationsController->Unsubscribe();
    animationsController->SetEmptyAnimation(0);
    animationsController->SetEmptyAnimation(1);
    Unlock();
}

void JumpToy::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("placeholder", placeholder);
    f("jumpOutPos", jumpOutPos);
}

}  // namespace game
