/*
 * Turns links into log lines or a change of scene. ListRoutes binds a link's path and parameters
 * to a method, and OpenScene alone goes further than the log. Link text is foreign input, so it is
 * shortened before it is logged, and a scene name must pass several checks before ScenesManagement
 * gets it.
 */
#include "game/shell/deeplinkingcontroller.h"

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "game/shell/scenesmanagement.h"

namespace game {

// What anybody can send must not flood the log.
static constexpr std::size_t kLongestText = 200;

void DeepLinkingController::ListRoutes(services::DeepLinkRouteList& routes) {
    routes.Address("snuffanest", "deeplink");
    routes.Add("Game", {}, this, &DeepLinkingController::OnDeepLinkOpen);
    routes.Add("print", {"text"}, this, &DeepLinkingController::PrintText);
    routes.Add("open", {"sceneName", "loadMode"}, this, &DeepLinkingController::OpenScene);
}

void DeepLinkingController::OnDeepLinkOpen() {
    engine::LogInfo("Opened from deep link");
}

void DeepLinkingController::PrintText(const std::string& text) {
    if (!text.empty()) engine::LogInfo(text.substr(0, kLongestText));
}

void DeepLinkingController::OpenScene(const std::string& sceneName, LoadMode loadMode) {
    if (sceneName.empty()) return;
    // Logged before the request is judged, so a refused link leaves a trace too; only an empty
    // name leaves none.
    engine::LogInfo(engine::Format("Trying to load '{}' with mode '{}'", sceneName.substr(0, kLongestText),
                                   engine::ToString(loadMode)));
    if (loadMode == LoadMode::Additive) return;  // two rooms at once would share their single objects
    const auto scene = engine::FromString<Scenes>(sceneName);
    ScenesManagement* scenes = ScenesManagement::Instance();
    const bool started = scenes && !ScenesManagement::IsActiveScene(Scenes::Pexoverse_Intro);
    if (started && scene && scene != Scenes::Pexoverse_Intro && engine::World::HasScene(sceneName))
        scenes->LoadScene(*scene, true);
}

}  // namespace game
