/*
 * Checks the data of the match-two levels and edits the files they are written in. The check walks
 * from preset to difficulty to type to layout and gathers faults as texts, each with the place
 * reached by then. The tasks list the tiles in use, sort each pool inside the written file, or
 * write a new board. Match2 picks the task by its first word, and a task that can't be done throws
 * instead of returning a number.
 */
#include "tools/inspect/match2.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <regex>
#include <set>
#include <stdexcept>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "game/minigames/match2/levels.h"

using namespace engine;
using namespace game::match2;

namespace inspect {

namespace {

// Both paths are relative, so the tool has to be started in the folder that holds content.
constexpr const char* kLevels = "content/data/Match2Levels.json";
constexpr const char* kLayouts = "content/text/match2/";

// --- the levels' data ------------------------------------------------------------------------------------------------

class LevelsCheck {
public:
    std::vector<std::string> faults;

    // The place starts anew with each preset while faults go on growing, so one object can check
    // all presets in turn.
    void Check(const DifficultyPreset& preset) {
        place = Format("LOCATION: From lvl: {}", preset.applyFromLevel);
        Expect(static_cast<int>(preset.difficultyVariations.size()) == Count<game::Difficulty>(),
               "Difficulty variation count must be equal to Difficulty enum count!");
        for (const VariationsByDifficulty& variation : preset.difficultyVariations)
            At(" | Difficulty: " + ToString(variation.difficulty), [&] { Check(variation); });
    }

private:
    // A fault doesn't end the check, so the code after a failed Expect must still cope with the
    // bad value. Message and place make one entry of two lines.
    void Expect(bool isRight, const char* message) {
        if (!isRight) faults.push_back(Format("{}\n{}", message, place));
    }
    template <class Work>
    void At(const std::string& next, const Work& work) {
        // The old place is put back after the work; otherwise each sibling would carry the names
        // of those before it.
        const std::string before = place;
        place += next;
        work();
        place = before;
    }

    void Check(const VariationsByDifficulty& variation) {
        const std::size_t pool = variation.tilePool.size();
        Expect(static_cast<int>(variation.layoutVariations.size()) == Count<LevelType>(),
               "Layout variation count must be equal to Types enum count!");
        // With a pool of 4 tiles, a goal variation that lists 5 is a fault.
        Expect(LongestGoals(variation.goalVariations) <= pool,
               "Goal variation cannot contain more tiles per goal than there are available tiles! ");
        for (const LayoutVariations& layouts : variation.layoutVariations)
            At(" | Type: " + ToString(layouts.type), [&] { Check(layouts, variation); });
    }

    void Check(const LayoutVariations& variation, const VariationsByDifficulty& byDifficulty) {
        const std::size_t pool = byDifficulty.tilePool.size();
        Expect(IsWithin(variation.differentTileCount, pool),
               "Different tile count cannot be higher than pool count, or lower than 1!");
        // The set lives for one type of one difficulty, so the same board may be used again under
        // another.
        std::set<std::string> names;
        int element = 0;
        for (const Layout& layout : variation.levelLayouts)
            At(Format(" | Element: {}", element++), [&] {
                // An empty entry is reported and still counted, so the element numbers, from 0,
                // match the positions in the list.
                Expect(bool(layout.levelLayout), "Empty layout found, remove it!");
                if (layout.levelLayout)
                    Expect(names.insert(layout.levelLayout->name).second, "Duplicate layouts found!");
                if (layout.overrideParams) CheckOwnParams(layout, pool);
                // A layout with its own parameters replaces tile count and goals together, never
                // just one of them. Say the pool has 6 tiles and such a layout sets 2 different
                // tiles and a goal variation of 3: that passes CheckOwnParams, as 3 is within 6,
                // but fails below, as 3 is more than 2.
                const bool own = layout.overrideParams;
                const int tiles = own ? layout.differentTileCount : variation.differentTileCount;
                const auto& goals = own ? layout.goalVariations : byDifficulty.goalVariations;
                // A negative count would turn into a huge unsigned number and let any goals pass;
                // as 0 it lets only empty ones pass.
                Expect(LongestGoals(goals) <= static_cast<std::size_t>(std::max(0, tiles)),
                       "Goal variation cannot contain more tiles per goal than the level has different tiles!");
            });
    }

    void CheckOwnParams(const Layout& layout, std::size_t pool) {
        Expect(layout.turns != 0, "**[Override Params]** Turns cannot be 0 ");
        Expect(IsWithin(layout.differentTileCount, pool),
               "**[Override Params]** Different Tile Count cannot be higher than pool count, or lower than 1! ");
        const bool anyEmpty = std::ranges::any_of(
            layout.goalVariations, [](const GoalVariation& variation) { return variation.tilesPerGoal.empty(); });
        // Asked separately because LongestGoals gives 0 for empty goals, which is within every
        // limit.
        Expect(!layout.goalVariations.empty() && !anyEmpty, "**[Override Params]** Empty goals ");
        Expect(
            LongestGoals(layout.goalVariations) <= pool,
            "**[Override Params]** Goal variation cannot contain more tiles per goal than there are available tiles! ");
    }

    // The pool's size is made signed so that a negative count compares as negative. With an empty
    // pool no count is right.
    static bool IsWithin(int count, std::size_t pool) { return count >= 1 && count <= static_cast<int>(pool); }
    static std::size_t LongestGoals(const std::vector<GoalVariation>& variations) {
        std::size_t longest = 0;
        for (const GoalVariation& variation : variations) longest = std::max(longest, variation.tilesPerGoal.size());
        return longest;
    }

    // Grows like "LOCATION: From lvl: 20 | Difficulty: ... | Type: ... | Element: 0" on the way
    // down.
    std::string place;
};

// --- the pools -------------------------------------------------------------------------------------------------------

int NumberOf(const std::string& tile) {
    std::smatch number;
    // The whole name must match: "Item12" gives 12, "Item" throws. Six digits at most keep
    // std::stoi within an int.
    if (!std::regex_match(tile, number, std::regex("Item(\\d{1,6})")))
        throw std::runtime_error("Cannot parse tile's name, make sure tiles are named by convention: Item[1-x]");
    return std::stoi(number[1]);
}

std::vector<std::string> Sorted(std::vector<std::string> tiles) {
    // Compares numbers, not texts, so Item2 comes before Item10.
    std::ranges::sort(tiles, {}, NumberOf);
    return tiles;
}

void FindUniqueTiles() {
    std::set<std::string> names;
    for (const DifficultyPreset& preset : Assets::Load<Levels>("Match2Levels")->difficultyPresets)
        for (const VariationsByDifficulty& variation : preset.difficultyVariations)
            for (const TileType tile : variation.tilePool) names.insert(ToString(tile));
    for (const std::string& name : Sorted({names.begin(), names.end()})) std::puts(name.c_str());
}

// In the file as it was written, all else untouched.
void ReorderTilePool() {
    const std::string text = ReadFile(kLevels).value();
    // The first group ends with the opening bracket, the second is all up to the closing one, over
    // line breaks, too.
    const std::regex pool("(\"tilePool\": *\\[)([^\\]]*)\\]"), name("\"([^\"]*)\"");
    std::string sorted;
    // Marks how far the text has been copied. Each round adds what lies before a list, then the
    // sorted list, and moves on to the closing bracket, which goes along with the next piece.
    auto rest = text.begin();
    for (std::sregex_iterator found(text.begin(), text.end(), pool), end; found != end; ++found) {
        const std::string tiles = (*found)[2];
        // The iterators point into tiles, so it has to be a variable that outlives them. The 1
        // picks the name without its quotes.
        const std::sregex_token_iterator first(tiles.begin(), tiles.end(), name, 1), last;
        sorted.append(rest, (*found)[2].first);
        const char* comma = "";
        // The first tile gets no comma, the later ones do. ["Item10", "Item2"] becomes ["Item2",
        // "Item10"], on one line however it was spread before.
        for (const std::string& tile : Sorted({first, last})) sorted += std::exchange(comma, ", ") + ('"' + tile + '"');
        rest = (*found)[2].second;
    }
    WriteFile(kLevels, sorted.append(rest, text.end()));
}

// --- boards ----------------------------------------------------------------------------------------------------------

void Blank(LevelLayout& layout, int height, int width) {
    // The pattern lets 0 through, so "0x7" gives one line of 7.
    layout.tileLines.assign(static_cast<std::size_t>(std::max(height, 1)),
                            LevelLayout::Line(static_cast<std::size_t>(std::max(width, 1)), GridTileType::n));
}

void Copy(LevelLayout& layout, const std::string& name) {
    // The board is parsed, not copied as a file, so one that can't be read is refused before
    // anything is written.
    const std::string fault = layout.Read(ReadFile(kLayouts + name + ".txt").value());
    if (!fault.empty()) throw std::runtime_error(name + ": " + fault);
}

void SaveLayout(const std::string& name, const std::string& pattern) {
    const std::string file = kLayouts + name + ".txt";
    // An existing board is never overwritten.
    if (std::filesystem::exists(file)) throw std::runtime_error(file + " exists");
    std::smatch size;
    LevelLayout layout;
    // Sizes are tried first: a word like "8x7" is never taken for another board's name.
    if (std::regex_match(pattern, size, std::regex("(\\d{1,2})x(\\d{1,2})")))
        Blank(layout, std::stoi(size[1]), std::stoi(size[2]));
    else
        Copy(layout, pattern);
    WriteFile(file, layout.Write());
    std::printf("%s\n%s", file.c_str(), layout.Write().c_str());
}

}  // namespace

std::vector<std::string> FaultsOfMatch2Levels() {
    LevelsCheck check;
    for (const DifficultyPreset& preset : Assets::Load<Levels>("Match2Levels")->difficultyPresets) check.Check(preset);
    return check.faults;
}

int Match2(const std::vector<std::string>& words) {
    const std::string task = words.empty() ? "" : words[0];
    if (task == "tiles")
        FindUniqueTiles();
    else if (task == "sort")
        ReorderTilePool();
    else if (task == "layout" && words.size() == 3)
        SaveLayout(words[1], words[2]);
    else
        throw std::runtime_error("match2 tiles | sort | layout NAME LINESxCOLUMNS | layout NAME OTHER");
    return 0;
}

}  // namespace inspect
