/*
 * Keeps each switch as two bits of one saved integer, read when the controller is built and
 * written back on each real change. Both setters go through SetFlag, which saves first and reports
 * whether anything changed; the event is raised only then.
 */
#include "services/base/indicators.h"

#include <array>

#include "engine/core/appstatic.h"
#include "services/base/saveddata.h"

namespace services {

namespace {

// Vibration is offered by the game, on devices that can.
struct Indicators {
    // The order must follow IndicatorType, because GetController uses the enum value as the index.
    // A default of 3 means offered and on; Vibration's 2 means on but not offered, until
    // SetEnabled(true) makes it 3.
    std::array<IndicatorController, 4> all{{{IndicatorType::Music, 3},
                                            {IndicatorType::Sounds, 3},
                                            {IndicatorType::Vibration, 2},
                                            {IndicatorType::Notifications, 3}}};
};
engine::AppStatic<Indicators> indicators;

}  // namespace

IndicatorController::IndicatorController(IndicatorType type, int defaultState)
    : savedDataKey("PexoIndicator_" + engine::ToString(type)), state(SavedData::GetInt(savedDataKey, defaultState)) {}

bool IndicatorController::SetFlag(int flag, bool on) {
    // Touches one bit and leaves the other: state 3 with kValue switched off becomes 1, still
    // offered.
    const int changed = on ? state | flag : state & ~flag;
    if (changed == state) return false;
    state = changed;
    SavedData::SetInt(savedDataKey, state);
    return true;
}

void IndicatorController::SetValue(bool on) {
    if (SetFlag(kValue, on)) onValueChanged.Raise(on);
}

void IndicatorController::SetEnabled(bool offered) {
    if (SetFlag(kEnabled, offered)) onEnabledChanged.Raise(offered);
}

IndicatorController& IndicatorManager::GetController(IndicatorType type) {
    return indicators->all.at(static_cast<std::size_t>(type));
}

}  // namespace services
