#pragma once
// The player's four switches. Each remembers two things: whether it is offered at all, and whether it is on.

#include <string>

#include "engine/core/enum.h"
#include "engine/core/event.h"

namespace services {

ENGINE_ENUM(IndicatorType, Music, Sounds, Vibration, Notifications)

class IndicatorController {
public:
    IndicatorController(IndicatorType type, int defaultState);

    bool Value() const { return state & kValue; }
    void SetValue(bool on);
    bool Enabled() const { return state & kEnabled; }
    void SetEnabled(bool offered);

    engine::Event<bool> onValueChanged;
    engine::Event<bool> onEnabledChanged;

private:
    enum Flags { kEnabled = 1, kValue = 2 };
    bool SetFlag(int flag, bool on);  // true if that changed anything

    std::string savedDataKey;
    int state;
};

class IndicatorManager {
public:
    static IndicatorController& GetController(IndicatorType type);
};

}  // namespace services
