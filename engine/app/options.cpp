/*
 * Turns the command line into AppOptions in one pass from left to right. Flags and links stand
 * alone, other names take the argument after them, and small readers check the numbers. The first
 * argument that doesn't fit ends the reading with a message and the usage text, and the
 * half-filled options are dropped.
 */
#include "engine/app/options.h"

#include <cstdio>
#include <cstdlib>

namespace engine {

namespace {

constexpr const char* kUsage = R"(Options:
  --headless        play without a screen: simulated time, real drawing
  --seconds N       play N seconds, then quit
  --scene NAME      go to this scene at once
  --tap S,X,Y       headless: touch this place of the picture after S seconds; may be given again and again
  --shot FILE       save a screenshot of the last frame (PNG)
  --data-dir DIR    keep saved games and settings there
  --content DIR     compiled content (build/content)
  --size WxH        size of the window in pixels (1280x720)
  NAME://...        a link to open in the game
)";

bool ReadSize(const std::string& text, AppOptions& options) {
    return std::sscanf(text.c_str(), "%dx%d", &options.width, &options.height) == 2 && options.width > 0 &&
           options.height > 0;
}

bool ReadTap(const std::string& text, AppOptions& options) {
    PlannedTap tap;
    if (std::sscanf(text.c_str(), "%lf,%f,%f", &tap.seconds, &tap.x, &tap.y) != 3) return false;
    options.taps.push_back(tap);
    return true;
}

// "5s" is refused because reading stops at the s. Empty text needs its own check, since there the
// end is a terminator as well. Zero is refused too: in AppOptions it means no limit.
bool ReadSeconds(const std::string& text, double& seconds) {
    char* end = nullptr;
    seconds = std::strtod(text.c_str(), &end);
    return !text.empty() && *end == '\0' && seconds > 0;
}

}  // namespace

// Expects the arguments without the program's name, which would be read as an option.
std::optional<AppOptions> ReadOptions(std::span<const char* const> arguments) {
    AppOptions options;
    auto fail = [](const std::string& what) {
        std::fprintf(stderr, "%s\n%s", what.c_str(), kUsage);
        return std::nullopt;
    };
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string name = arguments[i];
        if (name == "--help") {
            std::printf("All of these may be left out.\n%s", kUsage);
            std::exit(0);
        }
        if (name == "--headless") {
            options.headless = true;
            continue;
        }
        // Only reached by arguments that stand alone: a value with "://" in it was already
        // consumed together with its name.
        if (name.find("://") != name.npos) {
            options.link = name;
            continue;
        }
        // Also catches an unknown word in last place, hence the double message.
        if (i + 1 == arguments.size()) return fail("unknown option or missing value: " + name);
        const std::string value = arguments[++i];
        // When a reader refuses its value, the chain runs on to the last branch: "--size 12" ends
        // as "cannot make sense of --size 12".
        if (name == "--scene")
            options.scene = value;
        else if (name == "--shot")
            options.shot = value;
        else if (name == "--data-dir")
            options.dataDir = value;
        else if (name == "--content")
            options.content = value;
        else if (name == "--seconds" && ReadSeconds(value, options.seconds))
            continue;
        else if (name == "--tap" && ReadTap(value, options))
            continue;
        else if (name == "--size" && ReadSize(value, options))
            continue;
        else
            return fail("cannot make sense of " + name + " " + value);
    }
    return options;
}

}  // namespace engine
