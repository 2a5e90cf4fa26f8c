/*
 * Plays short vibrations and lets the player switch them on or off. The switch is the Vibration
 * indicator, not a field here, so it is read afresh through Switch() each time. The overload with
 * a source drops what the camera does not see, and the free Vibrate serves callers that hold no
 * controller. The button's picture follows the switch only when UpdateHaptics runs, so a change of
 * the switch must be followed by that call.
 */
#include "game/shell/hapticfeedbackcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/records/savedstats.h"
#include "game/shell/buttonstatehandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "services/base/haptics.h"
#include "services/base/indicators.h"

namespace game {

using services::Haptics;

namespace {

constexpr float kIntensity = 0.5f;

services::IndicatorController& Switch() {
    return services::IndicatorManager::GetController(services::IndicatorType::Vibration);
}

// 0 is reached only by a value outside the three listed.
int Milliseconds(HapticDuration duration) {
    switch (duration) {
        case HapticDuration::Light:
            return 4;
        case HapticDuration::Medium:
            return 15;
        case HapticDuration::Heavy:
            return 30;
    }
    return 0;
}

}  // namespace

void HapticFeedbackController::Started() {
    Haptics::SetEffectLimit(HAPTICS_EFFECT_LIMIT);
    Switch().SetEnabled(true);
    UpdateHaptics();
}

void HapticFeedbackController::Vibrate(HapticDuration duration) {
    if (Haptics::SupportsHaptics() && Switch().Value()) Haptics::VibrateFor(Milliseconds(duration), kIntensity);
}

void HapticFeedbackController::Vibrate(HapticDuration duration, const engine::GameObject* source) {
    // A missing source or camera is treated like an object off screen.
    if (source && mainCamera && mainCamera->Sees(source->Position()))
        Vibrate(duration);
    else
        engine::LogInfo("Object is off-camera. Do not vibrate");
}

void HapticFeedbackController::VibrateOnce(HapticDuration duration) {
    // Dropped, not queued, and for all strengths alike: a Light one still fresh holds back a Heavy
    // one. Plain Vibrate neither sets nor heeds isVibrating.
    if (isVibrating) return;
    const int milliseconds = Milliseconds(duration);
    Haptics::VibrateFor(milliseconds, kIntensity);
    isVibrating = true;
    engine::tween::Call(this, static_cast<float>(milliseconds) / 100, [this] { isVibrating = false; });
}

void HapticFeedbackController::DisableVibrations() {
    Switch().SetValue(!Switch().Value());
    UpdateHaptics();
    // MarkFirst stands after the test of the switch, so turning vibrations on does not use up the
    // mark, and the event belongs to the first turning off.
    if (!Switch().Value() && SavedStats::MarkFirst("haptics_disabled_event_sent"))
        VantelEventsManager::SendCustomEvent("Others", "Haptics disabled", "Haptics",
                                             "disabled_in_" + ScenesManagement::GetCurrentSceneInLowerCase());
}

void HapticFeedbackController::UpdateHaptics() {
    // The flag for the picture is true while vibrations are off.
    if (hapticsButton) hapticsButton->SetButtonImage(!Switch().Value());
}

void HapticFeedbackController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("mainCamera", mainCamera);
    f("hapticsButton", hapticsButton);
}

void HapticFeedbackController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OnButtonClick_VibrateLight", &HapticFeedbackController::OnButtonClick_VibrateLight);
    o("OnButtonClick_VibrateMedium", &HapticFeedbackController::OnButtonClick_VibrateMedium);
    o("OnButtonClick_VibrateHeavy", &HapticFeedbackController::OnButtonClick_VibrateHeavy);
    o("DisableVibrations", &HapticFeedbackController::DisableVibrations);
}

void Vibrate(HapticDuration duration) {
    if (auto* haptics = HapticFeedbackController::Instance()) haptics->Vibrate(duration);
}

}  // namespace game
