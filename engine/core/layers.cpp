/*
 * Gives layer names the numbers 0 to 31 in the order in which they are first asked for, and turns
 * sets of layers into bit masks and back. Looking up a new name registers it, so LayerIndex, and
 * LayerMask through it, change shared state. The lists behind IsKnownLayer and IsKnownTag are
 * separate: they do not limit what LayerIndex hands out.
 */
#include "engine/core/layers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace engine {

namespace {

// Numbers stay the same for the whole process: objects and masks keep them.
std::vector<std::string>& Names() {
    static std::vector<std::string> names{"Default"};
    return names;
}

struct KnownNames {
    std::vector<std::string_view> layers, tags;
};
KnownNames& Known() {
    static KnownNames known;
    return known;
}

bool IsIn(const std::vector<std::string_view>& names, std::string_view name) {
    return names.empty() || std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

void SetKnownNames(std::span<const std::string_view> layers, std::span<const std::string_view> tags) {
    // Copies the views, not their characters: the text must live as long as the lists are used.
    Known() = {{layers.begin(), layers.end()}, {tags.begin(), tags.end()}};
}
bool IsKnownLayer(std::string_view name) {
    return name == "Default" || IsIn(Known().layers, name);
}
bool IsKnownTag(std::string_view name) {
    return name.empty() || IsIn(Known().tags, name);
}

int LayerIndex(std::string_view name) {
    std::vector<std::string>& names = Names();
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    // A mask has 32 bits, so number 32 would shift past its end.
    if (names.size() == 32) {
        LogOnce(LogLevel::Error, Format("no layer is left for \"{}\": it shares the default one", name));
        return 0;
    }
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

std::string_view LayerName(int layer) {
    return layer >= 0 && layer < static_cast<int>(Names().size())
               ? std::string_view(Names()[static_cast<std::size_t>(layer)])
               : "";
}

void ListLayers(FieldList& f, const char* field, std::uint32_t& mask) {
    std::vector<std::string> names;
    for (int layer = 0; layer < 32 && mask != kAllLayers; ++layer)
        if (mask >> layer & 1 && !LayerName(layer).empty()) names.emplace_back(LayerName(layer));
    f(field, names);
    // With the names "Default", "A" and "B", mask 5 is listed as "Default" and "B"; reading
    // rebuilds it from the numbers those names have now. kAllLayers is listed as no names.
    if (!f.IsReading() || names.empty()) return;
    mask = 0;
    for (const std::string& name : names) mask |= LayerMask(name);
}

}  // namespace engine
