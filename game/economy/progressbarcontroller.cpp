/*
 * Lights a milestone for each day reached and fills the bars that lead to the next one. Created
 * lights the days already reached and empties the other bars, keeping their full widths for Fill.
 * Update then acts once a minute. The member lit is both the number of lit milestones and the
 * index of the next one, so both methods must raise it in step with LightIcon.
 */
#include "game/economy/progressbarcontroller.h"

#include <algorithm>
#include <utility>

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"
#include "game/shell/gamemanager.h"

namespace game {

using namespace engine;

int ProgressBarController::ReachedDays() const {
    return GameManager::The().GetHolidayStartDate(holidayType).DaysUntil(GameManager::GetNowDateTime().date);
}

// Answers how wide it was.
static float Empty(const Ref<RectTransform>& bar) {
    if (!bar) return 0;
    const float width = bar->Size().x;
    bar->SetWidth(0);
    return width;
}

void ProgressBarController::Created() {
    const int reached = ReachedDays();
    for (std::size_t i = 0; i < milestoneRefs.size(); ++i) {
        MilestoneRef& milestone = milestoneRefs[i];
        // The index is the day, counted from 0 at the start date: on day 2 milestones 0, 1 and 2
        // are lit. Their bars keep the authored width.
        if (static_cast<int>(i) <= reached) {
            LightIcon(milestone, 0);
            ++lit;
        } else {
            milestone.fullProgressWidth = Empty(milestone.progressBarRect);
            milestone.secondaryFullProgressWidth = Empty(milestone.secondaryProgressBarRect);
        }
    }
}

void ProgressBarController::Update() {
    const DateTime now = GameManager::GetNowDateTime();
    const int reached = ReachedDays(), minutes = now.hour * 60 + now.minute;
    const int passed = reached * TOTAL_MINUTES_IN_A_DAY + minutes;
    // Day 2 at 06:30 gives 2 * 1440 + 390 = 3270; further frames in that minute stop here.
    if (std::exchange(minutesShown, passed) == passed) return;
    for (; lit < milestoneRefs.size() && static_cast<int>(lit) <= reached; ++lit) {  // also after a night asleep
        Fill(milestoneRefs[lit], 1);
        LightIcon(milestoneRefs[lit], TWEEN_DURATION);
    }
    // Before the first day, and once the last milestone is lit, there is no bar to grow, so
    // updating stops.
    if (reached < 0 || lit == milestoneRefs.size()) {
        SetEnabled(false);
        return;
    }
    // The bars to the last milestone are shown full as soon as the one before it is lit. Others
    // follow the clock: 06:00 gives 360 / 1440, a quarter.
    const bool isLast = lit == milestoneRefs.size() - 1;
    Fill(milestoneRefs[lit], isLast ? 1 : static_cast<float>(minutes) / TOTAL_MINUTES_IN_A_DAY);
}

void ProgressBarController::Fill(const MilestoneRef& milestone, float share) {
    const float first = milestone.fullProgressWidth;
    // Both bars count as one length. With widths of 100 and 50, a share of 0.8 is 120: the first
    // bar gets 100 and the second 20. At 0.5 it is 75, all in the first.
    const float width = (first + milestone.secondaryFullProgressWidth) * share;
    if (milestone.secondaryProgressBarRect) milestone.secondaryProgressBarRect->SetWidth(std::max(width - first, 0.f));
    if (milestone.progressBarRect) milestone.progressBarRect->SetWidth(std::min(width, first));
}

void ProgressBarController::LightIcon(const MilestoneRef& milestone, float seconds) {
    if (!milestone.milestoneImage) return;
    tween::Tint(*milestone.milestoneImage, Color(), seconds);
    tween::Scale(milestone.milestoneImage->object(), 1, seconds);
}

void ProgressBarController::MilestoneRef::Fields(FieldList& f) {
    f("milestoneImage", milestoneImage);
    f("progressBarRect", progressBarRect);
    f("secondaryProgressBarRect", secondaryProgressBarRect);
}

void ProgressBarController::Fields(FieldList& f) {
    f("holidayType", holidayType);
    f("milestoneRefs", milestoneRefs);
}

}  // namespace game
