/*
 * Plays the raccoon as two figures, one that steals at the table and one that mocks or sulks
 * inside the box. For the theft, BeginStealingSequence starts a timer and OnItemsReadyForSteal
 * hands over the things; StealItems waits for the timer and has GrabItem fetch them one by one.
 * GrabItem only sets the aim and stretches the rod, while LateUpdate turns the arm and keeps the
 * claw on the rod's end as long as `reach` is active. The figure in the box goes from each
 * reaction back to a random idle.
 */
#include "game/minigames/findmissingobjects/racooncontroller.h"

#include <array>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/animation/played.h"
#include "game/minigames/findmissingobjects/catcontroller.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/shell/soundscontroller.h"

namespace game::findmissingobjects {

using engine::Random;
using engine::Ref;
using engine::Seconds;
using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

// Separate tracks let the claw's animation play while the body keeps its own.
constexpr int kBodyTrack = 0, kClawTrack = 1;
constexpr float kRodOverlap = 0.94f;       // where the claw sits on the rod, in lengths of it
constexpr float kClawLength = 0.7f;        // units from the end of the rod to the middle of what it holds
constexpr float kTurnSpeed = 500;          // degrees per second
constexpr float kChooseFoodStart = 0.35f;  // seconds into the sound
constexpr float kDropShare = 1.54f, kExtensionShare = 1.5f;  // in times that the rod needs

// Range leaves out its upper end, hence the + 1: "idle" with 5 gives idle1 to idle5.
std::string Numbered(const char* name, int count) {
    return name + std::to_string(Random::Range(1, count + 1));
}

}  // namespace

// The bonuses are added to the authored durations, so a second call would add them again;
// timeBeforeSteal is simply replaced.
void RacoonController::InitializeParams(const DifficultyParams& params) {
    timeBeforeSteal = params.timeBeforeSteal;
    baseAimDuration += params.bonusAimDuration;
    baseClawExtendDuration += params.bonusExtendDuration;
}

// --- the theft -------------------------------------------------------------------------------------------------------

void RacoonController::BeginStealingSequence() {
    // Cleared before the timer starts, so that StealItems waits anew for each theft.
    initialAnimFinished = false;
    animControl->SetAnimation(Random::Chance(0.5f) ? "breadBoxClosedIdle1" : "breadBoxClosedIdle3", kBodyTrack, true)
        .SetLoop(true);
    tween::Call(this, timeBeforeSteal, [this] { initialAnimFinished = true; });
}

void RacoonController::OnItemsReadyForSteal(std::vector<Ref<InitialItem>> items) {
    itemsToSteal = std::move(items);
}

// Waits for the timer only, so the things must have been handed over before the loop is reached;
// with an empty list the box just opens and closes.
engine::Routine RacoonController::StealItems() {
    while (!initialAnimFinished) co_await engine::NextFrame();
    co_await Played(animControl, "breadBoxOpening");
    co_await Played(animControl, "breadBoxFoodControl");
    // Called after the opening animations, because it takes the hand's position at that moment as
    // its rest.
    HoldClaw(true);
    while (!itemsToSteal.empty()) {
        const auto chosen = itemsToSteal.begin() + Random::Range(0, static_cast<int>(itemsToSteal.size()));
        // Copied before erase, which makes the iterator invalid. Erasing also keeps a thing from
        // being chosen twice.
        const Ref<InitialItem> item = *chosen;
        itemsToSteal.erase(chosen);
        co_await GrabItem(item);
    }
    HoldClaw(false);
    animControl->SetEmptyAnimation(kClawTrack);
    co_await Played(animControl, "breadBoxClosing");
}

// Aims, stretches the rod and pulls it back, each step waiting for its tween. With the default
// values that is 0.5 + 0.35 + 0.35 = 1.2 seconds for a thing.
engine::Routine RacoonController::GrabItem(Ref<InitialItem> item) {
    aim = item->object().Position() + Vec3(0, clawTargetYOffset, 0);
    engine::AudioSource* voice = LevelManager::The().audioSource.Get();
    SoundsController::The().PlayOnce("SN-racoon-breadBoxChooseFood", false, voice, kChooseFoodStart);
    // Measured from the rest position and not from where the last grab left the hand, so the hand
    // is never sent farther than armReach from its rest. The aim must not coincide with the rest,
    // or there is no direction to normalize.
    const Vec3 hand = handAtRest + glm::normalize(aim - handAtRest) * armReach;
    tween::Move(handIK->object(), hand, baseAimDuration).Ease(engine::Ease::InOutQuad);
    co_await Seconds(baseAimDuration);

    SoundsController::The().PlayOneShot(Numbered("SN-racoon-breadBoxFood", 5));
    animControl->SetAnimation("breadBoxClawExtension", kClawTrack)
        .SetDuration(baseClawExtendDuration * kExtensionShare);
    // The rod's scale that brings the claw's middle onto the thing: at a distance of 4.7 and a
    // clawHeight of 2, (4.7 - 0.7) / 2 = 2. Measured after the aiming time, from where the rod is
    // by then. The thing must be more than 0.7 units away.
    const float length = (engine::Distance(clawRod->Position(), aim) - kClawLength) / clawHeight;
    tween::Scale(*clawRod, Vec3(length, 1, 1), baseClawExtendDuration).Ease(engine::Ease::InQuad);
    co_await Seconds(baseClawExtendDuration);

    // Called when the rod is at full length. Its time, 0.35 * 1.54 = 0.539 seconds by default, is
    // longer than the 0.35 that the rod takes to come back, and is not waited for.
    item->Drop(baseClawExtendDuration * kDropShare);
    CatController::The().ReactToStolenItems();
    tween::Scale(*clawRod, Vec3(1), baseClawExtendDuration);
    co_await Seconds(baseClawExtendDuration);
}

// While the claw is held out the hand comes to its target, else the target stays on the hand.
void RacoonController::HoldClaw(bool hold) {
    // The aim starts at the hand itself, so LateUpdate has a target before the first GrabItem sets
    // one.
    handAtRest = aim = handIK->object().Position();
    handIK->mode = hold ? engine::UtilityBone::Mode::Override : engine::UtilityBone::Mode::Follow;
    // Also switches the work of LateUpdate on and off.
    reach->SetActive(hold);
}

void RacoonController::LateUpdate() {
    if (!reach->IsActive()) return;
    const Vec2 way = Vec2(aim) - Vec2(reach->Position());
    const float wanted = glm::degrees(std::atan2(way.y, way.x)), now = reach->LocalEuler().z;
    // Turns by at most one frame's share of kTurnSpeed: in a frame of 0.02 seconds that is 10
    // degrees, so from 30 towards 75 it gets to 40.
    const float turn = engine::MoveTowards(0, engine::DeltaAngle(now, wanted), kTurnSpeed * engine::Time::Delta());
    reach->SetLocalEuler({0, 0, now + turn});
    // The claw is moved along rather than scaled: at a rod scale of 2 it sits at 1.88. Done each
    // frame, so it follows the rod's tween.
    claw->SetLocalPosition({clawRod->LocalScale().x * kRodOverlap, 0, 0});
}

void RacoonController::OpenBreadBox(float duration) {
    animControl->SetAnimation("breadBoxEmptyOpen", kBodyTrack).SetDuration(duration);
}
void RacoonController::CloseBreadBox(float duration) {
    animControl->SetAnimation("breadBoxEmptyClose", kBodyTrack).SetDuration(duration);
}

// --- inside the box --------------------------------------------------------------------------------------------------

void RacoonController::Started() {
    racoonUI->SetActive(false);
    reach->SetActive(false);
}

void RacoonController::SetUIToRandomIdle() {
    React(Numbered("idle", 5));
}

// Each animation ends in a new idle, which comes through here again, so the figure never stands
// still. The sound's name is built from the animation's, so a new animation needs a sound to
// match, such as SN-racoon-idle3 for idle3.
void RacoonController::React(const std::string& animation) {
    animControlUI->SetAnimation(animation, kBodyTrack).SetOnComplete(this, [this] { SetUIToRandomIdle(); });
    animControlUI->PlaySound(false, "SN-racoon-" + animation);
}

void RacoonController::ShowInsideBox() {
    // A hiding move still under way would pull against the new one and switch the figure off at
    // its end.
    tween::Cancel(racoonUI);
    racoonUI->SetActive(true);
    racoonUI->SetPosition(initialBoxPos->Position());
    SetUIToRandomIdle();
    tween::Move(*racoonUI, targetBoxPos->Position(), moveSpeedInBox).Ease(engine::Ease::OutBack);
}

void RacoonController::HideFromBox(float duration) {
    tween::Cancel(racoonUI);
    // The figure stays active until it is out of sight, so that its leaving can be seen.
    tween::Move(*racoonUI, initialBoxPos->Position(), duration).Ease(engine::Ease::InQuad).OnComplete([this] {
        racoonUI->SetActive(false);
    });
}

void RacoonController::ReactToCorrectClick() {
    constexpr std::array kSulks{"angry", "sad", "afraid"};
    React(Random::Any(kSulks));
}

void RacoonController::ReactToWrongClick() {
    // Gives tongue1, tongue2, laugh1 or laugh2, all equally likely.
    React(Numbered(Random::Chance(0.5f) ? "tongue" : "laugh", 2));
}

// --- authored values -------------------------------------------------------------------------------------------------

void RacoonController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("animControl", animControl);
    f("reach", reach);
    f("clawRod", clawRod);
    f("claw", claw);
    f("clawHeight", clawHeight);
    f("handIK", handIK);
    f("armReach", armReach);
    f("clawTargetYOffset", clawTargetYOffset);
    f("baseAimDuration", baseAimDuration);
    f("baseClawExtendDuration", baseClawExtendDuration);
    f("racoonUI", racoonUI);
    f("animControlUI", animControlUI);
    f("initialBoxPos", initialBoxPos);
    f("targetBoxPos", targetBoxPos);
    f("moveSpeedInBox", moveSpeedInBox);
}

}  // namespace game::findmissingobjects
