/*
 * Takes one popper from the first tap to its end, with the pets in confettiPositionList as the
 * shared state. A place is booked when a pet sets out or is snapped on, and ExecuteActionSequence
 * then calls another pet and lets Wait decide whether to go on waiting or to fire. ShootConfetti
 * sets wasUsed, which is never taken back, and plays an animation whose event starts the burst and
 * whose end leads to Vanish. Timers set there release the pets and destroy the object. Before
 * firing, ResetObject can bring the popper back to waiting for a tap.
 */
#include "game/party/confettihandler.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sortinggroup.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/party/confetticontroller.h"
#include "game/pets/petmovement.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/customshadow.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr float kFadeTime = 0.5f, kCheerTime = 2, kLastFlakesTime = 15;  // seconds

}  // namespace

ConfettiHandler::ConfettiHandler() {
    // Wait compares a pet's state with this value: a pet that has a place but another state is
    // still on its way.
    actionType = PetState::Confetti;
    rules.arriveWithin = 5;
    rules.movesPetIn = rules.petsRunThere = true;
    actionAccessType = ActionAccessType::NotRandomizable;
}

void ConfettiHandler::Created() {
    // The audio source registered here is taken out again in Destroyed, and the two must stay a
    // pair.
    SoundsController::The().AddEffectAudioSource(*animationsController->GetAudioSource());
    // The burst hangs on an event inside the animation, so it follows the picture and not the
    // moment when ShootConfetti is called.
    animationsController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "explode") Explode();
    });
    dragController->onClick.Add(this, &ConfettiHandler::Tapped);
}

void ConfettiHandler::Enabled() {
    // This also brings the idle loop back after PauseShooting cleared it. A fired popper is left
    // alone, or showing it again would replace its firing animation.
    if (!wasUsed) animationsController->SetAnimation("idle", 0).SetLoop(true);
}

void ConfettiHandler::Started() {
    Enabled();
}

void ConfettiHandler::Destroyed() {
    SoundsController::The().RemoveEffectAudioSource(*animationsController->GetAudioSource());
}

Confetti ConfettiHandler::GetData() const {
    // The position comes from the object, because the popper may have been dragged since SetData;
    // the one in data can be out of date.
    return {data.type, object().Position()};
}

// --- places ----------------------------------------------------------------------------------------------------------

ConfettiHandler::ConfettiPosition* ConfettiHandler::PositionOf(const PetBehaviour& pet) {
    for (ConfettiPosition& position : confettiPositionList)
        if (position.pet.Get() == &pet) return &position;
    return nullptr;
}

bool ConfettiHandler::IsUsable(const ConfettiPosition& position) const {
    // Asked afresh each time, since the places move with the popper: one that was fine before a
    // drag may now lie too far from walkable ground.
    return NavMeshController::The().FindPositionWithinNavmesh(position.placeholder->Position(), MAX_DISTANCE).first;
}

bool ConfettiHandler::IsEmpty() const {
    return std::ranges::none_of(confettiPositionList, [](const auto& position) { return bool(position.pet); });
}

// The pet's own place, else the nearest free one; null when there is none.
ConfettiHandler::ConfettiPosition* ConfettiHandler::FindClosestPosition(const PetBehaviour& pet) {
    // A pet that already has a place gets the same one again, so asking twice never books two
    // places for it.
    if (ConfettiPosition* own = PositionOf(pet)) return own;
    const auto distance = [&pet](const ConfettiPosition& position) {
        return Distance(position.placeholder->Position(), pet.object().Position());
    };
    ConfettiPosition* closest = nullptr;
    // The walkable test comes last, so it runs only for a free place that would win. With free
    // places at distances 1.2, 0.8 and 0.5, the last of them unusable, the one at 0.8 is returned.
    for (ConfettiPosition& position : confettiPositionList)
        if (!position.pet && (!closest || distance(position) < distance(*closest)) && IsUsable(position))
            closest = &position;
    return closest;
}

bool ConfettiHandler::CanPetBeAssigned() {
    return !wasUsed && std::ranges::any_of(confettiPositionList, [this](const ConfettiPosition& position) {
        return !position.pet && IsUsable(position);
    });
}

Vec3 ConfettiHandler::GetActionStartPosition(PetBehaviour& pet) {
    const ConfettiPosition* position = FindClosestPosition(pet);
    return position ? position->placeholder->Position() : kNoStartPosition;
}

// --- calling pets ----------------------------------------------------------------------------------------------------

void ConfettiHandler::Tapped() {
    // During the birthday no pet is called, and an empty popper goes off at the tap. Otherwise
    // further taps can call more pets until the first one arrives and performingSequence shuts
    // them out.
    if (!ActiveBranch::Is(Branch::Birthday)) {
        if (GameManager::InputShouldBeBlocked() || performingSequence) return;
        PlaySound("Click");  // the pet has yet to come
        InitializeForRandomPet();
    }
    // Calling a pet books its place at once, so if the places are still empty here nobody could be
    // called, and the popper goes off without company.
    if (IsEmpty()) ShootConfetti();
}

bool ConfettiHandler::IsVisibleForPet(const PetBehaviour& pet) const {
    const Camera& camera = Camera::The();
    const Vec3 there = camera.WorldToViewport(pet.object().Position());
    const float here = camera.WorldToViewport(object().Position()).x;
    // Height and depth are measured against the screen, but the width is measured from the popper.
    // With the popper at 0.7 and a radius of 0.4, pets from 0.3 to 1.1 are accepted, so one
    // slightly off the right edge can still be called.
    return there.y >= 0 && there.y <= 1 && there.z > 0 && std::abs(there.x - here) <= detectionRadius;
}

void ConfettiHandler::InitializeForRandomPet() {
    std::vector<PetBehaviour*> pets = engine::World::FindAll<PetBehaviour>();
    std::erase_if(pets, [this](const PetBehaviour* pet) { return !IsVisibleForPet(*pet); });
    // The choice is not random: the nearest pet that is idle and willing is taken, and at most one
    // is called each time.
    std::ranges::stable_sort(
        pets, {}, [this](const PetBehaviour* pet) { return Distance(pet->object().Position(), object().Position()); });
    for (PetBehaviour* pet : pets) {
        if (pet->IsBusy() || !pet->CanPerformAction(actionType, PetState::WalkingToAction)) continue;
        AssignPetToAction(*pet);
        return;
    }
}

void ConfettiHandler::AssignPetToAction(PetBehaviour& pet) {
    ConfettiPosition* position = FindClosestPosition(pet);
    if (!position) return;
    // The place is booked as the pet sets out and not on arrival, so that a second pet cannot be
    // sent to it meanwhile.
    position->pet = &pet;
    pet.Movement().WalkToTarget(position->placeholder->Position());
    pet.ChangeActionSequence(*this);
}

void ConfettiHandler::OnSnapPetToAction(PetBehaviour& pet) {
    if (ConfettiPosition* position = FindClosestPosition(pet)) position->pet = &pet;
}

void ConfettiHandler::ExecuteActionSequence(PetBehaviour& pet) {
    performingSequence = true;
    dragController->DisableDrag();
    // The next pet is called before Wait looks round. The other way about, Wait would find nobody
    // on the way and fire with the first arrival. So the pets come one after another until no more
    // can be called.
    InitializeForRandomPet();
    Wait(&pet);
}

// Until nobody is on the way any more.
void ConfettiHandler::Wait(PetBehaviour* pet) {
    const bool isSomebodyComing = std::ranges::any_of(confettiPositionList, [this](const ConfettiPosition& position) {
        return position.pet && position.pet->GetCurrentState() != actionType;
    });
    // The last one to arrive gets no waiting animation, as firing starts at once. A null pet, as
    // passed when somebody gives up, asks only for this check.
    if (!isSomebodyComing) return ShootConfetti();
    const ConfettiPosition* position = pet ? PositionOf(*pet) : nullptr;
    if (!position) return;
    pet->SetRotationToLookAt(object().Position());
    pet->Animations()
        .SetAnimation(IsFront(*position) ? "adult00confettiFront1" : "adult00confettiSide1", 0)
        .SetLoop(true);
}

// --- giving up -------------------------------------------------------------------------------------------------------

void ConfettiHandler::CancelPetGoingToAction(PetBehaviour* pet) {
    // A null pet, or one without a place here, changes nothing.
    ConfettiPosition* position = pet ? PositionOf(*pet) : nullptr;
    if (!position) return;
    // The place is freed before Wait looks, so the pet that leaves no longer counts as coming. If
    // nobody else is walking, the popper fires now. After firing Wait is skipped, since there is
    // nothing left to decide.
    position->pet = nullptr;
    if (!wasUsed) Wait(nullptr);
    pet->CancelActionSequence();
}

void ConfettiHandler::ResetActionController(PetBehaviour& pet) {
    ConfettiPosition* position = PositionOf(pet);
    if (!position) return;
    // This pet's place is cleared first, so that ResetObject cancels the sequence of the others
    // but not of this one.
    position->pet = nullptr;
    ResetObject();
}

// A mode takes the pets away: the others are let go as well, and the popper waits for another tap.
void ConfettiHandler::ResetObject() {
    // After firing, the pets are let go by Vanish and its timers, and the popper must not become
    // draggable again.
    if (wasUsed) return;
    // Each place is emptied before its pet is told, so a call back into this popper finds no place
    // for that pet and ends there.
    for (ConfettiPosition& position : confettiPositionList)
        if (const Ref<PetBehaviour> pet = std::exchange(position.pet, nullptr)) pet->CancelActionSequence();
    performingSequence = false;
    dragController->EnableDrag();
}

void ConfettiHandler::PauseShooting() {
    if (!wasUsed) animationsController->SetEmptyAnimation(0);
}

void ConfettiHandler::DisableEnableColliders(bool enabled) {
    actionCollider->SetActive(enabled);
    areaCollider->SetActive(enabled);
}

// --- firing ----------------------------------------------------------------------------------------------------------

void ConfettiHandler::ShootConfetti() {
    if (wasUsed) return;
    // Set before anything else, so a second call does nothing and a save from now on leaves this
    // popper out.
    wasUsed = true;
    dragController->DisableDrag();
    touch->SetActive(false);
    DisableEnableColliders(false);
    Cheer();
    // The sound's name is built from the type's name: a type called Stars would play
    // SN-confetti-stars-explosion. A new type needs a sound named this way.
    std::string type = ToString(data.type);
    SoundsController::The().PlayOneShot("SN-confetti-" + ToLowerFirst(type) + "-explosion",
                                        animationsController->GetAudioSource(), 1);
    animationsController->SetAnimation("activate", 0).SetOnComplete(this, [this] { Vanish(); });
}

void ConfettiHandler::Cheer() {
    for (const ConfettiPosition& position : confettiPositionList) {
        // A booked place is enough to be turned and animated here, arrived or not; Explode sends
        // away those still walking.
        if (!position.pet) continue;
        position.pet->SetRotationToLookAt(object().Position());
        position.pet->Animations().SetAnimation(IsFront(position) ? "adult00confettiFront2" : "adult00confettiSide2",
                                                0);
    }
}

void ConfettiHandler::Explode() {
    // The depth range is mapped onto the range of angles. With the default values, a popper at z
    // 0.5 tilts by 20, one at 3 by 30, and one halfway at 1.75 by 25.
    const float tilt = Remap(object().Position().z, zDepthExtremum.x, zDepthExtremum.y, xRotExtremum.x, xRotExtremum.y);
    confettiParticles->object().SetLocalEuler({tilt, 0, 0});
    confettiParticles->Play();
    tween::Call(this, timer, [this] { sortingGroup->sortingOrder = -1; });
    // The loop reads a copy, because CancelPetGoingToAction clears the real place while this
    // entry's pet is still in use. As wasUsed is already set, that call does not start Wait again.
    for (const ConfettiPosition& position : std::vector(confettiPositionList))  // who comes too late
        if (position.pet && position.pet->GetCurrentState() == PetState::WalkingToAction)
            CancelPetGoingToAction(position.pet.Get());
}

void ConfettiHandler::Vanish() {
    tween::Fade(animationsController->GetSkeletonAnimation(), 0, kFadeTime).Ease(Ease::OutQuart);
    shadow->FadeOut(kFadeTime);
    dragController->SetObstacleState(false);
    performingSequence = false;
    // Gives up its slot in the controller now, so a new popper can be placed while the last flakes
    // of this one still fall.
    ConfettiController::The().Remove(*this);
    // Counted from the end of the animation, the pets cheer for 2 seconds, and the object goes
    // after 17.
    tween::Call(this, kCheerTime, [this] { ReleasePets(); });
    tween::Call(this, kCheerTime + kLastFlakesTime, [this] { DestroyConfetti(); });
}

void ConfettiHandler::ReleasePets() {
    for (ConfettiPosition& position : confettiPositionList)
        if (const Ref<PetBehaviour> pet = std::exchange(position.pet, nullptr))
            pet->OnActionFinish(OnActionFinishState::OffsetOnNavMesh);
}

void ConfettiHandler::DestroyConfetti() {
    // The pets are normally gone by now and this finds empty places. It matters when the popper is
    // destroyed early, since its pets would otherwise stay in an action that no longer exists.
    ReleasePets();
    object().Destroy();
}

// --- authored values -------------------------------------------------------------------------------------------------

void ConfettiHandler::ConfettiPosition::Fields(FieldList& f) {
    f("pet", pet);
    f("placeholder", placeholder);
}

void ConfettiHandler::Fields(FieldList& f) {
    ActionWithObject::Fields(f);
    // For a popper placed by the controller, SetData replaces this type with that of the item.
    f("confettiType", data.type);
    f("dragController", dragController);
    f("touch", touch);
    f("actionCollider", actionCollider);
    f("areaCollider", areaCollider);
    f("animationsController", animationsController);
    f("confettiParticles", confettiParticles);
    f("sortingGroup", sortingGroup);
    f("shadow", shadow);
    f("xRotExtremum", xRotExtremum);
    f("zDepthExtremum", zDepthExtremum);
    f("timer", timer);
    f("detectionRadius", detectionRadius);
    // The order counts: IsFront takes the last entry as the place in front, which gets the front
    // animations.
    f("confettiPositionList", confettiPositionList);
}

}  // namespace game
