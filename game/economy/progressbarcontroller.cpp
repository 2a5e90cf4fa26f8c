#include "game/economy/progressbarcontroller.h"

#include <algorithm>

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
        if (static_cast<int>(i) <= reached) {
            LightIcon(milestone, 0);
        } else {
            milestone.fullProgressWidth = Empty(milestone.progressBarRect);
            milestone.secondaryFullProgressWidth = Empty(milestone.secondaryProgressBarRect);
        }
    }
}

void ProgressBarController::Update() {
    const DateTime now = GameManager::GetNowDateTime();
    const int next = ReachedDays() + 1;
    if (next < 1 || next >= static_cast<int>(milestoneRefs.size())) {
        SetEnabled(false);
        return;
    }
    const MilestoneRef& milestone = milestoneRefs[static_cast<std::size_t>(next)];
    const bool isLast = next == static_cast<int>(milestoneRefs.size()) - 1;
    const float share = isLast ? 1 : static_cast<float>(now.hour * 60 + now.minute) / TOTAL_MINUTES_IN_A_DAY;
    const float first = milestone.fullProgressWidth;
    const float width = (first + milestone.secondaryFullProgressWidth) * share;
    if (width == oldWidth) return;
    oldWidth = width;
    if (milestone.secondaryProgressBarRect) milestone.secondaryProgressBarRect->SetWidth(std::max(width - first, 0.f));
    milestone.progressBarRect->SetWidth(std::min(width, first));
    if (width <= 0) LightIcon(milestoneRefs[static_cast<std::size_t>(next - 1)], TWEEN_DURATION);
    if (isLast) SetEnabled(false);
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
