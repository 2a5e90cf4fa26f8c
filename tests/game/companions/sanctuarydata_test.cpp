// What the garden remembers.

#include <gtest/gtest.h>

#include "engine/data/files.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/records/datamanager.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

SanctuaryDataController& Record() {
    return *SanctuaryDataController::Instance();
}
engine::Ref<SeedPurchasableInfoSO> Seed(const char* plant) {
    return engine::Assets::Load<SeedPurchasableInfoSO>(std::string("garden/seeds/") + plant);
}
engine::Ref<RecipeInfoSO> Recipe(const char* companion) {
    return engine::Assets::Load<RecipeInfoSO>(std::string("garden/recipes/") + companion);
}

}  // namespace

TEST(GardenRecord, KeepsVegetablesPlantsEggsAndCompanions) {
    Game game("Sanctuary");
    Record().Planted(2, PlantEnum::Corn, 180);
    Record().Harvested(2, *Seed("Corn"));
    Record().Planted(2, PlantEnum::Corn, 180);
    Record().Harvested(2, *Seed("Corn"));
    Record().Planted(3, PlantEnum::Onion, 500);
    Record().UpdatePlantingSequence(3, PlantingSequence::Growing1);
    Record().AddRemovePlants(PlantEnum::Radish, 5);
    Record().AddRemovePlants(PlantEnum::Radish, -3);
    for (const char* frog : {"Frog1", "Frog2", "Frog2"}) {
        Record().Incubated(1, *Recipe(frog));
        Record().HatchedEgg(1);
    }
    Record().Incubated(2, *Recipe("Seal3"));

    game.Restart();
    EXPECT_EQ(Record().GetPlantsAmount(PlantEnum::Corn), 2);
    EXPECT_EQ(Record().GetPlantsAmount(PlantEnum::Radish), 2);
    EXPECT_EQ(Record().GetPlantsAmount(PlantEnum::Peas), 0);
    EXPECT_EQ(Record().GetPlantingSpotInfo(2).seedName, PlantEnum::None);
    EXPECT_EQ(Record().GetPlantingSpotInfo(3).seedName, PlantEnum::Onion);
    EXPECT_EQ(Record().GetUnlockedBasketInfo(1).companion, CompanionBreed::None);
    EXPECT_EQ(Record().GetUnlockedBasketInfo(2).companion, CompanionBreed::Seal3);
    EXPECT_TRUE(Record().IsCompanionUnlocked(CompanionBreed::Frog2));
    EXPECT_FALSE(Record().IsCompanionUnlocked(CompanionBreed::Frog3)) << "each tier hatches by itself";
    EXPECT_EQ(Record().GetSanctuaryData().companionsData.size(), 2u);
}

TEST(GardenRecord, OutlivesDamage) {
    Game game;
    engine::WriteFile(engine::PrivateFolder() / "Data/SanctuaryData/sanctuary_data.data", DataManager::Wrap(R"({
        "resourcesData": [{"plantName": 1, "plantsAmount": 4}, {"plantName": 1, "plantsAmount": 9}],
        "plantingSpotsData": [{"id": 1, "seedName": 99, "lastPlantingSequence": 6, "timeLeft": 5.0}, {"id": 1}],
        "basketsData": null,
        "companionsData": [{"breed": 4}, {"breed": 77}]})"));
    engine::World::LoadScene("Sanctuary");
    game.Run(2s);
    EXPECT_EQ(Record().GetPlantsAmount(PlantEnum::Radish), 4) << "the first entry of a vegetable counts";
    EXPECT_TRUE(Record().IsCompanionUnlocked(CompanionBreed::Butterfly1));
    EXPECT_EQ(Record().GetSanctuaryData().plantingSpotsData.front().id, 1);
}
