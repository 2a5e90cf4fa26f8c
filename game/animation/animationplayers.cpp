/*
 * Small components that start animations by themselves, on start or on a tap. Most go through an
 * AnimationsController, and the repeating ones keep going by starting the next round from a
 * callback of the animation just played. The cradle player talks to the skeleton's state directly
 * instead.
 */
#include "game/animation/animationplayers.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"

namespace game {

using namespace engine;

namespace {
// A controller set in the fields wins; otherwise the one on the player's own object is looked up
// and kept.
void UseOwn(const Component& player, Ref<AnimationsController>& controller) {
    if (!controller) controller = player.Get<AnimationsController>();
}
}  // namespace

void AnimationPlayerOnStart::Started() {
    UseOwn(*this, animControl);
    animControl->SetAnimation(animName, trackIndex).SetLoop(loop);
}

void AnimationPlayerOnStart::Fields(FieldList& f) {
    Component::Fields(f);
    f("animName", animName);
    f("trackIndex", trackIndex);
    f("loop", loop);
    f("animControl", animControl);
}

void AnimationsLooper::Started() {
    UseOwn(*this, animationsController);
    // One below the first number, because PlayNextAnimation counts up before it plays.
    animationIndex = static_cast<int>(range.x) - 1;
    PlayNextAnimation();
}

void AnimationsLooper::PlayNextAnimation() {
    ++animationIndex;
    // With range 1 to 3 the index goes 1, 2, 3, then 4 is above 3 and becomes 1 again.
    if (static_cast<float>(animationIndex) > range.y) animationIndex = static_cast<int>(range.x);
    animationsController->SetAnimation(animationName + std::to_string(animationIndex), track)
        .SetOnComplete(this, [this] { PlayNextAnimation(); });
}

void AnimationsLooper::Fields(FieldList& f) {
    Component::Fields(f);
    f("animationName", animationName);
    f("track", track);
    f("range", range);
    f("animationsController", animationsController);
}

void ClickAnimationPlayer::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::The().InputShouldBeBlocked()) return;
    Vibrate(HapticDuration::Light);
    UseOwn(*this, animControl);
    for (const ClickAnim& anim : clickAnims) Play(anim);
}

void ClickAnimationPlayer::Play(const ClickAnim& anim) {
    const int track = anim.trackIndex;
    // The name stays on the track until the completion callback below empties it, so taps in
    // between are ignored.
    if (anim.waitToFinish && animControl->GetCurrentAnimationName(track) == anim.animName) return;
    // SetAnimation would let the same unfinished animation run on; an empty entry put in its place
    // first makes the tap start it anew.
    animControl->SetEmptyAnimation(track);
    animControl->SetAnimation(anim.animName, track).SetOnComplete(this, [this, track] {
        animControl->SetEmptyAnimation(track);
    });
}

void ClickAnimationPlayer::ClickAnim::Fields(FieldList& f) {
    f("animName", animName);
    f("trackIndex", trackIndex);
    f("waitToFinish", waitToFinish);
}

void ClickAnimationPlayer::Fields(FieldList& f) {
    Component::Fields(f);
    f("clickAnims", clickAnims);
    f("animControl", animControl);
}

void CradleSpecialAnimationPlayer::Started() {
    Need<SkeletonAnimation>().State().Set(1, "01special", true);
}

void PeriodicAnimationPlayer::Started() {
    UseOwn(*this, animControl);
    PlayAnimation();
}

void PeriodicAnimationPlayer::PlayAnimation() {
    // The pause is drawn afresh for each round and counts from the end of the previous one.
    tween::Call(this, Random::Range(delayPeriodRange.x, delayPeriodRange.y), [this] {
        animControl->SetAnimation(animName, trackIndex)
            .SetOnComplete(this, [this] { PlayAnimation(); })
            .SetOnInterrupt(this, [this] {
                // An entry reports either its completion or its interruption here, not both, so
                // one round starts one successor. With the flag off, an interruption ends the
                // series.
                if (queueNewAnimAfterInterrupt) PlayAnimation();
            });
    });
}

void PeriodicAnimationPlayer::Fields(FieldList& f) {
    Component::Fields(f);
    f("animName", animName);
    f("trackIndex", trackIndex);
    f("queueNewAnimAfterInterrupt", queueNewAnimAfterInterrupt);
    f("delayPeriodRange", delayPeriodRange);
    f("animControl", animControl);
}

}  // namespace game
