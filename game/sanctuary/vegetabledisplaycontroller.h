#pragma once
// The shelf of vegetables at the lower edge. What is harvested flies there; the recipes follow its numbers.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "game/companions/sanctuarydata.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class ScrollbarController;
class VegetableDisplay;

class VegetableDisplayController : public MonoSingleton<VegetableDisplayController> {
public:
    void UpdateVegetableAmounts();
    void SpawnVegetable(engine::Vec3 worldPosition, PlantEnum plant);  // from the garden to the shelf
    void OnVegetableGain(PlantEnum plant, int amount);                 // shows the new number
    void ScrollToVegetable(PlantEnum plant);
    VegetableDisplay* GetVegetableDisplay(PlantEnum plant) const;  // null for one that is not on the shelf
    engine::Vec3 PlaceOf(const VegetableDisplay& display) const;   // or the shelf's end, if it is scrolled away
    // A picture of the vegetable, on the canvas; at a place in the view of the interface's camera.
    engine::GameObject& MakeVegetable(PlantEnum plant, engine::Vec3 position) const;
    void OnVegetableDisplayClick();

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static void Show(VegetableDisplay& display, int amount);

    int visibleVegetableAmount = 4;
    float vegetableFlyZAxis = 10;           // distance from the interface's camera
    float animDuration = 0.8f;              // seconds
    engine::Curve curve;                    // to the side, over the flight
    engine::Ref<engine::GameObject> shelf;  // above the displays
    engine::Ref<engine::GameObject> spawnTransform;
    engine::Ref<ScrollbarController> displayScrollController;
    engine::Ref<engine::Camera> mainCamera, UICamera;
    std::vector<engine::Ref<VegetableDisplay>> vegetableDisplayList;  // from left to right
};

}  // namespace game
