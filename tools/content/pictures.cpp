/*
 * Turns the drawings of one folder into a group of sprite pages. CompilePictures gathers the
 * stills and the .svg files in one map by name, SettingsOf merges the rules that fit a name, and
 * AddPictures adds the whole drawing, then its listed parts and what remains. The pages are
 * written once, after the last drawing, so a drawing that fails stops the run before that.
 */
#include "tools/content/pictures.h"

#include <fnmatch.h>

#include "tools/content/drawing.h"
#include "tools/content/files.h"
#include "tools/content/json.h"
#include "tools/content/pages.h"
#include "tools/content/stills.h"

namespace content {
namespace {

Json SettingsOf(const std::string& name, const Json& rules) {
    Json settings = {{"pivot", {0.5, 0.5}}, {"border", {0, 0, 0, 0}}, {"scale", 2}};
    for (const auto& [pattern, rule] : rules.items()) {
        // Rules are checked even if their pattern does not fit this name. A rule that fits
        // replaces whole members: one that gives just a border leaves the pivot of an earlier one.
        CheckMembers(pattern, rule, {"pivot", "border", "scale", "parts"});
        if (fnmatch(pattern.c_str(), name.c_str(), 0) == 0) settings.update(rule);
    }
    return settings;
}

void AddPicture(Pages& pages, const std::string& name, const std::string& svg, const Json& settings) {
    const double scale = settings["scale"];
    engine::SpriteEntry entry;
    entry.name = name;
    entry.pivot = {settings["pivot"][0], settings["pivot"][1]};
    entry.pixelsPerUnit = static_cast<float>(100 * scale);
    // Borders come in pixels of the drawing and are stored in those of the page: 40 at scale 2
    // becomes 80, and a fraction is cut off.
    for (int i = 0; i < 4; ++i)
        entry.border[i] = static_cast<std::uint16_t>(settings["border"][i].get<double>() * scale);
    // Small screens read sharp pages in half their size.
    pages.Add(std::move(entry), Rasterise(svg, scale), scale < 2 ? "coarse" : "");
}

void AddPictures(Pages& pages, const std::string& name, const std::string& svg, Json settings) {
    AddPicture(pages, name, svg, settings);
    const Json parts = Member(settings, "parts");
    std::string rest = svg;
    for (const auto& [part, own] : parts.items()) {
        if (part == "rest") continue;
        CheckMembers(part, own, {"pivot", "border", "scale"});
        // A part starts from the settings of the whole drawing, so it needs to name just what
        // differs.
        Json partSettings = settings;
        partSettings.update(own);
        AddPicture(pages, name + "/" + part, OnlyGroup(svg, part), partSettings);
        // The groups are taken out one after another, so after the loop what is left has none of
        // the listed parts.
        rest = WithoutGroup(rest, part);
    }
    if (parts.empty()) return;
    settings.update(Member(parts, "rest"));
    AddPicture(pages, name + "/rest", rest, settings);
}

}  // namespace

void CompilePictures(const fs::path& source, const fs::path& folder, const std::string& group, const fs::path& out) {
    const Json rules = fs::exists(folder / "sprites.json") ? ReadJson(folder / "sprites.json") : Json::object();
    std::map<std::string, std::string> drawings = DrawStills(source / "rigs", folder);
    for (const fs::directory_entry& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".svg") continue;
        if (!drawings.emplace(file.path().stem(), ReadText(file.path())).second)
            throw std::runtime_error(file.path().string() + ": stills.json names it, too");
    }
    Pages pages(group);
    for (const auto& [name, svg] : drawings) {
        const fs::path path = folder / name;
        // The fault gets the path in front, since the code that parses or draws knows just the
        // text.
        try {
            AddPictures(pages, fs::relative(path, source / "art").generic_string(), svg, SettingsOf(name, rules));
        } catch (const std::exception& fault) {
            throw std::runtime_error(path.string() + ": " + fault.what());
        }
    }
    pages.Write(out);
}

}  // namespace content
