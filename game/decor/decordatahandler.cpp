/*
 * Keeps the player's record of decorated objects: for each id the selected theme and the themes
 * owned. DecorDataHandler loads it when it is first needed, changes it in memory through
 * DecoratablesData and writes it at the decor step of saving. It also marks themes given as
 * presents as new, and picks a random object that could still get one.
 */
#include "game/decor/decordatahandler.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxcontroller.h"
#include "game/shell/datahandler.h"

namespace game {

static constexpr const char* kSavedDecor = "unlocked_decoratables";

// The pointer leads into the vector, so it must not be kept across a call of Own, which may add an
// entry and move the others.
const DecoratablesData::DecoratableSaveData* DecoratablesData::GetData(std::string_view id) const {
    auto found = std::ranges::find(decoratablesData, id, &DecoratableSaveData::id);
    return found == decoratablesData.end() ? nullptr : &*found;
}

void DecoratablesData::UpdateDecoratableData(const std::string& id, const std::string& name, Theme theme) {
    // Selecting goes through Own, so a theme selected here is also listed as unlocked.
    Own(id, name, theme).selectedTheme = theme;
}

void DecoratablesData::UpdateUnlockedDecoratableData(const std::string& id, const std::string& name, Theme theme) {
    Own(id, name, theme);
}

// Finds or creates the entry and adds the theme if it is missing. A first call with Cash1 leaves
// Default selected and Cash1 unlocked; the same call again changes nothing. The name is stored
// only when the entry is created.
DecoratablesData::DecoratableSaveData& DecoratablesData::Own(const std::string& id, const std::string& name,
                                                             Theme theme) {
    if (!GetData(id)) decoratablesData.push_back({id, name, Theme::Default, {}});
    // Looked up after push_back, which may have moved the entries. The cast is allowed because the
    // vector is not const in this method.
    auto& data = const_cast<DecoratableSaveData&>(*GetData(id));
    if (!HasThemeUnlocked(id, theme)) data.unlockedThemes.push_back(theme);
    return data;
}

bool DecoratablesData::HasThemeUnlocked(std::string_view id, Theme theme) const {
    const DecoratableSaveData* data = GetData(id);
    return data && std::ranges::find(data->unlockedThemes, theme) != data->unlockedThemes.end();
}

Theme DecoratablesData::GetSelectedTheme(std::string_view id) const {
    const DecoratableSaveData* data = GetData(id);
    return data ? data->selectedTheme : Theme::Default;
}

void DecoratablesData::DecoratableSaveData::Fields(engine::FieldList& f) {
    f("id", id);
    f("name", name);
    f("selectedTheme", selectedTheme);
    f("unlockedThemes", unlockedThemes);
}

void DecoratablesData::Fields(engine::FieldList& f) {
    f("decoratablesData", decoratablesData);
}

namespace {

bool IsUnwrapped(const DecorDataContainerSO& item, const GiftBoxController::GiftsByRoom& opened) {
    // An entry for the item's room is needed even if the item has no gift, because at() is called
    // first.
    const std::vector<std::string>& inItsRoom = opened.at(item.Room());
    return !item.HasCorrespondingGift() || std::ranges::find(inItsRoom, item.correspondingGiftName) != inItsRoom.end();
}

}  // namespace

void DecorDataHandler::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::Decor).Add(this, [this] {
        // Saving through the getter loads a record that nobody has asked for yet, so the old one
        // is written back and not replaced by an empty one.
        DataManager::SaveData(kSavedDecor, GetUnlockedDecoratables());
    });
}

DecoratablesData& DecorDataHandler::GetUnlockedDecoratables() {
    if (!unlockedDecoratables)
        unlockedDecoratables = DataManager::LoadData<DecoratablesData>(kSavedDecor).value_or(DecoratablesData());
    return *unlockedDecoratables;
}

bool DecorDataHandler::IsThemeUnlocked(std::string_view id, Theme theme) {
    // The default theme is granted here and not in the record, where HasThemeUnlocked can say no
    // to it.
    return theme == Theme::Default || GetUnlockedDecoratables().HasThemeUnlocked(id, theme);
}

void DecorDataHandler::UpdateDecoratableData(const DecorDataContainerSO& item, Theme theme) {
    GetUnlockedDecoratables().UpdateDecoratableData(item.Id(), item.name, theme);
}

void DecorDataHandler::UnlockTheme(const DecorDataContainerSO& item, Theme theme) {
    GetUnlockedDecoratables().UpdateUnlockedDecoratableData(item.Id(), item.name, theme);
    item.AddNotification(theme);
    // Raised last, so that listeners find the theme both owned and marked. The selected theme
    // stays as it was.
    OnNotificationStateChanged().Raise();
}

const DecorDataContainerSO* DecorDataHandler::GetRandomLockedDecor() {
    const GiftBoxController::GiftsByRoom opened = GiftBoxController::GetOpenedGiftsDict();
    std::vector<const DecorDataContainerSO*> locked;
    // Cash1 alone decides: an item that has other themes but not this one still counts.
    for (const DecorDataContainerSO* item : DecorDataContainerSO::All())
        if (!item->IsLockedByRoomProgress() && IsUnwrapped(*item, opened) && !item->IsLockedByBuilding() &&
            !IsThemeUnlocked(item->Id(), Theme::Cash1))
            locked.push_back(item);
    return locked.empty() ? nullptr : engine::Random::Any(locked);
}

}  // namespace game
