/*
 * Keeps the garden's record in memory, loads it once on creation and writes it whenever the save
 * step for the garden runs. Planting spots, baskets, vegetables and companions are lists searched
 * by key, and the lookups that return a reference add an empty entry when the key is new. Changes
 * are made in memory first; harvesting, starting an incubation and hatching also ask for a save
 * soon.
 */
#include "game/companions/sanctuarydatacontroller.h"

#include <algorithm>

#include "game/shell/datahandler.h"

namespace game {

namespace {

constexpr const char* kKey = "sanctuary_data";

// The entry of a key; a new one at the end if there is none.
template <class Entry, class Key>
Entry& EntryOf(std::vector<Entry>& entries, Key Entry::*key, Key value) {
    // The reference points into the vector, so it holds only until another entry is added to the
    // same list. Don't keep it across a lookup that may append.
    const auto found = std::ranges::find(entries, value, key);
    if (found != entries.end()) return *found;
    Entry& entry = entries.emplace_back();
    entry.*key = value;
    return entry;
}

// A damaged record may hold two entries of one key: the first one counts.
template <class Entry, class Key>
void DropRepeated(std::vector<Entry>& entries, Key Entry::*key) {
    // Keeps the order of first appearance: ids 3, 5, 3 become 3, 5 with the data of the first 3.
    // EntryOf would never reach the later one anyway.
    std::vector<Entry> kept;
    for (const Entry& entry : entries)
        if (std::ranges::find(kept, entry.*key, key) == kept.end()) kept.push_back(entry);
    entries = std::move(kept);
}

}  // namespace

void SanctuaryDataController::Created() {
    MonoSingleton::Created();
    // A surplus copy must neither load nor register for saving, or its own record would be written
    // under the same key.
    if (!IsInstance()) return;
    // With no record to load, the garden starts with four empty lists.
    sanctuaryData = DataManager::LoadData<SanctuaryData>(kKey).value_or(SanctuaryData());
    DropRepeated(sanctuaryData.resourcesData, &ResourceData::plantName);
    DropRepeated(sanctuaryData.plantingSpotsData, &PlantingSpotData::id);
    DropRepeated(sanctuaryData.basketsData, &BasketData::id);
    DropRepeated(sanctuaryData.companionsData, &CompanionData::breed);
    DataHandler::OnSave(SaveStep::Sanctuary).Add(this, [this] { DataManager::SaveData(kKey, sanctuaryData); });
}

PlantingSpotData& SanctuaryDataController::GetPlantingSpotInfo(int spot) {
    return EntryOf(sanctuaryData.plantingSpotsData, &PlantingSpotData::id, spot);
}

// Sets the seed and its remaining seconds but not the step, which UpdatePlantingSequence records
// separately.
void SanctuaryDataController::Planted(int spot, PlantEnum plant, float growTime) {
    PlantingSpotData& data = GetPlantingSpotInfo(spot);
    data.seedName = plant;
    data.timeLeft = growTime;
}

void SanctuaryDataController::UpdatePlantingSequence(int spot, PlantingSequence step) {
    GetPlantingSpotInfo(spot).lastPlantingSequence = step;
}

void SanctuaryDataController::UpdateGrowingTime(int spot, float seconds) {
    GetPlantingSpotInfo(spot).timeLeft = seconds;
}

void SanctuaryDataController::Harvested(int spot, const SeedPurchasableInfoSO& seed) {
    AddRemovePlants(seed.PlantName, 1);
    // Replaces the whole entry, so seed, step and time return to their defaults, while the id
    // stays for the next lookup.
    GetPlantingSpotInfo(spot) = {.id = spot};
    DataHandler::SaveSoon();
}

BasketData& SanctuaryDataController::GetUnlockedBasketInfo(int basket) {
    return EntryOf(sanctuaryData.basketsData, &BasketData::id, basket);
}

void SanctuaryDataController::Incubated(int basket, const RecipeInfoSO& recipe) {
    BasketData& data = GetUnlockedBasketInfo(basket);
    data.companion = recipe.Breed;
    data.timeLeft = static_cast<float>(recipe.IncubateTime);
    DataHandler::SaveSoon();
}

void SanctuaryDataController::UpdateIncubateTime(int basket, float seconds) {
    GetUnlockedBasketInfo(basket).timeLeft = seconds;
}

// The breed is read before the basket is cleared. The reference survives AddCompanion because that
// appends to companionsData, a different list from the basket's.
void SanctuaryDataController::HatchedEgg(int basket) {
    BasketData& data = GetUnlockedBasketInfo(basket);
    AddCompanion(data.companion);
    data = {.id = basket};
    DataHandler::SaveSoon();
}

// A breed that has already hatched finds its entry, so a second egg of it adds nothing.
void SanctuaryDataController::AddCompanion(CompanionBreed breed) {
    EntryOf(sanctuaryData.companionsData, &CompanionData::breed, breed);
}

bool SanctuaryDataController::IsCompanionUnlocked(CompanionBreed breed) const {
    return std::ranges::find(sanctuaryData.companionsData, breed, &CompanionData::breed) !=
           sanctuaryData.companionsData.end();
}

ResourceData& SanctuaryDataController::GetResource(PlantEnum plant) {
    return EntryOf(sanctuaryData.resourcesData, &ResourceData::plantName, plant);
}

// A negative amount takes plants away. The sum has no lower limit here, so callers check
// GetPlantsAmount before they spend.
void SanctuaryDataController::AddRemovePlants(PlantEnum plant, int amount) {
    GetResource(plant).plantsAmount += amount;
}

// Searches without EntryOf, so asking about a plant never collected gives 0 and leaves the record
// unchanged.
int SanctuaryDataController::GetPlantsAmount(PlantEnum plant) const {
    const auto found = std::ranges::find(sanctuaryData.resourcesData, plant, &ResourceData::plantName);
    return found == sanctuaryData.resourcesData.end() ? 0 : found->plantsAmount;
}

void SanctuaryDataController::UnlockAllCompanions() {
    for (int breed = 0; breed < engine::Count<CompanionBreed>(); ++breed)
        AddCompanion(static_cast<CompanionBreed>(breed));
}

void SanctuaryDataController::AddFruitsCheat() {
    for (int plant = 0; plant < engine::Count<PlantEnum>(); ++plant) AddRemovePlants(static_cast<PlantEnum>(plant), 10);
}

}  // namespace game
