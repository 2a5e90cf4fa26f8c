#pragma once
// What the garden remembers, under "sanctuary_data": vegetables, what grows, what incubates and what has hatched. Also
// its catalogue of seeds and recipes. Numbers of the enumerations are stored, names are parts of skins and animations:
// change neither.

#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "game/records/companionbreed.h"
#include "game/shell/purchasableinfo.h"

namespace game {

ENGINE_ENUM(PlantEnum, None, Radish, Corn, Cauliflower, Peas, Zucchini, Onion, Carrot, Pepper, Mushroom, Artichoke,
            Potato)
ENGINE_ENUM(PlantingSequence, None, Digging, Planting, Burying, Watering, Growing1, Growing2, Growing3, Harvesting)
ENGINE_ENUM(ColorPair, Rainbow, GreenOrange, BluePurple, RedGreen, PurpleWhite, PurpleYellow, GreenGreen, PinkGreen,
            PurpleCyan, GreenYellow, BlueOrange, PurpleBlue, GreenWhite, BluePink, PinkWhite, YellowWhite, GreenPurple,
            CyanYellow, BrownBrown, OrangeOrange, GreenCyan, GreenRed, PurpleOrange)

// The name without the tier: "Frog".
std::string KindOf(CompanionBreed breed);

struct ResourceData {
    PlantEnum plantName = PlantEnum::None;
    int plantsAmount = 0;
    void Fields(engine::FieldList& f);
};

struct PlantingSpotData {
    int id = 0;
    PlantEnum seedName = PlantEnum::None;  // None: empty
    PlantingSequence lastPlantingSequence = PlantingSequence::None;
    float timeLeft = 0;  // seconds of growth at the last write
    void Fields(engine::FieldList& f);
};

struct BasketData {
    int id = 0;
    CompanionBreed companion = CompanionBreed::None;  // whose egg; None: empty
    float timeLeft = 0;                               // seconds of incubation at the last write
    void Fields(engine::FieldList& f);
};

struct CompanionData {
    CompanionBreed breed = CompanionBreed::None;
    void Fields(engine::FieldList& f);
};

struct SanctuaryData {
    static constexpr const char* kRecord = "SanctuaryData";
    std::vector<ResourceData> resourcesData;
    std::vector<PlantingSpotData> plantingSpotsData;
    std::vector<BasketData> basketsData;
    std::vector<CompanionData> companionsData;
    void Fields(engine::FieldList& f);
};

// An egg: what it needs, how long it incubates, how it is painted and who hatches.
class RecipeInfoSO : public engine::DataAsset {
public:
    ResourceData ResourcesNeeded;
    int IncubateTime = 0;  // seconds
    ColorPair PaintColor = ColorPair::Rainbow;
    CompanionBreed Breed = CompanionBreed::None;
    void Fields(engine::FieldList& f) override;
};

// A seed; its unlock time is the plant's time to grow.
class SeedPurchasableInfoSO : public PurchasableInfoSO {
public:
    bool IsLockedByAd = false;  // for a film instead of coins
    PlantEnum PlantName = PlantEnum::None;
    std::string GetName() const override { return engine::ToString(PlantName); }
    void Fields(engine::FieldList& f) override;
};

}  // namespace game
