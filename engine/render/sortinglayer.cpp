/*
 * Turns a layer's name into its index in a fixed table ordered from back to front, and joins that
 * index with an order into one number that can be compared when sorting.
 */
#include "engine/render/sortinglayer.h"

#include <algorithm>
#include <array>
#include <string>

#include "engine/core/log.h"

namespace engine {

namespace {

constexpr std::array<std::string_view, 6> kSortingLayers{"Background",   "Room Walls", "Default",
                                                         "Room Objects", "Foreground", "Interface"};

int SortingLayerIndex(std::string_view name) {
    const auto found = std::ranges::find(kSortingLayers, name);
    if (found != kSortingLayers.end()) return static_cast<int>(found - kSortingLayers.begin());
    LogOnce(LogLevel::Error, Format("There is no sorting layer \"{}\": \"Default\" is used", name));
    // Ends at once, since the table holds this name.
    return SortingLayerIndex("Default");
}

}  // namespace

SortingLayer::SortingLayer(std::string_view name) : index(SortingLayerIndex(name)) {}

std::string_view SortingLayer::Name() const {
    return kSortingLayers[static_cast<std::size_t>(index)];
}

std::uint32_t SortingLayer::Place(int order) const {
    // The clamped order fills the low 16 bits, so it can't reach into the layer's: Default with
    // order 0 gives 2 << 16 | 32768 = 163840.
    return static_cast<std::uint32_t>(index) << 16 |
           static_cast<std::uint32_t>(std::clamp(order, -32768, 32767) + 32768);
}

void SortingLayer::Fields(FieldList& f, const char* name) {
    std::string text(Name());
    f(name, text);
    if (f.IsReading() && text != Name()) *this = SortingLayer(text);
}

}  // namespace engine
