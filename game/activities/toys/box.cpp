#include "game/activities/toys/box.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/activities/toys/jumptoy.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/room/navmeshcontroller.h"

namespace game {

namespace {

// Seconds from the start of a jump in, and from the leap out, until the cat is no longer in front of or inside the box.
constexpr float kBehindTheFront = 0.165f, kOutside = 0.22f;

}  // namespace

void BoxController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> cat = &pet;
    const engine::Vec3 place = object().Position();
    Lock();
    pet.DisableUiModule();
    pet.DisableObstacle();
    pet.SetRotationToLookAt(place);
    cameFromLeft = pet.object().Position().x < place.x;
    setParent = engine::tween::Call(this, kBehindTheFront, [this, cat] { cat->SetParent(*parent); });
    pet.Animations().AddEventHandleCallback(this, [this, cat](const std::string& event) { HandleEvent(*cat, event); });
    StartJump(cameFromLeft ? "jumpInLeft" : "jumpInRight", Await::JumpIn);
    pet.Animations().SetAnimation(pet.Names().toys.cats.box.jumpIn, 0).SetOnComplete(this, [this, cat] {
        if (!IsUsedBy(*cat)) return;
        const int drawn = engine::Random::Range(1, 3);
        animationsController->SetAnimation("inside" + std::to_string(drawn), 0);
        cat->Animations()
            .SetAnimation(cat->Names().toys.cats.box.GetByIndex(drawn - 1), 0)
            .SetOnComplete(this, [this, cat] { JumpOut(cat); });
    });
}

void BoxController::JumpOut(engine::Ref<PetBehaviour> cat) {
    if (!IsUsedBy(*cat)) return;
    StartJump("jumpOut", Await::JumpOut);
    animationsController->SetOnComplete(this, [this] { Shut(); });
    cat->Animations().SetAnimation(cat->Names().toys.cats.box.jumpOut, 0).SetOnComplete(this, [this, cat] {
        cat->Animations().RemoveEventHandleCallback(this);
        Finish(cat);
    });
}

void BoxController::Shut() {
    animationsController->SetAnimation("close", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("closed", 0).SetLoop(true);
    });
}

// --- the leaps -----------------------------------------------------------------------------------------------------

void BoxController::StartJump(const std::string& boxAnimation, Await event) {
    awaited = event;
    jump = boxAnimation;
    jumpStartTime = engine::Time::Now();
    animationsController->SetAnimation(boxAnimation, 0, event == Await::JumpIn);
}

void BoxController::HandleEvent(PetBehaviour& cat, const std::string& event) {
    const Await expected = awaited;
    if (event != (expected == Await::Flip ? "flip" : "jump")) return;
    awaited = Await::Nothing;
    if (expected == Await::JumpIn) {
        if (cameFromLeft) awaited = Await::Flip;
        Fly(cat, (cameFromLeft ? enterPositionLeft : enterPositionRight)->Position());
    } else if (expected == Await::Flip) {
        cat.SetRotation(Facing::Left);  // out of sight: all cats play and leave the same way
        cat.object().SetPosition(enterPositionRight->Position());
    } else if (expected == Await::JumpOut) {
        engine::Ref<PetBehaviour> leaves = &cat;
        const engine::Vec3 landing = FindLandingPlace(*exitPosition);
        cat.SetRotationToLookAt(landing);
        Fly(cat, landing);
        setParent = engine::tween::Call(this, kOutside, [leaves] { leaves->ResetParent(); });
    }
}

// Lasts as long as the box's own jump does from now on.
void BoxController::Fly(PetBehaviour& cat, engine::Vec3 target) {
    engine::Ref<PetBehaviour> flies = &cat;
    const engine::Vec3 start = cat.object().Position();
    const double elapsed = engine::Time::Now() - jumpStartTime;
    const float seconds = animationsController->GetAnimationDuration(jump) - static_cast<float>(elapsed);
    flight = engine::tween::Value(this, 0.f, 1.f, seconds, [this, flies, start, target](float share) {
        const engine::Vec3 place = engine::Lerp(start, target, engine::Clamp01(share));
        flies->object().SetPosition({place.x, placeholder->Position().y, place.z});
    });
}

// --- a visit that ends early -----------------------------------------------------------------------------------------

void BoxController::Clear() {
    awaited = Await::Nothing;
    setParent.Cancel();
    flight.Cancel();
    animationsController->Unsubscribe();
    if (assignedPet) assignedPet->Animations().RemoveEventHandleCallback(this);
    Unlock();
}

void BoxController::ResetObjectMidAction(PetBehaviour&) {
    Clear();
    animationsController->SetAnimation("jumpOut", 0).SetOnComplete(this, [this] { Shut(); });
}

void BoxController::ResetObject() {
    Clear();
    if (!animationsController->IsAnimationPlaying(0, "closed"))
        animationsController->SetAnimation("closed", 0).SetLoop(true);
}

void BoxController::Disabled() {
    if (assignedPet) assignedPet->Animations().RemoveEventHandleCallback(this);
}

void BoxController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("placeholder", placeholder);
    f("exitPosition", exitPosition);
    f("enterPositionRight", enterPositionRight);
    f("enterPositionLeft", enterPositionLeft);
}

}  // namespace game
