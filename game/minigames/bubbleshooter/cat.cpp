/*
 * Plays the cat's motions on separate tracks: the body waits, throws or cheers while the arm shows
 * the aim. Two flags steer it: aiming says whether there is something to throw, busy that a single
 * motion is running. Such a motion ends in Wait, which picks the loop that fits the aiming flag at
 * that moment.
 */
#include "game/minigames/bubbleshooter/cat.h"

#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/stage/basepetsskincontroller.h"

namespace game::bubbleshooter {

namespace {
constexpr int kBody = 0, kArm = 1, kEmotion = 3;
}

void Cat::Loaded() {
    animations = Get<AnimationsController>();
}

AnimationsController& Cat::Play(const std::string& motion, int track) {
    return animations->SetAnimation(AnimationOfAge(animations->GetSkeletonAnimation().initialSkin, motion), track);
}

void Cat::SetAiming(bool value) {
    if (aiming == value) return;
    aiming = value;
    // The entry is dropped along with the arm's motion, so the next RaiseArm starts a new one.
    if (!aiming && arm) {
        arm.reset();
        animations->SetEmptyAnimation(kArm);
    }
    // A running throw or cheer isn't cut short; its end calls Wait, which sees the new value.
    if (!busy) Wait();
}

void Cat::Wait() {
    busy = false;
    Play(aiming ? "00minigameAim" : "00minigameIdle", kBody).SetLoop(true);
}

// The arm's motion stands still at the height that is asked for.
void Cat::RaiseArm(float height) {
    if (!aiming) return;
    if (!arm) {
        arm = Play("01minigameAimArm", kArm).GetCurrentTrackEntry();
        arm->SetTimeScale(0);
    }
    // With its time scale at 0 the entry moves only by this line: height 0.5 of a 2-second motion
    // shows second 1.
    arm->SetTrackTime(height * arm->AnimationEnd());
}

void Cat::PlayThenWait(const std::string& motion) {
    busy = true;
    Play(motion, kBody).SetOnComplete(this, [this] { Wait(); });
}

void Cat::Throw() {
    PlayThenWait("00minigameThrow" + std::to_string(engine::Random::Range(3, 5)));
}

void Cat::SetCompanion(MinigameCompanionController& value) {
    companion = &value;
}

void Cat::GetReady() {
    // Cuts a throw or cheer short when the player aims again, which makes IsReady true at once.
    if (busy && aiming) Wait();
}

void Cat::Cheer() {
    PlayThenWait("00birthdayHappy" + std::to_string(engine::Random::Range(1, 4)));
    if (companion) companion->Animations().SetAnimation("03happy1", kEmotion);
}

}  // namespace game::bubbleshooter
