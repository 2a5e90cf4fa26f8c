#include "game/console/fpscounter.h"

#include <cstdio>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/ui/label.h"

namespace game {

void FpsCounter::Update() {
    if (engine::Time::UnscaledDelta() <= 0) return;
    const int rate = static_cast<int>(1 / engine::Time::UnscaledDelta() + 0.001f);  // 60, not 59.9999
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
    timed = {};
}

}  // namespace game
