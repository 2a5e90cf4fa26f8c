#pragma once
// Plays steps that are authored in the scene: each may move, turn, scale, colour and fade its object at once. Started
// by number, by a wired event, or whenever the object is enabled. Runs in game time.

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"

namespace engine {
class CanvasGroup;
class Graphic;
class RectTransform;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct TweenData {
    bool performBeginEvent = false;
    bool performCompleteEvent = false;  // when the first of the step's tweens ends
    bool move = false, rotate = false, changeScale = false, changeColor = false, changeAlpha = false;
    bool performOnEnable = false;
    bool doNotWaitForComplete = false;  // may interrupt a step that still runs
    engine::Vec3 position{0};           // anchored on a canvas, local elsewhere
    engine::Vec3 rotation{0};           // local angles
    engine::Vec3 scale{1};
    engine::Color color;
    float alpha = 0;
    float duration = 1, delay = 0;  // seconds
    int loopCount = 1;              // times, each from the start
    engine::Ease easeType = engine::Ease::OutQuart;
    void Fields(engine::FieldList& f);
};

class TweenAnimator : public engine::Component {
public:
    void PerformTween(int step);  // refused while another step runs, unless it need not wait
    void CancelTween();
    bool IsObjectTweening() const;
    bool IsTweeningInProgress(int position) const;  // one of the running step's tweens, by the order of their start
    void CollectInitialValues();
    void ResetToInitialValues();

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Move(const TweenData& step);
    void Rotate(const TweenData& step);
    void Scale(const TweenData& step);
    void ChangeColor(const TweenData& step);
    void ChangeAlpha(const TweenData& step);
    void Run(engine::Tween tween, const TweenData& step);
    void RaiseEvent(const std::vector<engine::WiredEvent>& events, int step) const;

    bool pauseOnDisable = false;  // disabling freezes a running step instead of undoing it
    std::vector<TweenData> data;
    std::vector<engine::WiredEvent> customBeginEvents, customCompleteEvents;  // by step

    int currentTweenIndex = -1;  // -1: none was ever performed
    bool initialValuesCollected = false;
    engine::Vec3 initialPos{0}, initialRotation{0}, initialScale{1};
    engine::Color initialColor;
    float initialAlpha = 1;
    engine::Ref<engine::RectTransform> rectTransform;
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<engine::Graphic> graphic;
    std::vector<engine::Tween> tweens;
};

}  // namespace game
