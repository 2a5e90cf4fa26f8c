/*
 * Registers the wardrobe's component types with the engine, each under a name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/dressup/companionswitchpanel.h"
#include "game/dressup/dressupcategory.h"
#include "game/dressup/dressupcompanionselectionbutton.h"
#include "game/dressup/dressupcontroller.h"
#include "game/dressup/dressuppetselectionbutton.h"

// The names are plain strings, separate from the C++ classes, so renaming a class here does not
// change the name it is registered under.
void game::AddDressupTypes() {
    engine::Add<CompanionSwitchPanel>("CompanionSwitchPanel");
    engine::Add<DressupCategory>("DressupCategory");
    engine::Add<DressupCompanionSelectionButton>("DressupCompanionSelectionButton");
    engine::Add<DressupController>("DressupController");
    engine::Add<DressupPetSelectionButton>("DressupPetSelectionButton");
}
