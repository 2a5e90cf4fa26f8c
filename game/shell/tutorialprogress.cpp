/*
 * Answers how far the player is in the tutorial from one shared record and two saved stats. The
 * tutorial fills in steps and moves step; the static questions read them, and some go to the saved
 * stats directly.
 */
#include "game/shell/tutorialprogress.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"

namespace game {

namespace {

// Used where steps may be empty because the scene has no tutorial.
constexpr int kLastStep = 8;
engine::AppStatic<TutorialProgress> now;

}  // namespace

TutorialProgress& TutorialProgress::Now() {
    return *now;
}

bool TutorialProgress::WasFinishReported() {
    return SavedStats::GetStat(saved::kTutorialFinished) == 1;
}
void TutorialProgress::SetFinishReported() {
    SavedStats::SetStat(saved::kTutorialFinished, 1);
}

void TutorialProgress::Load() {
    // A reported finish gives the index after the last step, so each step counts as passed. The
    // steps must be filled in before.
    step = WasFinishReported() ? static_cast<int>(steps.size()) : SavedStats::GetStat(saved::kTutorialProgress);
}

void TutorialProgress::SetStep(int index) {
    step = index;
    SavedStats::SetStat(saved::kTutorialProgress, index);
}

int TutorialProgress::StepIndex(PetState wanted) const {
    const auto found = std::ranges::find(steps, wanted);
    return found == steps.end() ? -1 : static_cast<int>(found - steps.begin());
}

bool TutorialProgress::IsFinished() {
    if (!now->tutorial || !ScenesManagement::IsActiveScene(Scenes::DogRoom) || WasFinishReported()) return true;
    // Being on the last step is enough: with nine steps, index 8 already counts as finished.
    return now->step < 0 || now->step >= now->LastStep();
}

bool TutorialProgress::IsStageFinished(PetState wanted) {
    if (!now->tutorial) return true;
    now->Load();
    // Compares places in the order. A state that is no step has index -1 and so lies before step
    // 0; WasStepPassed rules it out first.
    return now->StepIndex(wanted) < now->step;
}

bool TutorialProgress::WasStepPassed(PetState wanted) {
    return now->tutorial && now->StepIndex(wanted) >= 0 && IsStageFinished(wanted);
}

bool TutorialProgress::KnowsTheGame() {
    // A step that still leads the player outweighs whatever has been saved.
    if (now->runningStep && !now->runningStep->IsDestroyed()) return false;
    const int progress = SavedStats::GetStat(saved::kTutorialProgress);
    return WasFinishReported() || progress < 0 || progress >= kLastStep;
}

}  // namespace game
