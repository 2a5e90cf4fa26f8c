#pragma once
// Everything that the player owns, and when each room was saved last. One record for the whole game, "player_data".

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/time.h"
#include "game/records/buildings.h"

namespace engine {
class FieldList;
}

namespace game {

enum class Scenes : int;

class Player {
public:
    static constexpr const char* kRecord = "Player";

    static std::optional<Player>& Current();  // lives on from scene to scene; none until one has loaded it

    explicit Player(int money = 0) : money(money) {}
    void TryTransferringData();  // takes over the houses of older saves

    // --- coins -------------------------------------------------------------------------------------------------------
    int GetMoney() const { return money; }
    void IncreaseMoneyBy(int coins) { money += coins; }
    void DecreaseMoneyBy(int coins) { money -= coins; }

    // --- items, by name ----------------------------------------------------------------------------------------------
    void AddPurchasedItem(const std::string& itemName);
    const std::vector<std::string>& GetPurchasedItems() const { return purchasedItems; }

    // --- dates of the last saves, as text; empty for a scene without one, or never saved -----------------------------
    const std::string& GetSaveDateByScene(Scenes scene) const;
    void SetSaveDate(Scenes scene);

    // --- houses and rides of the map ---------------------------------------------------------------------------------
    void UnlockObject(MapObjectEnum object, float buildTime);
    bool WasMapObjectUnlocked(MapObjectEnum object) const { return Find(object) != nullptr; }
    void SetBuildTime(MapObjectEnum object, float seconds);
    void SetMapObjectToBuilt(MapObjectEnum object);
    float GetBuildTime(MapObjectEnum object) const;  // seconds left; 0 for what was never bought
    bool IsMapObjectBuilt(MapObjectEnum object) const;

    void SetNewPlayer(bool value) { newPlayer = value; }
    bool IsNewPlayer() const { return newPlayer; }

    void Fields(engine::FieldList& f);

private:
    struct UnlockedMapObjects {
        MapObjectEnum mapObjectEnum = MapObjectEnum::DogsRoom;
        bool isBuilt = false;
        float buildTimeLeft = 0;  // seconds
        void Fields(engine::FieldList& f);
    };
    struct UnlockedRooms {
        MapObjectEnum roomEnum = MapObjectEnum::DogsRoom;
        bool isBuilt = false;
        float buildTimeLeft = 0;
        void Fields(engine::FieldList& f);
    };

    static std::string Player::*SaveDateOf(Scenes scene);  // null for a scene without one
    const UnlockedMapObjects* Find(MapObjectEnum object) const;
    UnlockedMapObjects* Find(MapObjectEnum object);

    int money = 0;
    std::string lastDogsSaveDate, lastCatsSaveDate, lastBunniesSaveDate, lastSanctuarySaveDate;
    std::vector<std::string> purchasedItems;
    std::vector<UnlockedRooms> unlockedRooms;  // of older saves; empty after loading
    std::vector<UnlockedMapObjects> unlockedMapObjects;
    bool newPlayer = true;
};

// Dates as the records hold them: "03/07/2026 18:05:09", month first.
std::string ToSavedText(const engine::DateTime& date);
std::optional<engine::DateTime> FromSavedText(std::string_view text);  // none for an empty or damaged one
// Whole seconds from a saved date until now; 0 for an empty, damaged or future one.
int SecondsSinceSaved(std::string_view date);

}  // namespace game
