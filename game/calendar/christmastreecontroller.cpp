/*
 * Keeps two layers of animation going and turns a tap into a request for the calendar. Idle and
 * click share number 0, where the click hands back to the idle loop when it completes; the lights
 * use number 1 and start their successor on completion. A press animates at once, while the click
 * that follows must pass several checks.
 */
#include "game/calendar/christmastreecontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/animation/animationscontroller.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/tutorialprogress.h"

namespace game {

void ChristmasTreeController::Started() {
    animationsController->SetAnimation("00idle", 0).SetLoop(true);
    PlayRandomLights();
}

void ChristmasTreeController::PlayRandomLights() {
    animationsController->SetAnimation("01lights" + std::to_string(engine::Random::Range(1, 5)), 1)
        .SetOnComplete(this, [this] { PlayRandomLights(); });
}

void ChristmasTreeController::OnPointerDown(engine::PointerEvent&) {
    animationsController->SetAnimation("00click", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("00idle", 0).SetLoop(true);
    });
}

void ChristmasTreeController::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening()) return;
    // A stored progress of 5 is enough and 4 is not, unless the tutorial is finished.
    const bool knowsEnough = SavedStats::GetStat(saved::kTutorialProgress) > MIN_TUTORIAL_PROGRESS_FOR_ADVENT ||
                             TutorialProgress::IsFinished();
    if (!knowsEnough || GameManager::InputShouldBeBlocked()) return;
    if (!GameManager::The().IsHolidayPeriod(HolidayType::AdventEvent)) return;
    HolidayPassController::The().OpenCloseHolidayPassPanel();
}

void ChristmasTreeController::Fields(engine::FieldList& f) {
    f("animationsController", animationsController);
}

}  // namespace game
