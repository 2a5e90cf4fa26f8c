/*
 * Runs the rope through two places, each holding a pet, its progress flags and a routine slot. A
 * pet is entered in a place when it is assigned or snapped on; ExecuteActionSequence marks it as
 * arrived and starts Visit, which has it bite the rope and then wait, play alone or run the
 * contest for both. The two routines meet through the flags: each looks at the opposite place once
 * its own bite is done. ResetObject empties both places through Free, and Leave handles a pet
 * whose action is already ending.
 */
#include "game/activities/toys/tugrope.h"

#include <cmath>
#include <utility>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/shell/activebranch.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/customshadow.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/scenedraginfo.h"

namespace game {

using engine::Ref;
using engine::Vec3;

namespace {

constexpr const char* STRETCH_SOUND_NAME = "SN-dog-rope-stretch";
// Win and lose animations are numbered from 1 to this count, and each number needs both.
constexpr int TUG_ANIMATIONS_COUNT = 11;
constexpr float TUG_SEQUENCE_BOUNDS_PADDING = 1;
constexpr float kShadowFade = 0.1f;   // seconds
constexpr Vec3 kFolded(0.36f, 2, 1);  // of its touch area, which is as long as the rope

// Each end of the rope has its own track, so both can start or join at the same time.
int TrackOf(Facing side) {
    return side == Facing::Right ? 0 : 1;
}

Facing OtherSide(Facing side) {
    return side == Facing::Right ? Facing::Left : Facing::Right;
}

}  // namespace

void TugRopeController::Created() {
    Toy::Created();
    // The left place keeps its default. Tracks, animation names and the way a dog turns all follow
    // from this field.
    right.rotation = Facing::Right;
}

// --- who comes -------------------------------------------------------------------------------------------------------

bool TugRopeController::CanPetBeAssigned() {
    // Replaces the base check, since the rope takes two pets. A place counts as taken while its
    // dog is still on the way.
    return IsAvailable() && (!left.pet || !right.pet);
}

bool TugRopeController::CanPetBeSnappedOn() {
    // Only dogs that have arrived block a snap; one that is still walking can be displaced.
    return !IsShelved() && !(left.petInPosition && right.petInPosition);
}

TugRopeController::Place* TugRopeController::PlaceOf(const PetBehaviour& pet) {
    if (right.pet.Get() == &pet) return &right;
    return left.pet.Get() == &pet ? &left : nullptr;
}

TugRopeController::Place& TugRopeController::GetAvailablePosition(const PetBehaviour& pet) {
    // A pet that has a place gets the same one on every call. Otherwise right is filled first.
    // Left is returned even when both are taken, so a free place has to be checked for beforehand.
    if (Place* own = PlaceOf(pet)) return *own;
    return right.pet ? left : right;
}

TugRopeController::Place& TugRopeController::GetAvailablePositionOnSnap(const PetBehaviour& pet) {
    if (Place* own = PlaceOf(pet)) return *own;
    // Right is preferred unless a dog already stands there and left has none standing: with one
    // walking to the right and one standing at the left, the answer is right.
    return right.petInPosition && !left.petInPosition ? left : right;
}

void TugRopeController::AssignPetToAction(PetBehaviour& pet) {
    // Entered before a companion is looked for, so that the companion finds only the other place
    // free.
    GetAvailablePosition(pet).pet = &pet;
    pet.Movement().WalkToTarget(GetActionStartPosition(pet));
    TryAssigningCompanion(pet);
}

void TugRopeController::OnSnapPetToAction(PetBehaviour& pet) {
    Place& place = GetAvailablePositionOnSnap(pet);
    // The walking dog is sent off before its entry is overwritten, while PlaceOf can still find
    // it.
    if (place.pet && place.pet.Get() != &pet) CancelPetGoingToAction(place.pet.Get());
    place.pet = &pet;
    TryAssigningCompanion(pet);
}

void TugRopeController::TryAssigningCompanion(PetBehaviour& pet) {
    // Also ends the chain: if the playmate's own assignment leads back here, both places are taken
    // and nobody else is asked.
    if (!CanPetBeAssigned()) return;
    PetBehaviour* playmate = pet.FindPetToPlayWith(companionInteractionRadius);
    if (!playmate) return;
    playmate->SetWalkToAction(*this);
    isWaitingForCompanion = PlaceOf(*playmate) != nullptr;  // unless it does not want to
}

engine::Vec3 TugRopeController::GetActionStartPosition(PetBehaviour& pet) {
    const Place& place = GetAvailablePosition(pet);
    const float nearer = startPosOffsetByAge.At(static_cast<float>(pet.GetAge()));
    // The offset points towards the rope from either side: with a curve value of 0.5, a right
    // start at x = 3 becomes 2.5 and a left one at -3 becomes -2.5.
    return place.startPosTransform->Position() + engine::Vec3(&place == &right ? -nearer : nearer, 0, 0);
}

void TugRopeController::ExecuteActionSequence(PetBehaviour& pet) {
    Place* place = PlaceOf(pet);
    if (!place) return;
    Begin(pet);
    Unlock();  // the player may always take it away from them
    // Must follow Begin, which sets petRotation. The dog at the right end looks left, towards the
    // rope.
    pet.SetRotation(OtherSide(place->rotation));
    place->petInPosition = true;
    place->play.Start(*this, Visit(place));
}

// --- the play --------------------------------------------------------------------------------------------------------

engine::Routine TugRopeController::Visit(Place* place) {
    Place& other = Opposite(*place);
    if (other.petInPosition)
        co_await JoinRope(place);
    else
        co_await PickUpTheRope(place);
    place->isPetReadyToTug = true;
    // Whoever finishes its bite last finds the other one ready and runs the contest for both. If
    // the second dog joins while the first is still picking up and is done sooner, it waits and
    // the first runs it.
    if (other.isPetReadyToTug) {
        isWaitingForCompanion = false;
        // Ends the other dog's own routine, so that it can't start animations during the contest.
        other.play.Stop();
        co_await Tug();
        co_await React();
        // Stops this very routine by way of Free, so it has to stay the last step.
        ResetObject();
    } else if (other.pet && (isWaitingForCompanion || other.petInPosition)) {
        // This loop has no time limit. It ends when the other dog is ready, or through GoOn when
        // that dog is called off.
        place->pet->Animations().SetAnimation(place->pet->Names().toys.dogs.frisbee.toyFrisbeeWait, 0).SetLoop(true);
    } else {
        GoOn(*place);
    }
}

engine::Routine TugRopeController::PickUpTheRope(Place* place) {
    const Ref<PetBehaviour> pet = place->pet;
    Bite(*place);
    animationsController->SetAnimation("start" + ToString(place->rotation), TrackOf(place->rotation));
    co_await Played(pet, pet->Names().toys.dogs.tugRope.tugRopeStart);
}

engine::Routine TugRopeController::JoinRope(Place* place) {
    const Ref<PetBehaviour> pet = place->pet;
    Place& other = Opposite(*place);
    Bite(*place);
    animationsController->SetAnimation("join" + ToString(place->rotation), TrackOf(place->rotation));
    // A first dog that is ready breaks off its solo play and answers the join. One still picking
    // up is left to finish, and its Visit then finds this dog. Only the joining dog's animation is
    // waited for.
    if (other.isPetReadyToTug) {
        other.play.Stop();
        other.pet->Animations().SetAnimation(other.pet->Names().toys.dogs.tugRope.tugRopeJoinFirst, 0);
    }
    co_await Played(pet, pet->Names().toys.dogs.tugRope.tugRopeJoinSecond);
}

// At the event "bite" the end of the rope comes along with the mouth.
void TugRopeController::Bite(Place& place) {
    AnimationsController& animations = place.pet->Animations();
    // Drops a handler from an earlier bite, so that the event isn't handled twice.
    animations.RemoveEventHandleCallback(this);
    animations.AddEventHandleCallback(this, [this, &place](const std::string& event) {
        if (event != "bite" || !place.pet) return;
        if (shadow) shadow->FadeOut(kShadowFade);
        // The rope's end is moved into the pet's sorting group, tied to its "toy" bone, and the
        // rope's own bone is switched to be pulled there. LetGoOfRope undoes all three.
        place.ropeEndRenderer->object().SetParent(place.pet->GetSortingGroupTransform());
        place.ropeBoneFollower->Bind(&place.pet->Animations().GetSkeletonAnimation(), "toy");
        place.ropeBoneFollower->SetEnabled(true);
        place.skeletonUtilityBone->mode = engine::UtilityBone::Mode::Override;
    });
}

void TugRopeController::GoOn(Place& place) {
    isWaitingForCompanion = false;
    // A dog still picking up the rope needs no start here: its Visit goes on by itself and, with
    // the flag cleared, comes to play alone.
    if (place.isPetReadyToTug) place.play.Start(*this, PlayAlone(&place));
}

engine::Routine TugRopeController::PlayAlone(Place* place) {
    const Ref<PetBehaviour> pet = place->pet;
    const auto& names = pet->Names().toys.dogs.tugRope;
    // The order is shuffled at each start, but the count lives on until ResetObject. A dog left by
    // its partner after two of the four plays two more, possibly ones it has already done.
    engine::Random::Shuffle(animationsOrder);
    while (playedAnimationsCount < animationsOrder.size()) {
        const std::string number = std::to_string(animationsOrder[playedAnimationsCount++]);
        const std::string play = names.tugRopePlayAlone + number;
        animationsController->SetAnimation("play" + number, 0);
        co_await Played(pet, play);
    }
    // The end leaves the mouth before the drop, so the rope can fall by its own animation.
    LetGoOfRope(*place);
    animationsController->SetAnimation("drop", 0);
    co_await Played(pet, names.tugRopeDrop);
    ResetObject();
}

// --- two of them -----------------------------------------------------------------------------------------------------

engine::Routine TugRopeController::Tug() {
    // LetGoOfRope stops this sound by the same name and source.
    SoundsController::The().PlayOnce(STRETCH_SOUND_NAME, true, ropeAudioSource.Get());
    // The fraction is cut off: with the default range of 3 to 7, a draw of 5.8 makes 5 pulls.
    int pulls =
        static_cast<int>(std::floor(engine::Random::Range(tugAnimationsCountRange.x, tugAnimationsCountRange.y)));
    int index = engine::Random::Range(1, TUG_ANIMATIONS_COUNT + 1);
    // The edge is checked before each pull, the first included, so a rope that lies near it gets
    // none.
    for (; pulls > 0 && !IsNearTheEdge(); --pulls) {
        lastWinningSide = DrawWinner();
        const bool rightWins = lastWinningSide == Facing::Right;
        const Ref<PetBehaviour> winner = rightWins ? right.pet : left.pet, loser = rightWins ? left.pet : right.pet;
        const std::string number = std::to_string(index);
        winner->Animations().SetAnimation(winner->Names().toys.dogs.tugRope.tugRopeWin + number, 0);
        const std::string lose = loser->Names().toys.dogs.tugRope.tugRopeLose + number;
        // Removes what the left end still plays on track 1, so that only the shared tug on track 0
        // shows.
        animationsController->SetEmptyAnimation(1);
        animationsController->SetAnimation("tug1", 0).SetLoop(true);
        // The loser's animation sets the pace: the slide lasts as long as it does, and the next
        // pull waits for it.
        Slide(lastWinningSide, loser->Animations().GetAnimationDuration(lose));
        co_await Played(loser, lose);
        // Steps through the animations in a circle: 10, 11, then 11 % 11 + 1 = 1.
        index = index % TUG_ANIMATIONS_COUNT + 1;
    }
}

Facing TugRopeController::DrawWinner() const {
    // Right minus left, so a stronger right dog raises the chance of Right. With the default
    // curves, ages 60 and 20 give 0.6 - 0.2 = 0.4 and a chance of 0.82; equal ages give 0.5.
    const float difference = strengthByAge.At(static_cast<float>(right.pet->GetAge())) -
                             strengthByAge.At(static_cast<float>(left.pet->GetAge()));
    return engine::Random::Value() < winPercentageByStrengthDifference.At(difference) ? Facing::Right : Facing::Left;
}

bool TugRopeController::IsNearTheEdge() const {
    // Needs a drag controller, although Toy allows a toy without one. In a room from -10 to 10,
    // pulling stops at -9 and 9.
    const SceneDragInfoSO& room = objectDragController->GetDragInfoSO();
    const float x = object().Position().x;
    return x <= room.minX + TUG_SEQUENCE_BOUNDS_PADDING || x >= room.maxX - TUG_SEQUENCE_BOUNDS_PADDING;
}

void TugRopeController::Slide(Facing towards, float seconds) {
    // At 0.25 units per second, a pull of 2 seconds moves the rope by 0.5, to the left as a
    // negative way.
    const float way = tugDistance * seconds * (towards == Facing::Right ? 1.f : -1.f);
    // The old slide is cancelled before the new goal is measured, so two tweens never move the
    // rope at once.
    slide.Cancel();
    slide = engine::tween::MoveX(object(), object().Position().x + way, seconds);
}

engine::Routine TugRopeController::React() {
    const Ref<PetBehaviour> first = left.pet, second = right.pet;
    LetGoOfRope(left);
    LetGoOfRope(right);
    animationsController->SetAnimation("drop", 0);
    first->Animations().SetAnimation(first->Names().toys.dogs.tugRope.tugRopeDrop, 0);
    // Only the right dog's animations are waited for, here and below; the left dog's run beside
    // them.
    co_await Played(second, second->Names().toys.dogs.tugRope.tugRopeDrop);
    const bool rightWon = lastWinningSide == Facing::Right;
    const ReactionAnimations &ones = first->Names().reactionAnimations, &others = second->Names().reactionAnimations;
    first->Animations().SetAnimation(rightWon ? ones.reactionAngry : ones.reactionConfident, 0);
    const std::string reaction = rightWon ? others.reactionConfident : others.reactionAngry;
    co_await Played(second, reaction);
}

// --- the end ---------------------------------------------------------------------------------------------------------

void TugRopeController::LetGoOfRope(Place& place) {
    // The pet is already null when Leave comes here by way of Free, which is why Leave removes the
    // handler itself.
    if (place.pet) place.pet->Animations().RemoveEventHandleCallback(this);
    SoundsController::The().StopPlaying(STRETCH_SOUND_NAME, ropeAudioSource.Get());
    place.ropeEndRenderer->object().SetParent(parent.Get());
    place.ropeBoneFollower->SetEnabled(false);
    place.skeletonUtilityBone->mode = engine::UtilityBone::Mode::Follow;
    if (shadow) shadow->FadeIn(kShadowFade);
    place.isPetReadyToTug = false;
}

void TugRopeController::Free(Place& place) {
    // Comes before the pet is taken out of the place, since it needs the pet to remove the
    // handler.
    LetGoOfRope(place);
    place.play.Stop();
    // The place is emptied before the pet's action is ended. Should that call back into Leave,
    // PlaceOf finds nothing and it stops there.
    const Ref<PetBehaviour> pet = std::exchange(place.pet, nullptr);
    const bool wasThere = std::exchange(place.petInPosition, false);
    // A pet that has taken up another action is left alone. Otherwise one that had arrived
    // finishes, and one still walking is cancelled.
    if (!pet || pet->GetCurrentActionController() != this) return;
    if (wasThere)
        pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    else
        pet->CancelActionSequence();
}

void TugRopeController::CancelPetGoingToAction(PetBehaviour* pet) {
    if (!pet) {
        ResetObject();
        return;
    }
    if (Place* place = PlaceOf(*pet)) {
        Free(*place);
        // A dog that was waiting for this one now plays alone.
        GoOn(Opposite(*place));
    }
}

// The dog at the right end keeps the rope when the other one leaves; without it, it is over for both.
void TugRopeController::Leave(PetBehaviour& pet) {
    Place* place = PlaceOf(pet);
    if (!place) return;
    // This pet's action is already ending, so it is taken out first and Free won't end it again.
    place->pet = nullptr;
    pet.Animations().RemoveEventHandleCallback(this);
    if (place == &right || !right.isPetReadyToTug) {
        ResetObject();
        return;
    }
    slide.Cancel();
    // Stops the contest if it ran in the left slot. If it ran in the right one, GoOn puts the solo
    // play in its place.
    Free(left);
    animationsController->SetEmptyAnimation(1);
    GoOn(right);
}

void TugRopeController::ResetObject() {
    // Read before Free clears both flags; it decides below whether the rope must be placed again.
    const bool wasPlayedWith = left.petInPosition || right.petInPosition;
    isWaitingForCompanion = false;
    playedAnimationsCount = 0;
    slide.Cancel();
    Free(left);
    Free(right);
    animationsController->SetEmptyAnimation(1);
    // A folded rope keeps its folded look.
    if (!isRopeFolded) animationsController->SetAnimation("idle", 0).SetLoop(true);
    Unlock();
    if (wasPlayedWith && !IsHeld()) objectDragController->PlaceObject();  // it lies elsewhere now
}

// --- in the player's hand --------------------------------------------------------------------------------------------

void TugRopeController::SetRopeToShelf() {
    // Sets the flag and tests its old value in one step, so a repeated call doesn't restart the
    // animation.
    if (!std::exchange(isRopeFolded, true)) animationsController->SetAnimation("folded", 0).SetLoop(true);
    touchArea->SetLocalScale(kFolded);
}

void TugRopeController::RemoveRopeFromShelf() {
    if (isRopeFolded) OnRopePickUp();
}

void TugRopeController::OnRopePickUp() {
    isRopeFolded = false;
    touchArea->SetLocalScale(Vec3(1));
    animationsController->SetAnimation("drag", 0).SetLoop(true);
}

void TugRopeController::OnRopePlacementFinish() {
    // A folded rope keeps its animation, and so does one in the Decor branch that isn't held.
    if (isRopeFolded || (ActiveBranch::Is(Branch::Decor) && !IsHeld())) return;
    animationsController->SetAnimation("idle", 0).SetLoop(true);
}

// --- authored values -------------------------------------------------------------------------------------------------

void TugRopeController::TugRopePetPosition::Fields(engine::FieldList& f) {
    // Only the scene references are authored. Pet, flags and routine belong to the running visit,
    // and rotation is set in Created.
    f("startPosTransform", startPosTransform);
    f("ropeBoneFollower", ropeBoneFollower);
    f("skeletonUtilityBone", skeletonUtilityBone);
    f("ropeEndRenderer", ropeEndRenderer);
}

void TugRopeController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("leftPetPosition", left);
    f("rightPetPosition", right);
    f("shadow", shadow);
    f("touchArea", touchArea);
    f("companionInteractionRadius", companionInteractionRadius);
    f("tugAnimationsCountRange", tugAnimationsCountRange);
    f("tugDistance", tugDistance);
    f("startPosOffsetByAge", startPosOffsetByAge);
    f("strengthByAge", strengthByAge);
    f("winPercentageByStrengthDifference", winPercentageByStrengthDifference);
    f("ropeAudioSource", ropeAudioSource);
}

void TugRopeController::Operations(engine::OperationList& o) {
    // The strings stand apart from the method names: renaming a method doesn't rename its
    // operation.
    o("SetRopeToShelf", &TugRopeController::SetRopeToShelf);
    o("RemoveRopeFromShelf", &TugRopeController::RemoveRopeFromShelf);
    o("OnRopePickUp", &TugRopeController::OnRopePickUp);
    o("OnRopePlacementFinish", &TugRopeController::OnRopePlacementFinish);
}

}  // namespace game
