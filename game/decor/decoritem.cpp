#include "game/decor/decoritem.h"

#include "engine/core/fields.h"
#include "game/decor/decoratable.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/giftitem.h"

namespace game {

const DecorDataContainerSO& DecorItem::ItemData() const {
    return *itemData;
}
void DecorItem::Started() {
    LoadSelectedTheme();
}

void DecorItem::LoadSelectedTheme() {
    const Theme saved = DecorDataHandler::Instance()->GetSelectedTheme(itemData->Id());
    if (saved != currentTheme) ChangeTheme(saved, false);
}

void DecorItem::ChangeTheme(Theme theme, bool useSelectionEffect, bool canBounce) {
    for (const auto& part : decoratables) part->ChangeItemTheme(theme, useSelectionEffect, canBounce);
    OnThemeChanged(theme);
    currentTheme = theme;
}

void DecorItem::ChangeThemeAndSaveData(Theme theme, bool useSelectionEffect, bool canBounce) {
    if (theme == currentTheme || ItemLockedByProgress()) return;
    ChangeTheme(theme, useSelectionEffect, canBounce);
    DecorDataHandler::Instance()->UpdateDecoratableData(*itemData, theme);
}

bool DecorItem::ItemLockedByProgress() const {
    return correspondingGiftBox && !correspondingGiftBox->WasUnboxed();
}

bool DecorItem::ItemThemeUnlocked(Theme theme) const {
    return DecorDataHandler::Instance()->IsThemeUnlocked(itemData->Id(), theme);
}

bool DecorItem::TryToClick() {
    return false;
}

void DecorItem::OnDeselectItem() {
    for (const auto& part : decoratables) part->OnDeselect();
    LoadSelectedTheme();
}

void DecorItem::Fields(engine::FieldList& f) {
    f("itemData", itemData);
    f("correspondingGiftBox", correspondingGiftBox);
    f("decoratables", decoratables);
}

}  // namespace game
