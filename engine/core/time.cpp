/*
 * Holds the clocks in one shared Clocks, which BeginFrame advances once for a frame and the
 * getters read. Device and Local read the machine's clocks instead, until Simulate switches them
 * to a time kept in the same struct that moves with BeginFrame and Skip. Dates are computed as day
 * counts, which takes care of month ends and leap years.
 */
#include "engine/core/time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/core/appstatic.h"

namespace engine {

namespace {

constexpr float kLongestStep = 0.1f;  // seconds; after a load or a hitch nothing may jump
constexpr float kShortestStep = 0.001f;
constexpr double kDay = 24 * 60 * 60;

struct Clocks {
    float delta = 0, unscaledDelta = 0, scale = 1;
    double now = 0, unscaledNow = 0;
    std::int64_t frame = 0;
    bool simulated = false;
    double heldBack = 0;
    double simulatedDevice = 0;
    DateTime simulatedStart;  // the calendar at simulatedDevice == simulatedStartDevice
    double simulatedStartDevice = 0;
};
AppStatic<Clocks> clocks;

std::chrono::sys_days Days(const Date& date) {
    using namespace std::chrono;
    return sys_days(year(date.year) / month(static_cast<unsigned>(date.month)) / day(static_cast<unsigned>(date.day)));
}

DateTime MachineLocal() {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    tm parts{};
    localtime_r(&now.tv_sec, &parts);
    // tm counts years from 1900 and months from 0. A leap second, 60, is taken as 59 to keep the
    // seconds below 60.
    return {{parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday},
            parts.tm_hour,
            parts.tm_min,
            std::min(parts.tm_sec, 59) + static_cast<double>(now.tv_nsec) * 1e-9};
}

}  // namespace

// --- dates -----------------------------------------------------------------------------------------------------------

bool Date::IsValid() const {
    using namespace std::chrono;
    return month >= 1 && day >= 1 &&
           year_month_day(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                          std::chrono::day(static_cast<unsigned>(day)))
               .ok();
}

Date Date::AddDays(int days) const {
    const std::chrono::year_month_day moved(Days(*this) + std::chrono::days(days));
    return {static_cast<int>(moved.year()), static_cast<int>(static_cast<unsigned>(moved.month())),
            static_cast<int>(static_cast<unsigned>(moved.day()))};
}

int Date::DaysUntil(Date other) const {
    return static_cast<int>((Days(other) - Days(*this)).count());
}

static double SecondsOfDay(const DateTime& time) {
    return time.hour * 3600 + time.minute * 60 + time.second;
}

double DateTime::SecondsSince(const DateTime& earlier) const {
    // From 23:00 to 01:00 on the next day: 86400 + 3600 - 82800 = 7200.
    return earlier.date.DaysUntil(date) * kDay + SecondsOfDay(*this) - SecondsOfDay(earlier);
}

DateTime DateTime::AddSeconds(double seconds) const {
    // Rounding down carries negative sums to the day before: 00:10 with -1200 s totals -600, so
    // days is -1, rest is 85800 and the time 23:50.
    const double total = SecondsOfDay(*this) + seconds, days = std::floor(total / kDay);
    const double rest = total - days * kDay;
    // For a tiny negative total, rest can round up to the full 86400; the cap keeps the hour at
    // 23.
    const int minutes = std::min(static_cast<int>(rest / 60), 24 * 60 - 1);
    return {date.AddDays(static_cast<int>(days)), minutes / 60, minutes % 60, rest - minutes * 60};
}

// --- clocks ----------------------------------------------------------------------------------------------------------

float Time::Delta() {
    return clocks->delta;
}
float Time::UnscaledDelta() {
    return clocks->unscaledDelta;
}
float Time::Frames() {
    // The lower limit of 0.001 s gives 0.06 at the least; a frame of 0.05 s gives 3.
    return std::max(clocks->unscaledDelta, kShortestStep) * 60;
}
double Time::Now() {
    return clocks->now;
}
double Time::UnscaledNow() {
    return clocks->unscaledNow;
}
std::int64_t Time::Frame() {
    return clocks->frame;
}
float Time::Scale() {
    return clocks->scale;
}
void Time::SetScale(float scale) {
    // A negative scale counts as 0, so game time can stand still but not run backwards.
    clocks->scale = std::max(scale, 0.0f);
}

double Time::Device() {
    if (clocks->simulated) return clocks->simulatedDevice;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9 - clocks->heldBack;
}

DateTime Time::Local() {
    if (!clocks->simulated) return MachineLocal();
    return clocks->simulatedStart.AddSeconds(clocks->simulatedDevice - clocks->simulatedStartDevice);
}

void Time::BeginFrame(double realSeconds) {
    Clocks& c = *clocks;
    c.unscaledDelta = static_cast<float>(std::max(realSeconds, 0.0));
    // Capped before it is scaled: 0.25 s at scale 2 gives 0.2 s of game time, while unscaledNow
    // moves by the full 0.25.
    c.delta = std::min(c.unscaledDelta, kLongestStep) * c.scale;
    c.now += c.delta;
    c.unscaledNow += c.unscaledDelta;
    ++c.frame;
    if (c.simulated) c.simulatedDevice += realSeconds;
}

void Time::Simulate(bool on) {
    if (on == clocks->simulated) return;
    // Both clocks are read before the flag changes, so simulated time goes on from the machine's
    // time without a jump.
    const DateTime now = Local();
    clocks->simulatedDevice = Device();
    clocks->simulated = on;
    if (on) SetLocal(now);
}

bool Time::IsSimulated() {
    return clocks->simulated;
}

void Time::SetLocal(const DateTime& now) {
    clocks->simulatedStart = now;
    // Local adds what has passed since this mark: set to 08:00, Skip(3600) makes it 09:00.
    clocks->simulatedStartDevice = clocks->simulatedDevice;
}

void Time::HoldBack(double seconds) {
    clocks->heldBack = seconds;
}

void Time::Skip(double seconds) {
    clocks->simulatedDevice += seconds;
}

}  // namespace engine
