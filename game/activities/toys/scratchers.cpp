/*
 * Runs two pieces of furniture whose animations are paired with the cat's own. On the tower each
 * step starts the next from the end of an animation or from a timer, and since the cat may have
 * left meanwhile, the steps that move it on first ask IsOn. The level's pet entry says who holds a
 * level, and its timer ends the stay. On the post, playScratch is settled before the cat gets
 * there and then decides both the place and the animations.
 */
#include "game/activities/toys/scratchers.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {

constexpr float MIN_IDLE_TIME = 5, MAX_IDLE_TIME = 20;      // seconds on a level
constexpr float JUMP_DOWN_TWO_SORTING_CHANGE_DELAY = 1.6f;  // until it is past the lower level
// The tower's levels use tracks 0 and 1.
constexpr int kPostTrack = 2;

}  // namespace

// --- the tower -----------------------------------------------------------------------------------------------------

bool ScratcherJumpController::CanPetBeAssigned() {
    // The upper level is not asked about, because each cat starts on the lower one. With a cat
    // asleep above and nobody below, another may come and will rest below; a third is then
    // refused.
    return !lower.pet && !assignedPet;
}

bool ScratcherJumpController::CanPetBeSnappedOn() {
    return !lower.pet && ActionWithObject::CanPetBeSnappedOn();
}

// Both halves are needed: the entry may still name a cat that has gone over to another action, and
// a cat still with the tower may be on the other level.
bool ScratcherJumpController::IsOn(const Level& level, const PetBehaviour& pet) const {
    return level.pet.Get() == &pet && pet.GetCurrentActionController() == this;
}

void ScratcherJumpController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> cat = &pet;
    lower.pet = cat;
    pet.SetParent(animController->object());
    pet.SetRotation(Facing::Left);
    pet.EnableBoneFollower(*skeletonRenderer, lower.bone);
    animController->SetAnimation("00toyScratcherJump1", lower.track, true);
    pet.Animations().SetAnimation(pet.Names().toys.cats.scratcher.jump1, 0).SetOnComplete(this, [this, cat] {
        if (!IsOn(lower, *cat)) return;
        // Asked at the end of the jump, not at its start, so a cat that has left the upper level
        // in the meantime makes room for this one.
        if (upper.pet)
            RestOnLowerLevel();
        else
            JumpToUpperLevel();
    });
}

void ScratcherJumpController::RestOnLowerLevel() {
    engine::Ref<PetBehaviour> cat = lower.pet;
    // The cat has settled and is no longer the assigned one, but lower.pet still keeps others from
    // coming.
    Forget(*cat);
    cat->SetRotation(Facing::Right);
    animController->SetAnimation("00toyScratcherJump1idle", lower.track, true).SetLoop(true);
    cat->Animations().SetAnimation(cat->Names().idle.GetRandom(), 0).SetOnComplete(this, [cat] {
        cat->Animations().SetAnimation(cat->Names().idle.idle2, 0).SetLoop(true);
    });
    // Kept in the level so that Free can cancel it when the cat leaves early.
    lower.jumpDown = engine::tween::Call(this, engine::Random::Range(MIN_IDLE_TIME, MAX_IDLE_TIME),
                                         [this] { JumpDownFromScratcherOne(); });
}

void ScratcherJumpController::JumpToUpperLevel() {
    engine::Ref<PetBehaviour> cat = lower.pet;
    // The entry moves up with the cat, which frees the lower level. Until FallAsleep lets go of
    // the cat, assignedPet still holds the next one back.
    lower.pet = nullptr;
    upper.pet = cat;
    // Stays at -1 through the whole sleep; JumpDownFromScratcherTwo sets it to 1 on the way down.
    cat->SetSortingGroupSortingOrder(-1);
    cat->EnableBoneFollower(*skeletonRenderer, upper.bone);
    animController->SetAnimation("01toyScratcherJump2", upper.track, true);
    cat->Animations().SetAnimation(cat->Names().toys.cats.scratcher.jump2, 0).SetOnComplete(this, [this, cat] {
        if (IsOn(upper, *cat)) FallAsleep();
    });
}

// Plays one idle animation, then the preparation, then a looping sleep. The 5 to 20 seconds count
// from here and not from the sleep, so a short stay may end before the cat sleeps.
void ScratcherJumpController::FallAsleep() {
    engine::Ref<PetBehaviour> cat = upper.pet;
    Forget(*cat);
    animController->SetAnimation("01toyScratcherJump2idle", upper.track, true).SetLoop(true);
    cat->Animations().SetAnimation(cat->Names().idle.GetRandom(), 0).SetOnComplete(this, [this, cat] {
        cat->Animations().SetAnimation(cat->Names().sleep.sleepPrepare, 0).SetOnComplete(this, [cat] {
            cat->Animations().SetAnimation(cat->Names().sleep.GetRandom(0, 3), 0).SetLoop(true);
        });
    });
    upper.jumpDown = engine::tween::Call(this, engine::Random::Range(MIN_IDLE_TIME, MAX_IDLE_TIME),
                                         [this] { JumpDownFromScratcherTwo(); });
}

void ScratcherJumpController::JumpDownFromScratcherOne() {
    engine::Ref<PetBehaviour> cat = lower.pet;
    // The null test comes first, as IsOn takes a reference.
    if (!cat || !IsOn(lower, *cat)) return;
    cat->SetRotation(Facing::Right);
    animController->SetAnimation("00toyScratcherJump1down", lower.track, true);
    cat->Animations().SetAnimation(cat->Names().toys.cats.scratcher.jump1Down, 0).SetOnComplete(this, [this] {
        FinishVisit(lower);
    });
}

void ScratcherJumpController::JumpDownFromScratcherTwo() {
    engine::Ref<PetBehaviour> cat = upper.pet;
    if (!cat || !IsOn(upper, *cat)) return;
    animController->SetAnimation("01toyScratcherJump2down", upper.track, true);
    jumpDownSorting = engine::tween::Call(this, JUMP_DOWN_TWO_SORTING_CHANGE_DELAY, [this] {
        // The visit may be over by now, and then the level has no cat.
        if (upper.pet) upper.pet->SetSortingGroupSortingOrder(1);
    });
    cat->Animations().SetAnimation(cat->Names().toys.cats.scratcher.jump2Down, 0).SetOnComplete(this, [this] {
        FinishVisit(upper);
    });
}

void ScratcherJumpController::FinishVisit(Level& level) {
    engine::Ref<PetBehaviour> cat = level.pet;
    if (!cat || !IsOn(level, *cat)) return;
    // Cleared before the cat is told, so if that call leads back to Leave, there is nothing left
    // to free.
    level.pet = nullptr;
    cat->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    DropCoins(false);
}

// Touches only this level's track and timer, so the cat on the other one goes on undisturbed.
void ScratcherJumpController::Free(Level& level) {
    animController->SetEmptyAnimation(level.track);
    level.jumpDown.Cancel();
    level.pet = nullptr;
}

void ScratcherJumpController::Leave(PetBehaviour& pet) {
    if (lower.pet == &pet) Free(lower);
    // The change of sorting belongs to the upper cat alone; one that leaves the lower level must
    // not cancel it.
    if (upper.pet != &pet) return;
    Free(upper);
    jumpDownSorting.Cancel();
}

void ScratcherJumpController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animController", animController);
    f("skeletonRenderer", skeletonRenderer);
}

// --- the post ------------------------------------------------------------------------------------------------------

void ScratcherToyController::AssignPetToAction(PetBehaviour& pet) {
    // Drawn before the base class takes the pet, as GetActionStartPosition goes by it.
    playScratch = engine::Random::Range(0, 2) == 0;
    ActionWithObject::AssignPetToAction(pet);
}

void ScratcherToyController::OnSnapPetToAction(PetBehaviour& pet) {
    const engine::Vec3 place = pet.object().Position();
    playScratch =
        engine::Distance(place, scratchActionPos->Position()) < engine::Distance(place, ropeActionPos->Position());
}

engine::Vec3 ScratcherToyController::GetActionStartPosition(PetBehaviour&) {
    return (playScratch ? scratchActionPos : ropeActionPos)->Position();
}

void ScratcherToyController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> cat = &pet;
    const auto& names = pet.Names().toys.cats.scratcher;
    pet.SetRotation(Facing::Right);
    pet.EnableBoneFollower(*skeletonRenderer, "placeholder2");
    animController->SetAnimation(playScratch ? "02toyScratcherScratch" : "02toyScratcherRope", kPostTrack, true);
    pet.Animations().SetAnimation(playScratch ? names.scratch : names.rope, 0).SetOnComplete(this, [this, cat] {
        // A cat taken away during the animation must neither finish the action nor bring coins.
        if (!IsUsedBy(*cat)) return;
        cat->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        DropCoins(false);
        // After a full visit the post goes back to its idle loop, while ResetObject empties the
        // track.
        animController->SetAnimation("toyScratcherIdle", kPostTrack).SetLoop(true);
    });
}

void ScratcherToyController::ResetObject() {
    animController->SetEmptyAnimation(kPostTrack);
}

void ScratcherToyController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animController", animController);
    f("skeletonRenderer", skeletonRenderer);
    f("ropeActionPos", ropeActionPos);
    f("scratchActionPos", scratchActionPos);
}

}  // namespace game
