#pragma once
// Knows the full-screen panels of a scene. While any is open the room takes no input. Also holds the dimmer that
// several open popups share.

#include <vector>

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class PanelsController : public MonoSingleton<PanelsController> {
public:
    bool AnyPanelEnabled() const;
    static bool IsAnyPanelOpen();  // also where a scene has no panels
    void AddPanelToList(engine::GameObject& panel) { panels.push_back(&panel); }
    void RemovePanelFromList(engine::GameObject& panel);
    const std::vector<engine::Ref<engine::GameObject>>& Panels() const { return panels; }

    void SetMiniGamesPanel(bool shown);
    bool IsMiniGamePanelActive() const;
    static inline engine::AppEvent<> OnMiniGamesPanelClosed;

    void SetActiveFade(engine::Ref<engine::CanvasGroup> fade) { activeFade = fade; }
    engine::Ref<engine::CanvasGroup> GetActiveFade() const { return activeFade; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> panelsHolder;         // all that is closed below it at the start is a panel
    std::vector<engine::Ref<engine::GameObject>> panels;  // and these
    engine::Ref<engine::GameObject> miniGamesPanel;
    engine::Ref<engine::CanvasGroup> activeFade;
};

}  // namespace game
