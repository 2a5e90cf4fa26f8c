#pragma once
// On the panel of a won level: its coins, and the offer to get them twice for a film.

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"

namespace engine {
class Label;
class RectTransform;
}  // namespace engine

namespace game {

class DoubleCoinsController : public engine::Component {
public:
    ENGINE_NESTED_ENUM(SceneNameEventPrefix, runner, match2, bubble_shooter, trash_panda)

    void Initialize();  // lays the offer out, for each level
    void SetToDoubleCoinsBar();
    void SetToDefaultBar();
    void SetCurrentReward(int reward);
    engine::Tween CountUpReward(float seconds);  // instead of showing it at once
    void OnWatchAdClicked();

    void Created() override { Initialize(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kAnimationDuration = 1;  // seconds of the count-up
    static constexpr const char* kCoinsSound = "SN-coins-collected";

    void AfterAdMethod(bool completed);
    void LayOut(bool offered);
    engine::Tween CountUp(int from, int to, float seconds);
    void ShowAmount(int amount);
    void PulseCoin();

    SceneNameEventPrefix sceneNameEventPrefix = SceneNameEventPrefix::runner;
    engine::Ref<engine::GameObject> coinsContainer;                                             // coin and amount
    engine::Vec3 coinsContainerDefaultPos{0}, coinsContainerWithDoubleCoinsPos{-96.76f, 0, 0};  // only x is used
    engine::Ref<engine::RectTransform> coinsBar;  // behind them, wider beside the offer; may be missing
    float coinsBarDefaultXPos = 196.361f, coinsBarWithDoubleCoinsXPos = 273.29f;
    float coinsBarDefaultWidth = 759.482f, coinsBarWithDoubleCoinsWidth = 979.27f;
    engine::Ref<engine::Label> coinsEarnedText;
    engine::Ref<engine::GameObject> coinsParticles;  // copied for each pulse
    engine::Ref<engine::GameObject> coinVisual, coinsParticlesContainer, buttonGO;
    engine::WiredEvent afterAdEvent;  // the film was seen to its end
    int currentReward = 0;            // 0: not known yet
    int shownAmount = 0;
};

}  // namespace game
