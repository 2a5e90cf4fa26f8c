/*
 * Reads the options, checks that there is content, then sets up the links, the app and the game in
 * this order and runs until the app is done. The exit code is 2 when there are no usable options,
 * 1 after an exception and 0 otherwise.
 */
#include <stdexcept>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "game/shell/startscreencontroller.h"
#include "game/startup.h"
#include "platform/device/links.h"

int main(int argc, char** argv) {
    const std::optional<engine::AppOptions> options = engine::ReadOptions({argv + 1, argv + argc});
    if (!options) return 2;
    try {
        if (!std::filesystem::exists(options->content / "scenes"))
            throw std::runtime_error("no compiled content at " + std::filesystem::absolute(options->content).string() +
                                     ": ./play makes it, --content says where it is");
        // When this returns false, the program ends as a success before an app is made.
        if (!platform::OutsideLinks::Begin(engine::DataFolder(*options), options->link)) return 0;
        engine::App app(*options);
        app.OnHidden(platform::OutsideLinks::ComeForward);
        app.OnlyWaitsWhile(game::StartScreenController::IsStartScreenActive);
        game::StartUp();
        app.Run();
        platform::OutsideLinks::End();
        return 0;
    } catch (...) {
        engine::LogException("the game cannot run");
        return 1;
    }
}
