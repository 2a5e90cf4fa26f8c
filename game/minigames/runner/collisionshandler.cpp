/*
 * Decides what a touch with an obstacle, platform or pond costs the dog. A hit that counts takes a
 * life, shakes the camera and starts a spell of invincibility; a pond then leaves the rest to
 * PerformDrop, while other hits pause the run and play a hit or lose animation.
 */
#include "game/minigames/runner/collisionshandler.h"

#include "engine/physics/collider2d.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/runner/groundobstacle.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/objectfollower.h"
#include "game/minigames/runner/playerstatscontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::runner {

namespace {
constexpr int kBodyTrack = 0, kBlinkTrack = 4;
constexpr float kInvincibleAfterHit = 3, kHitTime = 1;  // seconds
}  // namespace

void CollisionsHandler::TriggerEnter2D(engine::Collider2D& other) {
    const std::string& tag = other.object().tag;
    const auto* pond = tag == "GroundObstacles" ? other.Get<GroundObstacle>() : nullptr;
    if (!pond && tag != "Platform" && tag != "Obstacles") return;
    MovementController& dog = MovementController::The();
    // DisableShield stands last on purpose: it is called only when nothing else has ruled the hit
    // out, so a shield is not used up during invincibility or a boost.
    if (playerIsInvincible || !dog.IsRunning() || dog.IsDropping() || dog.HasBoost() || dog.DisableShield()) return;

    if (pond) dog.PerformDrop(pond->HalfWidth(), pond->Splashes());
    RemoveLife();
    if (pond) return;
    dog.Start(dog.PauseAnimations(kHitTime));
    SoundsController::The().PlayOneShot("SN-obstacle-hit", dog.GetEffectsAudioSource(), 1);
    // Asked after RemoveLife, so the hit that takes the last life already shows the looping lose
    // animation.
    if (PlayerStatsController::The().HasLives())
        dog.Animations().SetAnimation("00loseLife", kBodyTrack);
    else
        dog.Animations().SetAnimation("00lose", kBodyTrack).SetLoop(true);
}

void CollisionsHandler::RemoveLife() {
    PlayerStatsController::The().RemoveLife();
    if (auto* camera = engine::Camera::The().Get<ObjectFollower>()) camera->Shake();
    // The blink has a track of its own and goes on while the body track changes to the hit
    // animation.
    MovementController::The().Animations().SetAnimation("04blink", kBlinkTrack).SetLoop(true);
    DisableObstacles(kInvincibleAfterHit);
}

void CollisionsHandler::DisableObstacles(float seconds) {
    // The slot replaces the earlier routine, which would otherwise clear the flag too soon: 3
    // seconds started 2 seconds into an earlier 3 end at 5, not at 3.
    invincibility.Start(*this, BeInvincible(seconds));
}

engine::Routine CollisionsHandler::BeInvincible(float seconds) {
    playerIsInvincible = true;
    co_await MovementController::The().Unpaused(seconds);
    AnimationsController& animations = MovementController::The().Animations();
    animations.StopAnimationOnTrack(kBlinkTrack);
    animations.SetToSetupPose();
    playerIsInvincible = false;
}

}  // namespace game::runner
