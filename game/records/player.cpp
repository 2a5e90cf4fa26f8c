/*
 * Holds the player's purchases, save dates and buildings, and names the fields under which they
 * are stored. Dates are kept as local time in text, and SecondsSinceSaved turns them back into
 * time gone by. Lookups of buildings read only unlockedMapObjects, so TryTransferringData has to
 * run after loading and before the first of them.
 */
#include "game/records/player.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "game/records/scenes.h"

namespace game {

namespace {
engine::AppStatic<std::optional<Player>> current;
}

std::optional<Player>& Player::Current() {
    return *current;
}

void Player::TryTransferringData() {
    for (const UnlockedRooms& room : unlockedRooms)
        unlockedMapObjects.push_back({room.roomEnum, room.isBuilt, room.buildTimeLeft});
    // Emptying the old list keeps a second call from adding the same houses again.
    unlockedRooms.clear();
}

// --- items -----------------------------------------------------------------------------------------------------------

void Player::AddPurchasedItem(const std::string& itemName) {
    // A name already in the list is skipped, and the rest stay in the order in which they were
    // added.
    if (std::ranges::find(purchasedItems, itemName) == purchasedItems.end()) purchasedItems.push_back(itemName);
}

// --- dates -----------------------------------------------------------------------------------------------------------

std::string Player::*Player::SaveDateOf(Scenes scene) {
    // The result is a pointer to a member, not to a string, so the const getter and the setter can
    // share this one table.
    switch (scene) {
        case Scenes::DogRoom:
            return &Player::lastDogsSaveDate;
        case Scenes::CatRoom:
            return &Player::lastCatsSaveDate;
        case Scenes::BunnyRoom:
            return &Player::lastBunniesSaveDate;
        case Scenes::Sanctuary:
            return &Player::lastSanctuarySaveDate;
        default:
            return nullptr;
    }
}

const std::string& Player::GetSaveDateByScene(Scenes scene) const {
    // The function returns a reference, so the empty text has to outlive the call.
    static const std::string none;
    const auto date = SaveDateOf(scene);
    return date ? this->*date : none;
}

void Player::SetSaveDate(Scenes scene) {
    // A scene without a date is passed over silently.
    if (const auto date = SaveDateOf(scene)) this->*date = ToSavedText(engine::Time::Local());
}

std::string ToSavedText(const engine::DateTime& date) {
    char text[40];
    // Fixed widths with leading zeros give 19 characters for a four-digit year, and fractions of a
    // second are cut off: 9.8 is written as 09.
    std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", date.date.month, date.date.day, date.date.year,
                  date.hour, date.minute, static_cast<int>(date.second));
    return text;
}

std::optional<engine::DateTime> FromSavedText(std::string_view text) {
    engine::DateTime saved;
    int seconds = 0;
    // sscanf needs text that ends in a zero, which a string_view does not promise, hence the copy.
    const int read = std::sscanf(std::string(text).c_str(), "%d/%d/%d %d:%d:%d", &saved.date.month, &saved.date.day,
                                 &saved.date.year, &saved.hour, &saved.minute, &seconds);
    // Empty text yields no numbers at all, and text that breaks off yields fewer than six.
    if (read != 6 || !saved.date.IsValid()) return std::nullopt;
    saved.second = seconds;
    return saved;
}

int SecondsSinceSaved(std::string_view date) {
    const std::optional<engine::DateTime> saved = FromSavedText(date);
    if (!saved) return 0;
    constexpr double kLongest = 2e9;
    // The lower bound turns a saved date in the future, as after the clock was set back, into 0.
    // The upper one, some 63 years, still fits an int, so the cast cannot overflow.
    return static_cast<int>(std::clamp(engine::Time::Local().SecondsSince(*saved), 0.0, kLongest));
}

// --- houses and rides ------------------------------------------------------------------------------------------------

const Player::UnlockedMapObjects* Player::Find(MapObjectEnum object) const {
    // The first entry for the object wins. The pointer leads into the vector and is good only
    // until an entry is added or the list is cleared.
    auto found = std::ranges::find(unlockedMapObjects, object, &UnlockedMapObjects::mapObjectEnum);
    return found == unlockedMapObjects.end() ? nullptr : &*found;
}

Player::UnlockedMapObjects* Player::Find(MapObjectEnum object) {
    // as_const picks the const overload; without it this function would call itself without end.
    return const_cast<UnlockedMapObjects*>(std::as_const(*this).Find(object));
}

void Player::UnlockObject(MapObjectEnum object, float buildTime) {
    // Unlocking an object again changes nothing, not even its build time.
    if (!WasMapObjectUnlocked(object)) unlockedMapObjects.push_back({object, false, buildTime});
}

void Player::SetBuildTime(MapObjectEnum object, float seconds) {
    // An object that was not unlocked is ignored, not added.
    if (UnlockedMapObjects* entry = Find(object)) entry->buildTimeLeft = seconds;
}

void Player::SetMapObjectToBuilt(MapObjectEnum object) {
    // buildTimeLeft stays as it is, so ask isBuilt, not the time, whether building is over.
    if (UnlockedMapObjects* entry = Find(object)) entry->isBuilt = true;
}

float Player::GetBuildTime(MapObjectEnum object) const {
    const UnlockedMapObjects* entry = Find(object);
    return entry ? entry->buildTimeLeft : 0;
}

bool Player::IsMapObjectBuilt(MapObjectEnum object) const {
    // Looks at the entries beyond the first match too: if an object is listed twice, first unbuilt
    // and then built, this gives true, while GetBuildTime reads the first entry.
    return std::ranges::any_of(unlockedMapObjects, [object](const UnlockedMapObjects& entry) {
        return entry.mapObjectEnum == object && entry.isBuilt;
    });
}

// --- the record ------------------------------------------------------------------------------------------------------

void Player::UnlockedMapObjects::Fields(engine::FieldList& f) {
    f("mapObjectEnum", mapObjectEnum);
    f("isBuilt", isBuilt);
    f("buildTimeLeft", buildTimeLeft);
}

void Player::UnlockedRooms::Fields(engine::FieldList& f) {
    f("roomEnum", roomEnum);
    f("isBuilt", isBuilt);
    f("buildTimeLeft", buildTimeLeft);
}

void Player::Fields(engine::FieldList& f) {
    f("money", money);
    f("lastDogsSaveDate", lastDogsSaveDate);
    f("lastCatsSaveDate", lastCatsSaveDate);
    f("lastBunniesSaveDate", lastBunniesSaveDate);
    f("lastSanctuarySaveDate", lastSanctuarySaveDate);
    f("purchasedItems", purchasedItems);
    // Still named here so that the houses of older saves are read at all, for TryTransferringData
    // to move.
    f("unlockedRooms", unlockedRooms);
    f("unlockedMapObjects", unlockedMapObjects);
    f("newPlayer", newPlayer);
}

}  // namespace game
