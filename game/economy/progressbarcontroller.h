#pragma once
// How far a holiday has come: a milestone for each day, and between them a bar that grows with the hours.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/time.h"
#include "game/records/holidaytype.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class ProgressBarController : public engine::Component {
public:
    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr int TOTAL_MINUTES_IN_A_DAY = 1440;
    static constexpr float TWEEN_DURATION = 0.3f;

    struct MilestoneRef {
        engine::Ref<engine::Image> milestoneImage;                    // may be missing
        engine::Ref<engine::RectTransform> progressBarRect;           // that leads to it; none to the first
        engine::Ref<engine::RectTransform> secondaryProgressBarRect;  // goes on where the other ends; may be missing
        float fullProgressWidth = 0, secondaryFullProgressWidth = 0;
        void Fields(engine::FieldList& f);
    };

    int ReachedDays() const;
    static void Fill(const MilestoneRef& milestone, float share);  // the bars that lead to it
    static void LightIcon(const MilestoneRef& milestone, float seconds);

    HolidayType holidayType = HolidayType::AdventEvent;
    std::vector<MilestoneRef> milestoneRefs;
    std::size_t lit = 0;    // milestones
    int minutesShown = -1;  // of the holiday
};

}  // namespace game
