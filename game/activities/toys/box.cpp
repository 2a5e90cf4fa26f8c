/*
 * Leads a cat through one visit to the box: in, a random play inside, and out again. Visit is a
 * routine that waits for the cat's animations in turn, while JumpIn and JumpOut start the matching
 * animation of the box and listen for events in the cat's animation to time the movement.
 * Position, parent and drawing of the cat are thus driven by tweens and callbacks running beside
 * the routine. Clear stops these when a visit ends early, and its callers then bring the lid back
 * to closed.
 */
#include "game/activities/toys/box.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"

namespace game {

namespace {

// Seconds from the start of a jump in, and from the leap out, until the cat is no longer in front of or inside the box.
constexpr float kBehindTheFront = 0.165f, kOutside = 0.22f;

}  // namespace

void BoxController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Visit(&pet));
}

engine::Routine BoxController::Visit(engine::Ref<PetBehaviour> cat) {
    const auto names = cat->Names().toys.cats.box;
    const int drawn = engine::Random::Range(1, 3);
    // The cat's names count from 0 and the box's animations from 1: a drawn 2 takes the name at
    // index 1 and plays "inside2" on the box, so the two match.
    const std::string plays = names.GetByIndex(drawn - 1);
    // Called before the cat's animation begins, so that its handler is in place for the first
    // event.
    JumpIn(cat);
    co_await Played(cat, names.jumpIn);
    animationsController->SetAnimation("inside" + std::to_string(drawn), 0);
    co_await Played(cat, plays);
    JumpOut(cat);
    co_await Played(cat, names.jumpOut);
    cat->Animations().RemoveEventHandleCallback(this);
    Finish(cat);
}

void BoxController::JumpIn(engine::Ref<PetBehaviour> cat) {
    const engine::Vec3 place = object().Position();
    // Read before the cat moves; the handler below keeps using the side it came from.
    const bool fromLeft = cat->object().Position().x < place.x;
    Lock();
    cat->DisableUiModule();
    cat->Movement().DisableObstacle();
    cat->SetRotationToLookAt(place);
    setParent = engine::tween::Call(this, kBehindTheFront, [this, cat] { cat->SetParent(*parent); });
    // Must be running before "jump" arrives, since Fly takes its duration from what is left of
    // this animation.
    animationsController->SetAnimation(fromLeft ? "jumpInLeft" : "jumpInRight", 0, true);
    cat->Animations().AddEventHandleCallback(this, [this, cat, fromLeft](const std::string& event) {
        if (event == "jump") Fly(cat, (fromLeft ? enterPositionLeft : enterPositionRight)->Position());
        // A cat from the right already plays on that side, so only one from the left is moved
        // across.
        if (event != "flip" || !fromLeft) return;
        cat->SetRotation(Facing::Left);  // out of sight: all cats play and leave the same way
        cat->object().SetPosition(enterPositionRight->Position());
    });
}

void BoxController::JumpOut(engine::Ref<PetBehaviour> cat) {
    animationsController->SetAnimation("jumpOut", 0).SetOnComplete(this, [this] { Shut(); });
    // Both handlers answer to "jump". If the first stayed, leaping out would also send the cat to
    // the entrance.
    cat->Animations().RemoveEventHandleCallback(this);
    cat->Animations().AddEventHandleCallback(this, [this, cat](const std::string& event) {
        if (event != "jump") return;
        // Looked up at the moment of the leap, not when the visit starts.
        const engine::Vec3 landing = FindLandingPlace(*exitPosition);
        cat->SetRotationToLookAt(landing);
        Fly(cat, landing);
        setParent = engine::tween::Call(this, kOutside, [cat] { cat->ResetParent(); });
    });
}

// Until the box's own jump is over.
void BoxController::Fly(engine::Ref<PetBehaviour> cat, engine::Vec3 target) {
    const engine::Vec3 start = cat->object().Position();
    const float seconds = animationsController->GetCurrentAnimationTimeLeft();
    flight = engine::tween::Value(this, 0.f, 1.f, seconds, [this, cat, start, target](float share) {
        // Only x and z are interpolated: from x = 2 to x = 4, a share of 0.25 gives 2.5. The
        // height is read from the placeholder at each step, so the cat rises and sinks with the
        // bone.
        const engine::Vec3 place = engine::Lerp(start, target, engine::Clamp01(share));
        cat->object().SetPosition({place.x, placeholder->Position().y, place.z});
    });
}

void BoxController::Shut() {
    animationsController->SetAnimation("close", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("closed", 0).SetLoop(true);
    });
}

// --- a visit that ends early -----------------------------------------------------------------------------------------

void BoxController::Clear() {
    // setParent may hold either the pending attaching or the pending detaching, as both jumps use
    // the same tween.
    setParent.Cancel();
    flight.Cancel();
    animationsController->Unsubscribe();
    if (assignedPet) assignedPet->Animations().RemoveEventHandleCallback(this);
    Unlock();
}

void BoxController::ResetObjectMidAction(PetBehaviour&) {
    if (!visit.IsRunning()) return Unlock();  // it was still on its way
    Clear();
    // The cat is leaving without its leap, but the box still plays its opening and then closes
    // through Shut.
    animationsController->SetAnimation("jumpOut", 0).SetOnComplete(this, [this] { Shut(); });
}

void BoxController::ResetObject() {
    Clear();
    // A box already closed keeps its loop instead of starting it over.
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
