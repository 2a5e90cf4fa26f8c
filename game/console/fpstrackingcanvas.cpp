/*
 * Sets the frame rate and the time scale from saved preferences and shows a frame rate measured
 * over the last frames. Created builds the panel and the overlay, Enabled applies what was saved,
 * and Disabled gives back the usual rate and, where it is still this tool's own, the usual time.
 * The toggle buttons hold no state: a press changes the preference, and the buttons and the rate
 * are then set from it. Update feeds the samples and keeps the time controls in step with a scale
 * that others may set too.
 */
#include "game/console/fpstrackingcanvas.h"

#include <array>
#include <cstdio>
#include <numeric>

#include "engine/app/app.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "game/console/fpscounter.h"
#include "game/console/toolpanel.h"
#include "platform/device/device.h"
#include "services/debug/pagelayout.h"
#include "services/performance/performancemonitor.h"

namespace game {

namespace layout = services::layout;
using engine::Preferences;

namespace {

constexpr const char* FORCE_FPS_TOGGLE_KEY = "fps_tracking_force_fps_toggle";
constexpr const char* FORCE_FPS_DROPDOWN_KEY = "fps_tracking_force_fps_dropdown";
constexpr const char* AVG_SAMPLES_DROPDOWN_KEY = "fps_tracking_avg_samples_dropdown";
constexpr const char* DEVICE_INFO_TOGGLE_KEY = "fps_tracking_device_info_toggle";
constexpr const char* TIME_SCALE_KEY = "custom_time_scale_slider_value";
constexpr float MIN_TIMESCALE_VALUE = 0.05f;

constexpr int kUsualFrameRate = 60;
// The preferences keep the place in these lists, not the number: 1 means 30 frames a second.
// Reordering a list changes what a saved choice stands for, and shortening it can leave a saved
// place beyond the end, where Chosen throws.
constexpr std::array kFrameRates{60, 30, 20, 15, 10};
constexpr std::array kSampleCounts{10, 50, 100, 300};
constexpr engine::Vec2 kOverlaySize{316, 50};  // beside the console's command line

// Keeps the order of the numbers, so that the index of a text in the list fits Chosen.
template <std::size_t size>
std::vector<std::string> Options(const std::array<int, size>& numbers, const char* unit) {
    std::vector<std::string> texts;
    for (const int number : numbers) texts.push_back(std::to_string(number) + unit);
    return texts;
}

template <std::size_t size>
int Chosen(const std::array<int, size>& numbers, const engine::Dropdown& dropdown) {
    return numbers.at(static_cast<std::size_t>(dropdown.Value()));
}

engine::Dropdown& AddDropdown(engine::GameObject& row, std::vector<std::string> options, float width, const char* key) {
    engine::Dropdown& dropdown = layout::Picker(row, std::move(options), width);
    // Set silently and before the handler is added, so building the list does not write to the
    // preferences.
    dropdown.SetValueSilently(static_cast<int>(Preferences::GetInt(key)));
    dropdown.onValueChanged.Add([key](int index) { Preferences::SetInt(key, index); });
    return dropdown;
}

}  // namespace

void FpsTrackingCanvas::Created() {
    engine::GameObject& panel = MakeToolPanel(object(), kFrameRateTool);
    engine::GameObject& rates = layout::Row(panel);
    forcedFPSToggle = &layout::Button(rates, "Force", 90, [this] { Flip(FORCE_FPS_TOGGLE_KEY); });
    forcedFPSDropdown = &AddDropdown(rates, Options(kFrameRates, " FPS"), 100, FORCE_FPS_DROPDOWN_KEY);
    // ApplyFrameRate reads the list itself and not the saved index, so it does not depend on the
    // saving handler having run before it.
    forcedFPSDropdown->onValueChanged.Add(this, [this](int) { ApplyFrameRate(); });
    averageSamplesDropdown = &AddDropdown(rates, Options(kSampleCounts, " samples"), 150, AVG_SAMPLES_DROPDOWN_KEY);
    deviceInfoToggle = &layout::Button(rates, "Device info", 130, [this] { Flip(DEVICE_INFO_TOGGLE_KEY); });

    engine::GameObject& time = layout::Row(panel);
    layout::Text(time, "Time scale", 100);
    timeScaleSlider = &layout::Slider(time, 190);
    timeScaleInput = &layout::Field(time, "time scale", 100);
    layout::Button(time, "Strip", 84, [this] { object().Add<services::PerformanceMonitor>(); });
    // The range comes before the handler, so a value moved by the new limits cannot be saved as a
    // time scale. The lower end is above 0, so the slider cannot stop time.
    timeScaleSlider->SetRange(MIN_TIMESCALE_VALUE, 1);
    timeScaleSlider->onValueChanged.Add(this, &FpsTrackingCanvas::SetTimeScale);
    timeScaleInput->onEndEdit.Add(this, &FpsTrackingCanvas::TimeScaleInputEndEdit);
    // Needed before the first Enabled and Update, which write to the labels made there.
    AddOverlay();
}

void FpsTrackingCanvas::AddOverlay() {
    engine::GameObject& overlay = layout::Column(object(), "Overlay");
    auto& lines = overlay.Need<engine::VerticalLayoutGroup>();
    lines.spacing = 0;
    lines.padding = {4, 1, 4, 1};
    layout::Paint(overlay, layout::kPageColor);
    auto& rect = engine::MakeRect(overlay);
    rect.SetAnchors({1, 0}, {1, 0});
    rect.SetPivot({1, 0});
    rect.SetSizeDelta(kOverlaySize);
    const auto addLine = [](engine::GameObject& parent, float width) {
        engine::Label& label = layout::Text(parent, " ", width, 13);
        // Three lines of 16 without spacing take 48 of the overlay's height of 50; a fourth would
        // not fit.
        engine::MakeRect(label.object()).SetHeight(16);
        return &label;
    };
    frameRate = addLine(overlay, kOverlaySize.x);
    engine::GameObject& line = layout::Row(overlay, 16);
    // The counter writes to its three labels without a check, so they must all be set before its
    // first Update.
    auto& counter = line.Add<FpsCounter>();
    counter.currentText = addLine(line, 75);
    counter.averageText = addLine(line, 75);
    counter.averageTimedText = addLine(line, 140);
    deviceInfo = addLine(overlay, kOverlaySize.x);
}

void FpsTrackingCanvas::Enabled() {
    ShowSwitches();
    ApplyFrameRate();
    // Without a saved value time runs at 1, and that is then saved.
    SetTimeScale(Preferences::GetFloat(TIME_SCALE_KEY, 1));
}

void FpsTrackingCanvas::Disabled() {
    engine::App::Get().SetTargetFrameRate(kUsualFrameRate);
    // A scale that differs from the saved one was set by someone else and is left alone. With 0.5
    // saved and the game paused at 0, it stays at 0. The preference is kept, so Enabled can bring
    // the scale back.
    if (engine::Time::Scale() == Preferences::GetFloat(TIME_SCALE_KEY, 1)) engine::Time::SetScale(1);
}

// --- frame rate ------------------------------------------------------------------------------------------------------

void FpsTrackingCanvas::Flip(const char* key) {
    // Anything but 1 counts as off and becomes 1. Both methods below run for either key; flipping
    // the device info just sets the same frame rate again.
    Preferences::SetInt(key, Preferences::GetInt(key) == 1 ? 0 : 1);
    ShowSwitches();
    ApplyFrameRate();
}

void FpsTrackingCanvas::ShowSwitches() {
    const bool forced = Preferences::GetInt(FORCE_FPS_TOGGLE_KEY) == 1;
    const bool device = Preferences::GetInt(DEVICE_INFO_TOGGLE_KEY) == 1;
    layout::SetBackground(*forcedFPSToggle, forced ? layout::kGreen : layout::kGray);
    layout::SetBackground(*deviceInfoToggle, device ? layout::kGreen : layout::kGray);
    deviceInfo->object().SetActive(device);
    // Made only here, so the screen size shown is that of the last press or of the last time the
    // tool was enabled.
    deviceInfo->SetText(engine::Format("{}, {} MB, {} x {}", platform::Device::SystemName(),
                                       platform::Device::TotalMemory(), engine::Screen::Width(),
                                       engine::Screen::Height()));
}

void FpsTrackingCanvas::ApplyFrameRate() {
    const bool forced = Preferences::GetInt(FORCE_FPS_TOGGLE_KEY) == 1;
    // The list has a say only while the rate is forced; otherwise its choice waits and 60 applies.
    engine::App::Get().SetTargetFrameRate(forced ? Chosen(kFrameRates, *forcedFPSDropdown) : kUsualFrameRate);
}

void FpsTrackingCanvas::Update() {
    samples.push_back(engine::Time::UnscaledDelta());
    // A loop, since a smaller choice drops many at once: going from 300 samples to 10 removes 291
    // in one frame. The smallest choice is 10, so the sample just added stays and the division
    // below has a count of at least 1.
    while (samples.size() > static_cast<std::size_t>(Chosen(kSampleCounts, *averageSamplesDropdown)))
        samples.pop_front();
    const float frame = std::accumulate(samples.begin(), samples.end(), 0.f) / static_cast<float>(samples.size());
    char text[64];
    // The rate comes from the mean frame time: 10 ms and 30 ms give 20 ms, so 50 a second.
    // FpsCounter averages the rates instead and would show about 66 for the same two frames.
    std::snprintf(text, sizeof text, "%.0f frames a second, %.1f ms each", frame > 0 ? 1 / frame : 0, frame * 1000);
    frameRate->SetText(text);
    ShowTimeScale();
}

// --- time ------------------------------------------------------------------------------------------------------------

void FpsTrackingCanvas::SetTimeScale(float scale) {
    engine::Time::SetScale(scale);
    Preferences::SetFloat(TIME_SCALE_KEY, scale);
    ShowTimeScale();
}

// Others set it, too: a pause, a new scene, the console's page.
void FpsTrackingCanvas::ShowTimeScale() {
    const float scale = engine::Time::Scale();
    // Must be silent. Otherwise the slider's handler would call SetTimeScale and save a scale that
    // others set, such as a pause.
    timeScaleSlider->SetValueSilently(scale);
    // Update comes here in every frame and would overwrite what is being typed.
    if (!timeScaleInput->IsEditing()) timeScaleInput->SetTextSilently(layout::ToText("%.2f", scale));
}

void FpsTrackingCanvas::TimeScaleInputEndEdit(std::string text) {
    const auto scale = layout::NumberIn(text);
    // The scale stays as it was, and ShowTimeScale puts it back into the field once editing has
    // ended.
    if (!scale) return engine::LogError("time scale should use float values as string");
    // The number goes through the slider, whose range is 0.05 to 1, and what the slider then holds
    // is applied and saved.
    timeScaleSlider->SetValueSilently(*scale);
    SetTimeScale(timeScaleSlider->Value());
}

}  // namespace game
