#pragma once
// Decides when the game's records are written, and knows their keys. Lives for the whole process.
//
// Everything is saved at every scene change, at the pause button, when the app goes to the background or ends, every 20
// s of play, and soon after what a player would miss most: coins, presents, purchases. All records of one save become
// valid together, so an action that pays and gives does both in one frame. Writing costs no frame: a thread does it.
// Who has something to save joins the save points:
//
//   DataHandler::OnSave(SaveStep::Trash).Add(this, [this] { DataHandler::SaveTrashData(litter); });
//
// Steps run in the order of SaveStep; one that fails is logged and the others go on.

#include <optional>
#include <string>

#include "engine/core/event.h"
#include "game/records/datamanager.h"
#include "game/records/holidaytype.h"
#include "game/records/identities.h"
#include "game/records/savedstats.h"
#include "game/shell/monosingleton.h"

namespace game {

class ChocEggData;
class Player;
class TrashDataManager;
struct HolidayPassData;
struct MapItem;
struct PetData;
struct ShelfItem;

// Pets that are not in their room (the sanctuary's) come before the pets of the room.
enum class SaveStep {
    PetsElsewhere,
    Pets,
    Player,
    Shelf,
    GiftBoxes,
    Stats,
    Trash,
    Decor,
    HolidayCards,
    Confetti,
    ChocEggs,
    MapItems,
    Sanctuary
};

class DataHandler : public MonoSingleton<DataHandler> {
public:
    static engine::Event<>& OnSave(SaveStep step);
    static void SaveAllData();
    static void SaveSoon();           // in the next frame: after a hatch, a purchase, a birthday, a present
    static void Save(SaveStep step);  // for who reads these records now; they become valid with the next save of all

    // --- records by their keys; a load gives none, or a new record, where nothing was saved --------------------------
    static std::optional<PetData> LoadPetData(Breed breed);
    static void SavePetData(Breed breed, const PetData& record);
    static Player LoadPlayerData();
    static void SavePlayerData(const Player& record);
    static TrashDataManager LoadTrashData();                    // of the active room
    static void SaveTrashData(const TrashDataManager& record);  // only rooms keep litter
    static ChocEggData LoadChocEggData();
    static void SaveChocEggData(const ChocEggData& record);
    static HolidayPassData LoadHolidayPassCardsData(HolidayType type);
    static void SaveHolidayPassCardsData(HolidayType type, const HolidayPassData& record);
    static std::optional<MapItem> LoadMapItemData(const std::string& itemName);
    static void SaveMapItemData(const MapItem& record);
    static std::optional<ShelfItem> LoadShelfData(const std::string& itemName);
    static void SaveShelfData(const ShelfItem& record);

    // Records of one scene begin with its name: "DogRoom_".
    static std::string FormShelfItemPrefix();

    void Created() override;
    void Update() override;
    void AppPaused(bool paused) override;
    void AppQuit() override;

private:
    static constexpr float SAVING_FREQUENCY = 20;  // seconds of play

    float timeSinceSave = 0;
    SavedStats savedStats;
};

}  // namespace game
