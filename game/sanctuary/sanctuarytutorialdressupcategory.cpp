/*
 * Works out anew whether the hand shows at each switch of the tab, after the base class has
 * handled the switch; the end of the tutorial alone does not refresh it.
 */
#include "game/sanctuary/sanctuarytutorialdressupcategory.h"

#include "engine/core/fields.h"
#include "game/sanctuary/sanctuarymanager.h"

namespace game {

void SanctuaryTutorialDressupCategory::SetCategoryActiveState(bool active) {
    DressupCategory::SetCategoryActiveState(active);
    hintHand->SetActive(!active && !SanctuaryManager::IsTutorialFinished());
}

void SanctuaryTutorialDressupCategory::Fields(engine::FieldList& f) {
    DressupCategory::Fields(f);
    f("hintHand", hintHand);
}

}  // namespace game
