#pragma once
// Answers links that open the game from outside: snuffanest://deeplink/Game, .../print?text=,
// .../open?sceneName=&loadMode=

#include <string>

#include "engine/core/component.h"
#include "services/base/deeplinkingmanager.h"

namespace game {

class DeepLinkingController : public engine::Component, public services::DeepLinkRoutes {
public:
    ENGINE_NESTED_ENUM(LoadMode, Single, Additive)

    void OnDeepLinkOpen();
    void PrintText(const std::string& text);
    // Only scenes of the game, through the usual change of scenes, and not before the game has started.
    void OpenScene(const std::string& sceneName, LoadMode loadMode);

    void ListRoutes(services::DeepLinkRouteList& routes) override;
};

}  // namespace game
