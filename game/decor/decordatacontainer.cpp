/*
 * Finds the authored records of things that can be redecorated and answers questions about one:
 * what it offers for a theme, whether progress in building still locks it, and whether a theme is
 * marked as new. The marks are kept in SavedStats and not in the record, which is why const
 * methods can set them.
 */
#include "game/decor/decordatacontainer.h"

#include <algorithm>
#include <filesystem>

#include "engine/data/files.h"
#include "engine/render/sprite.h"
#include "game/records/savedstats.h"
#include "game/wallet/playercontroller.h"

namespace game {

// Goes through the folder anew with each call and leaves out files that do not load as such a
// record.
std::vector<const DecorDataContainerSO*> DecorDataContainerSO::All() {
    std::vector<const DecorDataContainerSO*> all;
    for (const auto& file : std::filesystem::directory_iterator(engine::ShippedFolder() / "data/decor"))
        if (const auto item = engine::Assets::Load<DecorDataContainerSO>("decor/" + file.path().stem().string()))
            all.push_back(item.Get());
    std::ranges::sort(all, {}, &DecorDataContainerSO::Id);  // the same on every disk
    return all;
}

std::string DecorDataContainerSO::Id() const {
    // "decor/sofa" gives "sofa". Without a slash rfind returns npos, which plus 1 wraps to 0, so
    // the whole name is kept.
    return name.substr(name.rfind('/') + 1);
}

const ItemThemeChangeData& DecorDataContainerSO::GetItemThemeChangeData(Theme theme) const {
    // Static, so that the reference returned for a theme that is not offered stays valid. Its
    // price of 0 and LockType::None do not mean that the theme is free.
    static const ItemThemeChangeData none;
    const auto found = std::ranges::find(items, theme, &ItemThemeChangeData::theme);
    return found == items.end() ? none : *found;
}

bool DecorDataContainerSO::IsLockedByBuilding() const {
    // The map object counts only when needsToBeBuilt is set; otherwise its value has no effect.
    return needsToBeBuilt && !PlayerController::IsMapObjectBuilt(buildableMapObject);
}

bool DecorDataContainerSO::IsLockedByRoomProgress() const {
    return !PlayerController::IsRoomBuilt(room);
}

std::string DecorDataContainerSO::GetNotificationKey(Theme theme) const {
    // Saved marks are found by this text, so another file name or theme name loses them.
    return Id() + engine::ToString(theme) + "_has_notification";
}

bool DecorDataContainerSO::HasNotification(Theme theme) const {
    // Only 1 counts as marked; RemoveNotification writes 0 and does not delete the key.
    return SavedStats::GetStat(GetNotificationKey(theme)) == 1;
}
void DecorDataContainerSO::AddNotification(Theme theme) const {
    SavedStats::SetStat(GetNotificationKey(theme), 1);
}
void DecorDataContainerSO::RemoveNotification(Theme theme) const {
    SavedStats::SetStat(GetNotificationKey(theme), 0);
}

bool DecorDataContainerSO::AnyThemeHasNotification() const {
    return std::ranges::any_of(items, [this](const ItemThemeChangeData& item) { return HasNotification(item.theme); });
}

void ItemThemeChangeData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("lockType", lockType);
    f("price", price);
    f("buttonImage", buttonImage);
}

void DecorDataContainerSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("room", room);
    f("marketPrice", marketPrice);
    f("correspondingGiftName", correspondingGiftName);
    f("needsToBeBuilt", needsToBeBuilt);
    f("buildableMapObject", buildableMapObject);
    f("items", items);
}

}  // namespace game
