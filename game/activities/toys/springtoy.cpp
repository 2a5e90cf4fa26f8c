/*
 * Brings up to two pets together at one toy: the right place is for the player, the left for a
 * watcher. A pet is entered in a place when it sets out or is dropped, and ExecuteActionSequence
 * marks it as present. The play starts once the player is there and no playmate is still expected,
 * and runs as a routine in visit. ResetObject ends it for both, whether the plays are through or
 * the player has left.
 */
#include "game/activities/toys/springtoy.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

namespace {
constexpr const char* LEFT_PET_ANIMATION = "adult00toySpringToyLeft";
constexpr const char* RIGHT_PET_ANIMATION = "adult00toySpringToyRight";
constexpr const char* PLAY_ANIMATION = "springToy";
constexpr int BITE_ANIMATION_INDEX = 3;  // for grown teeth only
}  // namespace

// --- who comes -------------------------------------------------------------------------------------------------------

bool SpringToyController::CanPetBeAssigned() {
    // Counts pets on their way as well, whereas CanPetBeSnappedOn counts only those present. So a
    // dropped pet may take a place that another is still walking to.
    return IsAvailable() && (!leftPetPosition.pet || !rightPetPosition.pet);
}

bool SpringToyController::CanPetBeSnappedOn() {
    return IsAvailable() && !(leftPetPosition.petInPosition && rightPetPosition.petInPosition);
}

void SpringToyController::AssignPetToAction(PetBehaviour& pet) {
    // The right place is filled first, since nothing can start without a player.
    SpringToyPetPosition& position = rightPetPosition.pet ? leftPetPosition : rightPetPosition;
    position.pet = &pet;
    pet.Movement().WalkToTarget(position.startPosTransform->Position());
    LookForPlaymate(pet);
}

void SpringToyController::LookForPlaymate(PetBehaviour& pet) {
    // Also ends the chain: if the playmate's coming leads through AssignPetToAction back to here,
    // both places are taken and he looks for nobody.
    if (!CanPetBeAssigned()) return;
    PetBehaviour* playmate = pet.FindPetToPlayWith(companionInteractionRadius);
    if (!playmate) return;
    playmate->SetWalkToAction(*this);
    isCompanionAssigned = leftPetPosition.pet.Get() == playmate;  // unless it does not want to
}

// A pet that already has a place keeps it. Another gets the left one only when the player is
// present and the watcher is not; otherwise it gets the right one, even if someone is on his way
// there.
SpringToyController::SpringToyPetPosition& SpringToyController::PositionForSnapping(const PetBehaviour& pet) {
    for (SpringToyPetPosition* position : {&rightPetPosition, &leftPetPosition})
        if (position->pet.Get() == &pet) return *position;
    return rightPetPosition.petInPosition && !leftPetPosition.petInPosition ? leftPetPosition : rightPetPosition;
}

void SpringToyController::OnSnapPetToAction(PetBehaviour& pet) {
    SpringToyPetPosition& position = PositionForSnapping(pet);
    // The one on his way must go before the new pet is entered, because Leave clears the place,
    // and for the right place the whole toy.
    if (position.pet && position.pet.Get() != &pet) CancelPetGoingToAction(position.pet.Get());
    position.pet = &pet;
    LookForPlaymate(pet);
}

engine::Vec3 SpringToyController::GetActionStartPosition(PetBehaviour& pet) {
    SpringToyPetPosition& position = PositionForSnapping(pet);
    engine::Vec3 place = position.startPosTransform->Position();
    const float nearer = startPosOffsetByAge.At(static_cast<float>(pet.GetAge()));
    // Both move towards the middle: with an offset of 0.3, a right place at x 2 becomes 1.7 and a
    // left one at -2 becomes -1.7.
    place.x += &position == &rightPetPosition ? -nearer : nearer;
    return place;
}

// --- the play --------------------------------------------------------------------------------------------------------

void SpringToyController::ExecuteActionSequence(PetBehaviour& pet) {
    const bool plays = rightPetPosition.pet.Get() == &pet;
    // A pet that holds neither place has no part in the play.
    if (!plays && leftPetPosition.pet.Get() != &pet) return;
    Begin(pet);
    pet.SetRotation(plays ? Facing::Left : Facing::Right);
    (plays ? rightPetPosition : leftPetPosition).petInPosition = true;
    if (!plays) isWatchAnimationSynced = false;
    // A player whose playmate is on his way waits; one without a playmate begins alone. A watcher
    // who is there first waits for a player.
    const bool isComplete = leftPetPosition.petInPosition || !isCompanionAssigned;
    if (visit.IsRunning())
        SetWatchAnimation();
    else if (rightPetPosition.petInPosition && isComplete)
        visit.Start(*this, Play());
    else
        Wait(pet);
}

void SpringToyController::Wait(PetBehaviour& pet) {
    // The pose for waiting is borrowed from the bubble machine.
    pet.Animations().SetAnimation(pet.Names().toys.cats.bubbleMachine.bubbleIdle, 0).SetLoop(true);
}

// Goes through the plays in random order, each once: four for a grown player, three for a younger
// one, who skips the bite. Only the player's age counts, not the watcher's.
engine::Routine SpringToyController::Play() {
    const engine::Ref<PetBehaviour> player = rightPetPosition.pet;
    std::vector<int> plays{1, 2, 3, 4};
    engine::Random::Shuffle(plays);
    // From here on nobody is waited for, so a watcher who leaves does not make Leave start the
    // play again.
    isCompanionAssigned = false;
    for (const int play : plays) {
        if (play == BITE_ANIMATION_INDEX && !player->IsAdult()) continue;
        currentAnimationIndex = play;
        const std::string number = std::to_string(play);
        animationsController->SetAnimation(PLAY_ANIMATION + number, 0);
        SetWatchAnimation();
        const std::string animation = RIGHT_PET_ANIMATION + number;
        co_await Played(player, animation);
    }
    // Must stay the last step, as it stops the visit that this routine runs in.
    ResetObject();
}

void SpringToyController::SetWatchAnimation() {
    if (!leftPetPosition.petInPosition) return;
    // Who comes in the middle of it joins in there.
    const float start =
        std::exchange(isWatchAnimationSynced, true) ? 0 : animationsController->GetCurrentAnimationTimeElapsed();
    leftPetPosition.pet->Animations().SetAnimation(LEFT_PET_ANIMATION + std::to_string(currentAnimationIndex), 0, start,
                                                   false);
}

// --- the end ---------------------------------------------------------------------------------------------------------

void SpringToyController::CancelPetGoingToAction(PetBehaviour* pet) {
    // No pet means everybody.
    if (!pet) {
        ResetObject();
        return;
    }
    for (SpringToyPetPosition* position : {&leftPetPosition, &rightPetPosition}) {
        if (position->pet.Get() != pet) continue;
        Leave(*pet);
        // Leave has only taken the pet off the toy's books; its own action must be ended too, if
        // it is still this one.
        if (pet->GetCurrentActionController() == this) pet->CancelActionSequence();
    }
}

void SpringToyController::ResetActionController(PetBehaviour& pet) {
    Leave(pet);
}

void SpringToyController::ResetActionControllerMidAction(PetBehaviour& pet) {
    Leave(pet);
}

// The watcher's place is simply free again, and who waited for him begins. Without the player it is over for both.
void SpringToyController::Leave(PetBehaviour& pet) {
    if (rightPetPosition.pet.Get() == &pet) {
        // Emptied first, so that ResetObject releases only the watcher and not the pet that is
        // already leaving.
        rightPetPosition.pet = nullptr;
        ResetObject();
    } else if (leftPetPosition.pet.Get() == &pet) {
        leftPetPosition.pet = nullptr;
        leftPetPosition.petInPosition = false;
        // Only a playmate still expected is worth a start here. If the player is not there yet,
        // clearing the flag is enough, and he begins on arrival.
        if (std::exchange(isCompanionAssigned, false) && rightPetPosition.petInPosition) visit.Start(*this, Play());
    }
}

// Empties the place before it speaks to the pet, so a call that comes back to Leave finds nobody
// there. A pet that was present finishes its action, one still walking has it cancelled, and one
// already busy elsewhere is left alone.
void SpringToyController::Release(SpringToyPetPosition& position) {
    engine::Ref<PetBehaviour> pet = std::exchange(position.pet, nullptr);
    const bool wasThere = std::exchange(position.petInPosition, false);
    if (!pet || pet->GetCurrentActionController() != this) return;
    if (wasThere)
        pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    else
        pet->CancelActionSequence();
}

void SpringToyController::ResetObject() {
    // Cleared before the pets are released, so that no Leave on the way can start a new play.
    isCompanionAssigned = false;
    visit.Stop();
    animationsController->SetAnimation("idle", 0).SetLoop(true);
    Unlock();
    Release(leftPetPosition);
    Release(rightPetPosition);
}

// Only the spot is listed; who is there belongs to the running play.
void SpringToyController::SpringToyPetPosition::Fields(engine::FieldList& f) {
    f("startPosTransform", startPosTransform);
}

void SpringToyController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("leftPetPosition", leftPetPosition);
    f("rightPetPosition", rightPetPosition);
    f("companionInteractionRadius", companionInteractionRadius);
    f("startPosOffsetByAge", startPosOffsetByAge);
}

}  // namespace game
