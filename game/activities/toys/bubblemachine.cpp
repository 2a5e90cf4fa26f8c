/*
 * Blows bubbles for a tap or for a cat, and lets the cat either play or ask for a tap first.
 * actionState holds what the assigned cat came for; it is drawn on assignment, and a snap or a tap
 * can turn it into play. Ask and Play are routines run in the same visit, so a tap on an asking
 * cat puts Play in the place of Ask. isSpawningBubbles is true from StartSpawningBubbles to
 * StopSpawningBubbles and keeps further taps out meanwhile. The bubbles themselves come from
 * "shoot" events of the machine's animation.
 */
#include "game/activities/toys/bubblemachine.h"

#include <limits>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "game/activities/nearestpet.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decoritem.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

namespace {

// Separate tracks let the machine blow, turn and show the pressed button independently of one
// another.
constexpr int kBlowTrack = 0, kTurnTrack = 1, kButtonTrack = 3;
constexpr int kAskingPlays = 4;

void Refuse(RoomPetBehaviour& cat) {
    engine::Ref<RoomPetBehaviour> pet = &cat;
    cat.Mood().SetEmotion(true);
    cat.Animations().SetAnimation(cat.Names().sadEmotions.refuseAction, 0).SetOnComplete(&cat, [pet] {
        // The cat may have been given something else to do during the refusal; forcing it to idle
        // would break that off.
        if (pet->GetCurrentState() == PetState::Idling) pet->SetToIdle(true);
    });
}

}  // namespace

void BubbleMachineController::Created() {
    Toy::Created();
    // Registered once for the machine's lifetime; how many bubbles a blow gives depends on the
    // events in its animation.
    animationsController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "shoot") Shoot();
    });
}

void BubbleMachineController::Enabled() {
    taps = objectDragController->onClick.Add(this, [this] { OnShootButtonClicked(); });
}

void BubbleMachineController::Disabled() {
    if (objectDragController) objectDragController->onClick.Remove(taps);
}

// --- who comes, and what for ---------------------------------------------------------------------------------------

void BubbleMachineController::AssignPetToAction(PetBehaviour& pet) {
    Toy::AssignPetToAction(pet);
    // The draw decides between asking and playing. It is stored here and read when the cat
    // arrives, in ExecuteActionSequence.
    actionState = engine::Random::Range(0, 2) == 0 ? PetState::AskingBubbleMachine : PetState::BubbleMachine;
}

void BubbleMachineController::OnSnapPetToAction(PetBehaviour&) {
    // Overrules the draw: a cat put on the machine plays without asking.
    actionState = PetState::BubbleMachine;
}

// A press may be the tap that a cat asks for. It goes only when the machine is carried away.
bool BubbleMachineController::IsAsked() const {
    return assignedPet && assignedPet->GetCurrentState() == PetState::AskingBubbleMachine;
}

void BubbleMachineController::Update() {
    // Passes the cat itself, because a call with null is turned away while a cat asks.
    if (IsHeld() && IsAsked()) CancelPetGoingToAction(assignedPet.Get());
}

void BubbleMachineController::CancelPetGoingToAction(PetBehaviour* pet) {
    // A null pet means no cat in particular, and that must not send away one that waits for the
    // tap.
    if (!pet && IsAsked()) return;
    Toy::CancelPetGoingToAction(pet);
    StopSpawningBubbles();
}

void BubbleMachineController::ExecuteActionSequence(PetBehaviour& pet) {
    if (actionState == PetState::BubbleMachine) {
        visit.Start(*this, Play(&pet));
        return;
    }
    // Set before the routine starts, as IsAsked goes by this state and not by actionState.
    pet.SetOnlyState(PetState::AskingBubbleMachine);
    visit.Start(*this, Ask(&pet));
}

// --- play ----------------------------------------------------------------------------------------------------------

engine::Routine BubbleMachineController::Ask(engine::Ref<PetBehaviour> cat) {
    cat->SetRotationToLookAt(object().Position());
    // The cat waits for the tap through four plays of this animation, then leaves without having
    // played.
    for (int i = 0; i < kAskingPlays; ++i) co_await Played(cat, cat->Names().toys.cats.bubbleMachine.bubbleIdle);
    Finish(cat, false);
}

engine::Routine BubbleMachineController::Play(engine::Ref<PetBehaviour> cat) {
    const auto names = cat->Names().toys.cats.bubbleMachine;
    const int drawn = names.GetRandomIndex();
    const std::string leap = names.GetByIndex(drawn);
    Begin(*cat);
    cat->SetRotationToLookAt(object().Position());
    StartSpawningBubbles(true);
    co_await Played(cat, names.bubbleIdle);
    StopSpawningBubbles();
    // The index counts from 0 and the animations from 1: a drawn 2 gives "direction3", the turn
    // that belongs to the cat's leap.
    animationsController->SetAnimation("direction" + std::to_string(drawn + 1), kTurnTrack, true).PlaySound(false);
    // Started just before the leap and given its full length, so that cat and bone move together.
    FollowBone(cat, cat->Animations().GetAnimationDuration(leap));
    co_await Played(cat, leap);
    FinishSequence();
    Finish(cat);
}

void BubbleMachineController::FollowBone(engine::Ref<PetBehaviour> cat, float seconds) {
    // Keeps the distance the cat has at the start, so it doesn't snap onto the bone. With the cat
    // at x = 3 and the bone at 2, a bone moving to 2.5 takes the cat to 3.5.
    const engine::Vec3 offset = cat->object().Position() - placeholderBone->Position();
    // The value of the tween is ignored; it serves only to run the step for the given time.
    follow = engine::tween::Value(this, 0.f, 1.f, seconds, [this, cat, offset](float) {
        const engine::Vec3 place = placeholderBone->Position() + offset;
        // Depth stays the cat's own, so the bone moves it only sideways and up or down.
        cat->object().SetPosition({place.x, place.y, cat->object().Position().z});
    });
}

// --- the button ----------------------------------------------------------------------------------------------------

void BubbleMachineController::OnShootButtonClicked() {
    if (isSpawningBubbles) return;
    animationsController->SetAnimation("button", kButtonTrack);
    // A cat that has arrived stays. If it was asking it now plays; if it is already in its leap,
    // the bubbles blow on until FinishSequence ends them.
    if (assignedPet && assignedPet->GetCurrentState() != PetState::WalkingToAction) {
        if (actionState == PetState::AskingBubbleMachine) {
            actionState = PetState::BubbleMachine;
            assignedPet->SetOnlyState(PetState::BubbleMachine);
            visit.Start(*this, Play(assignedPet));
        }
        StartSpawningBubbles(true);
        return;
    }
    // A cat still on its way is let go first. This also stops the bubbles, so it has to come
    // before they start.
    if (assignedPet) CancelPetGoingToAction(assignedPet.Get());
    CallNearestCat();
    // With a cat on its way the blowing loops until something stops it; without one it runs
    // through once and ends by itself.
    StartSpawningBubbles(bool(assignedPet));
}

void BubbleMachineController::CallNearestCat() {
    RoomPetBehaviour* nearest = FindNearestPet(object().Position(), [](RoomPetBehaviour& cat) {
        if (!cat.IsState({PetState::Idling, PetState::Walking, PetState::AskingBubbleMachine})) return false;
        if (!cat.Needs().GetCurrentNeed()) return true;
        // The filter has a side effect: an idle cat with a need shows its refusal when it is
        // looked at, even if another cat is then chosen. Walking and asking cats with a need are
        // passed over silently.
        if (cat.GetCurrentState() == PetState::Idling) Refuse(cat);
        return false;
    });
    if (!nearest) return;
    nearest->SetWalkToAction(*this);
    // Set after the walk is ordered, so that a draw in AssignPetToAction can't turn a called cat
    // into an asking one.
    actionState = PetState::BubbleMachine;
}

// --- bubbles -------------------------------------------------------------------------------------------------------

void BubbleMachineController::Shoot() {
    if (bubbleParticlesList.empty()) return;
    const auto& bubbles = engine::Random::Any(ItemsOf(bubbleParticlesList, ThemeOf(decorItem)));
    bubbles->Instantiate(bubbleSpawnTransform->Position(), engine::Vec3(0), &object());
    PlaySound("SN-bubble-machine-shoot");
}

void BubbleMachineController::StartSpawningBubbles(bool loop) {
    isSpawningBubbles = true;
    animationsController->SetAnimation("shootCat", kBlowTrack).SetLoop(loop);
    // Belongs to the animation set just above. A looping one gets no such end and needs a call to
    // StopSpawningBubbles.
    if (!loop) animationsController->SetOnComplete(this, [this] { StopSpawningBubbles(); });
}

void BubbleMachineController::StopSpawningBubbles() {
    animationsController->SetAnimation("idleCat", kBlowTrack).SetLoop(true);
    // Lets go of the pressed button, which is otherwise left on its track after a tap.
    animationsController->StopAnimationOnTrack(kButtonTrack);
    isSpawningBubbles = false;
}

void BubbleMachineController::TryToFinishSequence() {
    // With a cat assigned, even one still walking, the bubbles go on.
    if (!assignedPet && isSpawningBubbles) StopSpawningBubbles();
}

void BubbleMachineController::FinishSequence() {
    animationsController->StopAnimationOnTrack(kTurnTrack);
    // Comes before StopSpawningBubbles, which starts the idle animation again on top of the
    // restored pose.
    animationsController->SetToSetupPose();
    StopSpawningBubbles();
}

void BubbleMachineController::ResetObject() {
    // Stopped first, or the bone would go on moving a cat that has left the visit.
    follow.Cancel();
    FinishSequence();
    Unlock();
}

void BubbleMachineController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("bubbleSpawnTransform", bubbleSpawnTransform);
    f("placeholderBone", placeholderBone);
    f("decorItem", decorItem);
    f("bubbleParticlesList", bubbleParticlesList);
}

}  // namespace game
