/*
 * Decides when the game's state is saved and under which keys its records lie. Other components
 * add themselves to a step through OnSave; SaveAllData raises the steps in the order of SaveStep
 * and then commits. That happens at intervals from Update, and at once when the app pauses or
 * quits. Records keyed by scene take the name of the active scene, so they must be loaded and
 * saved while their own scene is active.
 */
#include "game/shell/datahandler.h"

#include <array>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "game/records/holidaypassdata.h"
#include "game/records/petdata.h"
#include "game/records/player.h"
#include "game/records/roomrecords.h"
#include "game/records/savedkeys.h"
#include "game/shell/gamemanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/timeaway.h"
#include "services/debug/gamesnapshotcontroller.h"

namespace game {

namespace {

constexpr const char* kPlayerKey = "player_data";
// Relies on Sanctuary being the last value of SaveStep; a step placed after it would fall outside
// the array.
constexpr std::size_t kSteps = static_cast<std::size_t>(SaveStep::Sanctuary) + 1;
engine::AppStatic<std::array<engine::Event<>, kSteps>> saving;

std::string PetKey(Breed breed) {
    return engine::ToString(breed) + "_Data";
}
std::string SceneKey(const std::string& rest) {
    return DataHandler::FormShelfItemPrefix() + rest;
}

}  // namespace

engine::Event<>& DataHandler::OnSave(SaveStep step) {
    return (*saving)[static_cast<std::size_t>(step)];
}

void DataHandler::Save(SaveStep step) {
    OnSave(step).Raise();
}

void DataHandler::SaveAllData() {
    TimeAway::HandOver();
    for (engine::Event<>& step : *saving) step.Raise();
    // Committing comes last, so that it takes in what the steps have just saved.
    DataManager::Commit();
}

void DataHandler::SaveSoon() {
    // Fills the timer instead of saving, so the next Update saves and many calls within a frame
    // cost one save. Without an instance the request is dropped.
    if (DataHandler* handler = Instance()) handler->timeSinceSave = SAVING_FREQUENCY;
}

void DataHandler::Created() {
    MonoSingleton::Created();
    // A second handler stops here, so it is not kept between scenes and does not subscribe again.
    if (!IsInstance()) return;
    object().Persist();
    const auto readStats = [this] {
        savedStats = DataManager::LoadData<SavedStats>("Saved_Stats").value_or(SavedStats());
        savedStats.InitializeStats();
    };
    readStats();
    // The stats in memory are read again when the stored data is replaced; otherwise the next save
    // would write the old ones over the new.
    services::GameSnapshotController::OnDataReplaced().Add(this, [readStats] {
        ScenesManagement::The().ReloadCurrentScene();
        readStats();
    });
    OnSave(SaveStep::Stats).Add(this, [this] {
        savedStats.ReadDictionaryToKeyValue();
        DataManager::SaveData("Saved_Stats", savedStats);
    });
}

// Behind the start screen nothing changes, and who is killed there gets the time since the save before it.
void DataHandler::Update() {
    // The start screen only stops the counting. A save asked for through SaveSoon still goes ahead
    // behind it.
    if (!StartScreenController::IsStartScreenActive()) timeSinceSave += engine::Time::Delta();
    if (timeSinceSave < SAVING_FREQUENCY) return;
    SaveAllData();
    timeSinceSave = 0;
}

void DataHandler::AppPaused(bool paused) {
    GameManager::PlaceAllObjects();
    if (!paused) return TimeAway::End(*this);
    TimeAway::Begin(*this);
    // Saves at once, because the system may end a paused app without another call.
    SaveAllData();
}

void DataHandler::AppQuit() {
    for (Scenes room : kRooms) SavedStats::SetStat(saved::kTrashAfterQuit + engine::ToString(room), 0);
    // Listeners run before the save, so what they change on leaving can still be written.
    ScenesManagement::OnLeavingScene().Raise();
    SaveAllData();
}

// --- records by their keys -------------------------------------------------------------------------------------------

std::string DataHandler::FormShelfItemPrefix() {
    // In a scene named Kitchen the trash lies under "Kitchen_trash_data" and a shelf item named
    // Cup under "Kitchen_Cup".
    return ScenesManagement::GetActiveSceneName() + "_";
}

std::optional<PetData> DataHandler::LoadPetData(Breed breed) {
    // A breed without a record gives an empty optional, not a default pet, so the caller can tell
    // the two apart.
    return DataManager::LoadData<PetData>(PetKey(breed));
}

void DataHandler::SavePetData(Breed breed, const PetData& record) {
    DataManager::SaveData(PetKey(breed), record);
}

Player DataHandler::LoadPlayerData() {
    return DataManager::LoadData<Player>(kPlayerKey).value_or(Player());
}

void DataHandler::SavePlayerData(const Player& record) {
    DataManager::SaveData(kPlayerKey, record);
}

TrashDataManager DataHandler::LoadTrashData() {
    return DataManager::LoadData<TrashDataManager>(SceneKey("trash_data")).value_or(TrashDataManager());
}

void DataHandler::SaveTrashData(const TrashDataManager& record) {
    // Outside the rooms the call does nothing, so no trash record is made under another scene's
    // name.
    if (ScenesManagement::IsActiveScene(kRooms)) DataManager::SaveData(SceneKey("trash_data"), record);
}

ChocEggData DataHandler::LoadChocEggData() {
    return DataManager::LoadData<ChocEggData>(SceneKey("choc_egg_data")).value_or(ChocEggData());
}

void DataHandler::SaveChocEggData(const ChocEggData& record) {
    DataManager::SaveData(SceneKey("choc_egg_data"), record);
}

HolidayPassData DataHandler::LoadHolidayPassCardsData(HolidayType type) {
    return DataManager::LoadData<HolidayPassData>(engine::ToString(type) + "_cards_data").value_or(HolidayPassData());
}

void DataHandler::SaveHolidayPassCardsData(HolidayType type, const HolidayPassData& record) {
    // This key holds the holiday and not the scene, so all rooms and the map share one record.
    if (ScenesManagement::IsActiveScene(kRoomsAndMap))
        DataManager::SaveData(engine::ToString(type) + "_cards_data", record);
}

std::optional<MapItem> DataHandler::LoadMapItemData(const std::string& itemName) {
    return DataManager::LoadData<MapItem>(SceneKey(itemName + "_data"));
}

void DataHandler::SaveMapItemData(const MapItem& record) {
    // Loading must use the same name as the record carries. The ending keeps a map item apart from
    // a shelf item of the same name in the same scene.
    DataManager::SaveData(SceneKey(record.name + "_data"), record);
}

std::optional<ShelfItem> DataHandler::LoadShelfData(const std::string& itemName) {
    return DataManager::LoadData<ShelfItem>(SceneKey(itemName));
}

void DataHandler::SaveShelfData(const ShelfItem& record) {
    DataManager::SaveData(SceneKey(record.name), record);
}

}  // namespace game
