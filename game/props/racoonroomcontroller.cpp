/*
 * Sends a raccoon through the room again and again, with a look through the window after each run
 * while that is allowed. Visits is the loop: it waits, awaits Walk, then LookThroughWindow, hides
 * the raccoon and counts the visit. HideRaccoon steps in from outside, either through a flag that
 * the loop reads later or by starting LeaveAndGoOn. Position, scale and tweens belong to one
 * object, so a new stage has to cancel what the last one left running.
 */
#include "game/props/racoonroomcontroller.h"

#include <array>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/renderer.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"

namespace game {

using engine::Ease;
using engine::MaskInteraction;
using engine::Vec3;

namespace {

constexpr const char *DEFAULT_LAYER = "Default", *NEAR_WINDOW_LAYER = "Room Walls";
constexpr int DEFAULT_LAYER_ORDER = 1, NEAR_WINDOW_LAYER_ORDER = 2;  // before the window's picture
constexpr std::array REACTION_ANIM_NAMES{"tongue1", "tongue2", "angry", "laugh1", "laugh2"};
constexpr float kRise = 2.3f, kRiseTime = 0.75f, kFallTime = 0.6f;  // units, seconds

}  // namespace

// It comes to who knows the game, and to them only every other time.
void RacoonRoomController::Started() {
    // Hidden before the chance is drawn, so a raccoon that does not come is not seen; ShowAt turns
    // it on.
    visualTransform->SetActive(false);
    if (SavedStats::GetStat(saved::kDogRoomEntered) > 1 && engine::Random::Chance(0.5f)) visits.Start(*this, Visits());
}

engine::Routine RacoonRoomController::Visits() {
    while (true) {
        const float delay = engine::Random::Range(sequenceDelayRange.x, sequenceDelayRange.y);
        // The wait grows with the visits: a draw of 10 seconds gives 10 before the first, 20
        // before the second, 30 before the third.
        co_await engine::Seconds(delay * static_cast<float>(sequencesPlayed + 1));
        co_await Walk();
        // Read after the run, so a window closed meanwhile still counts.
        if (canPlayAppearSequence) co_await LookThroughWindow();
        visualTransform->SetActive(false);
        ++sequencesPlayed;
    }
}

// Crosses three times: to the right, back to the left and to the right again. The waits last as
// long as the tweens in MoveTo, so a new leg starts when the former one should have ended.
engine::Routine RacoonRoomController::Walk() {
    ShowAt(leftSidePos1->Position(), defaultSize, DEFAULT_LAYER, DEFAULT_LAYER_ORDER);
    MoveTo(*rightSidePos1, true);
    co_await engine::Seconds(walkDuration);
    MoveTo(*leftSidePos2, false);
    co_await engine::Seconds(walkDuration);
    MoveTo(*rightSidePos2, true);
    co_await engine::Seconds(walkDuration);
}

void RacoonRoomController::ShowAt(Vec3 place, float size, const char* layer, int order) {
    engine::tween::Cancel(object());  // the last step of a run may be due yet
    rend->sortingLayer = layer;
    rend->sortingOrder = order;
    visualTransform->SetActive(true);
    object().SetPosition(place);
    // Also undoes the mirroring left by the last run, as the scale is positive on every axis.
    object().SetLocalScale(Vec3(size));
}

// The skeleton looks to the left.
void RacoonRoomController::MoveTo(const engine::GameObject& target, bool flipRight) {
    // Size is read from y because the mirroring touches x alone. At a size of 0.5 a run to the
    // right sets (-0.5, 0.5, 0.5), and the next leg finds 0.5 again.
    const Vec3 size = engine::Vec3(std::abs(object().LocalScale().y));
    object().SetLocalScale(flipRight ? size * Vec3(-1, 1, 1) : size);
    animControl->SetAnimation("sideRun", 0).SetLoop(true);
    engine::tween::Move(object(), target.Position(), walkDuration);
}

// --- at the window ---------------------------------------------------------------------------------------------------

engine::Routine RacoonRoomController::LookThroughWindow() {
    // One share for the whole vector, so the place lies on the line between the two marks.
    const float share = engine::Random::Value();
    const Vec3 place = engine::Lerp(nearWindowLeftPos->Position(), nearWindowRightPos->Position(), share);
    ShowAt(place, nearWindowSize, NEAR_WINDOW_LAYER, NEAR_WINDOW_LAYER_ORDER);
    // Stays true until the fall is over, so HideRaccoon can cut in during the rise, the face or
    // the fall.
    isAtWindow = true;
    animControl->SetMaskInteraction(MaskInteraction::VisibleInsideMask);
    animControl->SetAnimation("idle1", 0, true).SetLoop(true);
    // Height is counted from the left mark wherever the raccoon stands, and LeaveWindow falls to
    // that of the right one; the two marks are expected to be level.
    engine::tween::MoveY(object(), nearWindowLeftPos->Position().y + kRise, kRiseTime).Ease(Ease::InCubic);
    co_await engine::Seconds(kRiseTime);
    const std::string face = engine::Random::Any(REACTION_ANIM_NAMES);
    animControl->SetAnimation(face, 0);
    // Waits for the length of the face that was drawn, so it plays out before the fall.
    co_await engine::Seconds(animControl->GetAnimationDuration(face));
    co_await LeaveWindow();
}

engine::Routine RacoonRoomController::LeaveWindow() {
    // The raccoon may still be rising when the window closes; two tweens would then pull at its
    // height.
    engine::tween::Cancel(object());
    engine::tween::MoveY(object(), nearWindowRightPos->Position().y, kFallTime).Ease(Ease::InCubic);
    co_await engine::Seconds(kFallTime);
    isAtWindow = false;
    // Taken off after the fall, else the raccoon would show outside the mask on its way down.
    animControl->SetMaskInteraction(MaskInteraction::None);
}

// One that runs through the room finds the window closed and goes; one that waits is not there at all.
void RacoonRoomController::HideRaccoon() {
    // Set in either case: away from the window the flag alone does the work, once Visits comes to
    // read it.
    canPlayAppearSequence = false;
    if (isAtWindow) visits.Start(*this, LeaveAndGoOn());
}

// Does the closing steps of a visit itself, hiding and counting, before it enters Visits afresh.
// The count is a member, so the growing delays go on from where they were.
engine::Routine RacoonRoomController::LeaveAndGoOn() {
    co_await LeaveWindow();
    visualTransform->SetActive(false);
    ++sequencesPlayed;
    co_await Visits();
}

void RacoonRoomController::Fields(engine::FieldList& f) {
    f("defaultSize", defaultSize);
    f("nearWindowSize", nearWindowSize);
    f("walkDuration", walkDuration);
    f("sequenceDelayRange", sequenceDelayRange);
    f("nearWindowLeftPos", nearWindowLeftPos);
    f("nearWindowRightPos", nearWindowRightPos);
    f("leftSidePos1", leftSidePos1);
    f("leftSidePos2", leftSidePos2);
    f("rightSidePos1", rightSidePos1);
    f("rightSidePos2", rightSidePos2);
    f("visualTransform", visualTransform);
    f("rend", rend);
    f("animControl", animControl);
}

}  // namespace game
