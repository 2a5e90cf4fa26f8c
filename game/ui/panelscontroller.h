#pragma once
// Knows the full-screen panels of a scene. While any is open the room takes no input. Also holds the dimmer that
// several open popups share.

#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class PopupPanel;

class PanelsController : public MonoSingleton<PanelsController> {
public:
    bool AnyPanelEnabled() const;
    static bool IsAnyPanelOpen();  // also where a scene has no panels
    bool AnyOtherPopupEnabled(const PopupPanel& current) const;  // another open popup with a shared dimmer
    void AddPanelToList(engine::GameObject& panel) { panels.push_back(&panel); }
    void RemovePanelFromList(engine::GameObject& panel);

    void SetMiniGamesPanel(bool shown);                           // hiding it lets go of the pet chosen for the arcade
    bool IsMiniGamePanelActive() const;

    void SetActiveFade(engine::Ref<engine::CanvasGroup> fade) { activeFade = fade; }
    engine::Ref<engine::CanvasGroup> GetActiveFade() const { return activeFade; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> panelsHolder;                 // all that is closed below it at the start is a panel
    std::vector<engine::Ref<engine::GameObject>> panels;          // and these
    std::vector<engine::Ref<PopupPanel>> popupPanels;             // those of the panels that are popups
    engine::Ref<engine::GameObject> miniGamesPanel;
    engine::Ref<engine::CanvasGroup> activeFade;
};

}  // namespace game
