/*
 * Picks what a level is built from: its parameters, the difficulty preset it has reached and the
 * layout whose turn it is. Levels past the end of levelParams fold back onto its last entries, and
 * FindLayoutIndex relies on that repetition when it counts turns. The answers depend only on the
 * level number and the authored lists.
 */
#include "game/minigames/match2/levels.h"

#include <algorithm>

namespace game::match2 {

int Levels::GetLevelParamIndex(int level) const {
    const int count = static_cast<int>(levelParams.size());
    if (level < count) return level;
    // With 30 entries, level 30 maps to 18, level 41 to 29 and level 42 to 18 again. The max keeps
    // the index from going negative when there are fewer than 12.
    return std::max(0, count - kParamResetCount + (level - count) % kParamResetCount);
}

const LevelParams& Levels::ParamsOf(int level) const {
    return levelParams.at(static_cast<std::size_t>(GetLevelParamIndex(level)));
}

const DifficultyPreset& Levels::GetDifficultyPreset(int level) const {
    // The last match in list order wins, so presets must ascend by applyFromLevel; the first also
    // serves levels below its own start.
    const DifficultyPreset* reached = &difficultyPresets.at(0);
    for (const DifficultyPreset& preset : difficultyPresets)
        if (preset.applyFromLevel <= level) reached = &preset;
    return *reached;
}

int Levels::FindLayoutIndex(int applyFromLevel, int level, int layoutCount) const {
    if (applyFromLevel > level || !layoutCount) return 0;
    // Where the parameters repeat, so do the layouts.
    const int repeating = std::max(applyFromLevel, static_cast<int>(levelParams.size()));
    // This many levels advance the turn by whole rounds, so folding keeps the result and bounds
    // the loop below: with 30 entries, 3 layouts and a preset from 0, level 70 becomes 34.
    if (level > repeating) level = repeating + (level - repeating) % (kParamResetCount * layoutCount);
    int before = -1;
    // Counting starts at -1 because the level also matches itself, so the first match gets layout
    // 0.
    for (int other = applyFromLevel; other <= level; ++other) before += ParamsOf(other) == ParamsOf(level);
    return before % layoutCount;
}

void LevelParams::Fields(engine::FieldList& f) {
    f("difficulty", difficulty);
    f("type", type);
}
void GoalVariation::Fields(engine::FieldList& f) {
    f("tilesPerGoal", tilesPerGoal);
}
void Layout::Fields(engine::FieldList& f) {
    f("levelLayout", levelLayout);
    f("overrideParams", overrideParams);
    f("turns", turns);
    f("differentTileCount", differentTileCount);
    f("goalVariations", goalVariations);
}
void LayoutVariations::Fields(engine::FieldList& f) {
    f("type", type);
    f("differentTileCount", differentTileCount);
    f("levelLayouts", levelLayouts);
}
void VariationsByDifficulty::Fields(engine::FieldList& f) {
    f("difficulty", difficulty);
    f("turns", turns);
    f("goalVariations", goalVariations);
    f("tilePool", tilePool);
    f("layoutVariations", layoutVariations);
}
void DifficultyPreset::Fields(engine::FieldList& f) {
    f("applyFromLevel", applyFromLevel);
    f("difficultyVariations", difficultyVariations);
}
void Levels::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("levelParams", levelParams);
    f("difficultyPresets", difficultyPresets);
}

}  // namespace game::match2
