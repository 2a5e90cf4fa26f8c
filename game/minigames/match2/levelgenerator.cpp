/*
 * Draws a level from the tuning data, or rebuilds the saved one, and hands it out as a Board.
 * GenerateLevel tries the record first and falls back to CreateNewLevel, which picks a layout,
 * tiles, turns and goals by difficulty and type and saves those choices before it answers. The
 * record holds names and amounts rather than the board, so LoadLevel looks each name up again and
 * throws when something no longer fits. Both ways end in MakeBoard, so a level comes back with the
 * same ingredients.
 */
#include "game/minigames/match2/levelgenerator.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/core/random.h"

namespace game::match2 {

using engine::Random;
using engine::Ref;

namespace {

constexpr int kHighestAmount = 999;  // of turns, or of tiles for a goal

// Goals and tiles are paired by position: amounts 10 and 8 with three tiles give the first tile
// 10, the second 8 and the third no goal. More amounts than tiles throw, through at().
std::vector<Goal> CreateGoals(const std::vector<int>& tilesPerGoal, const std::vector<TileType>& tiles) {
    std::vector<Goal> goals;
    for (std::size_t i = 0; i < tilesPerGoal.size(); ++i) goals.push_back({tiles.at(i), tilesPerGoal[i]});
    return goals;
}

// The pool is a copy, so shuffling leaves the tuning data in its order. Shuffling before the cut
// also decides which tiles get the goals. A pool of 6 gives 4 for a count of 4, and all 6 for a
// count of 9.
std::vector<TileType> DrawTiles(std::vector<TileType> pool, int count) {
    Random::Shuffle(pool);
    pool.resize(std::min(pool.size(), static_cast<std::size_t>(count)));
    return pool;
}

// Finds the first variation whose given field has the value. The answer refers into the
// variations, so they must outlive it.
template <class Variations, class Value>
const auto& The(const Variations& variations, Value std::ranges::range_value_t<Variations>::*field, Value value) {
    const auto found = std::ranges::find(variations, value, field);
    if (found == variations.end()) throw std::runtime_error("the tuning data has no levels of that kind");
    return *found;
}

}  // namespace

LevelGenerator::LevelGenerator(std::optional<LevelData> record)
    : levels(engine::Assets::Load<Levels>("Match2Levels")), levelData(std::move(record)) {}

bool LevelGenerator::HasLevelBeenGenerated(int level) const {
    return levelData && levelData->wasLvlGenerated && levelData->currentLevel == level;
}

Board LevelGenerator::GenerateLevel(int level) {
    // Only loading is guarded: a fault there is logged and the level drawn anew, which overwrites
    // the record. A fault in CreateNewLevel goes on to the caller.
    if (HasLevelBeenGenerated(level)) try {
            return LoadLevel();
        } catch (const std::exception& fault) {
            engine::LogError(std::string("Exception thrown while loading level > ") + fault.what());
        }
    return CreateNewLevel(level);
}

Board LevelGenerator::CreateNewLevel(int level) {
    const DifficultyPreset& preset = levels->GetDifficultyPreset(level);
    const LevelParams& params = levels->ParamsOf(level);
    const auto& byDifficulty = The(preset.difficultyVariations, &VariationsByDifficulty::difficulty, params.difficulty);
    const auto& byType = The(byDifficulty.layoutVariations, &LayoutVariations::type, params.type);
    const int index =
        levels->FindLayoutIndex(preset.applyFromLevel, level, static_cast<int>(byType.levelLayouts.size()));
    // An index outside the list throws here, a negative one too, as the cast makes it huge.
    const Layout& layout = byType.levelLayouts.at(static_cast<std::size_t>(index));
    // A layout with its own values replaces tile count, turns and goals; the pool of tiles still
    // comes from the difficulty.
    const bool own = layout.overrideParams;

    const std::vector<TileType> tiles =
        DrawTiles(byDifficulty.tilePool, own ? layout.differentTileCount : byType.differentTileCount);
    LevelConfiguration config{
        .turnsLeft = own ? layout.turns : byDifficulty.turns,
        .tilesPerGoal = Random::Any(own ? layout.goalVariations : byDifficulty.goalVariations).tilesPerGoal,
        .layoutName = layout.levelLayout->name,
        .currentParamIndex = levels->GetLevelParamIndex(level),
        .levelParams = params};
    // The order must stay as drawn, since goals are matched to tiles by position when the level is
    // loaded.
    for (const TileType tile : tiles) config.availableTilesNames.push_back(engine::ToString(tile));

    if (!levelData) levelData.emplace();
    // Passes a copy, because config is still needed for the board below.
    levelData->UpdateToNewLevel(level, config);
    levelData->Save();
    return MakeBoard(*layout.levelLayout, tiles, config);
}

Board LevelGenerator::MakeBoard(const LevelLayout& layout, const std::vector<TileType>& tiles,
                                const LevelConfiguration& config) const {
    // The trial layout replaces the shape alone; the record keeps the name of the level's own
    // layout.
    return Board(overrideLayout ? *overrideLayout : layout, tiles, CreateGoals(config.tilesPerGoal, tiles),
                 config.turnsLeft);
}

void LevelGenerator::OnLevelComplete() {
    // Needs a record, which CreateNewLevel makes when there was none.
    levelData->OnLevelComplete();
    levelData->Save();
}

std::vector<Layout> LevelGenerator::FilterAvailableLayouts(const LevelParams& params, int applyFromLevel,
                                                           const std::vector<Layout>& layouts) {
    if (!levelData) return layouts;
    // exchange stores the new preset and answers the old one. When they differ, say 0 and then 20,
    // the used names belong to other layouts and are dropped.
    if (std::exchange(levelData->applyFromLevel, applyFromLevel) != applyFromLevel) levelData->spawnedLayouts.clear();
    return levelData->FilterAvailableLayouts(params, layouts);
}

// --- the saved level -------------------------------------------------------------------------------------------------

Board LevelGenerator::LoadLevel() const {
    const LevelConfiguration& config = levelData->levelConfig;
    const Ref<LevelLayout> layout = GetLayoutByName(config.layoutName);
    if (!layout) throw std::runtime_error("Cannot find previously saved layout in project files");
    const std::vector<TileType> tiles = GetAvailableTilesByName(config.availableTilesNames);
    // Unknown names are left out of the list, so a shorter one means a loss. Going on would move
    // later goals to the wrong tiles.
    if (tiles.empty() || tiles.size() < config.availableTilesNames.size())
        throw std::runtime_error("Cannot find previously saved tiles in project files");
    const auto isPossible = [](int amount) { return amount > 0 && amount <= kHighestAmount; };
    // Turns and goal amounts must lie from 1 to 999, and there must be a tile for each goal; 3
    // goals with 2 tiles are refused.
    const bool playable = isPossible(config.turnsLeft) && !config.tilesPerGoal.empty() &&
                          config.tilesPerGoal.size() <= tiles.size() &&
                          std::ranges::all_of(config.tilesPerGoal, isPossible);
    if (!playable) throw std::runtime_error("its turns or goals make no level");
    return MakeBoard(*layout, tiles, config);
}

// Searches all difficulties and types, but only in the preset of the current level; an empty
// answer makes LoadLevel throw.
Ref<LevelLayout> LevelGenerator::GetLayoutByName(const std::string& name) const {
    for (const auto& byDifficulty : levels->GetDifficultyPreset(levelData->currentLevel).difficultyVariations)
        for (const LayoutVariations& byType : byDifficulty.layoutVariations)
            for (const Layout& layout : byType.levelLayouts)
                if (layout.levelLayout->name == name) return layout.levelLayout;
    return {};
}

std::vector<TileType> LevelGenerator::GetAvailableTilesByName(const std::vector<std::string>& names) const {
    const auto& variations = levels->GetDifficultyPreset(levelData->currentLevel).difficultyVariations;
    std::vector<TileType> tiles;
    for (const std::string& name : names) {
        const std::optional<TileType> type = engine::FromString<TileType>(name);
        // A name must still be a tile type and also stand in the pool of some difficulty of this
        // preset.
        const bool known = type && std::ranges::any_of(variations, [&](const VariationsByDifficulty& variation) {
                               return std::ranges::find(variation.tilePool, *type) != variation.tilePool.end();
                           });
        if (known) tiles.push_back(*type);
    }
    return tiles;
}

}  // namespace game::match2
