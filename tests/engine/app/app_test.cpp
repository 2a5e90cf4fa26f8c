/*
 * Tests the application around a game. A small scene with a counting button, built anew by
 * StartCounter at each start, shows that taps land, that the count survives a restart through
 * Preferences, and that game time stands still behind a covering view while device time runs on.
 * The other tests use Window, App, ReadOptions and PictureSize directly, for a lost log reader,
 * command words, skipped pictures and the scale at which pictures are drawn.
 */
#include "engine/app/app.h"
#include "engine/app/picturesize.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/app/window.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/render/renderloop.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "tests/bench/bench.h"

using namespace engine;

namespace {

// Counts taps, keeps the number over a restart, and knows when it was sent to the background.
class Counter : public Component {
public:
    void Started() override {
        Get<Button>()->onClick.Add(this, &Counter::Count);
        // Also writes the number back, so a first start stores 0 and a later one stores what it
        // has just read.
        Show(Preferences::GetInt("taps"));
    }
    void Count() { Show(Preferences::GetInt("taps") + 1); }
    void Show(std::int64_t taps) {
        Preferences::SetInt("taps", taps);
        GetInChildren<Label>()->SetNumber(taps);
    }
    void Update() override { seconds += Time::Delta(); }
    void AppPaused(bool paused) override { story += paused ? "paused " : "back "; }
    // Saved only on quitting, so a test can read it after the restart, when this object is gone.
    void AppQuit() override { Preferences::SetText("story", story + "quit"); }
    std::string story;
    double seconds = 0;
};

void StartCounter() {
    GameObject& canvas = GameObject::Create("Canvas");
    canvas.Add<RectTransform>();
    canvas.Add<Canvas>();
    for (const char* name : {"Counter", "Cover"}) {
        GameObject& object = GameObject::Create(name, &canvas);
        object.Add<RectTransform>().SetSizeDelta({200, 100});
        object.Add<Image>();
    }
    GameObject& button = *canvas.Child("Counter");
    button.Add<Button>();
    GameObject::Create("Number", &button).Add<Label>();
    // Added after the button and the label, because Started and Show look for both.
    button.Add<Counter>();
    // Has the same size and place as Counter and comes after it, so it lies on top once a test
    // switches it on.
    canvas.Child("Cover")->SetActive(false);
}

TEST(Bench, PlaysLikeAFinger) {
    Bench game(StartCounter);
    EXPECT_TRUE(game.Reads("0"));
    game.Tap("Counter");
    // The centre of the 1280 x 720 screen, where the button of 200 x 100 lies; the tap at (10, 10)
    // misses it, which leaves 2.
    game.Tap(640, 360);
    game.Tap(10, 10);
    EXPECT_TRUE(game.Reads("2"));
    game.Find("Cover").SetActive(true);
    // Thrown while the place is being looked for, before a touch is queued, so the count is still
    // 2 after the restart.
    EXPECT_THROW(game.Tap("Counter"), std::runtime_error);
    EXPECT_THROW(game.Tap("Kounter"), std::runtime_error);
    game.Restart();
    EXPECT_TRUE(game.Reads("2"));
    EXPECT_EQ(Preferences::GetText("story"), "quit");
}

class Ad : public CoveringView {
public:
    // True keeps the view up; it goes once 5 seconds have been shown.
    bool Frame(float seconds) override { return (shown += seconds) < 5; }
    float shown = 0;
};

TEST(App, StandsStillBehindACoveringView) {
    Bench game(StartCounter);
    game.Run(1s);
    Counter& counter = *World::FindFirst<Counter>();
    const double before = counter.seconds, device = Time::Device();
    game.App().Cover(std::make_unique<Ad>());
    game.Run(4s);
    EXPECT_EQ(counter.seconds, before);
    EXPECT_EQ(counter.story, "paused ");
    game.Run(2s);
    EXPECT_EQ(counter.story, "paused back ");
    // Of the 6 seconds run since the view came, it took 5, so the game has moved on by just 1,
    // while the device clock counts all 6.
    EXPECT_NEAR(counter.seconds, before + 1, 0.05);
    EXPECT_NEAR(Time::Device(), device + 6, 0.01);
    game.Pause(1h);
    EXPECT_EQ(counter.story, "paused back paused back ");
    EXPECT_NEAR(Time::Device(), device + 3606, 0.05);
}

TEST(App, GoesOnInItsWindowWhenNobodyReadsItsLogAnyMore) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Window window(320, 180, false);
    int log[2];
    ASSERT_EQ(pipe(log), 0);
    close(log[0]);
    // Writing to a pipe without a reader raises SIGPIPE, which by default ends the process.
    // Getting -1 back shows that the signal no longer does so once a Window exists.
    EXPECT_EQ(write(log[1], "!", 1), -1);
    close(log[1]);
    unsetenv("SDL_VIDEODRIVER");
}

struct Arguments {
    std::vector<const char*> words;
    bool fine;
};

TEST(App, RefusesArgumentsThatMakeNoSense) {
    const Arguments table[] = {{{}, true},
                               {{"--headless", "--seconds", "2.5", "--scene", "DogRoom"}, true},
                               {{"--size", "800x600", "pets://shop"}, true},
                               {{"--seconds"}, false},
                               {{"--seconds", "-1"}, false},
                               {{"--size", "800"}, false},
                               {{"--fast", "1"}, false}};
    // Checks only whether the words are accepted, not what is read from them. No words at all are
    // fine, and so is a bare address.
    for (const Arguments& arguments : table) EXPECT_EQ(ReadOptions(arguments.words).has_value(), arguments.fine);
}

TEST(App, DrawsEverySecondPictureOnlyWhileItJustWaitsUntouched) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const std::filesystem::path home = std::filesystem::temp_directory_path() / ("waits-" + std::to_string(getpid()));
    {
        // The inner block ends the app before its folder is removed.
        App app({.dataDir = home, .width = 320, .height = 180});
        bool waits = true;
        app.OnlyWaitsWhile([&] { return waits; });
        const auto pictures = [&](int frames) {
            // Counts pictures drawn, not frames run; the difference is what was skipped.
            const std::int64_t before = RenderLoop::Get().Frame();
            for (int i = 0; i < frames; ++i) app.Frame(0.1);
            return RenderLoop::Get().Frame() - before;
        };
        // These 40 frames are 4 seconds and all are drawn. The 20 after them let the rest of the
        // wait run out uncounted, so that the next 40 show the steady half.
        EXPECT_EQ(pictures(40), 40) << "a moment ago it was touched";
        pictures(20);
        EXPECT_EQ(pictures(40), 20);
        Input::QueueTouch(0, {10, 10}, TouchPhase::Began);
        EXPECT_EQ(pictures(10), 10) << "at once";
        Input::QueueTouch(0, {10, 10}, TouchPhase::Ended);
        pictures(60);
        EXPECT_EQ(pictures(10), 5);
        waits = false;
        EXPECT_EQ(pictures(10), 10);
    }
    std::filesystem::remove_all(home);
    unsetenv("SDL_VIDEODRIVER");
}

// Machines that need so long for a picture of full size.
TEST(Pictures, AreDrawnSmallerOnlyWhereTheyComeLateAndRarelyChangeSize) {
    const struct {
        double milliseconds;
        float settled;
    } machines[] = {{8, 1}, {15, 1}, {24, 0.7f}, {40, 0.5f}, {90, 0.5f}};
    for (const auto& machine : machines) {
        PictureSize size;
        float scale = 1;
        int changes = 0, there = 0;
        for (int frame = 0; frame < 60 * 600; ++frame) {
            // Every hundredth frame takes five times as long; such a single hitch must not make
            // the size jump about.
            const double used = machine.milliseconds / 1000 * (frame % 100 ? 1 : 5);  // a hitch now and then
            // The cost follows the number of pixels, hence the square: 24 ms at a scale of 0.7
            // becomes about 11.8 ms. At 90 ms even half size takes 22.5 ms, yet 0.5 is still the
            // scale expected.
            const float next = size.After(used * scale * scale);
            changes += next != scale;
            scale = next;
            there += scale == machine.settled;
        }
        EXPECT_LE(changes, 15) << machine.milliseconds;
        // The loop stands for ten minutes at 60 frames a second, and more than nine of them must
        // be spent at the settled scale.
        EXPECT_GT(there, 60 * 540) << machine.milliseconds;
    }
    PictureSize uneven;
    // One frame of 22 ms and two of 16 ms average 18 ms, which is too slow for 60 a second.
    for (int frame = 0; frame < 60; ++frame) uneven.After(frame % 3 ? 0.016 : 0.022);
    EXPECT_LT(uneven.After(0.016), 1) << "55 a second, though most come in time";
    PictureSize size;
    for (int frame = 0; frame < 300; ++frame) size.After(0.04);
    for (int frame = 0; frame < 60 * 20; ++frame) size.After(0.002);
    EXPECT_EQ(size.After(0.002), 1) << "the machine has time again";
}

}  // namespace
