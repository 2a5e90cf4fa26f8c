#pragma once
// The player's pet. It jumps straight up, lands, and walks to the middle of its platform. Who falls below the platform
// touched last sails down on a parasol, and the climb is over.
//
// A tap in the air is remembered for a moment, and right after it has touched a platform it may jump once more, also in
// the air.

#include <limits>
#include <span>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "game/minigames/jumper/environment.h"

namespace engine {
class AudioSource;
class Prefab;
class Rigidbody2D;
struct ContactPoint2D;
}  // namespace engine

namespace game {
class AnimationsController;
class MinigameCompanionController;
}  // namespace game

namespace game::jumper {

class JumperPetsSkinController;
class MagnetPowerup;
class PlatformBase;

class Bunny : public engine::Component {
public:
    engine::Event<std::string> OnEnvironmentChange;  // with its name

    void OnJumpPressed(bool checkJumpCondition);
    void Respawn();  // goes on after a loss
    void FadeOut() { Fade(0); }
    void FadeIn() { Fade(1); }
    void EnableMagnetPowerup(MagnetPowerup& magnet);
    float SetMagnetFadingAnimation();  // seconds that it takes
    void SetCompanion(MinigameCompanionController& newCompanion);

    Environment GetEnvironment() const { return activeEnvironment; }
    bool IsTouchingGround() const { return isTouchingGround; }
    bool IsGameOver() const { return gameOver; }

    void FlyUp() { Fly(1); }  // for testers, in each frame
    void FlyDown() { Fly(-1); }
    void SetKinematicState(bool state);  // hangs in the air, or falls again

    void Created() override;
    void Update() override;
    void FixedUpdate() override;
    void CollisionEnter2D(const engine::Collision2D& collision) override;
    void CollisionExit2D(const engine::Collision2D& collision) override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kFloorDetectionHeightMargin = 0.005f;
    static constexpr float kNever = std::numeric_limits<float>::lowest();

    // --- jumping
    bool UseUpContact();
    void Jump();
    void JumpQueued();
    void PlayJump();
    void SetIdleAnimation();

    // --- platforms
    void TouchPlatform(PlatformBase& platform, std::span<const engine::ContactPoint2D> points);
    bool IsOnTop(const PlatformBase& platform, std::span<const engine::ContactPoint2D> points) const;
    void LandOn(PlatformBase& platform);
    void WalkToCenter();
    void StopHorizontalMovement();
    void FlipTowards(float x);
    void ApplyEnvironmentChanges(Environment environment);

    // --- falling
    bool HasFallen() const;
    void DeployParachute();

    void UseKeysOfTesters();
    void Fly(float direction);
    void Fade(float alpha);
    void PlayWithCompanion(const std::string& animation, const std::string& companions, bool loop);
    void Sound(const char* name) const;

    engine::Ref<engine::Rigidbody2D> rb;
    engine::Ref<engine::Prefab> smokeParticles, bubbleParticles;
    engine::Ref<AnimationsController> animController;
    engine::Ref<engine::GameObject> floorCollider;  // the feet
    engine::Ref<JumperPetsSkinController> petsSkinController;
    engine::Ref<engine::GameObject> maskBubbleSpawnBone;
    engine::Ref<engine::AudioSource> powerupAudioSource;
    float floorCollisionDetectionDistance = 0.3f;
    float force = 14.5f;
    float moveToCenterSpeed = 150;  // units per second for each second of a step
    float allowJumpTimeAfterCollision = 0.08f, queuedJumpInputTimer = 0.12f;  // seconds
    float gameOverDelay = 1.2f;                                               // seconds on the parasol
    float flySpeed = 8;                                                       // units per second
    int jumpAnimIndex = -1;                                                   // below 0: any of its leaps

    engine::Ref<MinigameCompanionController> companion;
    engine::Ref<PlatformBase> touchedPlatform, landedPlatform;
    engine::Ref<PlatformBase> respawnPlatformReference;       // touched last, without the one at the top
    std::vector<engine::Ref<PlatformBase>> platformsTouched;  // since it began or went on
    engine::Ref<MagnetPowerup> magnetPowerup;
    engine::Ref<engine::GameObject> spawnedMaskBubbleParticles;
    Environment activeEnvironment = Environment::Dirt;
    std::string currentJumpAnim;
    float initialGravityScale = 1;
    float centerXTarget = 0;
    float onCollisionTime = kNever, queuedJumpInputTime = kNever;
    bool isTouchingGround = false, shouldMoveToCenter = false, gameOver = false;
    bool initialEnvironmentApplied = false, landedOnFirstPlatform = false;
};

}  // namespace game::jumper
