#pragma once
// Puts levels together from the tuning data, and the same one again until it is won. Needs no scene.
//
//   LevelGenerator generator(LevelData::Load());
//   Board board = generator.GenerateLevel(generator.CurrentLevel());

#include "game/minigames/match2/board.h"
#include "game/minigames/match2/leveldata.h"

namespace game::match2 {

class LevelGenerator {
public:
    explicit LevelGenerator(std::optional<LevelData> record);

    Board GenerateLevel(int level);   // the saved one when there is one
    Board CreateNewLevel(int level);  // always drawn anew, and saved
    void OnLevelComplete();
    // Of the layouts of a preset those that had no turn yet, as the record tells.
    std::vector<Layout> FilterAvailableLayouts(const LevelParams& params, int applyFromLevel,
                                               const std::vector<Layout>& layouts);

    engine::Ref<LevelLayout> overrideLayout;  // to try a board: in the place of each level's own

    int CurrentLevel() const { return levelData ? levelData->currentLevel : 0; }
    bool HasLevelBeenGenerated(int level) const;
    const LevelParams& GetCurrentLevelParams() const { return levelData->levelConfig.levelParams; }

private:
    Board LoadLevel() const;  // throws when the tuning data has changed too much for it
    Board MakeBoard(const LevelLayout& layout, const std::vector<TileType>& tiles,
                    const LevelConfiguration& config) const;
    engine::Ref<LevelLayout> GetLayoutByName(const std::string& name) const;
    std::vector<TileType> GetAvailableTilesByName(const std::vector<std::string>& names) const;

    engine::Ref<Levels> levels;
    std::optional<LevelData> levelData;
};

}  // namespace game::match2
