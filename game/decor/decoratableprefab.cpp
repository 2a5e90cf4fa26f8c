/*
 * Puts a new instance of the theme's prefab where the current object stands. Created notes the
 * parent and local position of the authored object, ChangeTheme swaps the object, and Show
 * collects the sprite renderers that SetColor tints.
 */
#include "game/decor/decoratableprefab.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/data/prefab.h"
#include "engine/render/spriterenderer.h"

namespace game {

void DecoratablePrefab::Created() {
    // The place is read once, from an authored item that has to be set, because ChangeTheme still
    // needs it after that item is destroyed.
    parent = currentItem->Parent();
    localPosition = currentItem->LocalPosition();
    Show(*currentItem);
}

void DecoratablePrefab::Show(engine::GameObject& item) {
    currentItem = &item;
    // The former renderers belong to the object that was replaced, so the list is built anew with
    // each swap.
    renderers.clear();
    for (auto* renderer : item.GetAllInChildren<engine::SpriteRenderer>(true)) renderers.emplace_back(renderer);
}

bool DecoratablePrefab::HasThemeSetup(Theme theme) const {
    return std::ranges::find(prefabs, theme, &DecoratablePrefabData::theme) != prefabs.end();
}

void DecoratablePrefab::ChangeTheme(Theme theme) {
    for (const DecoratablePrefabData& data : prefabs) {
        if (data.theme != theme) continue;
        if (currentItem) currentItem->Destroy();
        engine::GameObject& item = data.prefab->Instantiate(parent.Get());
        item.SetLocalPosition(localPosition);
        Show(item);
    }
}

void DecoratablePrefab::SetColor(engine::Color color) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->color = color;
}

void DecoratablePrefab::DecoratablePrefabData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("prefab", prefab);
}

void DecoratablePrefab::Fields(engine::FieldList& f) {
    Decoratable::Fields(f);
    f("currentItem", currentItem);
    f("prefabs", prefabs);
}

}  // namespace game
