#pragma once
// Object layers by name, for cameras' culling masks and ray casts.

#include <cstdint>
#include <span>
#include <string_view>

namespace engine {

class FieldList;

inline constexpr std::uint32_t kAllLayers = 0xffffffff;

// The layers and tags that scene files may name; any, while none are given.
void SetKnownNames(std::span<const std::string_view> layers, std::span<const std::string_view> tags);
bool IsKnownLayer(std::string_view name);
bool IsKnownTag(std::string_view name);

int LayerIndex(std::string_view name);  // a new name takes the next free number; at most 32
std::string_view LayerName(int layer);
inline std::uint32_t LayerMask(std::string_view name) {
    return 1u << LayerIndex(name);
}

// A mask as a field: files name its layers, since the numbers are given out while the game runs. An empty list changes
// nothing.
void ListLayers(FieldList& f, const char* field, std::uint32_t& mask);

}  // namespace engine
