#pragma once
// Owns the garden's record, and is the only way to it. Stands in every scene that asks which companions have hatched.

#include <string>

#include "game/companions/sanctuarydata.h"
#include "game/shell/monosingleton.h"

namespace game {

class SanctuaryDataController : public MonoSingleton<SanctuaryDataController> {
public:
    const SanctuaryData& GetSanctuaryData() const { return sanctuaryData; }

    // --- planting spots: an entry is made with the first question ----------------------------------------------------
    PlantingSpotData& GetPlantingSpotInfo(int spot);
    void Planted(int spot, PlantEnum plant, float growTime);
    void UpdatePlantingSequence(int spot, PlantingSequence step);
    void UpdateGrowingTime(int spot, float seconds);
    void Harvested(int spot, const SeedPurchasableInfoSO& seed);  // one more vegetable, and the spot is empty

    // --- baskets -----------------------------------------------------------------------------------------------------
    BasketData& GetUnlockedBasketInfo(int basket);
    void Incubated(int basket, const RecipeInfoSO& recipe);
    void UpdateIncubateTime(int basket, float seconds);
    void HatchedEgg(int basket);  // one more companion, and the basket is empty

    bool IsCompanionUnlocked(CompanionBreed breed) const;  // exactly this tier has hatched

    // --- vegetables --------------------------------------------------------------------------------------------------
    void AddRemovePlants(PlantEnum plant, int amount);
    int GetPlantsAmount(PlantEnum plant) const;

    // --- for testers -------------------------------------------------------------------------------------------------
    void UnlockAllCompanions();
    void AddFruitsCheat();

    void Created() override;

private:
    ResourceData& GetResource(PlantEnum plant);
    void AddCompanion(CompanionBreed breed);

    SanctuaryData sanctuaryData;
};

}  // namespace game
