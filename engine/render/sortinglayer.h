#pragma once
// Named layers, drawn one after the other, whatever the orders and distances of the things in them. From back to front:
// Background, Room Walls, Default, Room Objects, Foreground, Interface.

#include <cstdint>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

// A layer as a field: scene files hold its name.
class SortingLayer {
public:
    SortingLayer(std::string_view name = "Default");  // an unknown one is logged once and means "Default"
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    int Index() const { return index; }
    std::string_view Name() const;
    std::uint32_t Place(int order) const;  // grows from back to front: by layer, then by the order within it
    bool operator==(const SortingLayer&) const = default;
    void Fields(FieldList& f, const char* name);  // call it in place of f(name, layer)

private:
    int index;
};

}  // namespace engine
