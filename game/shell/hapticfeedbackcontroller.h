#pragma once
// Short vibrations in three strengths, for who holds a device that can, and wants them.

#include "engine/core/enum.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class ButtonStateHandler;

ENGINE_ENUM(HapticDuration, Light, Medium, Heavy)  // 4, 15 and 30 ms

class HapticFeedbackController : public MonoSingleton<HapticFeedbackController> {
public:
    void Vibrate(HapticDuration duration);
    void Vibrate(HapticDuration duration, const engine::GameObject* source);  // only for what is on screen
    void VibrateOnce(HapticDuration duration);                                // not while the one before is fresh
    void DisableVibrations();                                                 // the player's button: on or off
    void UpdateHaptics();

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr int HAPTICS_EFFECT_LIMIT = 3;

    void OnButtonClick_VibrateLight() { Vibrate(HapticDuration::Light); }
    void OnButtonClick_VibrateMedium() { Vibrate(HapticDuration::Medium); }
    void OnButtonClick_VibrateHeavy() { Vibrate(HapticDuration::Heavy); }

    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<ButtonStateHandler> hapticsButton;
    bool isVibrating = false;
};

void Vibrate(HapticDuration duration);  // in scenes that can

}  // namespace game
