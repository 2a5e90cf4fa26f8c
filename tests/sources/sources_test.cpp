// Rules that the compiler does not know, kept by reading the sources.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

// Returns the whole file as one text, line breaks included. A file that cannot be opened gives an
// empty text.
std::string Read(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// The paths are relative to the source folder, so their first part is the name of a top folder.
// The include rules below depend on that.
std::vector<fs::path> Sources() {
    std::vector<fs::path> files;
    for (const char* folder : {"engine", "platform", "services", "game", "tools", "tests"})
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_DIR) / folder))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                files.push_back(fs::relative(entry.path(), SOURCE_DIR));
    return files;
}

// --- includes --------------------------------------------------------------------------------------------------------

// Higher ones may include lower ones.
const std::map<std::string, int> kLevels{{"engine", 0}, {"platform", 1}, {"services", 2}, {"game", 3}, {"tests", 4}};

TEST(Sources, IncludePointsDownwards) {
    const std::regex include("#include \"([a-z]+)/");
    for (const fs::path& file : Sources()) {
        const auto own = kLevels.find(file.begin()->string());
        // Files in tools have no level and may include what they like. In the same way an include
        // from a folder without a level passes. Otherwise the numbers decide: services (2) may
        // include engine (0), but not game (3).
        if (own == kLevels.end()) continue;
        const std::string text = Read(SOURCE_DIR / file);
        for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found) {
            const auto other = kLevels.find((*found)[1]);
            EXPECT_TRUE(other == kLevels.end() || other->second <= own->second) << file << ": " << found->str();
        }
    }
}

// The folders of the game, from the ground up: a lower one knows no higher one. It announces, they listen.
const std::vector<std::string> kFloors{"records",  "shell",     "room",       "animation", "ui",       "touch",
                                       "wallet",   "decor",     "companions", "pets",      "props",    "activities",
                                       "economy",  "dressup",   "party",      "market",    "calendar", "hud",
                                       "tutorial", "sanctuary", "map",        "minigames", "console"};

// A folder that is not in the list gets the number behind the last one, 23. That fails on both
// sides: as the file's own folder it has no floor, and as an included one it lies above all the
// others. Within the list, wallet (6) may include records (0) but not decor (7).
int FloorOf(const std::string& folder) {
    return static_cast<int>(std::ranges::find(kFloors, folder) - kFloors.begin());
}

TEST(Sources, LowerFoldersOfTheGameKnowNoHigherOnes) {
    const std::regex include("#include \"game/([a-z]+)/");
    for (const fs::path& file : Sources()) {
        // For a file directly in game there is no second slash, so own becomes the file's name,
        // and its dot makes the next line skip it. For paths outside game, own is a meaningless
        // piece that the same line drops.
        const std::string path = file.string(), own = path.substr(5, path.find('/', 5) - 5);
        if (!path.starts_with("game/") || own.find('.') != own.npos) continue;
        EXPECT_LT(FloorOf(own), static_cast<int>(kFloors.size())) << own << " has no floor";
        const std::string text = Read(SOURCE_DIR / file);
        for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found)
            EXPECT_LE(FloorOf((*found)[1]), FloorOf(own)) << file << ": " << found->str();
    }
}

// A small game stands on the shell, its stage and what all scenes share, never on the rooms or on another small game.
TEST(Sources, SmallGamesStandAlone) {
    // The group takes the first folder with its slash, and a second name only if another slash
    // follows. "game/ui/button.h" gives "ui/", "game/types.h" gives "types" and
    // "game/minigames/stage/x.h" gives "minigames/stage". A small game's own folder can therefore
    // be compared directly with "game/" + other.
    const std::regex include("#include \"game/([a-z0-9]+/?(?:[a-z0-9]+(?=/))?)[^\"]*\"");
    const std::set<std::string> shared{"records/", "shell/", "animation/",     "ui/", "wallet/", "companions/",
                                       "economy/", "types",  "minigames/stage"};
    for (const fs::path& file : Sources()) {
        const std::string folder = file.parent_path().string();
        if (!folder.starts_with("game/minigames/") || folder == "game/minigames/stage") continue;
        const std::string text = Read(SOURCE_DIR / file);
        for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found) {
            const std::string other = (*found)[1];
            EXPECT_TRUE(shared.contains(other) || "game/" + other == folder) << file << ": " << found->str();
        }
    }
}

// --- waiting in routines ---------------------------------------------------------------------------------------------

std::string WithoutTextsAndComments(const std::string& source) {
    // The leftmost match wins, so a // inside a text goes with the text and a quotation mark
    // inside a comment goes with the comment. A blank is put in place of each, so that the words
    // on both sides do not grow together.
    static const std::regex skipped(R"(//[^\n]*|/\*[^]*?\*/|"(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\\n])+')");
    return std::regex_replace(source, skipped, " ");
}

// The statement around a place: from behind the last ; { } or condition to the next ;
std::string StatementAt(const std::string& code, std::size_t place) {
    std::size_t first = place;
    int depth = 0;
    for (; first > 0; --first) {
        const char c = code[first - 1];
        if (c == ';' || c == '{' || c == '}') break;
        // Walking backwards, a closing bracket at depth 0 may end a condition. Its opening partner
        // is looked up, and if one of the three keywords stands before it, the statement begins
        // right behind the condition. So "while (!(open && free)) co_await NextFrame();" is cut to
        // the wait alone. A wait inside the condition meets the opening bracket first, the walk
        // goes on to the last ; and "if (" stays in the statement, which IsSafeWait then refuses.
        if (c == ')' && depth == 0) {
            std::size_t open = first - 1;
            for (int inner = 0; open > 0; --open) {
                inner += code[open] == ')' ? 1 : code[open] == '(' ? -1 : 0;
                if (inner == 0) break;
            }
            if (std::regex_search(code.substr(0, open), std::regex(R"(\b(if|while|for)\s*$)"))) break;
        }
        depth += c == ')' ? 1 : c == '(' ? -1 : 0;
    }
    return code.substr(first, code.find(';', place) - first);
}

// g++ 12 miscompiles most other forms: only `co_await Call(names);` and `name = co_await Call(names);`
bool IsSafeWait(const std::string& statement) {
    static const std::regex safe(
        R"(\s*(?:else\s+)?(?:[\w:<>,&*\s]*[\w>]\s*=\s*)?co_await\s+[\w:.]+(?:(?:->|\.)\w+)*\([^{}?]*\)\s*)");
    // The first pattern alone would let "co_await A() && B()" through, because its brackets may
    // hold anything but braces and question marks and so reach from the first ( to the last ). The
    // operators are therefore looked for separately, which also refuses them among the arguments.
    static const std::regex joined(R"(&&|\|\||\b(?:return|co_return|co_yield)\b)");
    return std::regex_match(statement, safe) && !std::regex_search(statement, joined);
}

TEST(Sources, WaitOnlyInSafeForms) {
    for (const fs::path& file : Sources()) {
        // Texts are taken out first, or else the samples in the next test would themselves be
        // judged as code.
        const std::string code = WithoutTextsAndComments(Read(SOURCE_DIR / file));
        for (std::size_t at = code.find("co_await"); at != code.npos; at = code.find("co_await", at + 1))
            EXPECT_TRUE(IsSafeWait(StatementAt(code, at))) << file << ": " << StatementAt(code, at);
    }
}

// Guards the checker itself: a pattern that became too lax or too strict would show here and not
// only in some later source. Each sample begins with a ; or { because StatementAt looks for the
// start there. The accepted ones are searched for further waits, as the last of them holds two.
TEST(Sources, TheCheckKnowsSafeFormsFromOthers) {
    for (const std::string& safe : std::vector<std::string>{
             "{ co_await NextFrame(); }", "; bool done = co_await Feed(bowl);",
             "{ done = co_await pet->mouth.Feed(bowl, 2 * size);", "; while (!(open && free)) co_await NextFrame();",
             "; if (late) co_await Seconds(wait); else co_await Nap();"})
        for (std::size_t at = safe.find("co_await"); at != safe.npos; at = safe.find("co_await", at + 1))
            EXPECT_TRUE(IsSafeWait(StatementAt(safe, at))) << safe;
    for (const std::string& unsafe : std::vector<std::string>{
             "; if (co_await Feed(bowl)) Go();", "; while (!co_await Open()) ;", "; co_await Feed({1, 2});",
             "; co_await Feed(big ? a : b);", "; bool x = co_await A() && b;", "; co_return co_await A();",
             "; Use(co_await A());", "; co_await Do([name] { Go(name); });", "; co_await NextFrame{};"})
        EXPECT_FALSE(IsSafeWait(StatementAt(unsafe, unsafe.find("co_await")))) << unsafe;
}

}  // namespace
