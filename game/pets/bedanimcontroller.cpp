/*
 * Plays the bed's jump and its wobble on separate tracks, so that a tap doesn't replace a running
 * jump; each track is emptied when its animation completes. BedController starts and resets the
 * jump, while the pointer handlers time the press that leads to a wobble.
 */
#include "game/pets/bedanimcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"

namespace game {

namespace {
constexpr int kWobbleTrack = 1, kJumpTrack = 2;
constexpr double kTapTime = 0.2;  // seconds
}  // namespace

void BedAnimController::PlayJumpAnimation() {
    animControl->SetAnimation("01jumpIn", kJumpTrack).SetOnComplete(this, [this] { ResetJumpAnimation(); });
}

void BedAnimController::ResetJumpAnimation() {
    animControl->SetEmptyAnimation(kJumpTrack, 0);
}

void BedAnimController::OnPointerDown(engine::PointerEvent&) {
    clickTime = engine::Time::Now();
}

void BedAnimController::OnPointerUp(engine::PointerEvent&) {
    // Long presses are no taps: let go after 0.15 seconds the bed wobbles, after 0.25 it doesn't.
    if (engine::Time::Now() - clickTime >= kTapTime) return;
    animControl->SetEmptyAnimation(kWobbleTrack);
    animControl->SetAnimationWithPlaceholder("01click", kWobbleTrack).SetOnComplete(this, [this] {
        animControl->SetEmptyAnimation(kWobbleTrack, 0.35f);
    });
}

void BedAnimController::Fields(engine::FieldList& f) {
    f("animControl", animControl);
}

}  // namespace game
