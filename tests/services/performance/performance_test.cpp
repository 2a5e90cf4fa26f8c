// The testers' and the makers' view of how smoothly the game runs.

#include <gmock/gmock.h>

#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/types.h"
#include "services/analytics/vantellistener.h"
#include "services/base/pexoverse.h"
#include "services/base/saveddata.h"
#include "services/debug/debugconsole.h"
#include "services/performance/fpstrackercontroller.h"
#include "services/performance/performancemonitor.h"
#include "services/performance/performancepopup.h"
#include "services/performance/scenefpstracker.h"
#include "services/types.h"
#include "tests/bench/bench.h"

using namespace services;
using engine::GameObject;
using testing::ElementsAre;

namespace {

// The types are registered before the first object is created. The returned object is the root on
// which the tests hang what they need.
GameObject& StartServices() {
    engine::AddUiTypes();
    AddServiceTypes();
    GameObject& services = GameObject::Create("Services");
    services.Add<Pexoverse>();
    return services;
}

// --- trackers --------------------------------------------------------------------------------------------------------

TEST(FPSTrackerController, TellsEachMinute) {
    Bench game([] { StartServices(); });
    std::vector<std::array<std::int64_t, 3>> minutes;
    FPSTrackerController::FpsTracked().Add([&](std::int64_t minute, int total, int last) {
        minutes.push_back({minute, total, last});
    });
    // One minute at 30 frames a second is 1800 frames, the next at 10 is 600. Together that is
    // 2400 frames in 120 seconds, so the second report says 20 in total and 10 for the last
    // minute. The extra second makes sure that the second minute is really over despite rounding.
    game.Run(60s, 1s / 30.0);
    game.Run(61s, 1s / 10.0);
    EXPECT_THAT(minutes, ElementsAre(ElementsAre(1, 30, 30), ElementsAre(2, 20, 10)));
}

TEST(SceneFPSTracker, ReportsAPlaceOnce) {
    Bench game([] { StartServices().Add<SceneFPSTracker>().locationName = "Pond"; });
    // The tracker is looked up anew each time because a restart replaces it. The listener writes
    // into a local of this lambda and so has to be removed before the return.
    const auto measure = [&] {
        std::vector<int> figures;
        engine::World::FindFirst<SceneFPSTracker>()->FpsTracked.Add([&](int fps) { figures.push_back(fps); });
        game.Run(16s, 1s / 20.0);
        engine::World::FindFirst<SceneFPSTracker>()->FpsTracked.RemoveAll();
        return figures;
    };
    // With the console open the measurement is a tester's and does not use up the single report.
    // The first restart therefore still brings a figure, and the second brings none.
    DebugConsole::SetOpen(true);
    EXPECT_THAT(measure(), ElementsAre(20));
    EXPECT_TRUE(game.Reads("'Pond' average FPS: 20. Measure duration: 10s."));
    game.Restart();
    EXPECT_THAT(measure(), ElementsAre(20)) << "testers do not count";
    game.Restart();
    EXPECT_THAT(measure(), ElementsAre());
}

// --- pop-up ----------------------------------------------------------------------------------------------------------

void StartPopUp() {
    GameObject& canvas = StartServices();
    canvas.Add<engine::Canvas>().mode = engine::CanvasMode::Overlay;
    PerformancePopUp::Create(canvas);
}

TEST(PerformancePopUp, WritesItsFiguresInPlace) {
    PerformancePopUp popUp;
    // The rates are seconds per frame. A seventh of a second gives 7, filled up to two digits with
    // a zero and then to three places with a blank. Zero seconds reads as 00 instead of being
    // divided by.
    const std::pair<float, std::string> rates[] = {
        {1 / 60.0f, "FPS:  60"}, {1 / 120.0f, "FPS: 120"}, {1 / 7.0f, "FPS:  07"}, {0, "FPS:  00"}};
    for (const auto& [seconds, text] : rates) {
        popUp.UpdateFPS(seconds);
        EXPECT_EQ(popUp.FrameText(), text);
    }
    // Each amount has five places and keeps its last five digits, so 123456 is written as 23456.
    // The percentage comes from the uncut numbers: 123456 of 99999999 is 0.1 %, whereas the shown
    // digits would give over 23 %. A total of zero gives 0.0.
    const std::tuple<int, int, std::string> memories[] = {{350, 3800, "Memory:   350 MB /  3800 MB ( 9.2 %)"},
                                                          {123456, 99999999, "Memory: 23456 MB / 99999 MB ( 0.1 %)"},
                                                          {5, 0, "Memory:     5 MB /     0 MB ( 0.0 %)"}};
    for (const auto& [used, total, text] : memories) {
        popUp.UpdateMaxMemory(total);
        popUp.UpdateCurrentMemory(used);
        EXPECT_EQ(popUp.MemoryText(), text);
    }
}

TEST(PerformancePopUp, UnfoldsAndFollowsTheFinger) {
    Bench game(StartPopUp);
    const auto height = [&] { return engine::RectOf(game.Find("PerformancePopUp"))->Size().y; };
    const float folded = height();
    game.Tap("Expand");
    game.Run(2s);
    // Unfolding adds 300 to the height. It is read only after two seconds, when the movement has
    // come to rest.
    EXPECT_NEAR(height(), folded + 2 * 150, 1);
    EXPECT_TRUE(game.Reads("-40s"));
    const engine::Vec3 before = game.Find("PerformancePopUp").Position();
    const engine::Vec2 grip = game.PlaceOf("PerformancePopUp");
    game.Drag(grip, grip + engine::Vec2(100, -50));
    EXPECT_NEAR(game.Find("PerformancePopUp").Position().x, before.x + 100, 20) << "a drag begins late";
    EXPECT_NEAR(game.Find("PerformancePopUp").Position().y, before.y - 50, 20);
    game.Tap("Expand");
    EXPECT_NEAR(height(), folded, 1);
}

TEST(UILineRenderer, GivesEachBandItsShareOfTheHeight) {
    Bench game(StartPopUp);
    UILineRenderer& line = GameObject::Create("Line").Add<UILineRenderer>();
    line.Rectangle().SetSize({100, 100});
    const engine::Color good{0, 1, 0, 1}, bad{1, 0, 0, 1};
    line.dataLength = 10;
    line.startValue = 1;
    // The last two numbers of a band are its share of the height and its upper value. From the
    // bottom, values 0 to 20 fill heights 0 to 20, 20 to 30 fill 20 to 40, and 30 to 60 fill 40 to
    // 100. So 45, halfway through the top band, lies at 40 + 30 = 70. Values beyond either end
    // stay on the edge.
    line.Init(10, {{{}, good, 60, 60}, {{}, good, 20, 30}, {{}, bad, 20, 20}});
    const std::pair<float, float> heights[] = {{-1, 0}, {0, 0}, {20, 20}, {25, 30}, {45, 70}, {60, 100}, {99, 100}};
    for (const auto& [value, height] : heights) EXPECT_FLOAT_EQ(line.RecalculateValue(value), height) << value;

    // Adds one value per frame of 100 ms, so 1.2 s are twelve values, and returns the colour of
    // the lowest value still held. The low values count for five more seconds, but after thirteen
    // they have left the window.
    const auto run = [&](float value, Bench::Seconds time) {
        for (; time > 0s; time -= 100ms, game.Frame(100ms)) line.AddValue(value);
        return line.MinValueColor();
    };
    EXPECT_EQ(run(60, 3s), good);
    EXPECT_EQ(run(5, 1.2s), bad);
    EXPECT_EQ(run(60, 5s), bad) << "still in the window";
    EXPECT_EQ(run(60, 8s), good);
}

// --- strip -----------------------------------------------------------------------------------------------------------

TEST(PerformanceMonitor, StaysAloneAndHidesOnATap) {
    Bench game([] {
        GameObject& services = StartServices();
        GameObject::Create("One", &services).Add<PerformanceMonitor>();
    });
    game.Run(3s, 1s / 50.0);
    // The second monitor comes when the first is already running, and only one may be left.
    GameObject::Create("Another").Add<PerformanceMonitor>();
    game.Run(3s, 1s / 50.0);
    EXPECT_EQ(engine::World::FindAll<PerformanceMonitor>().size(), 1u);
    EXPECT_TRUE(game.Reads("50.0 fps"));
    game.Tap(10, 715);
    EXPECT_FALSE(game.Find("Mask").IsActive());
    // The same spot is tapped again, so it must go on taking taps while the mask is hidden.
    game.Tap(10, 715);
    EXPECT_TRUE(game.Find("Mask").IsActive());
}

}  // namespace
