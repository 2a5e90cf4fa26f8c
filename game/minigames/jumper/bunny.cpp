/*
 * Controls the jumping character: it turns presses into jumps, tells landings from mere touches,
 * walks to the middle of a platform and handles falling and respawning. Collisions record which
 * platform was touched and which was landed on, and the jump, the animation and the fall check all
 * work from these two. A press that comes too early is kept for a while and tried again each
 * frame. Once gameOver is set, input, collisions and the idle animation are ignored until the
 * respawn clears it. The magnet's animations run in a slot of their own beside those of the body.
 */
#include "game/minigames/jumper/bunny.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/input.h"
#include "engine/core/layers.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/physics2d.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/levelmanager.h"
#include "game/minigames/jumper/magnetpowerup.h"
#include "game/minigames/jumper/skins.h"
#include "game/minigames/jumper/tutorialmanager.h"
#include "game/minigames/jumper/winplatform.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"
#include "services/debug/debugconsole.h"

namespace game::jumper {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr const char* kPlatformLayer = "Platform";
constexpr const char* kPlatformTag = "Platform";
constexpr const char* kIdleAnim = "adult00minigameJumperIdle";
constexpr const char* kRunAnim = "adult00minigameJumperRun";
constexpr std::array kJumpAnims{"adult00minigameJumper1", "adult00minigameJumper2", "adult00minigameJumper3"};
// Slots for SetAnimation. Separate ones let the magnet start, loop and end without replacing what
// the body plays.
constexpr int kBody = 0, kMagnet = 1, kCompanionsShadow = 6;
constexpr float kAtCenter = 0.05f, kEdge = 0.03f;
constexpr float kParachuteGravity = 0.1f;
constexpr float kFadeTime = 0.1f;  // seconds

float Now() {
    return static_cast<float>(engine::Time::Now());
}

}  // namespace

void Bunny::Created() {
    // Kept for Respawn, since the parachute lowers the scale.
    initialGravityScale = rb->GravityScale();
}

void Bunny::Update() {
    UseKeysOfTesters();
    // Also keeps the parachute from being deployed again in each frame of the fall.
    if (gameOver) return;
    if (HasFallen()) return DeployParachute();
    if (shouldMoveToCenter) WalkToCenter();
    JumpQueued();
}

// --- jumping ---------------------------------------------------------------------------------------------------------

void Bunny::OnJumpPressed(bool checkJumpCondition) {
    if (!LevelManager::The().IsInputAllowed() || gameOver) return;
    TutorialManager::The().DisableHints();
    // UseUpContact comes first on purpose: a jump from the ground spends a fresh contact too, so
    // the same contact can't allow a second jump in the air.
    if (checkJumpCondition && !UseUpContact() && !isTouchingGround) {
        // Too early: the press is kept, and JumpQueued tries it again each frame until it expires.
        queuedJumpInputTime = Now();
        return;
    }
    Jump();
}

// Right after any contact with a platform it may jump once, also in the air.
bool Bunny::UseUpContact() {
    // A contact exactly as old as the limit is already too late.
    if (Now() - onCollisionTime >= allowJumpTimeAfterCollision) return false;
    onCollisionTime = kNever;
    return true;
}

void Bunny::JumpQueued() {
    // Tested before UseUpContact, because that spends the contact even if no jump followed.
    if (Now() - queuedJumpInputTime >= queuedJumpInputTimer || !LevelManager::The().IsInputAllowed()) return;
    if (!UseUpContact() && !isTouchingGround) return;
    queuedJumpInputTime = kNever;
    // The condition was met just above and the contact may be spent by now, so testing it again
    // could refuse the jump.
    OnJumpPressed(false);
}

void Bunny::Jump() {
    // Cleared here without waiting for CollisionExit2D, so that another press before the bodies
    // part doesn't count as one from the ground.
    isTouchingGround = false;
    // Ends the walk to the centre as well; otherwise FixedUpdate would go on pushing sideways
    // during the jump.
    StopHorizontalMovement();
    // Without the reset, the speed of a fall would eat up part of the impulse and jumps would
    // differ in height.
    rb->SetVelocity({rb->Velocity().x, 0});
    rb->AddImpulse({0, force});
    smokeParticles->Instantiate(floorCollider->Position(), Vec3(0));
    Sound("SN-jumper-jump");
    PlayJump();
    // Goes by the platform touched last, even if it was never landed on. The base is spared here;
    // TouchPlatform removes it when a second platform has been touched.
    if (touchedPlatform && !touchedPlatform->IsBase()) touchedPlatform->DestroySelf();
}

void Bunny::PlayJump() {
    const bool goesOn =
        touchedPlatform != landedPlatform && !currentJumpAnim.empty();  // it has only brushed against it
    // A jump that goes on keeps its animation and plays the matching second part, so
    // "adult00minigameJumper2" becomes "adult00minigameJumper2Second". A new jump chooses afresh.
    if (goesOn)
        animController->SetEmptyAnimation(kBody);
    else
        currentJumpAnim = jumpAnimIndex < 0 ? engine::Random::Any(kJumpAnims)
                                            : kJumpAnims.at(static_cast<std::size_t>(jumpAnimIndex));
    animController->SetAnimation(currentJumpAnim + (goesOn ? "Second" : ""), kBody, true).SetOnComplete(this, [this] {
        SetIdleAnimation();
    });
    if (companion && companion->IsWalker())
        companion->Animations().SetAnimation(goesOn ? "00minigameJumperSecond" : "00minigameJumper", kBody, true);
}

void Bunny::SetIdleAnimation() {
    // A jump animation that completes during the fall ends up here as well and must not replace
    // the falling one.
    if (!gameOver) PlayWithCompanion(kIdleAnim, "00idle", true);
}

void Bunny::PlayWithCompanion(const std::string& animation, const std::string& companions, bool loop) {
    animController->SetAnimation(animation, kBody).SetLoop(loop);
    if (companion && companion->IsWalker()) companion->Animations().SetAnimation(companions, kBody).SetLoop(loop);
}

// --- platforms -------------------------------------------------------------------------------------------------------

void Bunny::CollisionEnter2D(const engine::Collision2D& collision) {
    const engine::GameObject& other = collision.other.object();
    if (gameOver || other.tag != kPlatformTag) return;
    // Looks at the first contact only: a normal without any vertical part means a wall. Without
    // contact points it counts as no side.
    const bool isSide = !collision.points.empty() && collision.points.front().normal.y == 0;
    // Leaves before TouchPlatform, so sliding down a side neither allows a jump nor changes the
    // platform for the respawn. A side hit that isn't falling still counts as a touch.
    if (collision.velocity.y < 0 && isSide)
        return Log::Message("Hit SIDE of the platform while FALLING", LogArea::JumperCollision);
    if (PlatformBase* platform = other.Get<PlatformBase>()) TouchPlatform(*platform, collision.points);
}

// Other platforms may come and go beside the one on which it stands.
void Bunny::CollisionExit2D(const engine::Collision2D& collision) {
    if (landedPlatform && &collision.other.object() == &landedPlatform->object()) isTouchingGround = false;
}

void Bunny::TouchPlatform(PlatformBase& platform, std::span<const engine::ContactPoint2D> points) {
    // Opens the short time in which UseUpContact allows a jump, whether or not this turns out to
    // be a landing.
    onCollisionTime = Now();
    touchedPlatform = &platform;
    platform.OnPlatformTouched();
    // A win platform is never taken as the one to respawn at.
    if (!dynamic_cast<WinPlatform*>(&platform)) respawnPlatformReference = &platform;
    // The flag makes the first touch apply its environment even if it equals the value
    // activeEnvironment started with.
    if (!initialEnvironmentApplied || platform.GetEnvironment() != activeEnvironment)
        ApplyEnvironmentChanges(platform.GetEnvironment());
    if (IsOnTop(platform, points)) LandOn(platform);

    if (std::ranges::find(platformsTouched, touchedPlatform) == platformsTouched.end())
        platformsTouched.push_back(touchedPlatform);
    // The base goes once a second platform has been touched. After that the front of the list is
    // no base, so nothing more is removed here until Respawn empties the list.
    if (platformsTouched.size() < 2 || !platformsTouched.front()->IsBase()) return;
    platformsTouched.front()->DestroySelf();
    platformsTouched.erase(platformsTouched.begin());
}

// Also when it has only just caught the edge: the point of contact may lie a hair beside the platform then.
bool Bunny::IsOnTop(const PlatformBase& platform, std::span<const engine::ContactPoint2D> points) const {
    // Casts a short ray down from each contact, moved 0.03 towards the platform's centre: for a
    // platform at x = 2, a contact at 2.5 is tested at 2.47. One hit is enough; without contacts
    // there is no landing.
    return std::ranges::any_of(points, [&](const engine::ContactPoint2D& contact) {
        const Vec2 inwards(std::copysign(kEdge, platform.object().Position().x - contact.point.x), 0);
        const auto hit =
            engine::Physics2D::Raycast(contact.point + inwards - Vec2(0, kFloorDetectionHeightMargin), {0, -1},
                                       floorCollisionDetectionDistance, engine::LayerMask(kPlatformLayer));
        return hit && hit->collider->object().tag == kPlatformTag;
    });
}

void Bunny::LandOn(PlatformBase& platform) {
    isTouchingGround = true;
    landedPlatform = &platform;
    platform.OnPlatformJumped(Vec2(object().Position()));
    shouldMoveToCenter = true;
    centerXTarget = platform.object().Position().x;
    // The first landing after the start or a respawn makes no sound and doesn't vibrate.
    if (landedOnFirstPlatform) {
        Sound("SN-jumper-landing");
        Vibrate(HapticDuration::Light);
    }
    landedOnFirstPlatform = true;
}

void Bunny::WalkToCenter() {
    // In the air it still drifts towards the centre, but without turning or running.
    if (isTouchingGround) {
        FlipTowards(centerXTarget);
        // Asked first, so that the run isn't started over in every frame.
        if (!animController->IsAnimationPlaying(kBody, kRunAnim)) PlayWithCompanion(kRunAnim, "00run", true);
    }
    // Within 0.05 units counts as arrived. Without this margin it could step over the centre again
    // and again.
    if (std::abs(centerXTarget - object().Position().x) >= kAtCenter) return;
    StopHorizontalMovement();
    SetIdleAnimation();
}

void Bunny::FixedUpdate() {
    if (!shouldMoveToCenter) return;
    // The length of the physics step is part of the speed: with steps of 0.02 s, a
    // moveToCenterSpeed of 100 gives 2 units per second.
    const float speed = engine::Time::FixedDelta() * moveToCenterSpeed;
    // Only the horizontal part is replaced, so gravity and jumps keep their effect.
    rb->SetVelocity({centerXTarget >= object().Position().x ? speed : -speed, rb->Velocity().y});
}

void Bunny::StopHorizontalMovement() {
    rb->SetVelocity({0, rb->Velocity().y});
    shouldMoveToCenter = false;
}

void Bunny::FlipTowards(float x) {
    // At x = 3 with a target of 1 the difference is 2 and the angle 0; from 1 to 3 it is -2 and
    // the angle 180.
    const Vec3 facing(0, object().Position().x - x >= 0 ? 0 : 180, 0);  // its pictures look to the left
    if (animController->object().LocalEuler() == facing) return;
    animController->object().SetLocalEuler(facing);
    if (companion && companion->IsWalker()) companion->Animations().object().SetEuler(facing);
}

void Bunny::ApplyEnvironmentChanges(Environment environment) {
    activeEnvironment = environment;
    initialEnvironmentApplied = true;
    const std::string name = engine::ToString(environment);
    petsSkinController->SetHatSkin(name);
    OnEnvironmentChange.Raise(name);
    LevelGenerator::The().SetEnvironmentAmbience(environment);
    // The bubbles of the former environment go on each change, before Sand gets new ones, so two
    // sets never run together.
    if (spawnedMaskBubbleParticles) spawnedMaskBubbleParticles->Destroy();
    if (environment == Environment::Sand)
        spawnedMaskBubbleParticles = &bubbleParticles->Instantiate(maskBubbleSpawnBone.Get());
}

// --- falling ---------------------------------------------------------------------------------------------------------

bool Bunny::HasFallen() const {
    // Landing is asked first, because respawnPlatformReference gets its platform only from a
    // touch. From then on, being lower than the last platform touched, win platforms aside, counts
    // as a fall.
    return landedPlatform && !LevelManager::The().IsFlyModeEnabled() &&
           object().Position().y < respawnPlatformReference->object().Position().y;
}

void Bunny::DeployParachute() {
    gameOver = true;
    // Update no longer reaches WalkToCenter, which would end the walk, so FixedUpdate would push
    // sideways for the whole fall.
    shouldMoveToCenter = false;
    PlayWithCompanion("adult00minigameJumperFall", "00minigameJumperFall", true);
    Sound("SN-jumper-fall");
    // Drops the speed gained so far; with a tenth of the gravity the rest of the fall is slow.
    rb->SetVelocity(Vec2(0));
    rb->SetGravityScale(initialGravityScale * kParachuteGravity);
    // The loss is reported only after gameOverDelay, which leaves time for the fall to be seen.
    engine::tween::Call(this, gameOverDelay, [this] {
        if (magnetPowerup) magnetPowerup->DisableMagnetEffect();
        LevelManager::The().GameLost();
    });
}

void Bunny::Respawn() {
    // Has to come before SetIdleAnimation below, which does nothing while the game is over.
    gameOver = false;
    landedOnFirstPlatform = false;
    rb->SetVelocity(Vec2(0));
    rb->SetGravityScale(initialGravityScale);
    respawnPlatformReference->DestroySelf();
    platformsTouched.clear();
    SetIdleAnimation();
    // The new platform takes the height of the old one, whose position is still read here after
    // DestroySelf.
    LevelGenerator::The().RespawnPlatform(respawnPlatformReference->object().Position().y);
}

// --- magnet and companion --------------------------------------------------------------------------------------------

void Bunny::EnableMagnetPowerup(MagnetPowerup& magnet) {
    if (magnetPowerup) {  // else its end would be the new one's, too
        magnetPowerup->DisableMagnetEffect();
        magnetPowerup->object().Destroy();
    }
    magnetPowerup = &magnet;
    SoundsController::The().PlayOnce("SN-jumper-magnet-active", true, powerupAudioSource.Get());
    petsSkinController->SetMagnetSkin();
    // The start plays once and then hands over to the loop, which lasts until
    // SetMagnetFadingAnimation replaces it.
    animController->SetAnimation("adult01minigameJumperMagnetStart", kMagnet).SetOnComplete(this, [this] {
        animController->SetAnimation("adult01minigameJumperMagnet", kMagnet).SetLoop(true);
    });
}

// Plays the fading and then the end, and takes the magnet skin off only after both. The returned
// duration covers the fading alone.
float Bunny::SetMagnetFadingAnimation() {
    SoundsController::The().StopPlaying("SN-jumper-magnet-active", powerupAudioSource.Get());
    SoundsController::The().PlayOnce("SN-jumper-magnet-end", false, powerupAudioSource.Get());
    constexpr const char* kFading = "adult01minigameJumperMagnetFading";
    animController->SetAnimation(kFading, kMagnet).SetOnComplete(this, [this] {
        animController->SetAnimation("adult01minigameJumperMagnetEnd", kMagnet).SetOnComplete(this, [this] {
            animController->SetEmptyAnimation(kMagnet);
            petsSkinController->RemoveMagnetSkin();
        });
    });
    return animController->GetAnimationDuration(kFading);
}

void Bunny::SetCompanion(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
    // Uses its own slot, so the animations later set for the body don't replace it.
    if (companion->IsWalker()) companion->Animations().SetAnimation("06shadowOff", kCompanionsShadow).SetLoop(true);
}

// --- looks and sounds ------------------------------------------------------------------------------------------------

void Bunny::Fade(float alpha) {
    // Stops a fade that is still running, so that two tweens don't set the alpha in turn.
    engine::tween::Cancel(animController->object());
    // Meant for 0 or 1, as it starts from the opposite value: Fade(0) runs from 1 to 0, Fade(1)
    // from 0 to 1. Being unscaled, it also runs while game time stands still.
    engine::tween::Value(animController->object(), 1 - alpha, alpha, kFadeTime, [this](float value) {
        animController->SetAlpha(value);
        if (companion) companion->Animations().SetAlpha(value);
    }).Unscaled();
}

void Bunny::Sound(const char* name) const {
    SoundsController::The().PlayOneShot(name, animController->GetAudioSource(), 1);
}

void Bunny::UseKeysOfTesters() {
    if (!services::DebugConsole::IsOpen()) return;
    if (engine::Input::KeyHeld("Up")) FlyUp();
    if (engine::Input::KeyHeld("Down")) FlyDown();
}

void Bunny::SetKinematicState(bool state) {
    // Cleared before the switch, so that no speed from a jump or fall is carried over.
    if (state) rb->SetVelocity(Vec2(0));
    rb->SetKinematic(state);
}

void Bunny::Fly(float direction) {
    SetKinematicState(true);
    // Fly mode turns HasFallen off, so flying below the last platform doesn't end the game.
    LevelManager::The().EnableFlyMode();
    // A direction of 1 rises and -1 sinks; Delta makes the speed independent of the frame rate.
    object().SetPosition(object().Position() + Vec3(0, direction * flySpeed * engine::Time::Delta(), 0));
}

// --- authored values -------------------------------------------------------------------------------------------------

void Bunny::Fields(engine::FieldList& f) {
    f("rb", rb);
    f("smokeParticles", smokeParticles);
    f("bubbleParticles", bubbleParticles);
    f("animController", animController);
    f("floorCollider", floorCollider);
    f("petsSkinController", petsSkinController);
    f("maskBubbleSpawnBone", maskBubbleSpawnBone);
    f("powerupAudioSource", powerupAudioSource);
    f("floorCollisionDetectionDistance", floorCollisionDetectionDistance);
    f("force", force);
    f("moveToCenterSpeed", moveToCenterSpeed);
    f("allowJumpTimeAfterCollision", allowJumpTimeAfterCollision);
    f("queuedJumpInputTimer", queuedJumpInputTimer);
    f("gameOverDelay", gameOverDelay);
    f("flySpeed", flySpeed);
    // Negative picks a jump animation at random, 0 to 2 fixes one; a higher index throws in
    // PlayJump.
    f("jumpAnimIndex", jumpAnimIndex);
}

void Bunny::Operations(engine::OperationList& o) {
    Component::Operations(o);
    o("OnJumpPressed", &Bunny::OnJumpPressed);
    o("SetKinematicState", &Bunny::SetKinematicState);
}

}  // namespace game::jumper
