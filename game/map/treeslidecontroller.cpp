/*
 * A routine takes the assigned pet down the slide: it is hung on the placeholder, plays its
 * animation along with the tree's, walks to the exit and is released. Events in the pet's
 * animation fade it out and in meanwhile. ResetObject puts pet and tree back in order when the
 * ride is broken off. The arrow blinks independently of all this.
 */
#include "game/map/treeslidecontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"

namespace game {

namespace {
const std::string SLIDE_ANIMATION = "slide0", PET_SLIDE_ANIMATION = "adult00mapSlide0";
constexpr int kSlide = 1;                      // track
constexpr float kFade = 0.25f, kWalkAway = 1;  // seconds
}  // namespace

void TreeSlideController::ExecuteActionSequence(PetBehaviour&) {
    slide.Start(*this, Slide());
}

engine::Routine TreeSlideController::Slide() {
    // The routine holds its own reference across the waits, so the later steps do not depend on
    // assignedPet.
    const engine::Ref pet = assignedPet;
    // One number picks both animations so that they match: 1 gives "slide01" for the tree and
    // "adult00mapSlide01" for the pet.
    const std::string variant = std::to_string(engine::Random::Range(1, 3));
    pet->SetParent(*placeholder);
    pet->object().SetPosition(placeholder->Position());
    pet->SetRotation(petRotation);
    // Added before the animation starts, so that no early event is missed. Both ways out, the end
    // of this routine and ResetObject, have to remove it again.
    pet->Animations().AddEventHandleCallback(this, [this](const std::string& event) { FadeCallBack(event); });
    pet->Animations().SetAnimation(PET_SLIDE_ANIMATION + variant, 0);
    animationController->SetAnimation(SLIDE_ANIMATION + variant, kSlide, true);  // its first step is on the ground
    co_await Played(animationController);

    const std::string walk = pet->Names().walk.walk1;
    pet->Animations().SetAnimation(walk, 0).SetLoop(true);
    pet->Movement().SimulateMovementInFixedDuration(kWalkAway, exitPos->Position(), true, engine::Vec3(0));
    // Waits as long as the walk takes, so the pet is released at the exit and not on its way
    // there.
    co_await engine::Seconds(kWalkAway);

    pet->Animations().RemoveEventHandleCallback(this);
    animationController->SetEmptyAnimation(kSlide, 0);
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

// Each fade starts from the opposite end, whatever the alpha is now: "fadeOut" runs from 1 to 0,
// "fadeIn" from 0 to 1. The earlier fade is cancelled first, or two tweens would set the alpha at
// once.
void TreeSlideController::FadeCallBack(const std::string& event) {
    if (event != "fadeOut" && event != "fadeIn") return;
    const float to = event == "fadeIn" ? 1 : 0;
    fade.Cancel();
    fade = engine::tween::Value(this, 1 - to, to, kFade, [pet = assignedPet](float alpha) {
        if (pet) pet->Animations().SetAlpha(alpha);
    });
}

void TreeSlideController::ResetObject() {
    if (!assignedPet || !slide.IsRunning()) return;
    slide.Stop();
    fade.Cancel();
    assignedPet->object().SetPosition(exitPos->Position());
    assignedPet->Animations().RemoveEventHandleCallback(this);
    // The ride may be cut between the two fades, which would leave the pet invisible.
    assignedPet->Animations().SetAlpha(1);
    animationController->ResetTrack(kSlide);
    animationController->SetToSetupPose();
}

// --- the arrow -------------------------------------------------------------------------------------------------------

void TreeSlideController::Update() {
    ChangeArrow();
}

void TreeSlideController::ChangeArrow() {
    currentArrowTime -= engine::Time::Delta();
    // The time left starts at 0, so the first update already switches; with 0.5 seconds per
    // picture a full blink takes about one second.
    if (currentArrowTime > 0) return;
    arrowRenderer->sprite = arrowRenderer->sprite == arrowOffSprite ? arrowOnSprite : arrowOffSprite;
    currentArrowTime = arrowSwitchTimer;
}

void TreeSlideController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("exitPos", exitPos);
    f("placeholder", placeholder);
    f("animationController", animationController);
    f("petRotation", petRotation);
    f("arrowRenderer", arrowRenderer);
    f("arrowOnSprite", arrowOnSprite);
    f("arrowOffSprite", arrowOffSprite);
    f("arrowSwitchTimer", arrowSwitchTimer);
}

}  // namespace game
