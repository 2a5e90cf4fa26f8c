#pragma once
// Measures how smoothly the game runs: each full minute of play gives the average frame rate since the start and that
// of the minute.

#include <cstdint>

#include "engine/core/event.h"

namespace services {

class IFPSTrackerListener {
public:
    virtual ~IFPSTrackerListener() = default;
    virtual bool CanSendEvent() const = 0;
    virtual void Track(int seconds, int totalFps, int minuteFps) = 0;
};

class FPSTrackerController {
public:
    static void SetFpsTracker(IFPSTrackerListener* listener);  // the first one stays
    static void Update();                                      // every frame

    static std::int64_t MinutesPassed();
    static int LastTotalFps();
    static int LastMinuteFps();
    static inline engine::AppEvent<std::int64_t, int, int> FpsTracked;  // minutes passed, total, last minute
};

}  // namespace services
