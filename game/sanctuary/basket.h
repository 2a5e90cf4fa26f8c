#pragma once
// A basket beside the machine. Its egg incubates, also while the player is away; the ready one is tapped four times to
// crack it and a fifth time to hatch it. Then the companion shows itself and flies into the wardrobe's button.

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/companions/sanctuarydata.h"

namespace engine {
class Camera;
}

namespace game {

class Egg;
class MinigameCompanionController;
class SkipTimePopup;
class SlideUpPanel;
class TimerDisplay;

class Basket : public engine::Component, public engine::PointerClickHandler {
public:
    static bool IsHatching();                         // in any basket: the camera is there, and all else waits
    static inline engine::AppEvent<> OnReadyChanged;  // an egg can be hatched now, or has been

    int GetId() const { return id; }
    bool HasEgg() const { return recipeInfoSO && spawnedEgg; }
    bool IsReady() const { return HasEgg() && timeLeft <= 0; }
    void SetRecipeInfo(const RecipeInfoSO& recipe) { recipeInfoSO = &recipe; }
    void Incubate(Egg& egg);
    void ShowOccupied();
    void ReduceGrowTime(float seconds);
    void ReduceGrowTimeForAd();

    void OnPointerClick(engine::PointerEvent& event) override;
    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Resume(const BasketData& data);
    engine::Routine EggIdle();
    void CheckIfReady();
    void ShowTimers();
    void TryToSkipTime();
    void ReduceGrowTimeAfterAd(bool completed, float secondsOfAd);

    void TryHatching();
    engine::Routine ShowHint();
    engine::Routine Hatch();
    MinigameCompanionController* SpawnCompanion();
    engine::Routine FlyToWardrobe(engine::Ref<MinigameCompanionController> companion);
    void ReachWardrobe();
    void Finish();

    int id = 0;
    engine::Ref<engine::Camera> mainCamera, UICamera;
    engine::Ref<engine::GameObject> eggPlace;  // between the back and the front of the basket
    engine::Ref<engine::GameObject> zoomPos;   // of the camera, for the hatching
    engine::Curve curve;                       // how the camera sways to the side on its way
    float curveIntensity = 1;
    float zoomDuration = 0.8f;  // seconds
    engine::Ref<SlideUpPanel> collectedFruitsPanel;
    float companionShowTime = 2.5f;  // seconds
    float companionScaleMultiply = 1.5f;
    int companionOrder = 20, companionOrderWhenFlying = 50;
    engine::Vec3 companionSpawnOffset{0};
    engine::Ref<engine::GameObject> dressupUIBtn;
    float flyZAxis = 6;               // distance from the main camera at the wardrobe's button
    engine::Curve companionFlyCurve;  // to the side, over the flight
    engine::Ref<engine::GameObject> hatchHintHand;
    float hatchHintDelay = 5;  // seconds
    engine::Ref<TimerDisplay> timerCanvas;
    engine::Ref<SkipTimePopup> skipTimePopup;
    float timeReduceForAd = 28800;  // seconds

    engine::Ref<const RecipeInfoSO> recipeInfoSO;  // of the egg inside
    engine::Ref<Egg> spawnedEgg;
    float timeLeft = 0;  // seconds; may fall below 0
    int crackIndex = 0;  // taps on the ready egg
    engine::RoutineSlot eggIdle, hint;
};

}  // namespace game
