/*
 * One routine, Turn, drives the wheel: it plays a quarter turn, waits for it, then lets the pet in
 * the bottom cabin out or a waiting one in before it goes on. spinIndex ties the animations to the
 * cabins, so the cabin at the bottom is worked out and not stored. A pet holds its cabin from the
 * start of LetIn until LetOut or a reset clears it. Resets may cut in while a routine waits, so
 * the routines look at the result of each wait on a pet.
 */
#include "game/map/ferriswheelcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/decor/decoritem.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr const char *SPIN_ANIMATION = "00spin", *JUMP_IN_ANIMATION = "00jumpIn", *JUMP_OUT_ANIMATION = "00jumpOut",
                     *STOP_ANIMATION = "01stop", *LIGHTS_ANIMATION = "02lights", *STAR_ANIMATION = "03star";
constexpr const char *PET_FERRIS_WHEEL_ANIMATION = "adult01mapFerrisWheel",
                     *PET_JUMP_START_ANIMATION = "adult00mapFerrisWheelJumpStart",
                     *PET_JUMP_ANIMATION = "adult00mapFerrisWheelJump",
                     *PET_JUMP_END_ANIMATION = "adult00mapFerrisWheelJumpEnd";
constexpr const char *SPIN_LOOP_SOUND_DEFAULT = "SN-map-ferris-wheel-active",
                     *SPIN_LOOP_SOUND_SPECIAL = "SN-map-ferris-wheel-Special1-active";
constexpr int kWheel = 0, kStop = 1, kLights = 2, kStar = 3;  // tracks of the wheel
constexpr int kPet = 0, kRide = 1;                            // tracks of a pet

}  // namespace

void FerrisWheelController::Created() {
    ActionWithObject::Created();
    if (decorItem) decorItem->OnThemeChanged.Add(this, &FerrisWheelController::PlayRotationSound);
}

void FerrisWheelController::Started() {
    PlayRotationSound(ThemeOf(decorItem));
    PlayLightsAnimation();
    animationsController->SetAnimation(STAR_ANIMATION, kStar).SetLoop(true);
    Start(Turn());
}

void FerrisWheelController::PlayRotationSound(Theme theme) {
    const char* clip = theme == Theme::Special1 ? SPIN_LOOP_SOUND_SPECIAL : SPIN_LOOP_SOUND_DEFAULT;
    SoundsController::The().PlayOnce(clip, true, animationsController->GetAudioSource());
}

void FerrisWheelController::PlayLightsAnimation() {
    animationsController->SetAnimation(LIGHTS_ANIMATION + std::to_string(Random::Range(1, 4)), kLights)
        .SetOnComplete(this, [this] { PlayLightsAnimation(); });
}

// --- turning ---------------------------------------------------------------------------------------------------------

engine::Routine FerrisWheelController::Turn() {
    while (!cabins.empty()) {
        // With four cabins the index runs 2, 3, 4, 1 and so on from its first value 1, and
        // BottomCabin then gives cabins[2], [1], [0], [3].
        spinIndex = spinIndex % static_cast<int>(cabins.size()) + 1;
        animationsController->SetAnimation(SPIN_ANIMATION + std::to_string(spinIndex), kWheel, true);
        co_await Played(animationsController);
        Cabin& cabin = BottomCabin();
        // The count goes up each time the cabin comes to the bottom, so with four cabins and four
        // rounds a pet rides 16 quarter turns. Letting out comes first, so that the emptied cabin
        // can take in the waiting pet at the same stop.
        if (cabin.pet && ++cabin.roundsSpun >= spinWheelRoundsAmount) co_await LetOut();
        if (!cabin.pet && IsAnyoneWaiting()) co_await LetIn();
    }
}

bool FerrisWheelController::IsAnyoneWaiting() const {
    return assignedPet && IsUsedBy(*assignedPet) && assignedPet->GetCurrentState() == actionType;
}

void FerrisWheelController::StopAt(const char* animation) {
    // Off here, on again at the end of LetOut and LetIn, whether or not the pet stayed; a way out
    // of them that skipped their last line would leave it off.
    clickHandler->SetActive(false);
    animationsController->SetAnimation(STOP_ANIMATION, kStop);
    // One more than the index that BottomCabin uses, since the animations count from 1: spinIndex
    // 2 of four cabins gives number 3 and cabins[2].
    const int number = static_cast<int>(cabins.size()) + 1 - spinIndex;  // of the cabin at the bottom
    animationsController->SetAnimation(animation + std::to_string(number), kWheel, true);
}

// --- getting out -----------------------------------------------------------------------------------------------------

engine::Routine FerrisWheelController::LetOut() {
    // A copy, because a reset may empty the cabin while this routine waits.
    const engine::Ref pet = BottomCabin().pet;
    StopAt(JUMP_OUT_ANIMATION);
    const float duration = animationsController->GetCurrentAnimationDuration();
    pet->Movement().SimulateJumpAnimation(duration * 0.87f, duration * 0.97f, *jumpOutBoneFollower,
                                          FindLandingPlace(*exitPos));
    bool stays = co_await Played(pet, PET_JUMP_START_ANIMATION);
    if (stays) {
        pet->Animations().ResetTrack(kRide);
        const std::string jump = pet->Names().sleep.jump;
        stays = co_await Played(pet, jump);
    }
    if (stays) stays = co_await Played(pet, PET_JUMP_END_ANIMATION);
    if (stays) {
        RemovePetFromCabin(*pet);
        pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    }
    clickHandler->SetActive(true);
}

// --- getting in ------------------------------------------------------------------------------------------------------

engine::Routine FerrisWheelController::LetIn() {
    const engine::Ref pet = assignedPet;
    // The cabin is taken before the pet has jumped, so a reset in the middle of it finds the pet
    // here and frees the cabin.
    BottomCabin().pet = pet;
    BottomCabin().roundsSpun = 0;
    StopAt(JUMP_IN_ANIMATION);
    pet->SetRotation(Facing::Left);
    bool stays = co_await Played(pet, PET_JUMP_START_ANIMATION);
    if (stays) {
        // Only starts the movement, so that the pet flies while the animation awaited below plays.
        JumpIntoCabin(*pet);
        stays = co_await Played(pet, PET_JUMP_ANIMATION);
    }
    if (stays) stays = co_await Played(pet, PET_JUMP_END_ANIMATION);
    if (stays) {
        pet->Animations().SetAnimation(Random::Any(happyAnimations), kPet).SetLoop(true);
        pet->Animations().SetAnimation(PET_FERRIS_WHEEL_ANIMATION, kRide).SetLoop(true);
        // Ends the assignment only now that the pet sits, so the next one can be sent here while
        // this one rides.
        Forget(*pet);
    }
    clickHandler->SetActive(true);
}

void FerrisWheelController::JumpIntoCabin(PetBehaviour& pet) {
    const engine::Ref seat = BottomCabin().placeHolder;
    const float duration = pet.Animations().GetAnimationDuration(PET_JUMP_ANIMATION);
    Vec3 target = seat->Position();
    // The lower the alpha, the more of the offset remains: 0.25 leaves 75 percent, 1 would leave
    // none.
    if (!pet.IsAdult()) target += childSeatOffset * (1 - pet.GetAgeAnimationAlpha());
    if (pet.GetSpecies() == Species::bunny) target += bunniesSeatOffset;
    pet.Movement().SimulateMovementInFixedDuration(duration, target, false, Vec3(0));
    // The pet joins the seat at 40 percent of the jump, 0.4 seconds into one of 1 second. It is
    // held as a Ref and tested, since it may be gone by then.
    setParentTween = engine::tween::Call(this, duration * 0.4f, [rider = engine::Ref(&pet), seat] {
        if (rider) rider->SetParent(*seat);
    });
}

// --- who comes and goes ----------------------------------------------------------------------------------------------

bool FerrisWheelController::HasFreeCabin() const {
    return std::ranges::any_of(cabins, [](const Cabin& cabin) { return !cabin.pet; });
}

bool FerrisWheelController::CanPetBeAssigned() {
    return HasFreeCabin() && ActionWithObject::CanPetBeAssigned();
}
bool FerrisWheelController::CanPetBeSnappedOn() {
    return HasFreeCabin() && ActionWithObject::CanPetBeSnappedOn();
}

void FerrisWheelController::ExecuteActionSequence(PetBehaviour& pet) {
    pet.Animations().SetAnimation(pet.Names().idle.GetRandom(0, 5), kPet).SetLoop(true);
}

// A pet in no cabin changes nothing. roundsSpun keeps its old count, which LetIn sets to 0 for the
// next rider.
void FerrisWheelController::RemovePetFromCabin(const PetBehaviour& pet) {
    for (Cabin& cabin : cabins)
        if (cabin.pet.Get() == &pet) cabin.pet = nullptr;
}

void FerrisWheelController::ResetActionController(PetBehaviour& pet) {
    ResetActionControllerMidAction(pet);
}

// Whoever is taken away leaves the others in their cabins. The wheel turns on by itself: it waits for no pet that is
// gone.
void FerrisWheelController::ResetActionControllerMidAction(PetBehaviour& pet) {
    ResetObjectMidAction(pet);
    // Only the assigned pet can be getting in. Were the tween cancelled for a rider too, another
    // pet in mid-jump would not be put on its seat.
    if (IsUsedBy(pet)) ResetObject();
}

void FerrisWheelController::ResetObjectMidAction(PetBehaviour& pet) {
    RemovePetFromCabin(pet);
    pet.Animations().ResetTrack(kRide);
}

void FerrisWheelController::ResetObject() {
    setParentTween.Cancel();
}

// --- authored values -------------------------------------------------------------------------------------------------

void FerrisWheelController::Cabin::Fields(engine::FieldList& f) {
    f("placeHolder", placeHolder);
}

void FerrisWheelController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("clickHandler", clickHandler);
    f("cabins", cabins);
    f("jumpOutBoneFollower", jumpOutBoneFollower);
    f("exitPos", exitPos);
    f("spinWheelRoundsAmount", spinWheelRoundsAmount);
    f("childSeatOffset", childSeatOffset);
    f("bunniesSeatOffset", bunniesSeatOffset);
    f("happyAnimations", happyAnimations);
    f("decorItem", decorItem);
}

}  // namespace game
