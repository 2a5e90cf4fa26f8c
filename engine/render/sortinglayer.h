#pragma once
// Named layers, drawn one after the other, whatever the orders and distances of the things in them.

#include <span>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

// From back to front. Without a call: Background, Room Walls, Default, Room Objects, Foreground, Interface.
void SetSortingLayers(std::span<const std::string_view> backToFront);
int SortingLayerIndex(std::string_view name);  // an unknown name is logged once and means "Default"
std::string_view SortingLayerName(int index);

// A layer as a field: scene files hold its name.
class SortingLayer {
public:
    SortingLayer() : SortingLayer("Default") {}
    SortingLayer(std::string_view name) : index(SortingLayerIndex(name)) {}
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    int Index() const { return index; }
    std::string_view Name() const { return SortingLayerName(index); }
    bool operator==(const SortingLayer&) const = default;
    void Fields(FieldList& f, const char* name);  // call it in place of f(name, layer)

private:
    int index;
};

}  // namespace engine
