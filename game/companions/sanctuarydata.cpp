/*
 * Lists the fields of the garden's record and of its seed and recipe assets for the engine's field
 * visitor, with SanctuaryData holding the four lists of smaller entries. Each type names its own
 * fields, and the asset types let their base add its fields first.
 */
#include "game/companions/sanctuarydata.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"

namespace game {

// Cuts exactly one character off the end, so every breed name must end in a tier of one character;
// a longer tier would leave a remnant in the kind.
std::string KindOf(CompanionBreed breed) {
    const std::string name = engine::ToString(breed);
    return name.substr(0, name.size() - 1);
}

void ResourceData::Fields(engine::FieldList& f) {
    f("plantName", plantName);
    f("plantsAmount", plantsAmount);
}

void PlantingSpotData::Fields(engine::FieldList& f) {
    f("id", id);
    f("seedName", seedName);
    f("lastPlantingSequence", lastPlantingSequence);
    f("timeLeft", timeLeft);
}

void BasketData::Fields(engine::FieldList& f) {
    f("id", id);
    f("companion", companion);
    f("timeLeft", timeLeft);
}

void CompanionData::Fields(engine::FieldList& f) {
    f("breed", breed);
}

void SanctuaryData::Fields(engine::FieldList& f) {
    f("resourcesData", resourcesData);
    f("plantingSpotsData", plantingSpotsData);
    f("basketsData", basketsData);
    f("companionsData", companionsData);
}

void RecipeInfoSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("ResourcesNeeded", ResourcesNeeded);
    f("IncubateTime", IncubateTime);
    f("PaintColor", PaintColor);
    f("Breed", Breed);
}

void SeedPurchasableInfoSO::Fields(engine::FieldList& f) {
    PurchasableInfoSO::Fields(f);
    f("IsLockedByAd", IsLockedByAd);
    f("PlantName", PlantName);
}

}  // namespace game
