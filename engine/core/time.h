#pragma once
// The clocks of the game. Game time is scaled and a frame's share of it is capped at 0.1 s; unscaled time is real.
// Elapsed time between moments comes from Device(): it also counts while the machine sleeps and never goes back.
// Calendar dates come from the local clock. Tests may set both.

#include <cstdint>
#include <string>

namespace engine {

struct Date {
    int year = 1, month = 1, day = 1;
    auto operator<=>(const Date&) const = default;
    bool IsValid() const;
    Date AddDays(int days) const;
    int DaysUntil(Date other) const;
};

struct DateTime {
    Date date;
    int hour = 0, minute = 0;
    double second = 0;
    double SecondsSince(const DateTime& earlier) const;  // may be negative: callers clamp
    DateTime AddSeconds(double seconds) const;
};

class Time {
public:
    static float Delta();          // game seconds of this frame
    static float UnscaledDelta();  // real seconds of this frame
    static float Frames();         // how many frames of 1/60 s this one lasted, never 0: for what is tuned per frame
    static constexpr float FixedDelta() { return 0.02f; }  // of each physics step
    static double Now();                                   // game seconds since the start
    static double UnscaledNow();                           // real seconds since the start, as of this frame
    static std::int64_t Frame();
    static float Scale();
    static void SetScale(float scale);

    static double Device();   // seconds of the clock that never goes back
    static DateTime Local();  // the calendar

    // Tests and the app's loop:
    static void BeginFrame(double realSeconds);  // advances all of the above
    static void Simulate(bool on);               // clocks follow the frames instead of the machine
    static bool IsSimulated();
    static void SetLocal(const DateTime& now);  // simulated time only; runs on from there
    static void Skip(double seconds);           // simulated time passes without frames
    static void HoldBack(double seconds);       // Device() tells the time so long ago; 0: now again
};

}  // namespace engine
