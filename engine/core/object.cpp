/*
 * Gives each object a slot in a table and a generation, which a Ref compares to see whether its
 * target still exists. Slots are reused after destruction, and the raised generation keeps old
 * references from matching the new object. The table has no lock.
 */
#include "engine/core/object.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>
#include <vector>

namespace engine {

namespace {

struct Table {
    std::vector<detail::ObjectSlot> slots{{nullptr, 0}};
    std::vector<std::uint32_t> free;
};

// Never destroyed: references may still be tested while the process ends.
Table& Slots() {
    static Table& table = *new Table;
    return table;
}

// Stands in for the table until the first object exists, so that an empty Ref can be tested even
// during static initialization.
constinit detail::ObjectSlot emptySlot{nullptr, 0};

}  // namespace

namespace detail {

constinit ObjectSlot* objectSlots = &emptySlot;

std::string TypeName(const char* mangled) {
    int status = 0;
    char* readable = abi::__cxa_demangle(mangled, nullptr, nullptr, &status);
    const std::string name = readable ? readable : mangled;
    // The demangler allocates with malloc; on failure it returns null, which free accepts.
    std::free(readable);
    return name;
}

void ThrowMissing(const char* type) {
    throw MissingReference("missing reference to " + TypeName(type));
}

}  // namespace detail

Object::Object() {
    Table& table = Slots();
    if (table.free.empty()) {
        slot = static_cast<std::uint32_t>(table.slots.size());
        table.slots.push_back({this, 1});
        // Growth may have moved the slots, and Ref reads them through this pointer.
        detail::objectSlots = table.slots.data();
    } else {
        slot = table.free.back();
        table.free.pop_back();
        table.slots[slot].object = this;
    }
    generation = table.slots[slot].generation;
}

Object::~Object() {
    Table& table = Slots();
    table.slots[slot].object = nullptr;
    // A reference to generation 1 finds 2 here and stays empty, whoever takes the slot next.
    table.slots[slot].generation++;
    table.free.push_back(slot);
}

void Object::Invalidate() {
    // The slot is not released yet: that is left to the destructor, so no other object can take it
    // before.
    Slots().slots[slot].object = nullptr;
}

}  // namespace engine
