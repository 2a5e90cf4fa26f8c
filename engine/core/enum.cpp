/*
 * Builds a name table from the text of an enumeration's list, counting on by one from the value
 * before, and searches it in list order.
 */
#include "engine/core/enum.h"

#include <cstdlib>

#include "engine/core/format.h"

namespace engine {

EnumTable::EnumTable(std::string_view list) {
    std::int64_t next = 0;
    while (!list.empty()) {
        const std::string_view item = list.substr(0, list.find(','));
        // The last item has no comma after it, so the cut stops at the end.
        list.remove_prefix(std::min(item.size() + 1, list.size()));
        const std::size_t equals = item.find('=');
        if (equals != item.npos) {  // a number or an earlier name
            const std::string value(Trimmed(item.substr(equals + 1)));
            const auto earlier = ValueOf(value);
            // Base 0 also reads hexadecimal, 0x10 as 16. In "Dog, Cat = 4, Bunny" Dog gets 0, Cat
            // 4 and Bunny 5.
            next = earlier ? *earlier : std::strtoll(value.c_str(), nullptr, 0);
        }
        const std::string_view name = Trimmed(item.substr(0, equals));
        if (!name.empty()) entries.emplace_back(name, next++);
    }
}

// When two names share a value, the one listed first is answered.
std::string_view EnumTable::NameOf(std::int64_t value) const {
    for (const auto& [name, number] : entries)
        if (number == value) return name;
    return "";
}

std::optional<std::int64_t> EnumTable::ValueOf(std::string_view name) const {
    for (const auto& [entry, number] : entries)
        if (entry == name) return number;
    return std::nullopt;
}

}  // namespace engine
