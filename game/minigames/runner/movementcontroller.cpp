/*
 * Drives the dog: Update holds it above the ground, checks for the finish, moves it along x by
 * currentSpeed and then lets landing and animation follow. Zones, boosts and the finish change
 * currentSpeed through a single tween, speedChange. Jumps and crouches act on the rigid body and
 * the two colliders, while Drop takes the dog out of play for a moment and sets it down past the
 * hole. SetStart must come before the dog runs, because distance and ground height are counted
 * from what it stores. Timed effects wait with Unpaused, so a pause holds them up.
 */
#include "game/minigames/runner/movementcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/label.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/companionrope.h"
#include "game/minigames/runner/countdowncontroller.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/playerstatscontroller.h"
#include "game/minigames/runner/runnergame.h"
#include "game/shell/soundscontroller.h"
#include "services/debug/debugconsole.h"

namespace game::runner {

using engine::Time;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float kFinishTime = 1.3f;  // seconds until it stands
constexpr float kOnGround = 0.001f;
constexpr float kRisingSpeed = 0.5f;  // below it, a platform carries
constexpr float kSecondJump = 0.75f;  // so that it stays in the picture
constexpr float kPitDepth = 0.5f;     // of a hole without water
constexpr float kDropTime = 1, kBehindPond = 2;

}  // namespace

// --- the run ---------------------------------------------------------------------------------------------------------

void MovementController::Created() {
    MonoSingleton::Created();
    rb = Get<engine::Rigidbody2D>();
}

void MovementController::SetStart(float distance) {
    // Run adds the whole units covered since this start: from 100, an x of 103.7 gives 103.
    rangeStart = distanceTravelled = startX = distance;
    const Vec3 place = object().Position();
    startingY = place.y;
    object().SetPosition({distance, place.y, 0});
}

void MovementController::Started() {
    const float speed = LevelGenerator::The().GetCurrentIntensityZone().speedModifier;
    currentSpeed = engine::Lerp(movementSpeed.x, movementSpeed.y, speed);
    ShowDistance();
    SetGamePause(true);
    // Has to follow SetGamePause, which lets the countdown go. If no film is shown, count()
    // releases it at once; otherwise that is left to the film, which is handed count.
    CountdownController::The().SetCountdownPause(true);
    const auto count = [] { CountdownController::The().SetCountdownPause(false); };
    if (!kGame.ShowStartFilm(count)) count();
}

void MovementController::Update() {
    // Runs during a pause too: after the finish the body is left awake, and its last jump must
    // still stop at the ground.
    KeepAboveGround();
    UseKeysOfTesters();
    if (!finished && distanceTravelled >= LevelGenerator::The().GetCurrentLevelInfo().range.y) Finish();
    if (!IsRunning() || Time::Scale() == 0) return;  // 0: behind the pause panel
    timeSinceCrouchingStarted = crouching ? timeSinceCrouchingStarted + Time::Delta() : 0;
    if (!dropping) Run();
    CountJumps();
    if (animationHolds == 0) UpdateAnimations();
}

void MovementController::KeepAboveGround() {
    const Vec3 place = object().Position();
    if (place.y < startingY) object().SetPosition({place.x, startingY, 0});
}

void MovementController::Run() {
    const Vec3 place = object().Position();
    object().SetPosition({place.x + Time::Delta() * currentSpeed, std::max(place.y, startingY), 0});
    distanceTravelled = std::floor(object().Position().x - startX) + rangeStart;
    ShowDistance();
}

void MovementController::ShowDistance() {
    const float shown = distanceTravelled + LevelGenerator::The().GetStartingDistance();
    distanceText->SetText(std::to_string(static_cast<int>(shown)) + "m");
}

void MovementController::UpdateSpeed(float seconds) {
    if (finished) return;  // it rolls out
    const float share = LevelGenerator::The().GetCurrentIntensityZone().speedModifier;
    const float speed = boostModifier + engine::Lerp(movementSpeed.x, movementSpeed.y, share);
    // Two tweens must not write currentSpeed at once. The new one starts from the speed reached,
    // so there is no jerk: a pair of 6 and 10 at share 0.5 heads for 8, or for 13 with a boost.
    speedChange.Cancel();
    speedChange =
        engine::tween::Value(this, currentSpeed, speed, seconds, [this](float value) { currentSpeed = value; });
}

void MovementController::Finish() {
    // Set first: from here on UpdateSpeed does nothing, so the end of a boost or a new zone can't
    // speed the dog up again.
    finished = true;
    PlayerStatsController::The().FinishLevel();
    PlaySound("SN-runner-fireworks");  // they burst on when the dog has fallen silent
    finishParticles->SetPosition({engine::Camera::The().object().Position().x, finishParticles->Position().y, 0});
    finishParticles->SetActive(true);
    speedChange.Cancel();
    speedChange =
        engine::tween::Value(this, currentSpeed, 0, kFinishTime, [this](float value) { currentSpeed = value; });
    speedChange.OnComplete([this] {
        SetGamePause(true);
        PlayerStatsController::The().ShowWin();
        loopsAudioSource->Stop();
        effectsAudioSource->Stop();
        Animations().StopSounds();
    });
}

void MovementController::SetGamePause(bool state) {
    // Closing a pause panel during the countdown must not start the run early.
    if (!state && !CountdownController::The().GetCountdownFinished()) return;
    gamePaused = state;
    CountdownController::The().SetCountdownPause(false);
    if (state) {
        // Held rather than cancelled, so a change of speed goes on where it stopped.
        speedChange.Pause();
        SoundsController::The().StopPlaying("SN-00ride01", loopsAudioSource.Get());
        if (!finished) rb->Sleep();  // a last jump still comes down
        Animations().PauseAnimations();
        if (companion) companion->Animations().PauseAnimations();
    } else {
        speedChange.Resume();
        rb->Wake();
        Animations().UnpauseAnimations();
        if (companion) companion->Animations().UnpauseAnimations();
    }
}

void MovementController::SetGameOver(bool state) {
    gameOver = state;
    if (companion) state ? companion->Animations().PauseAnimations() : companion->Animations().UnpauseAnimations();
    if (!state) return rb->Wake();
    SoundsController::The().StopPlaying("SN-00ride01", loopsAudioSource.Get());
    // Cleared so that the old jump does not go on when the body wakes.
    rb->SetVelocity(Vec2(0));
    rb->Sleep();
    SetColliders(false, false);
    SetDust(false);
}

void MovementController::EnableCollider() {
    crouching = false;
    SetColliders(true, false);
}

// Standing uses the full one, ducking the body one, and a drop or game over neither.
void MovementController::SetColliders(bool full, bool body) {
    fullCol->SetEnabled(full);
    bodyCol->SetEnabled(body);
}

void MovementController::SetCompanion(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
    if (newCompanion.IsWalker()) rope->Tow(newCompanion);
}

engine::AudioSource* MovementController::GetEffectsAudioSource() const {
    return effectsAudioSource.Get();
}
AnimationsController& MovementController::Animations() const {
    return *animationsController;
}

engine::Routine MovementController::Unpaused(float seconds) {
    // Adds up only the frames that are not paused. With 0 seconds it ends at once, without waiting
    // for a frame.
    for (float passed = 0; passed < seconds;) {
        co_await engine::NextFrame();
        if (!gamePaused) passed += Time::Delta();
    }
}

void MovementController::UseKeysOfTesters() {
    if (services::DebugConsole::KeyDown("B")) SetBoost();
    if (services::DebugConsole::KeyDown("S")) SetShield();
}

void MovementController::Sound(const char* name, float volume) const {
    SoundsController::The().PlayOneShot(name, effectsAudioSource.Get(), volume);
}

// --- jumping ---------------------------------------------------------------------------------------------------------

void MovementController::Jump() {
    SetCrouch(false);
    if (jumpsCount > 1 || dropping || crouching || !IsRunning()) return;
    // Starts the time in which Land does nothing: just after the push the dog is still at ground
    // height, and the count would fall back to 0.
    timeSinceInput = 0;
    // Stops the fall, so the second push lifts from rest, whatever the speed was.
    rb->SetVelocity(Vec2(0));
    rb->AddForce({0, jumpsCount == 0 ? jumpForce : jumpForce * kSecondJump});
    Sound(jumpsCount == 0 ? "SN-jump01" : "SN-jump02");
    landSoundPlayed = false;
    ++jumpsCount;
}

void MovementController::CountJumps() {
    timeSinceInput += Time::Delta();
    if (object().Position().y <= startingY + kOnGround) Land();
}

void MovementController::LandOnPlatform(const engine::Collision2D& collision) {
    // Touching a platform while rising faster than that must not give the jumps back.
    if (collision.other.object().tag == "Platform" && rb->Velocity().y <= kRisingSpeed) Land();
}

void MovementController::Land() {
    if (timeSinceInput < kDelayAfterInput) return;
    jumpsCount = 0;
    // Land is reached again and again on the ground, so the sound hangs on a flag that Jump
    // clears: one landing sound for each jump.
    if (!std::exchange(landSoundPlayed, true)) Sound("SN-skateboard-land");
}

// --- ducking ---------------------------------------------------------------------------------------------------------

void MovementController::SetCrouch(bool state) {
    // Comes before the refusals below, so that a stand-up still pending can't end a newer crouch.
    standUpRoutine.Stop();
    if ((dropping && state) || !IsRunning()) return;
    if (state && !crouching) Sound("SN-crouch");
    crouching = state;
    // During a drop the colliders stay off until Drop itself turns them on.
    if (!dropping) SetColliders(!state, state);
}

void MovementController::StopCrouchIn(float seconds) {
    // Counts from the start of the crouch: asked for 0.5 after 0.3 it waits 0.2, and after 0.7 it
    // doesn't wait.
    if (crouching) standUpRoutine.Start(*this, StandUpIn(std::max(0.f, seconds - timeSinceCrouchingStarted)));
}

void MovementController::Uncrouch() {
    // Counts from now, however long the crouch has lasted.
    if (crouching) standUpRoutine.Start(*this, StandUpIn(kCrouchDuration));
}

engine::Routine MovementController::StandUpIn(float seconds) {
    co_await Unpaused(seconds);
    SetCrouch(false);
}

// --- into a pond -----------------------------------------------------------------------------------------------------

void MovementController::PerformDrop(float halfWidth, bool splash) {
    // The order matters: DisableShield uses the shield up, so it is asked last, when nothing else
    // prevents the fall.
    if (dropping || CollisionsHandler::The().IsInvincible() || DisableShield()) return;
    Start(Drop(halfWidth, splash));
}

engine::Routine MovementController::Drop(float halfWidth, bool splash) {
    SoundsController::The().StopPlaying("SN-00ride01", loopsAudioSource.Get());
    dropping = true;
    crouching = false;
    ++animationHolds;
    SetColliders(false, false);
    SetDust(false);
    Animations().SetAnimation(splash ? "00waterSplash" : "00lose", 0).PlaySound(false);
    // Kept because the dog is set down relative to it: an edge at 100 and a half width of 2 give
    // 104.
    const Vec3 edge = object().Position();
    if (splash) {
        Sound("SN-obstacle-water");
        splashEffect->Instantiate({edge.x + 0.5f, startingY, 0}, Vec3(0));
    } else {
        // The ground height itself goes down, or KeepAboveGround would hold the dog up. It has to
        // be back before the dog is set down behind the pit.
        startingY -= kPitDepth;
    }
    co_await Unpaused(kDropTime);
    if (!splash) {
        startingY += kPitDepth;
        Sound("SN-obstacle-hit");
    }
    object().SetPosition({edge.x + halfWidth + kBehindPond, startingY, 0});
    rb->SetVelocity(Vec2(0));
    dropping = false;
    // Pairs with the hold taken above; without it the body's animation would stay frozen out of
    // UpdateAnimations.
    --animationHolds;
    SetColliders(true, false);
}

// --- authored values -------------------------------------------------------------------------------------------------

void MovementController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    // A pair for a zone's speedModifier of 0 and of 1.
    f("movementSpeed", movementSpeed);
    f("jumpForce", jumpForce);
    f("shieldDuration", shieldDuration);
    f("speedBoostDuration", speedBoostDuration);
    f("idleAnimationsFrequencyRange", idleAnimationsFrequencyRange);
    f("distanceText", distanceText);
    f("fullCol", fullCol);
    f("bodyCol", bodyCol);
    f("loopsAudioSource", loopsAudioSource);
    f("effectsAudioSource", effectsAudioSource);
    f("finishParticles", finishParticles);
    f("animationsController", animationsController);
    f("board", board);
    f("dust", dust);
    f("splashEffect", splashEffect);
    f("rope", rope);
}

void MovementController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    // Offered by name for others to call; Update polls no key for jumping or ducking.
    o("Jump", &MovementController::Jump);
    o("SetCrouch", &MovementController::SetCrouch);
    o("StopCrouchIn", &MovementController::StopCrouchIn);
    o("Uncrouch", &MovementController::Uncrouch);
}

}  // namespace game::runner
