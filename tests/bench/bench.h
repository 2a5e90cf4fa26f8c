#pragma once
// Plays the whole application without a screen, in simulated time, as a player with a finger would.
//
//   Bench game(game::StartUp, "DogRoom");        // Game in tests/bench/game.h does this
//   game.Run(1s);
//   game.Tap("Play");
//   game.Drag({200, 300}, {600, 300});
//   EXPECT_TRUE(game.Reads("120"));
//   game.Restart();                              // quits properly and starts again from the saved files
//
// What a player could not do (tap something that is hidden or covered) throws and so fails the test.

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/app.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

using namespace std::chrono_literals;

bool IsOnScreen(engine::Vec2 place);  // in pixels

class Bench {
public:
    using Seconds = std::chrono::duration<double>;

    struct Size {
        int width, height;
    };
    explicit Bench(void (*startUp)(), std::string scene = {}, bool graphics = false, Size screen = {1280, 720});
    virtual ~Bench();

    // --- time ---
    virtual void Frame(Seconds step = Seconds(1 / 60.0));      // all others go through it
    void Run(Seconds time, Seconds step = Seconds(1 / 60.0));  // long times pass faster in larger steps, up to 0.1 s
    void RunUntil(const std::function<bool()>& done, Seconds limit = 30s);  // throws when the limit has passed
    void Restart(Seconds away = 0s);  // quits, and comes back so much later; the first day is one in summer
    void Kill(Seconds away = 0s);     // the same without any goodbye: what was not saved by now is lost
    void Pause(Seconds away);         // in the background for so long

    // --- fingers; places in pixels from the lower left corner ---
    void Tap(float x, float y) { Tap(engine::Vec2(x, y)); }
    void Tap(engine::Vec2 place);
    void Tap(const std::string& object);  // by name or path
    void Drag(engine::Vec2 from, engine::Vec2 to, Seconds time = 300ms);
    void Drag(const std::string& object, engine::Vec2 to, Seconds time = 300ms);
    void Press(engine::Vec2 place);
    void MoveTo(engine::Vec2 place);
    void Release();
    // Where a finger would touch the object; throws when it can't.
    engine::Vec2 PlaceOf(const std::string& object);

    // --- looking ---
    engine::GameObject& Find(const std::string& object);  // active ones first; throws when there is none
    bool Shows(const std::string& object);                // active, and a finger could touch it
    std::vector<std::string> Texts();                     // of all visible labels
    bool Reads(const std::string& text);                  // one of them is exactly this
    void SaveScreenshot(const std::filesystem::path& file) { app->SaveScreenshot(file); }
    std::vector<std::string> TakeErrors();  // logged since the last call

    engine::App& App() { return *app; }
    const std::filesystem::path& DataFolder() const { return folder; }

private:
    void Start();

    void (*startUp)();
    engine::AppOptions options;
    std::filesystem::path folder;
    std::unique_ptr<engine::App> app;
    engine::DateTime now{{2026, 6, 10}, 12, 0, 0};
    engine::Vec2 finger{0};
};
