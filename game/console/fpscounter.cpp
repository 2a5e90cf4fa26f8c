/*
 * Adds each frame's rate to two averages, one running since the start and one cleared about every
 * five seconds, and writes them to the labels at most ten times a second.
 */
#include "game/console/fpscounter.h"

#include <cstdio>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/ui/label.h"
#include "services/base/timeutils.h"

namespace game {

void FpsCounter::Update() {
    // A frame without length has no rate to add.
    if (engine::Time::UnscaledDelta() <= 0) return;
    const int rate = services::TimeUtils::FramesPerSecond(engine::Time::UnscaledDelta());
    for (Average* average : {&sinceStart, &timed}) {
        average->sum += rate;
        ++average->counter;
    }
    const double now = engine::Time::UnscaledNow();
    if (now <= timer) return;
    timer = now + hudRefreshRate;
    char text[48];
    std::snprintf(text, sizeof text, "%3d (last %d s)", timed.Value(), averageRefreshRate);
    currentText->SetText(engine::Format("FPS: {}", rate));
    averageText->SetText(engine::Format("AVG: {}", sinceStart.Value()));
    averageTimedText->SetText(text);
    if (now <= averageTimer) return;
    averageTimer = now + averageRefreshRate;
    // Cleared only after it was written. The next frame adds a sample before Value divides by the
    // counter.
    timed = {};
}

}  // namespace game
