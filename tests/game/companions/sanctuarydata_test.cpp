// What the garden remembers.

#include <gtest/gtest.h>

#include "engine/data/files.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/records/datamanager.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

// The controller is asked for at each call, so nothing holds on to the old one across a restart.
SanctuaryDataController& Garden() {
    return *SanctuaryDataController::Instance();
}
engine::Ref<SeedPurchasableInfoSO> Seed(const char* plant) {
    return engine::Assets::Load<SeedPurchasableInfoSO>(std::string("garden/seeds/") + plant);
}
engine::Ref<RecipeInfoSO> Recipe(const char* companion) {
    return engine::Assets::Load<RecipeInfoSO>(std::string("garden/recipes/") + companion);
}

}  // namespace

// Fills the garden, restarts and then reads everything back, so the values come from the saved
// record and not from memory.
TEST(GardenRecord, KeepsVegetablesPlantsEggsAndCompanions) {
    Game game("Sanctuary");
    Garden().Planted(2, PlantEnum::Corn, 180);
    // Each harvest adds one corn and frees the spot, so two rounds on spot 2 leave two corns and
    // no seed there.
    Garden().Harvested(2, *Seed("Corn"));
    Garden().Planted(2, PlantEnum::Corn, 180);
    Garden().Harvested(2, *Seed("Corn"));
    Garden().Planted(3, PlantEnum::Onion, 500);
    Garden().UpdatePlantingSequence(3, PlantingSequence::Growing1);
    Garden().AddRemovePlants(PlantEnum::Radish, 5);
    Garden().AddRemovePlants(PlantEnum::Radish, -3);
    // Hatching empties the basket, so basket 1 serves three times. The second Frog2 adds no entry:
    // Frog1 and Frog2 make the two companions counted at the end.
    for (const char* frog : {"Frog1", "Frog2", "Frog2"}) {
        Garden().Incubated(1, *Recipe(frog));
        Garden().HatchedEgg(1);
    }
    // This egg is not hatched, so it must still lie in its basket after the restart and does not
    // count as a companion.
    Garden().Incubated(2, *Recipe("Seal3"));

    game.Restart();
    EXPECT_EQ(Garden().GetPlantsAmount(PlantEnum::Corn), 2);
    EXPECT_EQ(Garden().GetPlantsAmount(PlantEnum::Radish), 2);
    EXPECT_EQ(Garden().GetPlantsAmount(PlantEnum::Peas), 0);
    EXPECT_EQ(Garden().GetPlantingSpotInfo(2).seedName, PlantEnum::None);
    EXPECT_EQ(Garden().GetPlantingSpotInfo(3).seedName, PlantEnum::Onion);
    EXPECT_EQ(Garden().GetUnlockedBasketInfo(1).companion, CompanionBreed::None);
    EXPECT_EQ(Garden().GetUnlockedBasketInfo(2).companion, CompanionBreed::Seal3);
    EXPECT_TRUE(Garden().IsCompanionUnlocked(CompanionBreed::Frog2));
    EXPECT_FALSE(Garden().IsCompanionUnlocked(CompanionBreed::Frog3)) << "each tier hatches by itself";
    EXPECT_EQ(Garden().GetSanctuaryData().companionsData.size(), 2u);
}

TEST(GardenRecord, OutlivesDamage) {
    Game game;
    // The record has a vegetable and a spot listed twice, a seed and a breed with numbers out of
    // range and null in place of a list. It is written before the sanctuary loads, so that the
    // garden reads it on the way in.
    engine::WriteFile(engine::PrivateFolder() / "Data/SanctuaryData/sanctuary_data.data", DataManager::Wrap(R"({
        "resourcesData": [{"plantName": 1, "plantsAmount": 4}, {"plantName": 1, "plantsAmount": 9}],
        "plantingSpotsData": [{"id": 1, "seedName": 99, "lastPlantingSequence": 6, "timeLeft": 5.0}, {"id": 1}],
        "basketsData": null,
        "companionsData": [{"breed": 4}, {"breed": 77}]})"));
    engine::World::LoadScene("Sanctuary");
    game.Run(2s);
    EXPECT_EQ(Garden().GetPlantsAmount(PlantEnum::Radish), 4) << "the first entry of a vegetable counts";
    EXPECT_TRUE(Garden().IsCompanionUnlocked(CompanionBreed::Butterfly1));
    // The spot itself is kept in spite of the seed that nobody knows.
    EXPECT_EQ(Garden().GetSanctuaryData().plantingSpotsData.front().id, 1);
}
