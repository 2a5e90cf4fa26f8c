/*
 * Registers the component types of this minigame by name, its levels as data, and the loader for
 * level layouts. The prefix tells them apart from namesakes such as missing.LevelManager.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/match2/hintcontroller.h"
#include "game/minigames/match2/level.h"
#include "game/minigames/match2/levelmanager.h"
#include "game/minigames/match2/petcontroller.h"
#include "game/minigames/match2/tile.h"
#include "game/minigames/stage/basecompanionsskincontroller.h"

void game::AddMatch2Types() {
    using namespace match2;
    // A template has to be registered for a concrete type, here the one whose companion is
    // PetController.
    engine::Add<CompanionSkinController<PetController>>("match2.CompanionSkinController");
    engine::Add<CustomTileDestroy>("match2.CustomTileDestroy");
    engine::Add<HintController>("match2.HintController");
    engine::Add<Level>("match2.Level");
    engine::Add<LevelManager>("match2.LevelManager");
    engine::Add<PetController>("match2.PetController");
    engine::Add<Tile>("match2.Tile");
    engine::AddData<Levels>("match2.Levels");
    LevelLayout::AddLoader();
}
