/*
 * Splits the content into units of work and compiles, in parallel, those whose fingerprint differs
 * from the one in their stamp. The Add functions only collect units; Build then fingerprints
 * sources and compiling code together, runs what is stale, joins the sprite index and clears
 * leftovers. The order counts: the index is joined once the units have finished, and leftover
 * pages are found by reading that index. A lock on the output folder is held from before the units
 * are collected until the end.
 */
#include "tools/content/build.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <functional>
#include <set>
#include <stdexcept>

#include "engine/render/spritefile.h"
#include "tools/content/files.h"
#include "tools/content/names.h"
#include "tools/content/pages.h"
#include "tools/content/pictures.h"
#include "tools/content/rigs.h"
#include "tools/content/stills.h"
#include "tools/content/synth.h"

namespace content {
namespace {

// The name is also the file name of the stamp, so it has to be unique among all units. `compile`
// runs long after the function that made it has returned, which is why those lambdas capture by
// value.
struct Unit {
    std::string name;
    std::vector<fs::path> sources;  // files and folders
    std::function<void()> compile;
    // Units with this flag hand their names to JoinIndex.
    bool hasPages = false;
};

// The folders below `root` that hold a file of this name or ending.
std::set<fs::path> FoldersWith(const fs::path& root, const std::string& ending) {
    std::set<fs::path> folders;
    for (const fs::path& file : FilesBelow(root, ending)) folders.insert(file.parent_path());
    return folders;
}

// Families share poses, motions and pictures.
fs::path SourceOfRig(const fs::path& folder) {
    // With rigs/pets/poses.json present, rigs/pets/dog yields rigs/pets, so a change to one member
    // of the family compiles all of them again.
    return fs::exists(folder.parent_path() / "poses.json") ? folder.parent_path() : folder;
}

void AddPictures(const Folders& folders, std::vector<Unit>& units) {
    const fs::path art = folders.source / "art";
    std::set<fs::path> groups = FoldersWith(art, ".svg");
    // A folder with both drawings and stills.json stays one entry of the set, and so one unit.
    groups.merge(FoldersWith(art, "/stills.json"));
    for (const fs::path& folder : groups) {
        const std::string group = "art-" + Flat(fs::relative(folder, art));
        Unit unit{group, {folder}, [=] { CompilePictures(folders.source, folder, group, folders.out); }, true};
        // Stills depend on rigs outside their own folder: without these sources a changed rig
        // would leave old stills behind.
        for (const fs::path& rig : RigsOfStills(folders.source / "rigs", folder))
            unit.sources.push_back(SourceOfRig(rig));
        units.push_back(std::move(unit));
    }
}

void AddRigs(const Folders& folders, std::vector<Unit>& units) {
    const fs::path rigs = folders.source / "rigs";
    for (const fs::path& folder : FoldersWith(rigs, "/rig.json")) {
        const std::string name = fs::relative(folder, rigs);
        units.push_back(
            {"rig-" + Flat(name), {SourceOfRig(folder)}, [=] { CompileRig(rigs, name, folders.out); }, true});
    }
    for (const fs::path& folder : FoldersWith(rigs, "/items.json")) {
        const std::string name = fs::relative(folder, rigs);
        units.push_back({"rig-" + Flat(name), {folder}, [=] { CompileClothes(rigs, name, folders.out); }, true});
    }
    // Watches the whole folder, so a change to any rig runs the check again. If it throws, no
    // stamp is written and the next build repeats it.
    units.push_back({"names", {rigs}, [=] { CheckNames(rigs); }});
}

void AddSounds(const Folders& folders, std::vector<Unit>& units) {
    const fs::path sounds = folders.source / "sounds";
    for (const fs::path& file : FilesBelow(sounds)) {
        // Recipes may play others.
        const bool isMixed = file.extension() == ".json" && ReadText(file).find("\"use\"") != std::string::npos;
        // A recipe that contains "use" is fingerprinted with the whole sounds folder, because the
        // sounds it plays may change while its own file does not.
        units.push_back({"sound-" + Flat(fs::relative(file, sounds)), {isMixed ? sounds : file}, [=] {
                             CompileSound(sounds, file, folders.out);
                         }});
    }
}

// The code that writes the files: when it changes, all of them are made anew.
std::string CodeFingerprint(const Folders& folders) {
    // Made absolute first, since the parent of the relative path "content" would be empty.
    const fs::path root = fs::absolute(folders.source).parent_path();
    std::vector<fs::path> code = FilesBelow(root / "tools/content");
    for (const char* file : {"render/spritefile.h", "render/spritefile.cpp", "skeleton/rig.h", "skeleton/rig.cpp",
                             "skeleton/rigfile.cpp", "skeleton/skin.h", "tween/ease.h"}) {
        if (fs::exists(root / "engine" / file)) code.push_back(root / "engine" / file);
    }
    Fingerprint print;
    for (const fs::path& file : code) {
        // An older program would compile with its old code but stamp the result with the print of
        // the new code. Once rebuilt, it would then take that stale output for current.
        if (fs::last_write_time(file) > fs::last_write_time("/proc/self/exe"))
            throw std::runtime_error("this program is older than " + file.string() + ": build it first");
        print.Add(fs::relative(file, root).string());  // whole projects are copied and moved
        print.Add(ReadText(file));
    }
    return print.Text();
}

std::string SourceFingerprint(const Unit& unit, const std::string& code) {
    Fingerprint print;
    print.Add(code);
    for (const fs::path& source : unit.sources) {
        for (const fs::path& file : FilesBelow(source)) print.AddFile(file);
    }
    return print.Text();
}

// What was made of sources that are gone, and the stamps that say so: should they come back, it is made again.
void RemoveOrphans(const Folders& folders, const std::vector<Unit>& units) {
    // The list of units lies among the stamps without being one, so it is spared here.
    std::set<fs::path> stamps{"units"};
    for (const Unit& unit : units) stamps.insert(unit.name);
    for (const fs::path& stamp : FilesBelow(folders.out / "stamps")) {
        if (!stamps.contains(stamp.filename())) fs::remove(stamp);
    }
    for (const fs::path& rig : FilesBelow(folders.out / "rigs")) {
        // A file for pets/dog below the output's rigs, whatever its ending, stays only while
        // pets/dog/rig.json exists in the sources.
        const fs::path name = fs::relative(rig, folders.out / "rigs").replace_extension();
        if (!fs::exists(folders.source / "rigs" / name / "rig.json")) fs::remove(rig);
    }
    std::set<fs::path> sounds;
    for (const fs::path& source : FilesBelow(folders.source / "sounds"))
        sounds.insert(fs::relative(source, folders.source / "sounds").replace_extension());
    for (const fs::path& sound : FilesBelow(folders.out / "sounds")) {
        if (!sounds.contains(fs::relative(sound, folders.out / "sounds").replace_extension())) fs::remove(sound);
    }
    // The joined index decides which pages are still in use, so it has to be up to date by now.
    std::set<std::string> pages;
    for (const engine::PageEntry& page : engine::ReadSpriteIndex(folders.out / "sprites.index").pages)
        pages.insert(page.name);
    for (const fs::path& page : FilesBelow(folders.out / "pages", ".page")) {
        if (!pages.contains(page.stem())) fs::remove(page);
    }
}

}  // namespace

void Build(const Folders& folders) {
    // A mistyped folder would otherwise look like content without any files, and the clearing and
    // mirroring below would empty the output.
    if (!fs::is_directory(folders.source)) throw std::runtime_error("no folder " + folders.source.string());
    const FolderLock lock(folders.out);
    std::vector<Unit> units;
    AddPictures(folders, units);
    AddRigs(folders, units);
    AddSounds(folders, units);

    const std::string code = CodeFingerprint(folders);
    std::atomic<int> made = 0;
    InParallel(units.size(), [&](std::size_t i) {
        const Unit& unit = units[i];
        const fs::path stamp = folders.out / "stamps" / unit.name;
        const std::string print = SourceFingerprint(unit, code);
        if (fs::exists(stamp) && ReadText(stamp) == print) return;
        // The old stamp goes before the work starts. If compiling fails halfway and the sources
        // are then changed back, the old stamp would match again and vouch for half-written
        // output.
        fs::remove(stamp);
        unit.compile();
        WriteText(stamp, print);
        ++made;
    });

    std::string list;
    for (const Unit& unit : units) list += unit.name + "\n";
    const fs::path listed = folders.out / "stamps/units";
    // Removing a unit compiles nothing, so `made` stays 0, yet the index has to lose that unit's
    // pages. The comparison of the lists notices this.
    if (made > 0 || !fs::exists(listed) || ReadText(listed) != list) {
        std::vector<std::string> groups;
        for (const Unit& unit : units) {
            if (unit.hasPages) groups.push_back(unit.name);
        }
        JoinIndex(folders.out, groups);
        WriteText(listed, list);
    }
    RemoveOrphans(folders, units);
    // What the game reads as it is written.
    for (const char* folder : {"data", "defaults", "fonts", "prefabs", "scenes", "text"})
        Mirror(folders.source / folder, folders.out / folder);
    std::printf("content: %d of %zu compiled\n", made.load(), units.size());
}

}  // namespace content
