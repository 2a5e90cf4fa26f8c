/*
 * Collects a scene's panels from the children of a holder and from a list in its fields, and
 * answers from their present state whether any is open. Nothing is told when a panel opens or
 * closes; each question looks through the list again. Popups among the panels are kept apart, for
 * the question whether another one still uses the shared dimmer.
 */
#include "game/ui/panelscontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/canvasgroup.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/activebranch.h"
#include "game/ui/popuppanel.h"

namespace game {

using namespace engine;

void PanelsController::Created() {
    MonoSingleton::Created();
    // A child that is already open at this point is not taken for a panel.
    if (panelsHolder)
        for (GameObject* panel : panelsHolder->Children())
            if (!panel->IsActive()) AddPanelToList(*panel);
    // Runs after the holder's children have joined the list, so their popups are found too. Panels
    // added later are not looked at for popups.
    for (Ref<GameObject> panel : panels)
        if (auto* popup = panel ? panel->Get<PopupPanel>() : nullptr) popupPanels.push_back(popup);
}

bool PanelsController::AnyPanelEnabled() const {
    return std::any_of(panels.begin(), panels.end(),
                       [](Ref<GameObject> panel) { return panel && panel->IsActiveInHierarchy(); });
}

bool PanelsController::IsAnyPanelOpen() {
    const PanelsController* panels = Instance();
    return panels && panels->AnyPanelEnabled();
}

bool PanelsController::AnyOtherPopupEnabled(const PopupPanel& current) const {
    return std::any_of(popupPanels.begin(), popupPanels.end(), [&](Ref<PopupPanel> popup) {
        // Popups without a fade, or with a persistent one of their own, do not count.
        return popup && popup.Get() != &current && !popup->HasPersistentFade() && popup->HasFade() &&
               popup->object().IsActiveInHierarchy();
    });
}

void PanelsController::RemovePanelFromList(GameObject& panel) {
    const auto found = std::find(panels.begin(), panels.end(), Ref<GameObject>(&panel));
    if (found != panels.end()) panels.erase(found);
}

void PanelsController::SetMiniGamesPanel(bool shown) {
    // Only showing is refused; hiding goes through even while a branch is active.
    if (shown && ActiveBranch::IsAnyBranchActive()) return;  // the machine still stands there during a birthday
    if (miniGamesPanel) miniGamesPanel->SetActive(shown);
    if (!shown) RoomPetBehaviour::RemovePetFromArcade();
}

bool PanelsController::IsMiniGamePanelActive() const { return miniGamesPanel && miniGamesPanel->IsActive(); }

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
