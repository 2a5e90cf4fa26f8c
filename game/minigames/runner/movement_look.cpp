// What the riding dog plays: its moves, and the boost and the shield that it wears.

#include "engine/audio/audiosource.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::runner {

using engine::Time;

namespace {

// Boost and shield have tracks of their own, so they can play along with whatever the body does.
constexpr int kBody = 0, kBoostTrack = 1, kShieldTrack = 2, kCompanionShieldTrack = 5;
constexpr float kBoostSpeed = 5, kBoostSpeedChange = 0.2f;
constexpr float kBoostEnd = 1.5f, kShieldEnd = 2;                  // seconds in which they fade
constexpr float kFalling = -3, kFallingFast = -8, kRising = 0.5f;  // units per second
constexpr float kInTheAir = 0.1f;
constexpr const char* kRide = "00ride01";

}  // namespace

// --- moves -----------------------------------------------------------------------------------------------------------

engine::Routine MovementController::PauseAnimations(float seconds) {
    // A count, not a flag, since holds can overlap: Drop adds one too. Update leaves the body's
    // animation alone until the last one is released.
    ++animationHolds;
    co_await Unpaused(seconds);
    --animationHolds;
}

void MovementController::UpdateAnimations() {
    const float speed = rb->Velocity().y;
    // Height alone is not enough: on a platform the dog is high but hardly moves up or down. Near
    // the top of a jump neither the jump nor the ride branch applies, and the last animation runs
    // on.
    const bool inTheAir = object().Position().y >= startingY + kInTheAir && (speed < kFalling || speed > kRising);
    SetDust(jumpsCount == 0 && !inTheAir);
    if (crouching)
        Animations().SetAnimation(boostEnabled ? "00crouchSpeedBoost" : "00crouch", kBody).SetLoop(true);
    else if (inTheAir)
        ShowJump();
    else if (jumpsCount == 0)
        ShowRide();
    UpdateRideSound();
}

void MovementController::ShowJump() {
    const float speed = rb->Velocity().y;
    const bool isDouble = jumpsCount > 1;
    // At a speed of -5 a single jump keeps its leap animation, while a double one already shows
    // the fall.
    if (speed < kFallingFast || (isDouble && speed < kFalling)) {
        Animations().SetAnimation(boostEnabled ? "00fallSpeedBoost" : "00fall", kBody).SetLoop(true);
    } else if (speed > kRising) {
        const char* leap = boostEnabled ? (isDouble ? "00doubleJumpSpeedBoost" : "00jumpSpeedBoost01")
                                        : (isDouble ? "00doubleJump" : "00jump01");
        // Asked again on later frames of the rise, so a leap under way is left alone to reach its
        // follow-up.
        if (Animations().IsAnimationPlaying(kBody, leap)) return;
        Animations().SetAnimation(leap, kBody).SetOnComplete(this, [this] {
            Animations().SetAnimation(boostEnabled ? "00jumpSpeedBoost02" : "00jump02", kBody);
        });
    }
}

void MovementController::ShowRide() {
    if (boostEnabled) {
        Animations().SetAnimation("00rideSpeedBoost", kBody).SetLoop(true);
        return;
    }
    // Stands still during a boost, in the air and in a crouch, so the idle moves are spaced by
    // plain riding alone.
    timeSinceLastIdleAnimation += Time::Delta();
    if (timeSinceLastIdleAnimation >= currentIdleAnimationWaitTime) {
        timeSinceLastIdleAnimation = 0;
        // The clip's own length is added because the timer starts together with the clip: 5 drawn
        // and 2 for the clip make 7, of which 5 are plain riding.
        currentIdleAnimationWaitTime =
            engine::Random::Range(idleAnimationsFrequencyRange.x, idleAnimationsFrequencyRange.y) +
            Animations().GetAnimationDuration("00ride02");
        Animations().SetAnimation("00ride02", kBody);
    } else if (!Animations().IsAnimationPlaying(kBody, "00ride02")) {
        Animations().SetAnimation(kRide, kBody).SetLoop(true);
    }
}

void MovementController::UpdateRideSound() {
    // The boost loop plays on the same source, so the ride sound is not started again until the
    // boost has ended.
    SoundsController& sounds = SoundsController::The();
    if (jumpsCount > 0)
        sounds.StopPlaying("SN-00ride01", loopsAudioSource.Get());
    else if (!boostEnabled)
        sounds.PlayOnce("SN-00ride01", true, loopsAudioSource.Get());
}

void MovementController::SetDust(bool shown) {
    // Asked for the same state frame after frame, so it acts only on a change.
    if (dust->IsPlaying() != shown) shown ? dust->Play() : dust->Stop();
}

// --- boost -----------------------------------------------------------------------------------------------------------

void MovementController::SetBoost() {
    Animations().StopAnimationOnTrack(kBoostTrack);
    if (companion) companion->EnableHat("Boost");
    SoundsController::The().PlayOnce("SN-powerup-speed-rocket", true, loopsAudioSource.Get());
    Vibrate(HapticDuration::Heavy);
    boostEnabled = true;
    // Must be set before UpdateSpeed, which adds it to the zone's speed: 8 becomes 13.
    boostModifier = kBoostSpeed;
    UpdateSpeed(kBoostSpeedChange);
    boostRoutine.Start(*this, Boost());
}

engine::Routine MovementController::Boost() {
    // The time covers the fade as well: for a boost of 5 seconds it is 6.5.
    CollisionsHandler::The().DisableObstacles(speedBoostDuration + kBoostEnd);
    board->State().Set(kBody, "boost", true);
    Animations().SetAnimation("01speedBoost01", kBoostTrack).PlaySound(false).SetOnComplete(this, [this] {
        Animations().SetAnimation("01speedBoost02", kBoostTrack).SetLoop(true).PlaySound(true);
    });
    co_await Unpaused(speedBoostDuration);
    EndBoost();
}

void MovementController::EndBoost() {
    boostEnabled = false;
    boostModifier = 0;
    UpdateSpeed(kBoostSpeedChange);
    loopsAudioSource->Stop();
    board->State().Set(kBody, "ride", true);
    Animations().StopSoundOnTrack(kBoostTrack);
    // Speed and loop sound end at once, but the track is cleared and the hat taken off only after
    // the closing animation.
    Animations().SetAnimation("01speedBoost03", kBoostTrack).SetDuration(kBoostEnd).SetOnComplete(this, [this] {
        Animations().StopAnimationOnTrack(kBoostTrack);
        Animations().SetToSetupPose();
        if (companion) companion->DisableHat();
    });
}

// --- shield ----------------------------------------------------------------------------------------------------------

void MovementController::SetShield() {
    shieldEnabled = true;
    // A shield picked up while an old one fades counts as whole again.
    shieldBeingDisabled = false;
    Vibrate(HapticDuration::Heavy);
    shieldRoutine.Start(*this, Shield());
}

engine::Routine MovementController::Shield() {
    Animations().SetAnimation("02shieldBoost01", kShieldTrack).PlaySound(false).SetOnComplete(this, [this] {
        Animations().SetAnimation("02shieldBoost02", kShieldTrack).SetLoop(true).PlaySound(true);
    });
    if (companion)
        companion->Animations().SetAnimation("05shieldBoost1", kCompanionShieldTrack).SetOnComplete(this, [this] {
            companion->Animations().SetAnimation("05shieldBoost2", kCompanionShieldTrack).SetLoop(true);
        });
    co_await Unpaused(shieldDuration);
    // Running out and being hit share one ending; DisableShield merely starts it early.
    co_await FadeShield(kShieldEnd);
}

engine::Routine MovementController::FadeShield(float seconds) {
    // shieldEnabled stays true through the fade, so another hit within these seconds is still
    // absorbed.
    shieldBeingDisabled = true;
    Animations().StopSoundOnTrack(kShieldTrack);
    Animations().SetAnimation("02shieldBoost03", kShieldTrack).SetDuration(seconds);
    if (companion) companion->Animations().SetAnimation("05shieldBoost3", kCompanionShieldTrack).SetDuration(seconds);
    co_await Unpaused(seconds);
    Animations().StopAnimationOnTrack(kShieldTrack);
    Animations().SetToSetupPose();
    if (companion) companion->Animations().StopAnimationOnTrack(kCompanionShieldTrack);
    shieldEnabled = shieldBeingDisabled = false;
}

bool MovementController::DisableShield() {
    // The first hit starts the fade, and later ones during it do not start it again. The answer is
    // true for all of them: the shield takes the hit.
    if (shieldEnabled && !shieldBeingDisabled) shieldRoutine.Start(*this, FadeShield(kShieldEnd));
    return shieldEnabled;
}

}  // namespace game::runner
