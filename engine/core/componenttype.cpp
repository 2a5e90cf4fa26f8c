/*
 * Keeps a process-wide table of component types by name and builds their operation lists on
 * demand. Types have to be registered before SetTypeOrder runs, since it finds them through that
 * table.
 */
#include "engine/core/componenttype.h"

#include <algorithm>
#include <map>

#include "engine/core/log.h"
#include "engine/core/operations.h"

namespace engine {

namespace {

std::map<std::string, ComponentType*, std::less<>>& Types() {
    static std::map<std::string, ComponentType*, std::less<>> byName;
    return byName;
}

}  // namespace

void RegisterType(ComponentType& type, std::string_view name) {
    // The first type keeps a disputed name; registering the same type again under it changes
    // nothing.
    const auto place = Types().try_emplace(std::string(name), &type).first;
    if (place->second != &type) LogError(Format("two component types are named \"{}\"", name));
    type.name = name;
}

const ComponentType* FindType(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : found->second;
}

void SetTypeOrder(std::span<const TypeOrder> orders) {
    for (const TypeOrder& entry : orders) {
        auto found = Types().find(entry.name);
        if (found == Types().end())
            LogError(Format("the list of type orders names \"{}\", which is no component type", entry.name));
        else
            found->second->order = entry.order;
    }
}

const OperationList& ComponentType::Operations() const {
    static std::map<std::type_index, OperationList> lists;
    // Map nodes do not move, so a reference handed out stays valid when lists of other types are
    // added.
    auto [place, isNew] = lists.try_emplace(index);
    if (isNew && listOperations) listOperations(place->second);
    return place->second;
}

const OperationList::Entry* OperationList::Find(std::string_view name) const {
    // Searched from the back, so that a derived class, which lists its operations after the
    // base's, overrides one of the same name.
    auto found = std::find_if(entries.rbegin(), entries.rend(), [&](const Entry& entry) { return entry.name == name; });
    return found == entries.rend() ? nullptr : &*found;
}

}  // namespace engine
