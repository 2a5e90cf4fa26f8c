/*
 * Runs a pet's stay in a bed with several places, from reserving one to landing beside the bed.
 * The pet's Sleep() holds the index of its place, and nearly every step asks for it there, so a
 * place must be reserved before the pet jumps in or lies down. A pet that walked here goes through
 * JumpIn, FlyIn and FallAsleep; one that wakes goes through JumpOut and FlyOut. These routines
 * wait on Played after each animation and end at once when the pet didn't stay.
 */
#include "game/pets/bedcontroller.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/bedanimcontroller.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/navmeshcontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float kFarthestPlace = 500;
constexpr float kLandingNear = 1, kLandingFar = 1.85f, kLandingSearch = 9;

engine::AppStatic<engine::Ref<BedController>> instance;

RoomPetBehaviour& RoomPet(PetBehaviour& pet) {
    // The cast to a reference throws for a pet that is not a RoomPetBehaviour, so the bed takes
    // room pets only.
    return dynamic_cast<RoomPetBehaviour&>(pet);
}

Vec3 FindPlaceBeside(Vec3 bed) {
    const float aside = engine::Random::Range(kLandingNear, kLandingFar);
    // From a bed at x 10 and a distance of 1.5 this tries 11.5 or 8.5, and the walkable point
    // nearest to that is taken. Height is then set to 0, so the pet doesn't land at the level of
    // the bed.
    bed.x += engine::Random::Chance(0.5f) ? aside : -aside;
    const Vec3 place = NavMeshController::NearestWalkable(bed, kLandingSearch);
    return {place.x, 0, place.z};
}

engine::SkeletonAnimation& SkeletonAbove(engine::GameObject& place) {
    return Existing(place.GetInParents<engine::SkeletonAnimation>(true));
}

bool LiesOnItsBack(RoomPetBehaviour& pet) {
    // Judged by the pose of the skeleton at this moment, whichever sleep animation led to it.
    const engine::Skeleton& skeleton = pet.Animations().GetSkeletonAnimation().GetSkeleton();
    return skeleton.BonePlace(skeleton.FindBone("body")).IsMirrored();
}

}  // namespace

BedController* BedController::Instance() {
    return (*instance).Get();
}

void BedController::Created() {
    // The newest bed wins. The older controller has to be removed while the static still points to
    // it.
    if (Instance() && Instance() != this) Instance()->object().Remove(*Instance());
    *instance = this;
    ActionWithObject::Created();
}

// --- places ----------------------------------------------------------------------------------------------------------

void BedController::OccupyBed(int index) {
    if (HasPlace(index)) bedSlots[static_cast<std::size_t>(index)].occupied = true;
}

void BedController::FreeBed(int index) {
    if (HasPlace(index)) bedSlots[static_cast<std::size_t>(index)].occupied = false;
}

engine::GameObject& BedController::GetBedTransform(int index) const {
    // A negative index turns into a huge one in the cast, so at() throws for it just as for one
    // past the end.
    return *bedSlots.at(static_cast<std::size_t>(index)).slot;
}
Vec3 BedController::GetBedPosition(int index) const {
    return GetBedTransform(index).Position();
}
int BedController::GetSortOrder(int index) const {
    return bedSlots.at(static_cast<std::size_t>(index)).sortOrder;
}

Facing BedController::GetBedRotation(int index) const {
    // The rotations are authored apart from the places and may be fewer: with two of them, place 2
    // faces left.
    return index >= 0 && index < static_cast<int>(bedRotations.size()) ? bedRotations[static_cast<std::size_t>(index)]
                                                                       : Facing::Left;
}

// The nearest free place, reserved for the pet; a full bed shares its first one.
engine::GameObject& BedController::GetNearestBedPositionTransform(RoomPetBehaviour& pet) {
    int own = pet.Sleep().GetReservedBedPlace();
    // A pet keeps the place it has, so asking again on the way doesn't move it to another one.
    if (HasPlace(own)) return GetBedTransform(own);
    // Also the result when each free place is 500 units away or more. With place 0 occupied and
    // places 1 and 2 at distances 4 and 2.5, place 2 is reserved.
    int nearest = 0;
    float shortest = kFarthestPlace;
    for (int i = 0; i < static_cast<int>(bedSlots.size()); ++i) {
        if (bedSlots[static_cast<std::size_t>(i)].occupied) continue;
        float distance = engine::Distance(pet.object().Position(), GetBedPosition(i));
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = i;
    }
    pet.Sleep().ReserveBedPlace(nearest);
    return GetBedTransform(nearest);
}

Vec3 BedController::GetActionStartPosition(PetBehaviour& pet) {
    // Asking for the position is not a mere query: it reserves a place for the pet.
    return GetNearestBedPositionTransform(RoomPet(pet)).Position();
}

// --- the activity ----------------------------------------------------------------------------------------------------

void BedController::AssignPetToAction(PetBehaviour& pet) {
    pet.Movement().PrepareAgentForAction(0, false);
    pet.Movement().WalkToTarget(GetActionStartPosition(pet));
}

void BedController::CancelPetGoingToAction(PetBehaviour* pet) {
    // Unlike the base version this acts on the pet that is named, and only while this bed is its
    // current activity; null does nothing.
    if (!pet || pet->GetCurrentActionController() != this) return;
    pet->CancelActionSequence();
    RoomPet(*pet).Sleep().FreeBed();
}

void BedController::ExecuteActionSequence(PetBehaviour& pet) {
    // Who came on foot still has to jump in. Any other pet is treated as lying at its place
    // already and goes straight to the sleep loop.
    if (pet.GetPrevState() == PetState::WalkingToAction)
        Start(JumpIn(&RoomPet(pet)));
    else
        ExecuteSleepSequence(RoomPet(pet));
}

void BedController::ResetObjectMidAction(PetBehaviour& pet) {
    if (auto* companion = pet.GetAttachedCompanion()) companion->JumpOutOfBed();
    RoomPet(pet).Sleep().FreeBed();
}

void BedController::ResetObject() {
    // Only the bed's own movement is reset. Places are freed through the pet that reserved them.
    BedAnimController::The().ResetJumpAnimation();
}

// --- lying in it -----------------------------------------------------------------------------------------------------

void BedController::SetSleepSortingOrder(RoomPetBehaviour& pet) {
    int order = GetSortOrder(pet.Sleep().GetReservedBedPlace());
    // The cast matters: order 5 gives -0.05, whereas integer division would give 0 for orders
    // below 100. A higher order means a lower z.
    pet.GetUiModule()->OffsetZPosition(static_cast<float>(order) / -100);
    pet.SetSortingGroupSortingOrder(order);
}

void BedController::EnableBedBoneFollower(RoomPetBehaviour& pet) {
    engine::GameObject& place = GetBedTransform(pet.Sleep().GetReservedBedPlace());
    // The follower gets the name of the place's object along with the skeleton above it, so that
    // name is more than a label; renaming the object can break the link.
    pet.EnableBoneFollower(SkeletonAbove(place), place.name);
    pet.SetParent(place);
}

void BedController::ExecuteMidSnapAction(RoomPetBehaviour& pet) {
    // In mid-air the pet joins the parent of the place, not the place itself. That comes with
    // EnableBedBoneFollower once it lies down.
    pet.SetParent(*GetBedTransform(pet.Sleep().GetReservedBedPlace()).Parent());
    SetSleepSortingOrder(pet);
}

void BedController::ExecuteSleepSequence(RoomPetBehaviour& pet) {
    EnableBedBoneFollower(pet);
    SetSleepSortingOrder(pet);
    AnimationsController& animations = pet.Animations();
    animations.StopAnimationOnTrack(1);
    // Has to be read before SetAnimation below replaces the current animation.
    const bool hasJustLainDown = animations.GetCurrentAnimationName(0) == pet.Names().sleep.sleepPrepare;
    std::string sleep = pet.Names().sleep.GetRandom(0, 4);
    // After lying down, sleep follows from its first frame. A pet found asleep starts anywhere in
    // the loop, for a 3-second one between 0 and 3.
    float start = hasJustLainDown ? 0 : engine::Random::Range(0.f, animations.GetAnimationDuration(sleep));
    animations.SetAnimation(sleep, 0, start).SetLoop(true);
}

// --- in --------------------------------------------------------------------------------------------------------------

engine::Routine BedController::JumpIn(engine::Ref<RoomPetBehaviour> pet) {
    const auto names = pet->Names().sleep;
    const engine::Ref place = &GetBedTransform(pet->Sleep().GetReservedBedPlace());
    BedAnimController::The().PlayJumpAnimation();
    pet->SetRotationToLookAt(place->Position());
    bool stays = co_await Played(pet, names.jumpStart);
    if (!stays) co_return;
    // Starts the flight and returns, so the jump animation played next runs alongside it. FlyIn
    // takes its duration from that same animation, so both end together.
    FlyIn(pet, *place);
    stays = co_await Played(pet, names.jump);
    if (!stays) co_return;
    // Not before the flight is over, as until then the simulated movement sets the pet's position.
    pet->EnableBoneFollower(SkeletonAbove(*place), place->name);
    stays = co_await Played(pet, names.jumpEnd);
    if (stays) co_await FallAsleep(pet);
}

// Neither lifted in mid-air nor put back into the bed by a pause.
bool BedController::IsJumping(RoomPetBehaviour& pet) const {
    // Both tests are needed by the delayed calls in FlyIn and FlyOut: the pet may have left this
    // activity by then, or its jump may have been cut off.
    return pet.GetCurrentActionController() == this && pet.Animations().IsAnimationPlaying(0, pet.Names().sleep.jump);
}

void BedController::LieDown(RoomPetBehaviour& pet) {
    Start(FallAsleep(&pet));
}

engine::Routine BedController::FallAsleep(engine::Ref<RoomPetBehaviour> pet) {
    const auto names = pet->Names().sleep;
    pet->SetRotation(GetBedRotation(pet->Sleep().GetReservedBedPlace()));
    EnableBedBoneFollower(*pet);
    SetSleepSortingOrder(*pet);
    const bool stays = co_await Played(pet, names.sleepPrepare);
    if (!stays) co_return;
    // State and need change only after sleepPrepare has played to its end; a pet disturbed before
    // that gets neither.
    pet->SetOnlyState(PetState::Sleeping);
    pet->IncreaseNeed();
}

void BedController::FlyIn(engine::Ref<RoomPetBehaviour> pet, engine::GameObject& place) {
    const float flight = pet->Animations().GetAnimationDuration(pet->Names().sleep.jump);
    pet->Movement().SimulateMovementInFixedDuration(flight, place, false);
    // For a jump of 0.8 seconds the pet changes parent and sorting order at 0.4, halfway through
    // the flight.
    engine::tween::Call(*pet, flight / 2, [this, pet] {
        if (IsJumping(*pet)) ExecuteMidSnapAction(*pet);
    });
}

// --- out -------------------------------------------------------------------------------------------------------------

void BedController::JumpOutOfBedAndFinishSleeping(RoomPetBehaviour& pet) {
    Start(JumpOut(&pet));
}

engine::Routine BedController::JumpOut(engine::Ref<RoomPetBehaviour> pet) {
    const auto names = pet->Names();
    const std::string wakesUp = names.wakeUp.GetRandom();
    bool stays = true;
    if (LiesOnItsBack(*pet)) {
        // A pet on its back rolls over first, and the waking animation starts from there.
        GetUp(*pet, "adult00sleepRollOver");
        stays = co_await Played(pet);
        if (!stays) co_return;
    }
    GetUp(*pet, wakesUp);
    stays = co_await Played(pet);
    if (!stays) co_return;
    // Chosen only now, from where the pet lies, because the turn and the flight below both need
    // it.
    const Vec3 landing = FindPlaceBeside(pet->object().Position());
    if (auto* companion = pet->GetAttachedCompanion()) companion->JumpOutOfBed();
    pet->SetRotationToLookAt(landing);
    GetUp(*pet, names.sleep.jumpStart);
    stays = co_await Played(pet);
    if (!stays) co_return;
    // The place is open to others from take-off on. The follower must be off before FlyOut, or the
    // bone and the flight would both move the pet.
    pet->Sleep().FreeBed();
    pet->DisableBoneFollower();
    FlyOut(pet, landing);
    stays = co_await Played(pet, names.sleep.jump);
    if (!stays) co_return;
    stays = co_await Played(pet, names.sleep.jumpEnd);
    if (!stays) co_return;
    // Reached only after a complete landing; each earlier exit leaves the action unfinished here.
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    pet->Sleep().LeaveBed();
}

void BedController::FlyOut(engine::Ref<RoomPetBehaviour> pet, Vec3 landing) {
    const float flight = pet->Animations().GetAnimationDuration(pet->Names().sleep.jump);
    pet->Movement().SimulateMovementInFixedDuration(flight, landing, false, Vec3(0));
    engine::tween::Call(*pet, flight / 2, [this, pet] {
        // The counterpart of ExecuteMidSnapAction. If the jump was cut off, the parent is left to
        // whatever took the pet over.
        if (IsJumping(*pet)) pet->ResetParent();
    });
}

// Who is disturbed while it gets up does not lie down again.
void BedController::GetUp(RoomPetBehaviour& pet, const std::string& animation) {
    // JumpOut simply returns when an animation is broken off, so the callback frees the place in
    // its stead. That is why the animations before take-off are started here and then awaited by
    // Played without a name.
    pet.Animations().SetAnimation(animation, 0).SetOnInterrupt(&pet, [&pet] { pet.Sleep().FreeBed(); });
}

// --- authored values -------------------------------------------------------------------------------------------------

void BedController::BedSlot::Fields(engine::FieldList& f) {
    f("slot", slot);
    f("sortOrder", sortOrder);
}

void BedController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("bedSlots", bedSlots);
    f("bedRotations", bedRotations);
}

}  // namespace game
