#pragma once
// The vegetable garden: its tubs, the seed shop, and where a bought seed goes.

#include <vector>

#include "game/companions/sanctuarydata.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
}

namespace game {

class PlantingSpot;
class SeedPurchasable;
class SlideUpPanel;

class Gathering : public MonoSingleton<Gathering> {
public:
    void SelectPlantingSpot(PlantingSpot& spot);  // the next seed goes there; opens the shop
    void OpenSeedShop();
    void CloseSeedShop();
    void UpdateSeedButtonInteractable();  // seeds are for sale while a tub is free
    bool CheckIfAnySpotEmpty() const;
    void Plant(const SeedPurchasable& seedPurchasable);
    engine::Ref<const SeedPurchasableInfoSO> GetSeedPurchasableInfoSO(PlantEnum plant) const;  // none: nobody sells it
    void SetToGrownCheat();

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void SetSeedButtonInteractable(bool state);
    PlantingSpot* FindEmptySpot() const;
    void ShowNeededSeed();
    bool IsNeeded(PlantEnum plant) const;

    engine::Ref<engine::Button> seedShopButton;
    engine::Ref<SlideUpPanel> seedShopPanel, recipePanel;  // both sell seeds
    engine::Ref<SlideUpPanel> fruitDisplayPanel;
    std::vector<engine::Ref<SeedPurchasable>> seedsPurchasable, recipePanelSeedsPurchasable;
    std::vector<engine::Ref<PlantingSpot>> plantingSpots;  // below its object; filled in this order
    engine::Ref<PlantingSpot> selectedPlantingSpot;
};

}  // namespace game
