/*
 * Dresses up a copy of a pet, lets it pop up and keeps it running between random spots. Clone does
 * the setup and ends in the appear tween, whose callbacks allow taps and start the first run; from
 * then on an arrival leads to the next run, directly or by way of a taunt. A tap and the exit
 * timer meet in ExecuteCloneDisappearActions, which hides the clone and reports to the controller.
 * The object itself lives on until the controller calls DestroyClone.
 */
#include "game/pets/powers/multibunnyclone.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/animation/spritesheetanimation.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/powers/multibunnycontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/log.h"
#include "game/shell/soundsplayers.h"

namespace game {

using engine::Vec3;

namespace {

constexpr const char* APPEAR_ANIM = "adult00idle1";
constexpr float MIN_TIME_FOR_TAUNT = 2;                   // seconds that it has run
constexpr float kAppearTime = 0.15f, kPauseAfter = 0.2f;  // seconds
const std::string SOUND_PREFIX = "SN-bunny-";
const std::string CLICK_SOUND = "adult00multi-small-dissapear";

}  // namespace

// --- made to look like the bunny -------------------------------------------------------------------------------------

void MultiBunnyClone::Clone(PetBehaviour& pet, bool real, MultiBunnyController& controller) {
    isReal = real;
    multiBunnyController = &controller;
    SetSkin(pet);
    SetAge(pet);
    SetColliders(pet);
    PlayAppearSequence();
}

void MultiBunnyClone::SetSkin(PetBehaviour& pet) {
    animControl->SetSkin(pet.GetSkinName());
    engine::SkeletonAnimation& skeleton = animControl->GetSkeletonAnimation();
    // Dress is handed the skin that the skeleton wears at this moment, so SetSkin has to come
    // first.
    SkeletonSlotAttachment::Dress(skeleton, skeleton.GetSkeleton().WornSkin(), pet.GetOriginAttachments());
}

void MultiBunnyClone::SetAge(PetBehaviour& pet) {
    engine::AnimationState& state = animControl->GetSkeletonAnimation().State();
    ShowGrowth(state, pet.GetAgeAnimationAlpha());
    if (pet.IsAdult()) TakeBabyThingsOff(state);
    // Dividing by this object's own world scale cancels what the figure inherits from it: a pet of
    // 0.6 under a clone of 1.2 needs 0.5. It must run before PlayAppearSequence, which sets the
    // clone's scale to zero and would make this a division by zero.
    animControl->object().SetLocalScale(pet.Animations().object().WorldScale() / object().WorldScale());
}

void MultiBunnyClone::SetColliders(PetBehaviour& pet) {
    adultColliderGO->SetActive(pet.IsAdult());
    childColliderGO->SetActive(!pet.IsAdult());
}

void MultiBunnyClone::PlayAppearSequence() {
    // The prefab's own scale is kept as the goal of the tween before the clone shrinks to nothing.
    Vec3 scale = object().LocalScale();
    object().SetLocalScale(Vec3(0));
    engine::tween::Scale(object(), scale, kAppearTime).OnComplete([this] {
        animControl->SetAnimation(APPEAR_ANIM, 0).SetLoop(true);
        // Taps count and the run begins 0.15 + 0.2 = 0.35 seconds after the clone was made.
        engine::tween::Call(this, kPauseAfter, [this] {
            canClick = true;
            RunToRandomPosition();
        });
    });
}

// --- running ---------------------------------------------------------------------------------------------------------

void MultiBunnyClone::RunToRandomPosition() {
    MoveToTarget(WalkBoundsManager::The().GetRandomWalkTarget(object()));
    runStartTime = engine::Time::Now();
}

void MultiBunnyClone::OnMoveTargetReached() {
    // The clock restarts with each new target, so short runs do not add up: after 1.4 seconds it
    // runs straight on, after 2.5 it stops for a taunt.
    if (engine::Time::Now() - runStartTime <= MIN_TIME_FOR_TAUNT) {
        RunToRandomPosition();
        return;
    }
    std::string taunt = multiplyAnimations.GetRandom();
    soundsPlayer->PlayOnce(SOUND_PREFIX + taunt);
    animControl->SetAnimation(taunt, 0).SetOnComplete(this, [this] { RunToRandomPosition(); });
}

// --- found -----------------------------------------------------------------------------------------------------------

void MultiBunnyClone::OnPointerDown(engine::PointerEvent&) {
    // A second tap must not get through, or the controller would count the same clone twice.
    if (!canClick || wasClicked) return;
    Log::Message(std::string("Multi Bunny Clicked! Is real: ") + (isReal ? "True" : "False"));
    wasClicked = true;
    ExecuteCloneDisappearActions();
}

void MultiBunnyClone::ExecuteCloneDisappearActions() {
    // Only the children go dark. The object has to stay, because the controller still reads the
    // real one's place and direction from it.
    for (engine::GameObject* part : object().Children()) part->SetActive(false);
    StopMovement(true);
    if (!isReal) PlaySmokeEffect();
    soundsPlayer->PlayOnce(SOUND_PREFIX + CLICK_SOUND);
    // Comes last: for the real one the controller destroys all clones inside this call, this one
    // included.
    multiBunnyController->OnCloneDisappear(isReal);
}

void MultiBunnyClone::PlaySmokeEffect() {
    engine::GameObject& puff = smokeAnimation->object().Clone(&object());
    puff.SetParent(nullptr);  // it stays when the bunny goes
    auto& smoke = puff.Need<SpriteSheetAnimation>();
    // Nobody keeps hold of the detached puff, so it has to remove itself.
    smoke.SetDestroyAfterFinish(true);
    smoke.PlayAnimation();
}

void MultiBunnyClone::StartCloneExitTimer(float seconds) {
    // Ends the clone just as a tap does. If the player is quicker, DestroyClone cancels the wait.
    engine::tween::Call(this, seconds, [this] { ExecuteCloneDisappearActions(); });
}

void MultiBunnyClone::DestroyClone() {
    engine::tween::Cancel(this);
    // A tapped false clone has already had its puff, and the real one gets none of its own.
    if (!isReal && !wasClicked) PlaySmokeEffect();
    object().Destroy();
}

void MultiBunnyClone::Fields(engine::FieldList& f) {
    NavmeshMovable::Fields(f);
    f("animControl", animControl);
    f("childColliderGO", childColliderGO);
    f("adultColliderGO", adultColliderGO);
    f("smokeAnimation", smokeAnimation);
    f("soundsPlayer", soundsPlayer);
}

}  // namespace game
