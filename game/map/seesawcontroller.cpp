/*
 * Runs a ride for two pets, one on each duck. Pets are assigned to a duck or put there by the
 * player, and ExecuteActionSequence marks their arrival and starts the Ride routine if it isn't
 * running. Ride lets TakeTurns call them up one at a time until the time is up or both are gone,
 * then sends them home. A pet can be taken away during a wait, which empties its duck, so the
 * routines look again after waiting. The ducks' flags and currentActionTime are the state they
 * share.
 */
#include "game/map/seesawcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr const char *IDLE_ANIMATION = "idle", *SEESAW_ANIMATION = "seesaw1";
// Beginnings of names: the side, and for the jumps also "Top" or "Bottom", are added when they are
// played.
const std::string SEESAW_IN_ANIMATION = "jumpIn", SEESAW_OUT_ANIMATION = "jumpOut",
                  SEESAW_SOLO_ANIMATION = "seesawSolo";
constexpr const char *PET_SEESAW_ANIMATION = "adult00mapSeesaw", *PET_SEESAW_SOLO_ANIMATION = "adult00mapSeesawSolo",
                     *PET_SEESAW_START_ANIMATION = "adult00mapSeesawJumpStart",
                     *PET_SEESAW_JUMP_ANIMATION = "adult00mapSeesawJump",
                     *PET_SEESAW_END_ANIMATION = "adult00mapSeesawJumpEnd";
const std::string PET_JUMP_IN_ANIMATION = "adult00mapSeesawJumpIn";

}  // namespace

void SeesawController::Started() {
    shadow->SetActive(true);
}

bool SeesawController::SeesawDuck::IsBeingPutOn() const {
    return pet && pet->GetCurrentState() == PetState::SnappingToAction;
}

void SeesawController::SeesawDuck::Empty() {
    // A jump may still have its delayed change of parent ahead; without the cancel, a pet that has
    // left would be tied to the seat.
    seating.Cancel();
    pet = nullptr;
    atEnterPosition = jumpsOn = inDuck = isDone = false;
}

// --- who comes -------------------------------------------------------------------------------------------------------

bool SeesawController::CanPetBeAssigned() {
    return !duckL.pet || !duckR.pet;
}
bool SeesawController::CanPetBeSnappedOn() {
    return duckL.CanBeTaken() || duckR.CanBeTaken();
}

bool SeesawController::IsLeftCloser(const PetBehaviour& pet) const {
    const Vec3 position = pet.object().Position();
    return engine::Distance(position, duckL.enterTransform->Position()) <
           engine::Distance(position, duckR.enterTransform->Position());
}

// Needs a free duck, which CanPetBeAssigned() tells. The left one is given if it is free and
// closer, or if the right one is taken; otherwise it is the right one.
SeesawController::SeesawDuck& SeesawController::GetCloserSeesawDuckOnAssign(const PetBehaviour& pet) {
    if (!duckL.pet && IsLeftCloser(pet)) return duckL;
    return duckR.pet ? duckL : duckR;
}

// A pet that already has a duck gets the same one again, even if the other is closer, so repeated
// questions about its start position agree. Otherwise the closer duck is preferred if it can be
// taken, then the other, and the left one if neither can.
SeesawController::SeesawDuck& SeesawController::GetCloserSeesawDuckOnSnap(const PetBehaviour& pet) {
    if (duckL.pet.Get() == &pet) return duckL;
    if (duckL.CanBeTaken() && IsLeftCloser(pet) && duckR.pet.Get() != &pet) return duckL;
    return duckR.pet.Get() == &pet || duckR.CanBeTaken() ? duckR : duckL;
}

void SeesawController::AssignPetToAction(PetBehaviour& pet) {
    SeesawDuck& duck = GetCloserSeesawDuckOnAssign(pet);
    // Entered before the search for a playmate, which must see this duck as taken.
    duck.pet = &pet;
    pet.Movement().WalkToTarget(duck.enterTransform->Position());
    TryAssigningCompanion(pet);
}

void SeesawController::OnSnapPetToAction(PetBehaviour& pet) {
    SeesawDuck& duck = GetCloserSeesawDuckOnSnap(pet);
    // The player's choice goes first: a pet that holds the duck is sent off, which empties it,
    // before the new one is entered.
    if (duck.pet && duck.pet.Get() != &pet) CancelPetGoingToAction(duck.pet.Get());
    duck.pet = &pet;
    TryAssigningCompanion(pet);
}

void SeesawController::TryAssigningCompanion(PetBehaviour& pet) {
    // Ends the search once both ducks have a pet. A playmate may also not be found, and then the
    // pet rides alone.
    if (!CanPetBeAssigned()) return;
    if (PetBehaviour* playmate = pet.FindPetToInteractWith()) playmate->SetWalkToAction(*this);
}

Vec3 SeesawController::GetActionStartPosition(PetBehaviour& pet) {
    return GetCloserSeesawDuckOnSnap(pet).enterTransform->Position();
}

// A second pet finds the ride running and just sets its mark, which TakeTurns sees as soon as
// nobody is jumping.
void SeesawController::ExecuteActionSequence(PetBehaviour& pet) {
    for (SeesawDuck* duck : {&duckL, &duckR})
        if (duck->pet.Get() == &pet) duck->atEnterPosition = true;
    if (!ride.IsRunning()) ride.Start(*this, Ride());
}

// --- the ride --------------------------------------------------------------------------------------------------------

// From the first pet that arrives until nobody is left. When the time is up, all go home but those whom the player puts
// there just now: they begin the next round.
engine::Routine SeesawController::Ride() {
    // Stays off for the whole ride; ResetObject switches it on again.
    clickHandler->SetActive(false);
    do {
        currentActionTime = seesawActionTimer;
        co_await TakeTurns();
        soloAnimation.Cancel();
        if (currentActionTime > 0) break;  // all were lifted off
        // The leavers are fixed here, before the jumps off, so a pet that is being put on at this
        // moment isn't sent away with them.
        for (SeesawDuck* duck : {&duckL, &duckR}) duck->isDone = duck->pet && !duck->IsBeingPutOn();
        while (duckL.isDone || duckR.isDone) {
            SeesawDuck& next = duckL.isDone ? duckL : duckR;
            // A pet that holds a duck but hasn't sat down goes home without a jump.
            if (next.inDuck) co_await JumpOff(next);
            // Asked again because the pet may have been taken away during its jump, and emptying
            // the duck has then cleared isDone.
            if (next.isDone) SendHome(next);
        }
    } while (duckL.IsWaiting() || duckR.IsWaiting());
    ResetObject();
}

// Who arrives is taken as soon as nobody is jumping.
engine::Routine SeesawController::TakeTurns() {
    // The time runs down in the frames without a jump. If both wait, the left pet jumps first and
    // the right one in the next round of the loop.
    while (currentActionTime > 0 && (duckL.IsOccupied() || duckR.IsOccupied())) {
        SeesawDuck& next = duckL.IsWaiting() ? duckL : duckR;
        if (next.IsWaiting()) {
            // Covers the jump, in which atEnterPosition is already cleared and inDuck not yet set.
            // It is cleared here after the await, so the early returns of JumpOn need not do it.
            next.jumpsOn = true;
            co_await JumpOn(next);
            next.jumpsOn = false;
            Settle();
        } else {
            co_await engine::NextFrame();
            currentActionTime -= engine::Time::Delta();
        }
    }
}

void SeesawController::SendHome(SeesawDuck& duck) {
    // Kept aside because Empty() clears duck.pet. The duck is free before the pet hears of the
    // end, and a pet that has meanwhile gone over to another action isn't told at all.
    const engine::Ref pet = duck.pet;
    duck.Empty();
    if (pet && pet->GetCurrentActionController() == this) pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

// Takes the pet from the ground to its seat in stages and gives up after a stage that Played
// reports as broken off. The height is "Top" if the other duck already carries a pet, and "Bottom"
// if not.
engine::Routine SeesawController::JumpOn(SeesawDuck& duck) {
    const engine::Ref pet = duck.pet;
    const std::string height = Other(duck).inDuck ? "Top" : "Bottom";
    soloAnimation.Cancel();
    duck.atEnterPosition = false;
    pet->SetRotation(IsLeft(duck) ? Facing::Right : Facing::Left);
    FollowSeat(duck, height);
    bool stays = co_await Played(pet, PET_SEESAW_START_ANIMATION);
    if (!stays) co_return;
    const float duration = pet->Animations().GetAnimationDuration(PET_SEESAW_JUMP_ANIMATION);
    pet->Movement().SimulateMovementInFixedDuration(duration, *duck.placeHolder, true);
    stays = co_await Played(pet, PET_SEESAW_JUMP_ANIMATION);
    if (!stays) co_return;
    // Set on landing and not before: a pet that is lifted off in mid-air then counts as not having
    // sat, and the seesaw needs no jump out.
    duck.inDuck = true;
    pet->Animations().SetAnimation(PET_SEESAW_END_ANIMATION, 0);
    animationController->SetAnimation(SEESAW_IN_ANIMATION + SideOf(duck) + height, 0);
    // Each landing starts the time afresh. TakeTurns doesn't count during a jump, so the swing is
    // taken off in advance: of 20 seconds with a swing of 1.5, 18.5 remain. The animation must be
    // set first, as its length is asked here.
    currentActionTime = seesawActionTimer - animationController->GetCurrentAnimationDuration();  // this swing counts
    co_await Played(animationController);
    // The pet may have left, or another may have taken the duck, during the swing.
    if (duck.pet == pet) pet->Animations().SetAnimation(PET_SEESAW_ANIMATION, 0).SetLoop(true);
}

// Half way through the jump the pet begins to move with the duck.
void SeesawController::FollowSeat(SeesawDuck& duck, const std::string& height) {
    const float duration = duck.pet->Animations().GetAnimationDuration(PET_JUMP_IN_ANIMATION + height);
    // For a jump of 2 seconds the parent changes after 0.9. The handle is kept in the duck so that
    // Empty() can cancel it.
    duck.seating = engine::tween::Call(this, duration * 0.45f, [pet = duck.pet, seat = duck.placeHolder] {
        if (pet) pet->SetParent(*seat);
    });
}

void SeesawController::Settle() {
    // Two riders swing together in a loop; a single one waits for its solo; with nobody aboard
    // nothing is changed.
    if (duckL.inDuck && duckR.inDuck)
        animationController->SetAnimation(SEESAW_ANIMATION, 0).SetLoop(true);
    else if (duckL.inDuck || duckR.inDuck)
        PlaySoloAnimation(duckL.inDuck ? duckL : duckR);
}

void SeesawController::PlaySoloAnimation(SeesawDuck& duck) {
    soloAnimation.Cancel();
    // The duck can be captured by reference because it is a member of the controller, but its pet
    // may have left before the delay is over and is tested when the call comes.
    soloAnimation = engine::tween::Call(this, soloAnimationDelay, [this, &duck] {
        if (!duck.pet) return;
        animationController->SetAnimation(SEESAW_SOLO_ANIMATION + SideOf(duck), 0);
        duck.pet->Animations().SetAnimation(PET_SEESAW_SOLO_ANIMATION, 0).SetOnComplete(this, [&duck] {
            // The solo plays once, then the pet goes back to its riding loop, if it is still
            // there.
            if (duck.pet) duck.pet->Animations().SetAnimation(PET_SEESAW_ANIMATION, 0).SetLoop(true);
        });
    });
}

// Plays the seesaw's movement and the pet's jump together. It doesn't empty the duck: Ride does
// that through SendHome, provided the pet is still marked as done.
engine::Routine SeesawController::JumpOff(SeesawDuck& duck) {
    const engine::Ref pet = duck.pet;
    if (!pet) co_return;
    const bool isHigh = IsLeft(duck) && !duckR.atEnterPosition;
    const Vec3 landing = FindLandingPlace(*duck.enterTransform);
    pet->SetRotation(IsLeft(duck) ? Facing::Left : Facing::Right);
    animationController->SetAnimation(SEESAW_OUT_ANIMATION + SideOf(duck) + (isHigh ? "Top" : "Bottom"), 0);
    // If the pet is taken away in the start or the jump, the remaining stages are skipped.
    bool stays = co_await Played(pet, PET_SEESAW_START_ANIMATION);
    if (stays) {
        const float duration = pet->Animations().GetAnimationDuration(PET_SEESAW_JUMP_ANIMATION);
        pet->Movement().SimulateMovementInFixedDuration(duration, landing, true, Vec3(0));
        stays = co_await Played(pet, PET_SEESAW_JUMP_ANIMATION);
    }
    if (stays) co_await Played(pet, PET_SEESAW_END_ANIMATION);
}

// --- who leaves before the end ---------------------------------------------------------------------------------------

void SeesawController::CancelPetGoingToAction(PetBehaviour* pet) {
    for (SeesawDuck* duck : {&duckL, &duckR}) {
        const engine::Ref going = duck->pet;
        // Null stands for both ducks; otherwise just the duck of the given pet is cleared.
        if (!going || (pet && going.Get() != pet)) continue;
        // Emptied before the pet is told, so that a reset coming back for this pet finds no duck
        // that holds it.
        duck->Empty();
        if (going->GetCurrentActionController() == this) going->CancelActionSequence();
    }
}

void SeesawController::ResetActionController(PetBehaviour& pet) {
    ResetObjectMidAction(pet);
}
void SeesawController::ResetActionControllerMidAction(PetBehaviour& pet) {
    ResetObjectMidAction(pet);
}

// The other one stays, and the ride goes on: whoever waits is called up next.
void SeesawController::ResetObjectMidAction(PetBehaviour& pet) {
    for (SeesawDuck* duck : {&duckL, &duckR}) {
        if (duck->pet.Get() != &pet) continue;
        // Read before Empty() clears it. A pet that was still on its way leaves the seesaw's
        // animation untouched.
        const bool sat = duck->inDuck;
        duck->Empty();
        if (!sat) continue;
        soloAnimation.Cancel();
        // With nobody on the other duck there is no rider left to animate; TakeTurns goes on with
        // whoever waits, or Ride ends and puts the seesaw back to idle.
        if (!Other(*duck).inDuck) continue;
        const bool isHigh = !IsLeft(*duck) && !duckR.atEnterPosition;
        animationController->SetAnimation(SEESAW_OUT_ANIMATION + SideOf(*duck) + (isHigh ? "Top" : "Bottom"), 0);
        // The remaining rider is alone now, so its solo is planned anew after the usual delay.
        PlaySoloAnimation(Other(*duck));
    }
}

void SeesawController::ResetObject() {
    animationController->SetAnimation(IDLE_ANIMATION, 0).SetLoop(true);
    clickHandler->SetActive(true);
}

// --- authored values -------------------------------------------------------------------------------------------------

void SeesawController::SeesawDuck::Fields(engine::FieldList& f) {
    // Just the two places are authored; the pet and the flags belong to the running ride.
    f("enterTransform", enterTransform);
    f("placeHolder", placeHolder);
}

void SeesawController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationController", animationController);
    f("duckL", duckL);
    f("duckR", duckR);
    f("seesawActionTimer", seesawActionTimer);
    f("soloAnimationDelay", soloAnimationDelay);
    f("shadow", shadow);
    f("clickHandler", clickHandler);
}

}  // namespace game
