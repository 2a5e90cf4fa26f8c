#include "game/pets/bedcontroller.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/bedanimcontroller.h"
#include "game/pets/petcompanioncontroller.h"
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
    return dynamic_cast<RoomPetBehaviour&>(pet);
}

engine::SkeletonAnimation& SkeletonAbove(engine::GameObject& place) {
    return Existing(place.GetInParents<engine::SkeletonAnimation>(true));
}

}  // namespace

BedController* BedController::Instance() {
    return (*instance).Get();
}

void BedController::Created() {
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
    return *bedSlots.at(static_cast<std::size_t>(index)).slot;
}
Vec3 BedController::GetBedPosition(int index) const {
    return GetBedTransform(index).Position();
}
int BedController::GetSortOrder(int index) const {
    return bedSlots.at(static_cast<std::size_t>(index)).sortOrder;
}

Facing BedController::GetBedRotation(int index) const {
    return index >= 0 && index < static_cast<int>(bedRotations.size()) ? bedRotations[static_cast<std::size_t>(index)]
                                                                       : Facing::Left;
}

// The nearest free place, reserved for the pet; a full bed shares its first one.
engine::GameObject& BedController::GetNearestBedPositionTransform(RoomPetBehaviour& pet) {
    int own = pet.Sleep().GetReservedBedPlace();
    if (HasPlace(own)) return GetBedTransform(own);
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
    return GetNearestBedPositionTransform(RoomPet(pet)).Position();
}

// --- the activity ----------------------------------------------------------------------------------------------------

void BedController::AssignPetToAction(PetBehaviour& pet) {
    pet.PrepareAgentForAction(0, false);
    pet.WalkToTarget(GetActionStartPosition(pet));
}

void BedController::CancelPetGoingToAction(PetBehaviour* pet) {
    if (!pet || pet->GetCurrentActionController() != this) return;
    pet->CancelActionSequence();
    RoomPet(*pet).Sleep().FreeBed();
}

void BedController::ExecuteActionSequence(PetBehaviour& pet) {
    if (pet.GetPrevState() == PetState::WalkingToAction)
        JumpIntoBedAfterWalking(RoomPet(pet));
    else
        ExecuteSleepSequence(RoomPet(pet));
}

void BedController::ResetObjectMidAction(PetBehaviour& pet) {
    if (auto* companion = pet.GetAttachedCompanion()) companion->JumpOutOfBed();
    RoomPet(pet).Sleep().FreeBed();
}

void BedController::ResetObject() {
    if (auto* bed = BedAnimController::Instance()) bed->ResetJumpAnimation();
}

// --- lying in it -----------------------------------------------------------------------------------------------------

void BedController::SetSleepSortingOrder(RoomPetBehaviour& pet) {
    int order = GetSortOrder(pet.Sleep().GetReservedBedPlace());
    pet.GetUiModule()->OffsetZPosition(static_cast<float>(order) / -100);
    pet.SetSortingGroupSortingOrder(order);
}

void BedController::EnableBedBoneFollower(RoomPetBehaviour& pet) {
    engine::GameObject& place = GetBedTransform(pet.Sleep().GetReservedBedPlace());
    pet.EnableBoneFollower(SkeletonAbove(place), place.name);
    pet.SetParent(place);
}

void BedController::ExecuteMidSnapAction(RoomPetBehaviour& pet) {
    pet.SetParent(*GetBedTransform(pet.Sleep().GetReservedBedPlace()).Parent());
    SetSleepSortingOrder(pet);
}

void BedController::ExecuteSleepSequence(RoomPetBehaviour& pet) {
    EnableBedBoneFollower(pet);
    SetSleepSortingOrder(pet);
    AnimationsController& animations = pet.Animations();
    animations.StopAnimationOnTrack(1);
    std::string sleep = pet.Names().sleep.GetRandom(0, 4);
    float start = engine::Random::Range(0.f, animations.GetAnimationDuration(sleep));
    animations.SetAnimation(sleep, 0, start).SetLoop(true);
}

// --- in and out ------------------------------------------------------------------------------------------------------

void BedController::JumpIntoBedAfterWalking(RoomPetBehaviour& pet) {
    if (auto* bed = BedAnimController::Instance()) bed->PlayJumpAnimation();
    engine::Ref<RoomPetBehaviour> sleeper = &pet;
    engine::Ref<engine::GameObject> place = &GetBedTransform(pet.Sleep().GetReservedBedPlace());
    pet.SetRotationToLookAt(place->Position());

    auto fallAsleep = [sleeper] {
        sleeper->SetOnlyState(PetState::Sleeping);
        sleeper->IncreaseNeed();
    };
    auto lieDown = [this, sleeper, fallAsleep] {
        sleeper->SetRotation(GetBedRotation(sleeper->Sleep().GetReservedBedPlace()));
        EnableBedBoneFollower(*sleeper);
        SetSleepSortingOrder(*sleeper);
        sleeper->Animations()
            .SetAnimation(sleeper->Names().sleep.sleepPrepare, 0)
            .SetOnComplete(sleeper.Get(), fallAsleep);
    };
    auto land = [sleeper, place, lieDown] {
        sleeper->EnableBoneFollower(SkeletonAbove(*place), place->name);
        sleeper->Animations().SetAnimation(sleeper->Names().sleep.jumpEnd, 0).SetOnComplete(sleeper.Get(), lieDown);
    };
    auto jump = [this, sleeper, place, land] {
        const std::string& name = sleeper->Names().sleep.jump;
        float duration = sleeper->Animations().GetAnimationDuration(name);
        sleeper->SimulateMovementInFixedDuration(duration, *place, false);
        engine::tween::Call(*sleeper, duration / 2, [this, sleeper, place] {
            if (sleeper->GetCurrentActionController() != this) return;  // lifted in mid-air
            sleeper->SetParent(*place->Parent());
            SetSleepSortingOrder(*sleeper);
        });
        sleeper->Animations().SetAnimation(name, 0).SetOnComplete(sleeper.Get(), land);
    };
    pet.Animations().SetAnimation(pet.Names().sleep.jumpStart, 0).SetOnComplete(&pet, jump);
}

void BedController::JumpOutOfBedAndFinishSleeping(RoomPetBehaviour& pet) {
    Vec3 position = pet.object().Position();
    float aside = engine::Random::Range(kLandingNear, kLandingFar);
    position.x += engine::Random::Value() < 0.5f ? aside : -aside;
    Vec3 landing = NavMeshController::NearestWalkable(position, kLandingSearch);
    landing.y = 0;

    engine::Ref<RoomPetBehaviour> sleeper = &pet;
    if (auto* companion = pet.GetAttachedCompanion()) companion->JumpOutOfBed();
    auto finish = [sleeper] {
        sleeper->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        sleeper->Sleep().LeaveBed();
    };
    auto land = [sleeper, finish] {
        sleeper->Animations().SetAnimation(sleeper->Names().sleep.jumpEnd, 0).SetOnComplete(sleeper.Get(), finish);
    };
    auto jump = [this, sleeper, landing, land] {
        sleeper->Sleep().FreeBed();
        sleeper->DisableBoneFollower();
        const std::string& name = sleeper->Names().sleep.jump;
        float duration = sleeper->Animations().GetAnimationDuration(name);
        engine::tween::Call(*sleeper, duration / 2, [this, sleeper] {
            if (sleeper->GetCurrentActionController() == this) sleeper->ResetParent();
        });
        sleeper->SimulateMovementInFixedDuration(duration, landing, false, Vec3(0));
        sleeper->Animations().SetAnimation(name, 0).SetOnComplete(sleeper.Get(), land);
    };
    pet.SetRotationToLookAt(landing);
    pet.Animations()
        .SetAnimation(pet.Names().sleep.jumpStart, 0)
        .SetOnInterrupt(&pet, [sleeper] { sleeper->Sleep().FreeBed(); })
        .SetOnComplete(&pet, jump);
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
