/*
 * Runs a pet's bath as one routine, Bathe: hop in, wait for the sponge, foam, rinse, hop out and
 * release. Pet and tub play their own animations, and the routine waits on one or the other to
 * keep them in step. petInWater and isFoamy tell the other methods how far the bath has come:
 * Update keeps the bather content, and ResetObject uses them to put the tub back when a bath is
 * broken off.
 */
#include "game/activities/care/bathcontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/care/bathsponge.h"
#include "game/activities/care/hop.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

namespace {

constexpr float TIME_TO_EXIT_BATH = 10;  // seconds of waiting
constexpr int kDirtyTrack = 3, kDirtTrack = 4;
constexpr float kHop = 0.44f, kTakeOff = 0.28f;  // seconds

// Seconds until the pet is above the rim.
float JumpInTime(Species species) {
    switch (species) {
        case Species::dog:
            return 0.16f;
        case Species::cat:
            return 0.6f;
        default:
            return 0.4f;
    }
}

}  // namespace

// The sponge is out while the player is expected to wash, and as long as it is active the pet
// can't be lifted.
bool BathController::CanPetBeLifted() const {
    return !bathSponge || !bathSponge->object().IsActive();
}

void BathController::ShowSponge(bool show) {
    if (!bathSponge) return;
    if (show)
        bathSponge->object().SetActive(true);
    else
        bathSponge->Disable();
}

// --- the bath --------------------------------------------------------------------------------------------------------

void BathController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Bathe(dynamic_cast<RoomPetBehaviour*>(&pet)));
}

// Needs a pet that isn't null, since it is used at once. The references are held by value because
// the routine lives on over many frames.
engine::Routine BathController::Bathe(engine::Ref<RoomPetBehaviour> pet) {
    const CareActivityAnimations names = pet->Names().care;
    const engine::Ref<PetBehaviour> bather = pet;
    const engine::Ref<AnimationsController> tub = animationsController;
    const std::string species = ToString(pet->GetSpecies());

    // in
    if (!pet->Needs().IsPerformingNeedAutonomously()) ShowSponge(true);
    pet->SetRotation(Facing::Right);
    pet->Animations().SetAnimation(names.shower1, 0);
    tub->SetAnimation("bath0" + species, 0, true).SetOnComplete(this, [tub] {
        tub->SetAnimation("bath2", 0, true).SetLoop(true);
    });
    // Centres the hop on the moment when the pet is above the rim and shortens it if that comes
    // early. A dog at 0.16 gets a hop of 0.32 and no wait; a cat at 0.6 gets 0.44 after a wait of
    // 0.38.
    const float overRim = JumpInTime(pet->GetSpecies()), hop = std::min(kHop, 2 * overRim);
    co_await engine::Seconds(overRim - hop / 2);
    co_await HopIn(bather, parent, bathRenderer, hop);
    co_await Played(bather);
    pet->Animations().SetAnimation(names.shower2, 0).SetLoop(true);
    // The tub takes no clicks from here until ReleasePet or ResetObject turns the collider on
    // again.
    clickCollider->SetEnabled(false);
    petInWater = pet;
    float waited = 0;
    // Ends when the pet washes on its own, when the sponge is used, or after ten seconds without
    // either, so the bath goes on even if the player does nothing.
    while (!pet->Needs().IsPerformingNeedAutonomously() && !IsSpongeUsed() && waited < TIME_TO_EXIT_BATH) {
        co_await engine::NextFrame();
        waited += engine::Time::Delta();
    }

    // foam
    isFoamy = true;
    // After a wait in vain the sponge goes now; if it was used, it stays through the foam until
    // the water comes.
    if (waited >= TIME_TO_EXIT_BATH) ShowSponge(false);
    WashDirtOff(*pet);
    bubblesParticleSystem->Play();
    // The pet's foam animation passes into a loop of no fixed length, so the routine waits for the
    // tub's animation instead.
    pet->Animations().SetAnimation(names.shower3, 0).SetOnComplete(this, [pet] {
        pet->Animations().SetAnimation(pet->Names().care.shower4, 0).SetLoop(true);
    });
    tub->SetAnimation("bath3", 0, true);
    co_await Played(tub);

    // water
    ShowSponge(false);
    tub->SetAnimation("bath5", 0, true).SetOnComplete(this, [tub] { tub->SetAnimation("bath6", 0, true); });
    co_await Played(bather, names.shower5);
    co_await Played(bather, names.shower6);

    // out
    petInWater = nullptr;
    isFoamy = false;
    WashDirtOff(*pet);
    bubblesParticleSystem->Stop();
    pet->SetRotation(Facing::Left);
    tub->SetAnimation("bath7" + species, 0);
    pet->Animations().SetAnimation(names.shower7, 0);
    const engine::Vec3 landing = GetActionStartPosition(*pet);
    co_await engine::Seconds(kTakeOff);
    co_await HopOut(bather, landing, kHop);
    co_await Played(bather);
    ReleasePet(*pet);
}

bool BathController::IsSpongeUsed() const {
    return bathSponge && bathSponge->IsClicked();
}

// Empties one dirt track and sets the other to dirt0. It is called for the foam and again on the
// way out.
void BathController::WashDirtOff(RoomPetBehaviour& pet) {
    pet.Animations().SetEmptyAnimation(kDirtyTrack);
    pet.Animations().SetAnimation(pet.Names().dirt.dirt0, kDirtTrack);
}

void BathController::Update() {
    if (petInWater) petInWater->Mood().StayContent();
}

// --- and after it ----------------------------------------------------------------------------------------------------

void BathController::ReleasePet(PetBehaviour& pet) {
    // Puts the tub back to idle and clickable before the pet is told that its action is finished.
    audioSource->Stop();
    clickCollider->SetEnabled(true);
    animationsController->SetAnimation("bathIdle", 0).SetLoop(true);
    pet.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void BathController::ResetObject() {
    bubblesParticleSystem->Stop();
    ShowSponge(false);
    audioSource->Stop();
    petInWater = nullptr;
    clickCollider->SetEnabled(true);
    // Reads and clears the mark in one step, so bath8 plays only if there was foam, and only once
    // even if the reset comes twice.
    if (!std::exchange(isFoamy, false)) return;
    animationsController->SetAnimation("bath8", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("bathIdle", 0).SetLoop(true);
    });
}

void BathController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("parent", parent);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("bathRenderer", bathRenderer);
    f("bathSponge", bathSponge);
    f("audioSource", audioSource);
    f("bubblesParticleSystem", bubblesParticleSystem);
}

}  // namespace game
