/*
 * Joins the parts of one decoratable object with its thing, its gift box and its saved theme.
 * ChangeTheme shows a theme without saving it, ChangeThemeAndSaveData also records it, and
 * LoadSelectedTheme returns to the recorded one when the item is deselected or the mode ends.
 * While the mode lasts, an item locked by progress is shown in its place with the locked effect.
 */
#include "game/decor/decoritem.h"

#include "engine/core/fields.h"
#include "game/decor/decoratable.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoruicontroller.h"
#include "game/decor/giftitem.h"
#include "game/shell/log.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

const DecorDataContainerSO& DecorItem::ItemData() const {
    return *itemData;
}

void DecorItem::Created() {
    // An authored list is taken as it is; the children are searched only when it is empty.
    if (decoratables.empty())
        for (Decoratable* part : object().GetAllInChildren<Decoratable>(true)) decoratables.emplace_back(part);
    if (!dragController && thing) dragController = thing->Get<ObjectDragController>();
}

void DecorItem::Started() {
    // Not done in Created, because parts need their own Created first: DecoratablePrefab notes
    // there the parent and position that its ChangeTheme uses.
    LoadSelectedTheme();
}

// --- themes ----------------------------------------------------------------------------------------------------------

void DecorItem::LoadSelectedTheme() {
    const Theme saved = DecorDataHandler::The().GetSelectedTheme(itemData->Id());
    if (saved != currentTheme) ChangeTheme(saved, false);
}

void DecorItem::ChangeTheme(Theme theme, bool useSelectionEffect, bool canBounce) {
    for (const auto& part : decoratables) part->ChangeItemTheme(theme, useSelectionEffect, canBounce);
    if (auto* themed = thing ? thing->Get<ThemedThing>() : nullptr) themed->SetTheme(theme);
    OnThemeChanged(theme);
    // Set last, so OnThemeChanged still finds the former theme in currentTheme.
    currentTheme = theme;
}

void DecorItem::ChangeThemeAndSaveData(Theme theme, bool useSelectionEffect, bool canBounce) {
    // Compares with the theme that is shown, not with the saved one; if they match, nothing is
    // written.
    if (theme == currentTheme || ItemLockedByProgress()) return;
    ChangeTheme(theme, useSelectionEffect, canBounce);
    DecorDataHandler::The().UpdateDecoratableData(*itemData, theme);
}

bool DecorItem::ItemLockedByProgress() const {
    // Either lock is enough: a building that is not there yet, or a gift box still unopened. An
    // item without a box is held by the first alone.
    return itemData->IsLockedByBuilding() || (correspondingGiftBox && !correspondingGiftBox->WasUnboxed());
}

bool DecorItem::ItemThemeUnlocked(Theme theme) const {
    return DecorDataHandler::The().IsThemeUnlocked(itemData->Id(), theme);
}

// --- the decor mode --------------------------------------------------------------------------------------------------

bool DecorItem::TryToClick() {
    Log::Message(object().name + " clicked!");
    if (ItemLockedByProgress()) {
        Log::Message(object().name + " >>> is locked by progress!");
        return false;
    }
    if (!DecorUIController::The().TryToSelectItem(*this)) return false;
    // The parts start their effect only after the UI has accepted the item, so a refused click
    // leaves them as they were.
    for (const auto& part : decoratables) part->OnSelect();
    return true;
}

void DecorItem::OnDeselectItem() {
    for (const auto& part : decoratables) part->OnDeselect();
    // Takes back a theme that was tried on but not saved.
    LoadSelectedTheme();
}

void DecorItem::OnEnterDecor() {
    if (ItemLockedByProgress()) {
        ShowWrappedThings(true);
        for (const auto& part : decoratables) part->EnableLockedItemEffect();
        if (dragController) dragController->SetShadowActiveState(false);
    }
    // Locked items come here too. The reset goes first, so that the item is then placed where the
    // thing belongs and not where it was dragged.
    if (dragController) dragController->ResetPositionAndScale();
    if (thing) object().SetPosition(thing->Position());
}

void DecorItem::OnExitDecor() {
    // The saved theme returns first; the parts then end the effects that still run.
    LoadSelectedTheme();
    for (const auto& part : decoratables) part->OnExitDecor();
    if (!ItemLockedByProgress()) return;
    ShowWrappedThings(false);
    if (dragController) dragController->SetShadowActiveState(true);
}

// A thing that is still to come is seen in its place, so that the child knows what to wish for.
void DecorItem::ShowWrappedThings(bool shown) {
    for (const auto& gift : GetGiftItems())
        if (gift->GetItem()) gift->GetItem()->SetActive(shown);
}

std::vector<engine::Ref<GiftItem>> DecorItem::GetGiftItems() const {
    if (!correspondingGiftBox) return {};
    // A copy, so adding the box itself does not change its own list: two connected gifts give
    // three entries.
    auto gifts = correspondingGiftBox->GetConnectedGifts();
    gifts.push_back(correspondingGiftBox);
    return gifts;
}

void DecorItem::Fields(engine::FieldList& f) {
    f("itemData", itemData);
    f("thing", thing);
    f("correspondingGiftBox", correspondingGiftBox);
    f("decoratables", decoratables);
    f("dragController", dragController);
}

}  // namespace game
