/*
 * Runs two layers of animation on one skeleton: a looping idle that is now and then replaced by
 * another one, and an answer to taps on the click track. Both kinds end by starting the idle again
 * with a newly drawn number. An answer resets the clock of the idle changes, and it is cut short
 * when the action controller begins its action. `isPlayingAnim` spans an answer from its start to
 * its completion or interruption.
 */
#include "game/activities/objectclickhandler.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"

namespace game {

namespace {

constexpr float kGivesWay = 0.06f, kGivesWayTime = 0.2f;  // share of its size; seconds

// Only the start decides whether there is a number: {0, 5} gives an empty string, so the stem
// alone is the animation's name.
std::string DrawNumber(engine::Vec2 range) {
    const int from = static_cast<int>(range.x);
    return from == 0 ? "" : std::to_string(engine::Random::Range(from, static_cast<int>(range.y)));
}

}  // namespace

// --- idling ----------------------------------------------------------------------------------------------------------

void ObjectClickHandler::Started() {
    if (actionController) actionController->onBegin.Add(this, &ObjectClickHandler::EndAnswer);
    if (!idleAnimationName.empty()) PlayIdleAnimation(DrawNumber(idleAnimationsIndices));
}

void ObjectClickHandler::PlayIdleAnimation(const std::string& number) {
    if (playIdleAnimation) animationsController->SetAnimation(idleAnimationName + number, idleTrack).SetLoop(true);
}

void ObjectClickHandler::Update() {
    if (!useUpdateToChangeIdles || interIdleFrequency <= 0 || GameManager::The().IsGamePaused()) return;
    // The check comes before the addition, so the frame that starts the change already counts
    // towards the next interval.
    if (timeSinceLastInterIdle >= interIdleFrequency) PlayInterIdle();
    timeSinceLastInterIdle += engine::Time::Delta();
}

void ObjectClickHandler::PlayInterIdle() {
    timeSinceLastInterIdle = 0;
    // Takes over the idle track, which ends the loop there; the completion callback has to start a
    // loop again.
    animationsController->SetAnimation(interIdleAnimationName + DrawNumber(interIdleAnimationsIndices), idleTrack)
        .SetOnComplete(this, [this] { PlayIdleAnimation(DrawNumber(idleAnimationsIndices)); });
}

// --- taps ------------------------------------------------------------------------------------------------------------

void ObjectClickHandler::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening()) return;
    if (!answersWhilePaused && GameManager::InputShouldBeBlocked()) return;
    if (waitForAnimationToFinish && isPlayingAnim) return;
    // Listeners hear of the tap even if the action controller then keeps the object from
    // answering.
    onClick();
    // Empties the track first, so that the check in Answer does not find the same animation still
    // playing and drop the tap.
    if (restartSameAnimOnClick) animationsController->SetEmptyAnimation(clickTrack);
    if (!actionController || actionController->CanPetBeSnappedOn()) Answer();
}

// At once, as many an answer begins slowly; but not under a pet that is about to sit down there.
void ObjectClickHandler::GiveWay() {
    // A second squash must not start during the first: it would take the squashed scale for the
    // object's real size and end on it.
    if (givesWay.IsRunning() || (actionController && !actionController->CanPetBeAssigned())) return;
    const engine::Vec3 size = animationsController->object().LocalScale();
    givesWay = engine::tween::Value(this, 0.f, 1.f, kGivesWayTime, [this, size](float share) {
        // The parabola is 0 at both ends and 1 in the middle: at share 0.5 the object is 1.06
        // times as wide and 0.94 times as high, and at share 1 it has its old size again.
        const float squash = kGivesWay * 4 * share * (1 - share);
        animationsController->object().SetLocalScale(size * engine::Vec3(1 + squash, 1 - squash, 1));
    });
}

void ObjectClickHandler::Answer() {
    GiveWay();
    const std::string animation = clickAnimationName + DrawNumber(clickAnimationsIndices);
    // Compares the full name, number included. While tablet1 plays, a tap that draws 1 again
    // changes nothing more, but one that draws 2 replaces it.
    if (animationsController->IsAnimationPlaying(clickTrack, animation)) return;
    timeSinceLastInterIdle = 0;
    Vibrate(HapticDuration::Light);
    animationsController->SetAnimation(animation, clickTrack)
        .SetOnComplete(this,
                       [this, idle = DrawNumber(idleAnimationsIndices)] {
                           if (clearClickTrackAfterAnimation) animationsController->StopAnimationOnTrack(clickTrack);
                           isPlayingAnim = false;
                           if (!idleAnimationName.empty()) PlayIdleAnimation(idle);
                       })
        .SetOnInterrupt(this, [this] { isPlayingAnim = false; });
    isPlayingAnim = true;  // only now: the animation before this one has been interrupted
}

// The pet's play is often the same animation, and must not begin in the middle of it.
void ObjectClickHandler::EndAnswer() {
    // Without an answer under way the tracks are left alone, so the idle loop does not jump
    // whenever an action begins.
    if (!isPlayingAnim) return;
    animationsController->SetEmptyAnimation(clickTrack);
    animationsController->StopSounds();
    if (!idleAnimationName.empty()) PlayIdleAnimation(DrawNumber(idleAnimationsIndices));
}

void ObjectClickHandler::Fields(engine::FieldList& f) {
    f("animationsController", animationsController);
    f("playIdleAnimation", playIdleAnimation);
    f("useUpdateToChangeIdles", useUpdateToChangeIdles);
    f("restartSameAnimOnClick", restartSameAnimOnClick);
    f("waitForAnimationToFinish", waitForAnimationToFinish);
    f("answersWhilePaused", answersWhilePaused);
    f("clearClickTrackAfterAnimation", clearClickTrackAfterAnimation);
    f("idleAnimationName", idleAnimationName);
    f("interIdleAnimationName", interIdleAnimationName);
    f("clickAnimationName", clickAnimationName);
    f("idleTrack", idleTrack);
    f("clickTrack", clickTrack);
    f("idleAnimationsIndices", idleAnimationsIndices);
    f("interIdleAnimationsIndices", interIdleAnimationsIndices);
    f("clickAnimationsIndices", clickAnimationsIndices);
    f("interIdleFrequency", interIdleFrequency);
    f("actionController", actionController);
    f("onClick", onClick);
}

}  // namespace game
