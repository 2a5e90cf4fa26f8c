/*
 * Keeps a list of panels and answers whether one of them is open. The list is filled from the
 * scene's fields, from the holder's children in Created, and by other code while the scene runs.
 * The mini games panel is switched separately.
 */
#include "game/shell/panelscontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/canvasgroup.h"
#include "game/shell/activebranch.h"

namespace game {

using namespace engine;

void PanelsController::Created() {
    MonoSingleton::Created();
    if (panelsHolder)
        for (GameObject* panel : panelsHolder->Children())
            if (!panel->IsActive()) AddPanelToList(*panel);
}

bool PanelsController::AnyPanelEnabled() const {
    // The list may still hold a panel that is gone; the null test skips it.
    return std::any_of(panels.begin(), panels.end(),
                       [](Ref<GameObject> panel) { return panel && panel->IsActiveInHierarchy(); });
}

bool PanelsController::IsAnyPanelOpen() {
    const PanelsController* panels = Instance();
    return panels && panels->AnyPanelEnabled();
}

void PanelsController::RemovePanelFromList(GameObject& panel) {
    const auto found = std::find(panels.begin(), panels.end(), Ref<GameObject>(&panel));
    if (found != panels.end()) panels.erase(found);
}

void PanelsController::SetMiniGamesPanel(bool shown) {
    // Only opening is refused. Closing goes through and raises the event, even if the panel was
    // closed already.
    if (shown && ActiveBranch::IsAnyBranchActive()) return;  // the machine still stands there during a birthday
    if (miniGamesPanel) miniGamesPanel->SetActive(shown);
    if (!shown) OnMiniGamesPanelClosed().Raise();
}

bool PanelsController::IsMiniGamePanelActive() const {
    return miniGamesPanel && miniGamesPanel->IsActive();
}

void PanelsController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("panelsHolder", panelsHolder);
    f("panels", panels);
    f("miniGamesPanel", miniGamesPanel);
}

void PanelsController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("SetMiniGamesPanel", &PanelsController::SetMiniGamesPanel);
}

}  // namespace game
