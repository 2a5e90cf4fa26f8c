#pragma once
// Springs from nothing to its full size, by itself whenever it is enabled or when told to, and back down. Moves in real
// time, so also while the game is paused.

#include <functional>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"

namespace game {

class Popup : public engine::Component {
public:
    void ScaleUp();  // after the delay, like ScaleDown
    void ScaleDown();
    void AnimateScale(engine::Vec3 target);
    void CancelScale();
    float GetDelay() const { return delay; }
    void SetDelay(float seconds) { delay = seconds; }
    void SetScaleDuration(float seconds) { scaleDuration = seconds; }
    // Called whenever a spring, up or down, has ended. Ends with its owner.
    void AddOnCompleteListener(engine::Object* owner, std::function<void()> callback);
    void RemoveListeners() { onFinishScale.RemoveAll(); }

    void Created() override;
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    float scaleDuration = 0.65f, delay = 0;  // seconds
    bool autoStart = true;
    bool setZeroScaleOnce = false;  // nothing at the start; the first opening grows from what it finds
    engine::WiredEvent onFinishScale;
    engine::Vec3 initialScale{1};
    engine::Tween tween;  // the delay, then the spring
};

}  // namespace game
