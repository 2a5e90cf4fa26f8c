#pragma once
// Slows the game down for testers, by a lower frame rate or by slower time, and shows the frame rate at the lower edge
// of the screen. Its settings are kept; they hold while it is shown.

#include <deque>
#include <string>

#include "engine/core/component.h"

namespace engine {
class Button;
class Dropdown;
class Label;
class Slider;
class TextField;
}  // namespace engine

namespace game {

class FpsTrackingCanvas : public engine::Component {
public:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    void AddOverlay();
    void ApplyFrameRate();
    void ShowSwitches();
    void Flip(const char* key);
    void SetTimeScale(float scale);
    void ShowTimeScale();
    void TimeScaleInputEndEdit(std::string text);

    engine::Ref<engine::Button> forcedFPSToggle, deviceInfoToggle;
    engine::Ref<engine::Dropdown> forcedFPSDropdown, averageSamplesDropdown;
    engine::Ref<engine::Slider> timeScaleSlider;
    engine::Ref<engine::TextField> timeScaleInput;
    engine::Ref<engine::Label> frameRate, deviceInfo;
    std::deque<float> samples;  // seconds of the last frames
};

}  // namespace game
