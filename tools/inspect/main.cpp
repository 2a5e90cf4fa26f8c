// The part of the tool "content" that knows the game's components. Called by it, from the project's folder:
//
//   content check                   everything that scenes, prefabs and data name, in all of them
//   content match2 ...              boards and levels of match-two: match2.h
//   content show room/Boombox       a prefab, or an object of a scene (DogRoom/Toys/Piano), with the file of each value

#include <cstdio>
#include <string_view>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "game/startup.h"
#include "tools/inspect/check.h"
#include "tools/inspect/match2.h"
#include "tools/inspect/show.h"

int main(int count, char** words) {
    const std::string_view task = count > 1 ? words[1] : "";
    engine::AppOptions options{.headless = true, .graphics = false};
    options.scene = "DogRoom";
    options.dataDir = std::filesystem::temp_directory_path() / ("inspect-" + std::to_string(getpid()));
    int faults = 1;
    try {
        engine::App app(options);
        game::StartUp();
        engine::TakeLoggedErrors();
        if (task == "check" && count == 2)
            faults = inspect::Check("content/open.txt");
        else if (task == "show" && count == 3)
            faults = inspect::Show(words[2]);
        else if (task == "match2")
            faults = inspect::Match2({words + 2, words + count});
        else
            std::fprintf(stderr, "content check | content show NAME | content match2 ...\n");
    } catch (...) {
        engine::LogException("content");
    }
    std::filesystem::remove_all(options.dataDir);
    return faults ? 1 : 0;
}
