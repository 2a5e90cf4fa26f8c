#pragma once
// The hatching machine: a recipe turns vegetables into an egg. It sucks them from the shelf, paints the egg and carries
// it to a basket. Vegetables and egg are booked when the recipe is chosen, so a scene that is left meanwhile shows the
// egg in its basket the next time.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/ui/pointerevent.h"
#include "game/companions/sanctuarydata.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
class Camera;
class Graphic;
class UtilityBone;
}  // namespace engine

namespace game {

class AnimationsController;
class Basket;
class DressupCategory;
class Egg;
class RecipeButton;
class SanctuaryCompanionController;
class SlideUpPanel;
class VegetableDisplay;

class CompanionHatching : public MonoSingleton<CompanionHatching>, public engine::PointerClickHandler {
public:
    void OpenRecipePanel();
    void CloseRecipePanel();
    void SelectBasket(Basket& basket);  // the next egg goes there; opens the panel
    void SelectRecipe(RecipeButton& recipeButton);
    void UpdateRecipePanelButtonInteractable();
    void ShowAmount(PlantEnum plant, int held);  // in the panel
    int GetNeededAmount(PlantEnum plant) const;  // for all eggs that are still to be made

    // For baskets.
    engine::Ref<const RecipeInfoSO> GetRecipeInfoSO(CompanionBreed breed);  // its egg lies in a basket; none: unknown
    Egg& SpawnEgg(engine::GameObject& parent, CompanionBreed breed) const;
    void SetHatched(const RecipeInfoSO& recipe);

    void OnPointerClick(engine::PointerEvent& event) override;
    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    Basket* FindEmptyBasket() const;
    void DisplayAllBasketsOccupied() const;
    void ShowNextRecipe();
    void OnNotEnough(PlantEnum plant) const;
    void SendEggEvents(CompanionBreed breed, bool fromBasket) const;
    RecipeButton* FindRecipe(CompanionBreed breed) const;
    void SetCompanionActiveInScene(CompanionBreed breed);
    void UpdateDressUp();

    engine::Routine MakeEgg(engine::Ref<const RecipeInfoSO> recipe);
    engine::Routine CollectVegetables(engine::Ref<const RecipeInfoSO> recipe);
    engine::Routine CollectVegetable(PlantEnum plant, int amountLeft, engine::Vec3 target);
    engine::Routine PaintEgg(CompanionBreed breed);
    engine::Routine CarryEgg();
    engine::Routine MoveBone(engine::Ref<engine::UtilityBone> bone, engine::Vec3 to, bool inArc);
    void SetMasksActive(bool state);

    engine::Ref<AnimationsController> machineAnimController;
    engine::Ref<SlideUpPanel> recipePanel, vegetableDisplayPanel;
    engine::Ref<engine::Camera> mainCamera, UICamera;
    float flyZAxis = 10;  // distance from the interface's camera
    engine::Ref<engine::UtilityBone> nozzleBone, suctionCupBone;
    engine::Ref<engine::GameObject> nozzleFront, collectPos;
    engine::Curve fadeCurve;  // alpha of a vegetable on its way
    engine::Vec3 vegetableCollectOffset{0};
    float moveDuration = 0.6f, spawnDelay = 0.35f;  // seconds
    float vegetableScaleFrom = 1, vegetableScaleTo = 0.4f;
    engine::Ref<engine::GameObject> eggHolder;
    engine::Vec3 basketOffset{0};
    std::vector<engine::Ref<engine::GameObject>> suctionCupMasks;
    float enableMasksAtTime = 0.5f;  // share of the grab
    engine::Curve yArc;
    engine::Ref<engine::Button> recipePanelButton;
    engine::Ref<engine::Graphic> recipePanelButtonEgg;  // on it
    engine::Ref<engine::GameObject> readyBadge;         // there too: an egg can be made
    engine::Ref<DressupCategory> companionsDressupCategory;

    std::vector<engine::Ref<RecipeButton>> recipeButtons;                // of the panel
    std::vector<engine::Ref<VegetableDisplay>> recipesVegetableDisplay;  // there too
    std::vector<engine::Ref<Basket>> baskets;                            // of the scene
    engine::Ref<Basket> selectedBasket;
    engine::Ref<Egg> egg;  // on the machine
    engine::RoutineSlot making;
    bool panelOpenedFromHatchMachine = false;
};

}  // namespace game
