#include "tools/content/pictures.h"

#include <fnmatch.h>

#include "tools/content/drawing.h"
#include "tools/content/files.h"
#include "tools/content/json.h"
#include "tools/content/pages.h"

namespace content {
namespace {

Json SettingsOf(const std::string& name, const Json& rules) {
    Json settings = {{"pivot", {0.5, 0.5}}, {"border", {0, 0, 0, 0}}, {"scale", 2}};
    for (const auto& [pattern, rule] : rules.items()) {
        if (fnmatch(pattern.c_str(), name.c_str(), 0) == 0) settings.update(rule);
    }
    return settings;
}

}  // namespace

void CompilePictures(const fs::path& art, const fs::path& folder, const std::string& group, const fs::path& out) {
    const Json rules = fs::exists(folder / "sprites.json") ? ReadJson(folder / "sprites.json") : Json::object();
    Pages pages(group);
    for (const fs::directory_entry& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".svg") continue;
        const Json settings = SettingsOf(file.path().stem(), rules);
        const double scale = settings["scale"];
        engine::SpriteEntry entry;
        entry.name = fs::relative(file.path(), art).replace_extension().generic_string();
        entry.pivot = {settings["pivot"][0], settings["pivot"][1]};
        entry.pixelsPerUnit = static_cast<float>(100 * scale);
        for (int i = 0; i < 4; ++i)
            entry.border[i] = static_cast<std::uint16_t>(settings["border"][i].get<double>() * scale);
        try {
            pages.Add(std::move(entry), Rasterise(ReadText(file.path()), scale));
        } catch (const std::exception& fault) {
            throw std::runtime_error(file.path().string() + ": " + fault.what());
        }
    }
    pages.Write(out);
}

}  // namespace content
