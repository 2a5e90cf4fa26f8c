#pragma once
// What the levels are made from: content/data/Match2Levels.json. `content check` finds its faults.

#include <string>
#include <vector>

#include "engine/data/dataasset.h"
#include "game/minigames/match2/levellayout.h"
#include "game/minigames/match2/tiletype.h"
#include "game/minigames/stage/difficulty.h"

namespace game::match2 {

ENGINE_ENUM(LevelType, TypeNormal, TypeSpreadBlock)

struct LevelParams {
    Difficulty difficulty = Difficulty::Easy;
    LevelType type = LevelType::TypeNormal;
    bool operator==(const LevelParams&) const = default;
    void Fields(engine::FieldList& f);
};

struct GoalVariation {
    std::vector<int> tilesPerGoal;  // of the level's first tile type, the second ...
    void Fields(engine::FieldList& f);
};

struct Layout {
    engine::Ref<LevelLayout> levelLayout;
    bool overrideParams = false;  // with values of its own:
    int turns = 0, differentTileCount = 0;
    std::vector<GoalVariation> goalVariations;
    void Fields(engine::FieldList& f);
};

struct LayoutVariations {
    LevelType type = LevelType::TypeNormal;
    int differentTileCount = 0;
    std::vector<Layout> levelLayouts;  // in turn
    void Fields(engine::FieldList& f);
};

struct VariationsByDifficulty {
    Difficulty difficulty = Difficulty::Easy;
    int turns = 0;
    std::vector<GoalVariation> goalVariations;  // one of them
    std::vector<TileType> tilePool;
    std::vector<LayoutVariations> layoutVariations;  // one for each type
    void Fields(engine::FieldList& f);
};

struct DifficultyPreset {
    int applyFromLevel = 0;                                    // counted from 0
    std::vector<VariationsByDifficulty> difficultyVariations;  // one for each difficulty
    void Fields(engine::FieldList& f);
};

class Levels : public engine::DataAsset {
public:
    static constexpr int kParamResetCount = 12;  // behind the last level so many return for ever

    std::vector<LevelParams> levelParams;  // of each level
    std::vector<DifficultyPreset> difficultyPresets;

    int GetLevelParamIndex(int level) const;
    const LevelParams& ParamsOf(int level) const;
    const DifficultyPreset& GetDifficultyPreset(int level) const;
    // Those levels of a preset that have the same parameters take its layouts in turn.
    int FindLayoutIndex(int applyFromLevel, int level, int layoutCount) const;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game::match2
