/*
 * Reads the rigs and gathers two kinds of names, each with the places that define and use them:
 * colours, and bones or slots. The constructor of NameCheck does all the work and leaves its
 * findings in `faults`. Its order matters: puppets and groups are read first, because CheckMoves
 * looks names up in them at once, while colours are compared only after the last file. CheckNames
 * turns the faults into one exception, so that a single run shows them all.
 */
#include "tools/content/names.h"

#include <map>
#include <set>
#include <stdexcept>

#include "tools/content/files.h"
#include "tools/content/json.h"

namespace content {
namespace {

using Places = std::map<std::string, fs::path>;  // a name and one of the files that use it

class NameCheck {
public:
    explicit NameCheck(const fs::path& rigs) : rigs(rigs) {
        for (const fs::path& file : FilesBelow(rigs, "/rig.json")) ReadPuppet(file);
        for (const fs::path& file : FilesBelow(rigs, "/rules.json")) {
            const Json rules = ReadJson(file);
            for (const auto& [group, slots] : Member(rules, "groups").items()) groups.insert(group);
        }
        for (const fs::path& file : FilesBelow(rigs, ".svg")) ReadClasses(file);
        for (const fs::path& file : FilesBelow(rigs, ".json")) {
            const Json source = ReadJson(file);
            ReadColours(file, source);
            CheckMoves(file, source);
        }
        Compare(inDrawings, inTables, "no table of colours has");
        Compare(inTables, inDrawings, "no drawing has");
    }
    std::set<std::string> faults;

private:
    void Report(const fs::path& file, const std::string& fault) { faults.insert("\n" + file.string() + ": " + fault); }

    void ReadPuppet(const fs::path& file) {
        // Puppets whose folders lie side by side share one set: pets/cat/rig.json and
        // pets/dog/rig.json both add to the one of pets.
        std::set<std::string>& names = families[file.parent_path().parent_path()];
        names.insert({"look", "front"});  // of the motions' own
        const Json source = ReadJson(file);
        for (const char* list : {"bones", "slots"}) {
            for (const Json& part : Member(source, list)) names.insert(part.value("name", ""));
        }
    }

    void ReadClasses(const fs::path& file) {
        static const std::string opening = "class=\"";
        const std::string svg = ReadText(file);
        for (std::size_t at = svg.find(opening); at != std::string::npos; at = svg.find(opening, at + 1)) {
            const std::size_t start = at + opening.size();
            // The whole text between the quotes is one name, even with a space in it. emplace
            // keeps the first file for a name, so a fault names one place and not each.
            inDrawings.emplace(svg.substr(start, svg.find('"', start) - start), file);
        }
    }

    void ReadColours(const fs::path& file, const Json& source) {
        const bool isSkins = file.filename() == "skins.json";
        if (!isSkins && file.filename() != "items.json") return;
        for (const auto& [look, table] : source.items()) {
            for (const auto& [name, colour] : (isSkins ? table : Member(table, "colours")).items()) {
                if (!colour.is_string() || name == "like") continue;
                inTables.emplace(name, file);
                const std::string value = colour;
                // A value without '#' is the name of another colour. It counts as used, so Compare
                // reports it if no table has it. Otherwise '#' and six hex digits are needed:
                // "#FFF" has 4 characters instead of 7 and is reported.
                if (!value.starts_with('#'))
                    inDrawings.emplace(value, file);
                else if (value.size() != 7 || value.find_first_not_of("0123456789ABCDEFabcdef", 1) != value.npos)
                    Report(file, name + " is no colour: " + value);
            }
        }
    }

    const std::set<std::string>& FamilyOf(fs::path file) const {
        // Climbs to the nearest folder that has a family, so pets/motions/walk.json finds the one
        // of pets. The file must lie below `rigs`, where the climb ends; if there is no family
        // even there, `at` throws.
        do file = file.parent_path();
        while (!families.contains(file) && file != rigs);
        return families.at(file);
    }

    void CheckMoves(const fs::path& file, const Json& source) {
        for (const auto& [member, value] : source.items()) {
            if (!value.is_structured()) continue;
            const bool namesParts = member == "bones" || member == "show" || member == "fade";
            // Only an object has part names as its keys. A list under "bones", as in rig.json,
            // defines the bones and is searched for deeper members like anything else.
            if (!namesParts || !value.is_object()) {
                CheckMoves(file, value);
                continue;
            }
            for (const auto& [name, move] : value.items()) CheckPart(file, name);
        }
    }
    void CheckPart(const fs::path& file, const std::string& name) {
        // Groups of slots are known to all families, whichever rules.json they come from.
        if (!FamilyOf(file).contains(name) && !groups.contains(name)) Report(file, "there is no bone or slot " + name);
    }

    void Compare(const Places& used, const Places& known, const std::string& fault) {
        for (const auto& [name, file] : used) {
            if (!known.contains(name)) Report(file, fault + " " + name);
        }
    }

    const fs::path rigs;
    std::map<fs::path, std::set<std::string>> families;  // the bones and slots of all puppets in a folder
    std::set<std::string> groups;                        // of slots
    Places inDrawings, inTables;
};

}  // namespace

void CheckNames(const fs::path& rigs) {
    std::string all;
    // The temporary NameCheck lives until the loop ends, since the range is bound to its member.
    // Each fault begins with a line break, and the set has them sorted and without repeats.
    for (const std::string& fault : NameCheck(rigs).faults) all += fault;
    if (!all.empty()) throw std::runtime_error("names that do nothing:" + all);
}

}  // namespace content
