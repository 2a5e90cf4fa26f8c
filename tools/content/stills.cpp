/*
 * Turns the entries of a folder's stills.json into finished SVG pictures, one for each skin that
 * an entry's pattern fits. ReadStills checks the entries first, and the later steps lean on that.
 * Draw tells a folder of clothes from a puppet by its items.json and gets bare SVG fragments under
 * the names that NameOf makes. Framed then wraps each in a view box, either a given one or one
 * measured from the drawing's pixels. A fault while drawing is thrown on with the file and the
 * entry in its message.
 */
#include "tools/content/stills.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <set>
#include <stdexcept>

#include "engine/core/format.h"
#include "tools/content/drawing.h"
#include "tools/content/files.h"
#include "tools/content/json.h"
#include "tools/content/puppet.h"

namespace content {
namespace {

using engine::Format;
using Drawings = std::map<std::string, std::string>;

// Its colours as they look under a slot's tint.
std::string Tinted(std::string svg, const std::string& tint) {
    if (tint.empty()) return svg;
    const auto part = [](const std::string& text, std::size_t at) {
        return std::stoi(text.substr(at, 2), nullptr, 16);
    };
    for (std::size_t at = 0; (at = svg.find('#', at)) != std::string::npos; ++at) {
        if (svg[at - 1] == '(') continue;  // url(#shine): its colours stand elsewhere
        // Digits are doubled from the last to the first, so that the places still to come don't
        // move: #abc, #abcc, #abbcc, #aabbcc.
        if (svg.find_first_not_of("0123456789abcdefABCDEF", at + 1) == at + 4)  // #fff
            for (const std::size_t digit : {3, 2, 1}) svg.insert(at + digit, 1, svg[at + digit]);
        // Each channel is multiplied by the tint's and divided by 255, so white changes nothing:
        // #ff8000 under #80ffff becomes #808000.
        for (std::size_t digit = 1; digit < 7; digit += 2) {
            char light[3];
            std::snprintf(light, sizeof light, "%02x", part(svg, at + digit) * part(tint, digit) / 255);
            svg.replace(at + digit, 2, light);
        }
    }
    return svg;
}

// Between <svg ...> and </svg>.
std::string Inside(const std::string& svg) {
    const std::size_t from = svg.find('>', svg.find("<svg")) + 1;
    return svg.substr(from, svg.rfind("</svg>") - from);
}

// Lays the pose over the skin's layer and joins the pictures in slot order, so later slots cover
// earlier ones. The result is empty if no slot is shown under top.
std::string DrawPuppet(const Puppet& puppet, const PuppetSkin& skin, const Layer& pose, int top) {
    Layer layer = skin.layer;
    layer.Add(pose), layer.Show(pose.shows);
    const std::vector<Matrix> bones = puppet.Place(layer);
    // Climbs until the index is no longer above top: with top 4, bone 5 with parent 3 ends at 3
    // and doesn't hang.
    const auto hangs = [&](int bone) {
        while (bone > top) bone = std::max(0, puppet.bones[bone].parent);  // parents come first
        return bone == top;
    };
    std::string drawn;
    for (const PuppetSlot& slot : puppet.slots) {
        const auto own = layer.shows.find(slot.name);
        // An entry in shows outranks the slot's picture even when it holds none, which hides the
        // slot. The skin's swap comes after, so it also applies to pictures the pose chose.
        std::optional<std::string> picture = own == layer.shows.end() ? slot.picture : own->second;
        if (!picture || !hangs(slot.bone)) continue;
        if (const auto other = skin.swap.find(*picture); other != skin.swap.end()) picture = other->second;
        const auto [wide, high] = slot.scale;
        // Moves the pivot onto the bone's origin: with a width scale of 2 and a pivot at 10, x
        // becomes 10 * 2 - 20 = 0.
        const Matrix place = bones[slot.bone] * Matrix{wide, 0, 0, high, -slot.pivot[0] * wide, -slot.pivot[1] * high};
        drawn +=
            Format("<g transform=\"matrix({} {} {} {} {} {})\">", place.a, place.b, place.c, place.d, place.x, place.y);
        drawn += Inside(Tinted(Painted(ReadText(puppet.DrawingOf(*picture)), skin.colours), slot.tint)) + "</g>";
    }
    return drawn;
}

// The name of the picture if the skin's name fits, else "".
std::string NameOf(std::string picture, const std::string& pattern, const std::string& skin) {
    const std::size_t star = pattern.find('*');
    if (star == std::string::npos) return pattern == skin ? picture : "";
    const std::string end = pattern.substr(star + 1);
    // The length check leaves at least one letter for the star, so word[0] below exists and start
    // and end can't overlap: "preset*" turns down "preset".
    if (skin.size() < pattern.size() || !skin.starts_with(pattern.substr(0, star)) || !skin.ends_with(end)) return "";
    std::string word = skin.substr(star, skin.size() - star - end.size());
    word[0] = static_cast<char>(std::tolower(word[0]));
    return picture.replace(picture.find('*'), 1, word);
}

Drawings DrawPuppets(const fs::path& rigs, const std::string& picture, const Json& still) {
    Puppet puppet(rigs, still.at("rig"));
    const Layer pose = still.contains("pose") ? puppet.Pose(still["pose"]) : puppet.Rest();
    const int top = still.contains("bone") ? puppet.FindBone(still["bone"]) : 0;
    if (top < 0 || top == std::ssize(puppet.bones))
        throw std::runtime_error("no bone " + still["bone"].get<std::string>());
    // The chosen bone becomes a root with a default rest, so that the piece stands by itself and
    // not where its parents would carry it.
    puppet.bones[top].parent = -1;
    puppet.bones[top].rest = {};
    Drawings drawings;
    for (const PuppetSkin& skin : puppet.skins) {
        const std::string name = NameOf(picture, still["skin"], skin.name);
        if (!name.empty()) drawings[name] = DrawPuppet(puppet, skin, pose, top);
    }
    return drawings;
}

// Joins the parts in the coordinates of their own drawings, without bones. A skin that fits gets
// an entry even if its parts are all null, and Draw then refuses the empty drawing.
Drawings DrawClothes(const fs::path& folder, const std::string& picture, const Json& still) {
    const Json items = ReadJson(folder / "items.json");
    Drawings drawings;
    for (const auto& [skin, item] : items.items()) {
        const std::string name = NameOf(picture, still["skin"], skin);
        if (name.empty()) continue;
        Colours colours;
        for (const auto& [kind, colour] : item["colours"].items())
            if (kind != still.value("without", "")) colours[kind] = colour;
        std::string& drawn = drawings[name];
        for (const auto& [slot, part] : item["show"].items())
            if (!part.is_null())
                drawn += Inside(Painted(ReadText(folder / (part.get<std::string>() + ".svg")), colours));
    }
    return drawings;
}

// Window and content grow by the same factor, so scale changes the size and not the view: the box
// [-10, 0, 20, 20] at 2 gives the viewBox -20 0 40 40.
std::string Boxed(const std::string& drawn, double x, double y, double width, double height, double scale) {
    return Format("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"{} {} {} {}\"><g transform=\"scale({})\">",
                  x * scale, y * scale, width * scale, height * scale, scale) +
           drawn + "</g></svg>";
}

// Measured in pixels: what is round reaches less far than its corners.
std::string Fitted(const std::string& drawn, double width, double height, double margin) {
    constexpr double kFineness = 0.5;
    const Raster ink = Rasterise(Boxed(drawn, -600, -900, 1200, 1200, 1), kFineness);
    // Ink of 60 by 40 pixels is 120 by 80 units; for 128 by 128 with margin 4 this gives 0.5 *
    // min(120 / 60, 120 / 40) = 1.
    const double scale = kFineness * std::min((width - 2 * margin) / ink.width, (height - 2 * margin) / ink.height);
    // The middle of the ink, seen from the puppet's origin and in units again. The box around it
    // is divided by scale because Boxed multiplies by it.
    const double x = (ink.left - ink.originX + ink.width / 2.0) / kFineness;
    const double y = (ink.top - ink.originY + ink.height / 2.0) / kFineness;
    return Boxed(drawn, x - width / scale / 2, y - height / scale / 2, width / scale, height / scale, scale);
}

Json ReadStills(const fs::path& folder) {
    const fs::path file = folder / "stills.json";
    if (!fs::exists(file)) return Json::object();
    const Json stills = ReadJson(file);
    for (const auto& [name, still] : stills.items()) {
        const std::string what = file.string() + ": " + name;
        CheckMembers(what, still, {"rig", "skin", "pose", "bone", "without", "size", "margin", "box", "scale"});
        if (!Member(still, "rig").is_string() || !Member(still, "skin").is_string())
            throw std::runtime_error(what + " needs a rig and a skin");
        // NameOf relies on this: if the pattern has a star, it replaces the picture's star without
        // looking whether there is one.
        if ((name.find('*') == name.npos) != (still["skin"].get<std::string>().find('*') == name.npos))
            throw std::runtime_error(what + " and its skin: a \"*\" stands in both names or in none");
    }
    return stills;
}

std::string Framed(const std::string& drawn, const Json& still) {
    if (still.contains("box")) {
        const Json& box = still["box"];
        return Boxed(drawn, box.at(0), box.at(1), box.at(2), box.at(3), still.value("scale", 1.0));
    }
    double width = 128, height = 128;
    if (still.contains("size")) width = still["size"].at(0), height = still["size"].at(1);
    return Fitted(drawn, width, height, still.value("margin", 4.0));
}

// Overwrites names already in drawings, so a later entry wins. Empty drawings are refused before
// Framed, because Fitted divides by the size of the ink.
void Draw(const std::string& picture, const Json& still, const fs::path& rigs, Drawings& drawings) {
    const fs::path rig = rigs / still["rig"];
    const bool isClothing = fs::exists(rig / "items.json");
    const Drawings drawn = isClothing ? DrawClothes(rig, picture, still) : DrawPuppets(rigs, picture, still);
    if (drawn.empty()) throw std::runtime_error("no such skin");
    for (const auto& [name, svg] : drawn) {
        if (svg.empty()) throw std::runtime_error("nothing is seen of " + name);
        drawings[name] = Framed(svg, still);
    }
}

}  // namespace

Drawings DrawStills(const fs::path& rigs, const fs::path& folder) {
    const Json stills = ReadStills(folder);
    Drawings drawings;
    for (const auto& [picture, still] : stills.items()) {
        try {
            Draw(picture, still, rigs, drawings);
        } catch (const std::exception& fault) {
            throw std::runtime_error(folder.string() + "/stills.json: " + picture + ": " + fault.what());
        }
    }
    return drawings;
}

// The set drops repeats, since several entries may show the same rig, and leaves the paths sorted.
std::vector<fs::path> RigsOfStills(const fs::path& rigs, const fs::path& folder) {
    const Json stills = ReadStills(folder);
    std::set<fs::path> folders;
    for (const auto& [name, still] : stills.items()) folders.insert(rigs / still["rig"]);
    return {folders.begin(), folders.end()};
}

}  // namespace content
