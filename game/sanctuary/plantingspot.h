#pragma once
// A tub of the garden. An empty one opens the seed shop. Then the player digs, sows, covers and waters, with the tool
// in the hand or by a tap; the plant grows in three stages, also while the player is away, and is pulled out by a tap.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/ui/pointerevent.h"
#include "game/companions/sanctuarydata.h"

namespace game {

class AnimationsController;
class PlantingDragObject;
class SkipTimePopup;
class TimerDisplay;

class PlantingSpot : public engine::Component, public engine::PointerClickHandler {
public:
    void Plant(const SeedPurchasableInfoSO& seed);
    bool HasPlant() const { return bool(seedInfoSO); }
    bool HasPlant(PlantEnum plant) const { return seedInfoSO && seedInfoSO->PlantName == plant; }
    bool IsGrowingStage() const;
    void PerformAction();  // what the step asks for
    void DisableHints();
    void ShowSign();  // over an empty tub, while something can be planted there

    void ReduceGrowTime(float seconds);
    void ReduceGrowTimeTo(float seconds);  // for testers
    void ReduceGrowTimeForAd();

    void OnPointerClick(engine::PointerEvent& event) override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    struct ToolStep {
        const char *appear, *idle, *disappear;
        int toolTrack;
        const char* stroke;
        int strokeTrack;
        engine::Ref<PlantingDragObject> PlantingSpot::*tool;
        PlantingSequence next;
    };
    static const ToolStep* ToolOf(PlantingSequence step);  // null for a step without a tool

    void Resume(const PlantingSpotData& data);
    void ShowPlant();
    void PrepareAction(PlantingSequence step);
    engine::Routine BringTool(const ToolStep* step);
    engine::Routine UseTool(const ToolStep* step);
    engine::Routine Grow();
    engine::Routine Harvest();
    void PullOut();
    void Empty();

    void SetTimeLeft(float seconds);
    void CheckGrowth();
    void ShowTimers();
    float HalfTime() const;
    void TryToSkipTime();
    void ReduceGrowTimeAfterAd(bool completed, float secondsOfAd);

    void SetHintState(bool harvestHint);
    engine::Routine WaitForHand();
    engine::Routine ShowHarvestHint();
    engine::Routine ShowDragHint();

    int id = 0;
    engine::Ref<AnimationsController> animController;  // earth, plant, flag, and the tools on them
    engine::Ref<engine::GameObject> plantHere;         // the sign over an empty tub
    engine::Ref<engine::GameObject> plantCollider;     // of the ripe plant
    engine::Ref<engine::GameObject> harvestHintHand;
    engine::Ref<AnimationsController> dragHintHand;
    engine::Curve dragHintAlpha;  // over its way
    engine::Ref<engine::GameObject> dragHintHandToPos;
    engine::Ref<PlantingDragObject> shovel, seeds, wateringCan;
    engine::Ref<TimerDisplay> timerCanvas;
    engine::Ref<SkipTimePopup> skipTimePopup;
    float timeReduceForAd = 72000;  // seconds

    PlantingSequence curPlantingSequence = PlantingSequence::None;
    engine::Ref<const SeedPurchasableInfoSO> seedInfoSO;  // none: empty
    float timeLeft = 0;                                   // seconds; may fall below 0
    bool isPerformingAction = false;                      // taps wait
    engine::RoutineSlot work, hints;
    engine::Vec3 initialDragHintPos{0};
};

}  // namespace game
