/*
 * Registers the garden's component types with the engine, each under a string that equals its
 * class name. There is one include and one Add line for each type, and both lists run in the same
 * alphabetical order, so a type missing from one of them is easy to spot. The includes are needed
 * because Add takes the class itself as its template argument.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/boombox.h"
#include "game/sanctuary/companiondragcontroller.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/egg.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/plantingdragobject.h"
#include "game/sanctuary/plantingspot.h"
#include "game/sanctuary/readyeggbadge.h"
#include "game/sanctuary/recipebutton.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/sanctuary/sanctuarypet.h"
#include "game/sanctuary/sanctuarypetcontroller.h"
#include "game/sanctuary/sanctuarytutorialdressupcategory.h"
#include "game/sanctuary/sanctuarytutorialdressupcompanionselection.h"
#include "game/sanctuary/sanctuarywardrobe.h"
#include "game/sanctuary/seedpurchasable.h"
#include "game/sanctuary/vegetabledisplay.h"
#include "game/sanctuary/vegetabledisplaycontroller.h"

// A new component of the garden needs its header above and its own line here. The compiler does
// not tie the string to the class: a misspelt string still compiles, and renaming the class leaves
// the old string in place.
void game::AddSanctuaryTypes() {
    engine::Add<Basket>("Basket");
    engine::Add<Boombox>("Boombox");
    engine::Add<CompanionDragController>("CompanionDragController");
    engine::Add<CompanionHatching>("CompanionHatching");
    engine::Add<Egg>("Egg");
    engine::Add<Gathering>("Gathering");
    engine::Add<Module>("Module");
    engine::Add<PlantingDragObject>("PlantingDragObject");
    engine::Add<PlantingSpot>("PlantingSpot");
    engine::Add<ReadyEggBadge>("ReadyEggBadge");
    engine::Add<RecipeButton>("RecipeButton");
    engine::Add<RoomModules>("RoomModules");
    engine::Add<SanctuaryCompanionController>("SanctuaryCompanionController");
    engine::Add<SanctuaryManager>("SanctuaryManager");
    engine::Add<SanctuaryPet>("SanctuaryPet");
    engine::Add<SanctuaryPetController>("SanctuaryPetController");
    // This class and the next derive from general wardrobe types, yet each is entered under its
    // own name, not that of its base.
    engine::Add<SanctuaryTutorialDressupCategory>("SanctuaryTutorialDressupCategory");
    engine::Add<SanctuaryTutorialDressupCompanionSelection>("SanctuaryTutorialDressupCompanionSelection");
    engine::Add<SanctuaryWardrobe>("SanctuaryWardrobe");
    engine::Add<SeedPurchasable>("SeedPurchasable");
    engine::Add<VegetableDisplay>("VegetableDisplay");
    engine::Add<VegetableDisplayController>("VegetableDisplayController");
}
