/*
 * Carries one ball from the paw to its removal. While held it has no active collider; Throw frees
 * it from the hand, switches physics on and enters it in LevelManager's list. From then on the
 * fixed step limits its speed and measures its rest, and Update takes it out once it has fallen or
 * lain still. The level can't end while a ball is in that list, so each thrown ball has to reach
 * Leave.
 */
#include "game/minigames/bubbleshooter/ball.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/render/trailrenderer.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/minigames/bubbleshooter/powerupspawner.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/tweenanimator.h"

namespace game::bubbleshooter {

namespace tween = engine::tween;

namespace {

constexpr const char* kPowerUpTag = "BubbleShooterBigBallPowerUp";
constexpr float kLowestPlace = -20;
constexpr int kComboForPowerUp = 5;
constexpr float kRestingSpeed = 0.1f, kLongestRest = 3;  // units per second, seconds
constexpr float kGrowthTime = 0.2f;

}  // namespace

void Ball::Created() {
    rb = Get<engine::Rigidbody2D>();
    coll = Get<engine::Collider2D>();
    // Without any wools the picture and thread keep their authored look.
    if (wools.empty()) return;
    const Wool& wool = engine::Random::Any(wools);
    picture->sprite = wool.sprite;
    thread->startColor = wool.thread;
    thread->endColor = wool.thread.WithAlpha(0);
}

void Ball::Started() {
    initialGravityScale = rb->GravityScale();
}

void Ball::Throw() {
    // A ball flies once. An inactive one is refused too, as LevelManager deactivates the held ball
    // when the goals are reached.
    if (thrown || !object().IsActiveInHierarchy()) return;
    thrown = true;
    // LevelManager scales the ball while it is held, so the size to return to is read at the
    // throw.
    initialScale = object().LocalScale();
    PowerUpSpawner::The().CountThrow();
    object().SetParent(&LevelManager::The().BallsParent());
    coll->SetEnabled(true);  // in the paw it is in nobody's way
    thread->Clear();
    thread->emitting = true;
    // The body has to stop being kinematic before the impulse, which would not move it otherwise.
    rb->SetKinematic(false);
    rb->AddImpulse(throwForce);
    // LevelManager lowers its count and lets go of the held ball in this call, so the ball must be
    // fully on its way by now.
    LevelManager::The().AddBallToList(*this);
}

void Ball::FixedUpdate() {
    if (!thrown) return;
    const float speed = glm::length(rb->Velocity());
    // Shortens the velocity but keeps its direction: at speed 24 with a limit of 18 it is
    // multiplied by 0.75.
    if (speed > maxVelocity) rb->SetVelocity(rb->Velocity() * (maxVelocity / speed));
    // One step at or above the resting speed starts the count again, so the rest must be unbroken.
    timeAtRest = speed < kRestingSpeed ? timeAtRest + engine::Time::FixedDelta() : 0;
}

// A ball that lies still somewhere would keep the level open for ever.
void Ball::Update() {
    if (thrown && (object().Position().y < kLowestPlace || timeAtRest > kLongestRest)) Leave();
}

void Ball::Leave() {
    // Keeps a ball from being removed, and from bringing a power-up, twice.
    if (object().IsDestroyed()) return;
    if (combo >= kComboForPowerUp) PowerUpSpawner::The().SpawnBigBallPowerUp();
    object().Destroy();
    LevelManager::The().RemoveBallFromList(*this);
}

void Ball::CollisionEnter2D(const engine::Collision2D&) {
    Touch();
}

void Ball::TriggerEnter2D(engine::Collider2D& other) {
    if (other.object().tag != kPowerUpTag) return;
    Touch();
    TakePowerUp(other.object());
}

void Ball::Touch() {
    visualAnimator->PerformTween(0);
    SoundsController::The().PlayOneShot("BallHit");
    HapticFeedbackController::The().Vibrate(isBigBall ? HapticDuration::Medium : HapticDuration::Light);
}

void Ball::TakePowerUp(engine::GameObject& powerUp) {
    PowerUpSpawner::The().TakePowerUp(powerUp);
    SetBig(true);
    SoundsController::The().PlayOneShot("SN-powerup-shield", 0.3f);
    // A second power-up restarts the time instead of adding to it: taken after 3 of 4 seconds, it
    // keeps the ball big until second 7.
    bigBallEnd.Cancel();
    bigBallEnd = tween::Call(this, bigBallDuration, [this] { SetBig(false); });
}

void Ball::SetBig(bool big) {
    isBigBall = big;
    rb->SetGravityScale(big ? 1 : initialGravityScale);
    coll->SetMaterial(big ? bigBallMaterial : ballMaterial);
    // Scales from the size at the throw, not the present one, so two power-ups in a row still give
    // 1.8 times and not 3.24.
    tween::Scale(object(), initialScale * (big ? bigBallScaleModifier : 1), kGrowthTime).Ease(engine::Ease::InBounce);
}

void Ball::Wool::Fields(engine::FieldList& f) {
    f("sprite", sprite);
    f("thread", thread);
}

void Ball::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("wools", wools);
    f("picture", picture);
    f("thread", thread);
    f("visualAnimator", visualAnimator);
    f("bigBallScaleModifier", bigBallScaleModifier);
    f("bigBallDuration", bigBallDuration);
    f("ballMaterial", ballMaterial);
    f("bigBallMaterial", bigBallMaterial);
    f("maxVelocity", maxVelocity);
}

}  // namespace game::bubbleshooter
