/*
 * Teaches a move by halting the run at the right moment. The dog entering a TutorialCollider
 * starts Teach, which waits frame by frame until the lesson fits, then pauses the run, shows the
 * hand and listens to the button from RunnerTutorialController. The press leads to CompleteStep,
 * which saves the stat and lets the run go on with that very move. A dog that masters the thing
 * while Teach still waits gets the stat without a pause.
 */
#include "game/minigames/runner/tutorial.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "engine/ui/eventtrigger.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/records/savedstats.h"

namespace game::runner {

using Actions = RunnerTutorialController::Actions;

namespace {
constexpr float kInTime = 1, kPast = 0.6f;  // units between the dog's middle and the thing
}  // namespace

engine::EventTrigger& RunnerTutorialController::GetActionButton(Actions action) const {
    return action == Actions::Jump ? *jumpButton : *crouchButton;
}
engine::GameObject& RunnerTutorialController::GetTutorialHand(Actions action) const {
    return action == Actions::Jump ? *jumpTutorialHand : *crouchTutorialHand;
}

void RunnerTutorialController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("crouchButton", crouchButton);
    f("jumpButton", jumpButton);
    f("crouchTutorialHand", crouchTutorialHand);
    f("jumpTutorialHand", jumpTutorialHand);
}

bool TutorialCollider::IsLearnt() const {
    return SavedStats::GetStat(Stat()) == 1;
}

void TutorialCollider::Started() {
    // With its collider off, a learnt lesson no longer triggers.
    if (IsLearnt()) Get<engine::Collider2D>()->SetEnabled(false);
}

bool TutorialCollider::CanShowTutorialStep() const {
    const MovementController& dog = MovementController::The();
    if (!dog.IsRunning() || dog.GetFinished() || dog.IsDropping() || dog.GetJumpsCount() > 0) return false;
    // A crouch lesson also waits until crouching, boost and shield are over; a jump lesson goes
    // ahead in spite of them.
    return requiredAction == Actions::Jump || (!dog.GetIsCrouching() && !dog.HasBoost() && !dog.HasShield());
}

void TutorialCollider::TriggerEnter2D(engine::Collider2D& other) {
    if (other.object().tag == "Dog") lesson.Start(*this, Teach());
}

// Measured from the edge on the dog's side, and 0 between the edges. For a thing from 10 to 14, a
// dog at 9 gives -1, at 12 gives 0 and at 15 gives 1.
float TutorialCollider::WayFromThing() const {
    const engine::Rect thing = engine::Existing(object().Parent()).Need<engine::Collider2D>().WorldBounds();
    const float x = MovementController::The().object().Position().x;
    return x < thing.Center().x ? std::min(0.f, x - thing.x) : std::max(0.f, x - thing.x - thing.width);
}

bool TutorialCollider::IsAtThing() const {
    return WayFromThing() > -kInTime && WayFromThing() < kPast;
}

bool TutorialCollider::HasMasteredIt() const {
    const MovementController& dog = MovementController::The();
    const bool acts = requiredAction == Actions::Jump ? dog.GetJumpsCount() > 0 : dog.GetIsCrouching();
    return acts && WayFromThing() > kPast && !CollisionsHandler::The().IsInvincible();
}

engine::Routine TutorialCollider::Teach() {
    while (!CanShowTutorialStep() || IsAtThing()) {
        if (HasMasteredIt()) {
            SavedStats::SetStat(Stat(), 1);
            co_return;
        }
        co_await engine::NextFrame();
    }
    MovementController::The().SetGamePause(true);
    RunnerTutorialController::The().GetTutorialHand(requiredAction).SetActive(true);
    RunnerTutorialController::The().GetActionButton(requiredAction).onDown.Add(this, &TutorialCollider::CompleteStep);
}

// The button's own call came while the run stood still.
void TutorialCollider::CompleteStep() {
    // Taken off first, so that a later press of the button does not complete the lesson again.
    RunnerTutorialController::The().GetActionButton(requiredAction).onDown.Remove(this);
    RunnerTutorialController::The().GetTutorialHand(requiredAction).SetActive(false);
    SavedStats::SetStat(Stat(), 1);
    MovementController& dog = MovementController::The();
    dog.SetGamePause(false);
    if (requiredAction == Actions::Jump)
        dog.Jump();
    else
        dog.SetCrouch(true);
}

void TutorialCollider::Fields(engine::FieldList& f) {
    f("stepName", stepName);
    f("requiredAction", requiredAction);
}

}  // namespace game::runner
