#include "game/economy/progressbarcontroller.h"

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

void ProgressBarController::Started() {
    const int reached = ReachedDays();
    for (std::size_t i = 0; i < milestoneRefs.size(); ++i) {
        MilestoneRef& milestone = milestoneRefs[i];
        if (static_cast<int>(i) <= reached) {
            LightIcon(milestone, 0);
        } else if (milestone.progressBarRect) {
            milestone.fullProgressWidth = milestone.progressBarRect->Size().x;
            milestone.progressBarRect->SetWidth(0);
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
    const float width = milestone.fullProgressWidth * share;
    if (width == oldWidth) return;
    oldWidth = width;
    milestone.progressBarRect->SetWidth(width);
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
}

void ProgressBarController::Fields(FieldList& f) {
    f("holidayType", holidayType);
    f("milestoneRefs", milestoneRefs);
}

}  // namespace game
