/*
 * Gathers the motions of a puppet from its JSON files and turns them into Motion structs on
 * demand. The constructor fills `sources` with raw entries through Add, where a later entry
 * replaces an earlier one of the same name. Find follows aliases with SourceOf, rejects unknown
 * members, reads the motion's own part and those for species, child and adult with ReadPart, and
 * keeps the result. The puppet is held by reference, so it must outlive the object.
 */
#include "tools/content/writtenmotions.h"

#include <fnmatch.h>

#include <algorithm>
#include <set>
#include <stdexcept>

#include "tools/content/files.h"

namespace content {
namespace {

// A channel is stored as one character, so "sx" becomes 'w' and "sy" becomes 'h'.
char ChannelNamed(const std::string& name) {
    static const std::map<std::string, char> names{{"r", 'r'},  {"x", 'x'},  {"y", 'y'},
                                                   {"sx", 'w'}, {"sy", 'h'}, {"s", 's'}};
    if (!names.contains(name)) throw std::runtime_error("no channel " + name);
    return names.at(name);
}

// A word that is written wrongly would silently do nothing.
void CheckMembers(const std::string& name, const Json& source) {
    static const std::set<std::string> known{"time",   "loop", "speed", "growth", "pose",  "use",   "bones", "show",
                                             "events", "fade", "dog",   "cat",    "bunny", "adult", "child"};
    static const std::set<std::string> usable{"motion", "at", "time", "times", "back", "amount"};
    // Lets through a known name, any string, or an object with bones or use: "fox": {"bones": ...}
    // passes, while "loops": true throws.
    for (const auto& [member, value] : source.items()) {
        // Other species' parts bear the name of a puppet.
        if (!known.contains(member) && !value.is_string() &&
            !(value.is_object() && (value.contains("bones") || value.contains("use"))))
            throw std::runtime_error(name + ": no member " + member);
    }
    for (const Json& use : Member(source, "use")) {
        for (const auto& [member, value] : use.items()) {
            if (!usable.contains(member)) throw std::runtime_error(name + ": no member " + member + " of use");
        }
    }
}

}  // namespace

// The order decides who wins: shared motions, then the base, then the puppet's folder, then the
// animations in its own source. Motions are replaced one by one, but a rules.json in the puppet's
// folder replaces the shared rules as a whole.
WrittenMotions::WrittenMotions(const Puppet& puppet) : puppet(puppet) {
    const fs::path shared = puppet.folder.parent_path() / "motions";
    if (puppet.source.value("sharedPoses", false) && fs::exists(shared)) {
        rules = ReadJson(shared / "rules.json");
        if (fs::exists(shared / "poses.json")) poses = ReadJson(shared / "poses.json");
        for (const fs::path& file : FilesBelow(shared, ".motions.json")) Add(file, ReadJson(file));
    }
    if (fs::exists(puppet.folder / "rules.json")) rules = ReadJson(puppet.folder / "rules.json");
    for (const fs::path& folder : {puppet.base, puppet.folder}) {
        for (const fs::path& file : FilesBelow(folder, ".motions.json")) Add(file, ReadJson(file));
    }
    if (puppet.source.contains("animations")) Add(puppet.folder, puppet.source["animations"]);
}

void WrittenMotions::Add(const std::string& file, const Json& table) {
    for (const auto& [name, motion] : table.items()) {
        if (!motion.is_array()) {
            sources[name] = motion;
            continue;
        }
        // Short form: poses and their times.
        const double time = motion.back()[0];
        const bool loop = motion.front()[1] == motion.back()[1];
        // [[0, "sit"], [0.5, "lie"], [1, "sit"]] becomes a loop of 1 s, since it ends as it
        // begins. A single pose at time 0 gets 1 s instead of no length.
        sources[name] = {{"time", time > 0 ? time : 1.0}, {"loop", loop}, {"pose", motion}};
    }
    if (sources.empty()) throw std::runtime_error(file + ": no motions");
}

// Follows aliases until a real entry is reached. The whole entry may be the name of another
// motion, or only its member for this species. The reference points into `sources`, which only the
// constructor fills, so it stays valid.
const Json& WrittenMotions::SourceOf(const std::string& name) const {
    auto found = sources.find(name);
    if (found == sources.end()) throw std::runtime_error("no motion " + name);
    if (found->second.is_string()) return SourceOf(found->second);
    const Json& species = Member(found->second, puppet.species);
    return species.is_string() ? SourceOf(species) : found->second;
}

// A name that is no group is taken for a slot, unchecked, so callers can loop over the result in
// either case.
std::vector<std::string> WrittenMotions::SlotsNamed(const std::string& name) const {
    const Json& groups = Member(rules, "groups");
    return groups.contains(name) ? groups[name].get<std::vector<std::string>>() : std::vector{name};
}

MotionPart WrittenMotions::ReadPart(const Json& source) const {
    MotionPart part;
    // Find asks for the parts of species and stages without looking first; whatever isn't an
    // object gives an empty part.
    if (!source.is_object()) return part;
    for (const Json& use : Member(source, "use")) {
        part.uses.push_back({use["motion"], use.value("at", 0.0), use.value("time", 0.0), use.value("times", 1.0),
                             use.value("back", false), ReadCurve(use.contains("amount") ? use["amount"] : Json(1))});
    }
    const Json& poses = Member(source, "pose");
    for (std::size_t i = 0; i < poses.size(); ++i) {
        // Each pose gets a curve over all key times that is 1 at its own key and 0 at the others:
        // the second of three gets 0, 1, 0. A third value in a key goes along to ReadCurve.
        Json weight = Json::array();
        for (std::size_t j = 0; j < poses.size(); ++j) {
            weight.push_back({poses[j][0], i == j ? 1.0 : 0.0});
            if (poses[j].size() > 2) weight.back().push_back(poses[j][2]);
        }
        part.poses.push_back({poses[i][1], ReadCurve(weight)});
    }
    std::map<std::string, int> entries;
    for (const auto& [bone, channels] : Member(source, "bones").items()) {
        const int index = puppet.FindBone(bone);
        BoneKeys keys{.bone = index, .channels = {}};
        for (const auto& [channel, curve] : channels.items()) {
            if (channel == "like") {
                // The bone named by `like` has to come earlier in this part, and the number kept
                // is its place in part.bones, not in the puppet. As `entries` is filled only after
                // the channels, a bone can't be like itself.
                if (!entries.contains(curve[0]))
                    throw std::runtime_error(bone + ": nothing is said before about " + curve[0].get<std::string>());
                keys.like = entries.at(curve[0]);
                keys.late = curve[1], keys.amount = curve[2];
            } else {
                keys.channels.emplace_back(ChannelNamed(channel), ReadCurve(curve));
            }
        }
        entries[bone] = static_cast<int>(part.bones.size());
        part.bones.push_back(std::move(keys));
    }
    for (const auto& [group, keys] : Member(source, "show").items()) {
        std::vector<std::pair<double, std::optional<std::string>>> line;
        for (const Json& key : keys)
            line.emplace_back(key[0], key[1].is_null() ? std::nullopt : std::optional(key[1].get<std::string>()));
        for (const std::string& slot : SlotsNamed(group)) part.shows.emplace_back(slot, line);
    }
    for (const auto& [group, curve] : Member(source, "fade").items()) {
        for (const std::string& slot : SlotsNamed(group)) part.fades.emplace_back(slot, ReadCurve(curve));
    }
    for (const Json& event : Member(source, "events")) {
        std::string name = event[1];  // "SN-*-happy": each species in its own voice
        // Only the first star is replaced.
        if (const auto star = name.find('*'); star != std::string::npos) name.replace(star, 1, puppet.species);
        part.events.push_back({event[0], name});
    }
    return part;
}

// Reads a motion once per name, an alias under its own. References handed out stay valid, because
// a map doesn't move its elements when it grows.
const Motion& WrittenMotions::Find(const std::string& name) const {
    if (auto found = motions.find(name); found != motions.end()) return found->second;
    const Json& source = SourceOf(name);
    CheckMembers(name, source);
    Motion motion;
    motion.time = source.value("time", 0.0);
    motion.speed = source.value("speed", 0.0);
    motion.growth = source.value("growth", 0.0);
    motion.loop = source.value("loop", false);
    motion.own = ReadPart(source);
    motion.species = ReadPart(Member(source, puppet.species));
    motion.child = ReadPart(Member(source, "child"));
    motion.adult = ReadPart(Member(source, "adult"));
    // Without a time the motion lasts until the last of its own uses ends: one that starts at 0.5
    // and plays a motion of 1.2 s twice gives 2.9 s.
    if (motion.time == 0) {
        for (const MotionUse& use : motion.own.uses)
            motion.time = std::max(motion.time, use.at + use.times * (use.time > 0 ? use.time : Find(use.motion).time));
    }
    return motions[name] = std::move(motion);
}

// Compares addresses, not contents, since SourceOf returns the stored entry itself. With "hop":
// "jump", both names give "jump".
std::string WrittenMotions::Original(const std::string& name) const {
    const Json* source = &SourceOf(name);
    for (const auto& [other, motion] : sources) {
        if (&motion == source) return other;
    }
    return name;
}

// A list in the puppet's source is returned as it is. Otherwise the rules' patterns choose,
// "walk*" letting through "walk" and "walk-slow"; without patterns all names are returned, aliases
// included.
std::vector<std::string> WrittenMotions::Names() const {
    if (puppet.source.contains("plays")) return puppet.source["plays"];
    const Json& patterns = Member(rules, "plays");  // others only serve these
    auto isPlayed = [&](const std::string& name) {
        return patterns.empty() || std::any_of(patterns.begin(), patterns.end(), [&](const std::string& pattern) {
                   return fnmatch(pattern.c_str(), name.c_str(), 0) == 0;
               });
    };
    std::vector<std::string> names;
    for (const auto& [name, source] : sources) {
        if (isPlayed(name)) names.push_back(name);
    }
    return names;
}

}  // namespace content
