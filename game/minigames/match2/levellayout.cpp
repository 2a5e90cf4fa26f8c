/*
 * Turns text into the cells of a board and back, one letter for a cell, and registers a loader
 * that reads layouts by name and logs what is wrong with them.
 */
#include "game/minigames/match2/levellayout.h"

#include <algorithm>
#include <memory>
#include <sstream>

#include "engine/core/log.h"
#include "engine/data/files.h"

namespace game::match2 {

namespace {

// A letter's position is the value of its type: '#' stands at 3, which is emptyBot. Both orders
// must change together.
constexpr std::string_view kLetters = "os.#*-|";  // by GridTileType

engine::Asset* Load(std::string_view name) {
    const std::string file = "text/match2/" + std::string(name) + ".txt";
    const std::optional<std::string> text = engine::ReadFile(engine::ShippedFolder() / file);
    if (!text) return nullptr;
    auto layout = std::make_unique<LevelLayout>();
    if (const std::string fault = layout->Read(*text); !fault.empty()) {
        engine::LogError(file + ": " + fault);
        return nullptr;
    }
    // The caller takes over ownership.
    return layout.release();
}

}  // namespace

// Stops at the first fault and leaves the lines read so far in place. Lines of 2 and 1 cells are
// refused; text of blank lines alone counts as empty.
std::string LevelLayout::Read(const std::string& text) {
    tileLines.clear();
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        Line& cells = tileLines.emplace_back();
        for (const char letter : line) {
            const std::size_t type = kLetters.find(letter);
            if (type == kLetters.npos) return std::string("no cell is written '") + letter + "'";
            cells.push_back(static_cast<GridTileType>(type));
        }
        if (cells.size() != tileLines.front().size()) return "its lines are not equally long";
    }
    return Columns() > 0 ? "" : "it is empty";
}

std::string LevelLayout::Write() const {
    std::string text;
    for (const Line& line : tileLines) {
        for (const GridTileType cell : line) text += kLetters[static_cast<std::size_t>(cell)];
        // The last line ends so too; Read makes no extra line of it.
        text += '\n';
    }
    return text;
}

void LevelLayout::AddLoader() {
    engine::Assets::AddLoader(kKind, Load);
}

}  // namespace game::match2
