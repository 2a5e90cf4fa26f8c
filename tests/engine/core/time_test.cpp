/*
 * Checks calendar arithmetic, the simulated frame clock and the sampling of queued touches against
 * results worked out by hand.
 */
#include "engine/core/time.h"

#include <gtest/gtest.h>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"

using namespace engine;

namespace {

class Clocks : public testing::Test {
protected:
    ~Clocks() override { AppStaticBase::ResetAll(); }
};

TEST_F(Clocks, CountDaysAndSecondsOverTheYear) {
    EXPECT_EQ((Date{2024, 2, 28}.AddDays(2)), (Date{2024, 3, 1}));
    // The span includes 29 February 2024, hence 366.
    EXPECT_EQ((Date{2023, 12, 1}.DaysUntil({2024, 12, 1})), 366);
    EXPECT_FALSE((Date{2023, 2, 29}.IsValid()));
    const DateTime eve{{2023, 12, 31}, 23, 59, 30};
    // 23:59:30 plus 90.5 seconds crosses midnight and New Year, to 00:01:00.5.
    const DateTime year = eve.AddSeconds(90.5);
    EXPECT_EQ(year.date, (Date{2024, 1, 1}));
    EXPECT_EQ(year.minute, 1);
    EXPECT_DOUBLE_EQ(year.second, 0.5);
    EXPECT_DOUBLE_EQ(eve.SecondsSince(year), -90.5);
}

TEST_F(Clocks, GameTimeIsCappedAndScaledRealTimeIsNot) {
    Time::Simulate(true);
    Time::SetLocal({{2024, 5, 1}, 12, 0, 0});
    const double device = Time::Device();
    Time::SetScale(0.5f);
    Time::BeginFrame(3);
    // Scaling alone would give 1.5; 0.05 fits a frame cut to 0.1 and then halved.
    EXPECT_FLOAT_EQ(Time::Delta(), 0.05f);
    EXPECT_FLOAT_EQ(Time::UnscaledDelta(), 3);
    Time::Skip(24 * 3600);
    EXPECT_EQ(Time::Local().date, (Date{2024, 5, 2}));
    EXPECT_DOUBLE_EQ(Time::Device() - device, 24 * 3600 + 3);
    // The skipped day moves the device and local clocks but not game time, which holds just the
    // one frame.
    EXPECT_DOUBLE_EQ(Time::Now(), 0.05f);
}

TEST_F(Clocks, AFingerThatComesAndGoesInOneFrameIsSeenInTwo) {
    Input::QueueTouch(1, {5, 5}, TouchPhase::Began);
    Input::QueueTouch(1, {7, 5}, TouchPhase::Moved);
    Input::QueueTouch(1, {7, 5}, TouchPhase::Ended);
    Input::QueueTouch(1, {50, 50}, TouchPhase::Began);
    std::string story;
    for (int frame = 0; frame < 5; ++frame) {
        Input::Sample();
        for (const Touch& touch : Input::Touches())
            story += std::to_string(static_cast<int>(touch.phase)) + "@" +
                     std::to_string(static_cast<int>(touch.position.x)) + " ";
        story += "| ";
    }
    // Began and Moved merge into one sample at x 7, Ended waits for the next, and the new finger
    // for the third.
    EXPECT_EQ(story, "0@7 | 3@7 | 0@50 | 2@50 | 2@50 | ");
}

}  // namespace
