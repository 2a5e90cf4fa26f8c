/*
 * Registers the component types of this minigame by name. The prefix in each string keeps them
 * apart from types of the same name elsewhere, such as match2.LevelManager.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/missing/catcontroller.h"
#include "game/minigames/missing/companionsskincontroller.h"
#include "game/minigames/missing/difficultycontroller.h"
#include "game/minigames/missing/droppeditem.h"
#include "game/minigames/missing/glass.h"
#include "game/minigames/missing/initialitem.h"
#include "game/minigames/missing/levelcreator.h"
#include "game/minigames/missing/levelmanager.h"
#include "game/minigames/missing/missingitemhint.h"
#include "game/minigames/missing/racooncontroller.h"
#include "game/minigames/missing/stage.h"
#include "game/minigames/missing/transitioncontroller.h"

// The using directive makes the names of missing visible as if they stood in game, the nearest
// namespace around both. A name declared in both would therefore be ambiguous when written bare.
void game::AddMissingTypes() {
    using namespace missing;
    engine::Add<CatController>("missing.CatController");
    engine::Add<CompanionsSkinController>("missing.CompanionsSkinController");
    engine::Add<DifficultyController>("missing.DifficultyController");
    engine::Add<DroppedItem>("missing.DroppedItem");
    engine::Add<Glass>("missing.Glass");
    engine::Add<InitialItem>("missing.InitialItem");
    engine::Add<LevelCreator>("missing.LevelCreator");
    engine::Add<LevelManager>("missing.LevelManager");
    engine::Add<MissingItemHint>("missing.MissingItemHint");
    engine::Add<RacoonController>("missing.RacoonController");
    // Written with its namespace, so it means this minigame's Stage whatever other Stage is in
    // scope.
    engine::Add<missing::Stage>("missing.Stage");
    engine::Add<TransitionController>("missing.TransitionController");
}
