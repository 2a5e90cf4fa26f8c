// Every scene, prefab and data file names only what exists. What is still to be made stands in content/open.txt, a line
// "kind name" each, until it exists.

#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "engine/audio/audioclip.h"
#include "engine/data/dataasset.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "tests/bench/game.h"

using namespace engine;

namespace {

// Loads the compiled data files, prefabs and scenes and holds the errors this raises against a
// list of names that may still be missing. The list is read into OpenName records and is used in
// both directions: an error must quote a listed name, and a listed name must not exist yet. Errors
// from the start of the game are dropped before the loading begins, so that only those of the
// content count.
struct OpenName {
    std::string kind, name;
};

std::vector<OpenName> OpenNames() {
    std::vector<OpenName> names;
    std::ifstream file(std::filesystem::path(SOURCE_DIR) / "content/open.txt");
    // Reading splits at white space, so neither kind nor name may hold a blank, and the loop ends
    // at the first incomplete pair. If the file cannot be opened the list is empty, and then no
    // error is excused.
    for (OpenName open; file >> open.kind >> open.name;) names.push_back(open);
    return names;
}

// An unknown kind throws, because a plain false would let a misspelt line pass as something still
// to be made.
bool Exists(const OpenName& open) {
    if (open.kind == Sprite::kKind) return Assets::Exists<Sprite>(open.name);
    if (open.kind == AudioClip::kKind) return Assets::Exists<AudioClip>(open.name);
    if (open.kind == Rig::kKind) return Assets::Exists<Rig>(open.name);
    if (open.kind == Prefab::kKind) return Assets::Exists<Prefab>(open.name);
    throw std::runtime_error("content/open.txt: there is no kind \"" + open.kind + "\"");
}

// The names of all files below a folder of the compiled content, as they are loaded.
std::vector<std::string> NamesIn(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            names.push_back(std::filesystem::relative(entry.path(), folder).replace_extension().string());
    return names;
}

std::set<std::string> ScenesIn(const std::filesystem::path& folder) {
    std::set<std::string> names;
    // Looks at the top level only and keeps the extension, unlike NamesIn, which goes into
    // subfolders and cuts it off.
    for (const auto& entry : std::filesystem::directory_iterator(folder)) names.insert(entry.path().filename());
    return names;
}

TEST(Content, NamesOnlyWhatExists) {
    Game game;
    game.TakeErrors();
    for (const std::string& name : NamesIn(ShippedFolder() / "data")) Assets::Load<DataAsset>(name);
    for (const std::string& name : NamesIn(ShippedFolder() / "prefabs")) Assets::Load<Prefab>(name);
    for (const std::string& name : ScenesIn(ShippedFolder() / "scenes")) World::LoadSceneHeld(name);
    World::ExchangeScenes();  // reads them; none is shown

    const std::vector<OpenName> openNames = OpenNames();
    for (const std::string& error : game.TakeErrors()) {
        const bool isOpen = std::any_of(openNames.begin(), openNames.end(), [&](const OpenName& open) {
            // The quotes belong to the search: an open "Hat-1" must not excuse an error about
            // "Hat-10".
            return error.find("\"" + open.name + "\"") != error.npos;
        });
        EXPECT_TRUE(isOpen) << error;
    }
    for (const OpenName& open : openNames)
        EXPECT_FALSE(Exists(open)) << open.name << " exists now: take it out of content/open.txt";
}

}  // namespace
