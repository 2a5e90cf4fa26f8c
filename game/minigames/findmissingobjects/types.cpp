/*
 * Registers the component types of one minigame with the engine, each under a string that starts
 * with the minigame's name. The prefix keeps types apart that share a class name with another
 * minigame, such as LevelManager.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/findmissingobjects/catcontroller.h"
#include "game/minigames/findmissingobjects/difficultycontroller.h"
#include "game/minigames/findmissingobjects/droppeditem.h"
#include "game/minigames/findmissingobjects/glass.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelcreator.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/minigames/findmissingobjects/missingitemhint.h"
#include "game/minigames/findmissingobjects/racooncontroller.h"
#include "game/minigames/findmissingobjects/skins.h"
#include "game/minigames/findmissingobjects/stage.h"
#include "game/minigames/findmissingobjects/transitioncontroller.h"

void game::AddFindMissingObjectsTypes() {
    using namespace findmissingobjects;
    // The strings are written out by hand and don't follow a renamed class, so a class can change
    // its name while its registered one stays.
    engine::Add<CatController>("findmissingobjects.CatController");
    // The registered name has no "s" after "Companion", unlike the class.
    engine::Add<CompanionsSkinController>("findmissingobjects.CompanionSkinController");
    engine::Add<DifficultyController>("findmissingobjects.DifficultyController");
    engine::Add<DroppedItem>("findmissingobjects.DroppedItem");
    engine::Add<Glass>("findmissingobjects.Glass");
    engine::Add<InitialItem>("findmissingobjects.InitialItem");
    engine::Add<LevelCreator>("findmissingobjects.LevelCreator");
    engine::Add<LevelManager>("findmissingobjects.LevelManager");
    engine::Add<MissingItemHint>("findmissingobjects.MissingItemHint");
    engine::Add<RacoonController>("findmissingobjects.RacoonController");
    // Qualified in full, so that this name does not depend on the using directive above.
    engine::Add<findmissingobjects::Stage>("findmissingobjects.Stage");
    engine::Add<TransitionController>("findmissingobjects.TransitionController");
}
