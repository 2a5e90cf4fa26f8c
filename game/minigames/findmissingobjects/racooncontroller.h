#pragma once
// The thief: reaches out of its bread box with a claw on a rod for one thing after the other. Inside the box it stands
// by, teases and sulks.

#include "engine/core/math.h"
#include "game/minigames/findmissingobjects/difficultycontroller.h"

namespace engine {
class UtilityBone;
}

namespace game {
class AnimationsController;
class AnimationsControllerUI;
}  // namespace game

namespace game::findmissingobjects {

class InitialItem;

class RacoonController : public MonoSingleton<RacoonController> {
public:
    void InitializeParams(const DifficultyParams& params);

    // --- at the table: the theft begins when its own time has come and the things are there, whichever is later
    void BeginStealingSequence();
    void OnItemsReadyForSteal(std::vector<engine::Ref<InitialItem>> items);
    engine::Routine StealItems();
    void OpenBreadBox(float duration);
    void CloseBreadBox(float duration);

    // --- inside the box
    void ShowInsideBox();
    void HideFromBox(float duration);
    void ReactToCorrectClick();
    void ReactToWrongClick();

    void Started() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine GrabItem(engine::Ref<InitialItem> item);
    void HoldClaw(bool hold);
    void SetUIToRandomIdle();
    void React(const std::string& animation);

    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::GameObject> reach, clawRod, claw;  // the rod and the claw at its end turn with `reach`
    float clawHeight = 1;                                  // units that the rod is long
    engine::Ref<engine::UtilityBone> handIK;
    float armReach = 0.4f;  // units that the hand comes out
    float clawTargetYOffset = 0;
    float baseAimDuration = 0.5f, baseClawExtendDuration = 0.35f;
    engine::Ref<engine::GameObject> racoonUI;
    engine::Ref<AnimationsControllerUI> animControlUI;
    engine::Ref<engine::GameObject> initialBoxPos, targetBoxPos;
    float moveSpeedInBox = 0.5f;  // seconds

    engine::Vec3 handAtRest{0}, aim{0};
    float timeBeforeSteal = 0;
    bool initialAnimFinished = false;
    std::vector<engine::Ref<InitialItem>> itemsToSteal;
};

}  // namespace game::findmissingobjects
