/*
 * Switches on the notice it was given in its fields; as a singleton, it can be opened from code or
 * by a wired event.
 */
#include "game/ui/noadspanel.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"

namespace game {

void NoAdsPanel::OpenPanel() {
    panel->SetActive(true);
}

void NoAdsPanel::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("panel", panel);
}

void NoAdsPanel::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OpenPanel", &NoAdsPanel::OpenPanel);
}

}  // namespace game
