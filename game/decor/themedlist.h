#pragma once
// What belongs to a theme, for toys that hand out things: the balls of a machine, its bubbles.
//
//   std::vector<ThemedList<engine::Prefab>> bubbles;
//   Random::Any(ItemsOf(bubbles, decorItem->CurrentTheme()));

#include <vector>

#include "engine/core/fields.h"
#include "game/records/theme.h"

namespace game {

template <class T>
struct ThemedList {
    Theme theme = Theme::Default;
    std::vector<engine::Ref<T>> items;
    void Fields(engine::FieldList& f) {
        f("theme", theme);
        f("items", items);
    }
};

// Those of the first list for a theme that has none of its own.
template <class T>
const std::vector<engine::Ref<T>>& ItemsOf(const std::vector<ThemedList<T>>& lists, Theme theme) {
    for (const ThemedList<T>& list : lists)
        if (list.theme == theme) return list.items;
    return lists.at(0).items;
}

}  // namespace game
