#include "engine/render/sortinglayer.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"

namespace engine {

namespace {
AppStatic<std::vector<std::string>> layers{[] {
    return std::vector<std::string>{"Background", "Room Walls", "Default", "Room Objects", "Foreground", "Interface"};
}};
}

void SetSortingLayers(std::span<const std::string_view> backToFront) {
    layers->assign(backToFront.begin(), backToFront.end());
}

int SortingLayerIndex(std::string_view name) {
    const auto found = std::find(layers->begin(), layers->end(), name);
    if (found != layers->end()) return static_cast<int>(found - layers->begin());
    LogOnce(LogLevel::Error, Format("There is no sorting layer \"{}\": \"Default\" is used", name));
    const auto standard = std::find(layers->begin(), layers->end(), "Default");
    return standard == layers->end() ? 0 : static_cast<int>(standard - layers->begin());
}

std::string_view SortingLayerName(int index) {
    return (*layers)[static_cast<std::size_t>(index)];
}

void SortingLayer::Fields(FieldList& f, const char* name) {
    std::string text(Name());
    f(name, text);
    if (f.IsReading() && text != Name()) index = SortingLayerIndex(text);
}

}  // namespace engine
