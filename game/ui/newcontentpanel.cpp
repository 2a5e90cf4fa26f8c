/*
 * Shows an announcement for one update and records in the saved stats that it was dismissed. At
 * the start it either destroys itself, if that record exists, or registers its content with the
 * panels controller, so that the content counts as an open panel while it is active.
 */
#include "game/ui/newcontentpanel.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/records/savedstats.h"
#include "game/shell/panelscontroller.h"

namespace game {

using namespace engine;

void NewContentPanel::Started() {
    // The stat's name contains updateName, so a new name announces again to a player who dismissed
    // an earlier one.
    if (SavedStats::GetStat(ShownStat()) > 0)
        object().Destroy();
    else if (PanelsController* panels = PanelsController::Instance())
        panels->AddPanelToList(*content);
}

void NewContentPanel::Show() {
    content->SetActive(true);
}

void NewContentPanel::Disable() {
    if (PanelsController* panels = PanelsController::Instance()) panels->RemovePanelFromList(*content);
    object().Destroy();
    SavedStats::SetStat(ShownStat(), 1);
}

void NewContentPanel::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("content", content);
    f("updateName", updateName);
}

void NewContentPanel::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("Show", &NewContentPanel::Show);
    o("Disable", &NewContentPanel::Disable);
}

}  // namespace game
