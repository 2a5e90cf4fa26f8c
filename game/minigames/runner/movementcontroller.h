#pragma once
// The dog on its skateboard: rides, jumps up to twice before it lands, ducks, drops into ponds, and wears boost and
// shield. Its body falls and stands by physics; the way along is made here. Everything that lasts a while lasts as long
// as the game is not paused.

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class BoxCollider2D;
class Label;
class ParticleSystem;
class PolygonCollider2D;
class Prefab;
class Rigidbody2D;
class SkeletonAnimation;
}  // namespace engine

namespace game {
class AnimationsController;
class MinigameCompanionController;
}  // namespace game

namespace game::runner {

class CompanionRope;

class MovementController : public MonoSingleton<MovementController> {
public:
    // --- what the player does ----------------------------------------------------------------------------------------
    void Jump();
    void SetCrouch(bool state);
    void StopCrouchIn(float seconds);  // since it began to duck
    void Uncrouch();                   // after a while, counted from now

    // --- what happens to it ------------------------------------------------------------------------------------------
    void SetBoost();
    void SetShield();
    bool DisableShield();  // by a hit; answers whether it was on
    void PerformDrop(float halfWidth, bool splash);
    engine::Routine PauseAnimations(float seconds);  // keeps what it plays now
    engine::Routine Unpaused(float seconds);

    // --- the run -----------------------------------------------------------------------------------------------------
    void SetStart(float distance);
    void UpdateSpeed(float seconds);  // to that of the zone
    void SetGamePause(bool state);
    void SetGameOver(bool state);
    void EnableCollider();
    void SetCompanion(MinigameCompanionController& newCompanion);

    float GetCurrentSpeed() const { return currentSpeed; }
    float GetDistanceTravelled() const { return distanceTravelled; }
    bool GetPause() const { return gamePaused; }
    bool GetGameOver() const { return gameOver; }
    bool GetFinished() const { return finished; }
    bool IsRunning() const { return !gamePaused && !gameOver; }
    int GetJumpsCount() const { return jumpsCount; }
    bool GetIsCrouching() const { return crouching; }
    bool HasBoost() const { return boostEnabled; }
    bool HasShield() const { return shieldEnabled; }
    bool IsDropping() const { return dropping; }
    engine::AudioSource* GetEffectsAudioSource() const;
    AnimationsController& Animations() const;

    float powerUpSpawnedAt = 0;  // distance

    void Created() override;
    void Started() override;
    void Update() override;
    void CollisionEnter2D(const engine::Collision2D& collision) override { LandOnPlatform(collision); }
    void CollisionStay2D(const engine::Collision2D& collision) override { LandOnPlatform(collision); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kDelayAfterInput = 0.1f;  // seconds after a jump in which it cannot have landed
    static constexpr float kCrouchDuration = 1.8f;   // seconds

    void Run();
    void ShowDistance();
    void KeepAboveGround();
    void CountJumps();
    void LandOnPlatform(const engine::Collision2D& collision);
    void Land();
    void Finish();
    void UseKeysOfTesters();
    void SetColliders(bool full, bool body);
    void Sound(const char* name, float volume = 1) const;
    engine::Routine Drop(float halfWidth, bool splash);
    engine::Routine StandUpIn(float seconds);

    engine::Routine Boost();
    engine::Routine Shield();
    engine::Routine FadeShield(float seconds);
    void EndBoost();

    void UpdateAnimations();
    void ShowJump();
    void ShowRide();
    void UpdateRideSound();
    void SetDust(bool shown);

    engine::Vec2 movementSpeed{5, 8};  // the slowest and the fastest, in units per second
    float jumpForce = 500;
    float shieldDuration = 8, speedBoostDuration = 3;  // seconds
    engine::Vec2 idleAnimationsFrequencyRange{2, 3};   // seconds between its little jokes
    engine::Ref<engine::Label> distanceText;
    engine::Ref<engine::PolygonCollider2D> fullCol;  // while it rides
    engine::Ref<engine::BoxCollider2D> bodyCol;      // while it ducks
    engine::Ref<engine::AudioSource> loopsAudioSource, effectsAudioSource;
    engine::Ref<engine::GameObject> finishParticles;
    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::SkeletonAnimation> board;
    engine::Ref<engine::ParticleSystem> dust;
    engine::Ref<engine::Prefab> splashEffect;
    engine::Ref<CompanionRope> rope;

    engine::Ref<engine::Rigidbody2D> rb;
    engine::Ref<MinigameCompanionController> companion;
    engine::Tween speedChange;
    float currentSpeed = 0, boostModifier = 0;
    float startX = 0, rangeStart = 0, distanceTravelled = 0;
    float startingY = 0;  // of the line on which it rides
    int jumpsCount = 0;   // since it last stood
    float timeSinceInput = 0, timeSinceCrouchingStarted = 0;
    float timeSinceLastIdleAnimation = 0, currentIdleAnimationWaitTime = 2;
    bool gamePaused = false, gameOver = false, finished = false;
    bool dropping = false;  // it lies in a pond
    bool crouching = false, boostEnabled = false, shieldEnabled = false, shieldBeingDisabled = false;
    int animationHolds = 0;  // how many keep what it plays
    bool landSoundPlayed = true;
    engine::RoutineSlot boostRoutine, shieldRoutine, standUpRoutine;
};

}  // namespace game::runner
