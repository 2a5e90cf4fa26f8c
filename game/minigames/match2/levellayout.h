#pragma once
// The shape of a board: content/text/match2/<name>.txt, a line of the board each, a letter for each cell.

#include <optional>
#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/enum.h"

namespace game::match2 {

// An ordinary tile, one under ice, empty cells above the tiles and below them, and the three power-ups.
ENGINE_ENUM(GridTileType, n, spread, emptyTop, emptyBot, bombA, bombH, bombV)

class LevelLayout : public engine::Asset {
public:
    static constexpr const char* kKind = "match-two layout";
    using Line = std::vector<GridTileType>;

    std::vector<Line> tileLines;  // the top one first, all equally long

    int Lines() const { return static_cast<int>(tileLines.size()); }
    int Columns() const { return tileLines.empty() ? 0 : static_cast<int>(tileLines.front().size()); }

    std::string Write() const;
    std::string Read(const std::string& text);  // answers what is wrong with it, "" when all is well

    static void AddLoader();
};

}  // namespace game::match2
