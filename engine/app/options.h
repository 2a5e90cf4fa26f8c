#pragma once
// How the game is started, from the command line or by a test.

#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {

// A finger that touches for a moment; x and y as in a picture of the screen, from its upper left corner.
struct PlannedTap {
    double seconds = 0;  // after the start
    float x = 0, y = 0;
};

struct AppOptions {
    bool headless = false;          // no screen and no sound card; time is simulated and runs as fast as it can
    bool graphics = true;           // headless: with real drawing
    double seconds = 0;             // simulated play, then a proper quit; 0: until the window is closed
    std::vector<PlannedTap> taps;   // headless
    std::string scene;              // where to go after the first scene, which is then shown without its animation
    std::filesystem::path shot;     // a screenshot of the last frame
    std::filesystem::path dataDir;  // private data and preferences; empty: the user's own folder
    std::filesystem::path content = "build/content";
    std::string link;  // a deep link that the game was opened with
    int width = 1280, height = 720;
};

// None, after a message, for arguments that make no sense; --help is answered and ends the program.
std::optional<AppOptions> ReadOptions(std::span<const char* const> arguments);

}  // namespace engine
