#pragma once
// The pictures of a puppet's parts: named one by one, then drawn all at once, on all cores.

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "tools/content/drawing.h"

namespace content {

inline constexpr double kPixelsPerUnit = 100;
inline constexpr double kSharpness = 2;  // pixels on the page for one of a drawing, where the rig says no other

class PartPictures {
public:
    explicit PartPictures(double sharpness = kSharpness) : sharpness(sharpness) {}

    // The name of the sprite: that of the first one who needs this drawing in these colours.
    std::string Add(const std::string& name, const std::filesystem::path& file, const Colours& colours,
                    const std::string& skin = "");
    void Write(const std::string& group, const std::filesystem::path& out);

private:
    const std::string& TextOf(const std::filesystem::path& file);

    struct Drawing {
        std::string sprite;
        std::string skin;  // the only one that uses it; "" if there are several
    };
    const double sharpness;
    std::map<std::string, Drawing> drawings;  // by their painted text
    std::vector<std::map<std::string, Drawing>::iterator> order;
    std::map<std::filesystem::path, std::string> texts;
};

}  // namespace content
