/*
 * Builds a tool panel with a slider and a text field each for age and size, and passes what is
 * entered to the pet test functions. Slider and field mirror each other: moving the slider
 * rewrites the text, and finishing an edit sets the slider. These updates use the silent setters,
 * so that one control doesn't set off the other's handler.
 */
#include "game/console/agechangercanvas.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "game/console/pettests.h"
#include "game/console/toolpanel.h"
#include "game/pets/roompetbehaviour.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

constexpr float kNameWidth = 70, kSliderWidth = 300, kFieldWidth = 110;

}  // namespace

void AgeChangerCanvas::Created() {
    engine::GameObject& panel = MakeToolPanel(object(), kAgeTool);
    engine::GameObject& age = layout::Row(panel);
    layout::Text(age, "Age", kNameWidth);
    ageAlphaSlider = &layout::Slider(age, kSliderWidth);
    ageAlphaInput = &layout::Field(age, "age", kFieldWidth);
    engine::GameObject& scale = layout::Row(panel);
    layout::Text(scale, "Size", kNameWidth);
    scaleAlphaSlider = &layout::Slider(scale, kSliderWidth);
    scaleAlphaInput = &layout::Field(scale, "size", kFieldWidth);
    engine::GameObject& buttons = layout::Row(panel);
    // Each button narrows the age slider to its own half, 0 to 0.5 here and 0.5 to 1 for adults,
    // and then switches the pets itself, as ShowAge only touches the controls.
    layout::Button(buttons, "Child", 150, [this] {
        ShowAge(0, 0.5f, 0);
        TestSetToChild();
    });
    layout::Button(buttons, "Adult", 150, [this] {
        ShowAge(0.5f, 1, 1);
        TestSetToAdult();
    });

    // The starting values are filled in before the handlers are attached, so opening the panel
    // leaves the pets as they are.
    ShowAge(0, 1, 1);
    scaleAlphaSlider->SetValueSilently(1);
    scaleAlphaInput->SetTextSilently("100%");
    ageAlphaSlider->onValueChanged.Add(this, &AgeChangerCanvas::SetAge);
    scaleAlphaSlider->onValueChanged.Add(this, &AgeChangerCanvas::SetScale);
    ageAlphaInput->onEndEdit.Add(this, &AgeChangerCanvas::AgeInputEndEdit);
    scaleAlphaInput->onEndEdit.Add(this, &AgeChangerCanvas::ScaleInputEndEdit);
}

void AgeChangerCanvas::ShowAge(float min, float max, float value) {
    // The range goes first, so that the value is set against the new limits and not those of the
    // other half.
    ageAlphaSlider->SetRange(min, max);
    ageAlphaSlider->SetValueSilently(value);
    ageAlphaInput->SetTextSilently(layout::ToText("%.2f", value));
}

void AgeChangerCanvas::SetAge(float alpha) {
    TestSetAgeAlpha(alpha);
    ageAlphaInput->SetTextSilently(layout::ToText("%.2f", alpha));
}

void AgeChangerCanvas::SetScale(float alpha) {
    TestSetPetScale(alpha);
    scaleAlphaInput->SetTextSilently(layout::ToText("%.1f%%", alpha * 100));
}

void AgeChangerCanvas::AgeInputEndEdit(std::string text) {
    const auto age = layout::NumberIn(text);
    if (!age) return engine::LogError("age should use float values as string");
    ageAlphaSlider->SetValueSilently(*age);
    // Uses the value as the slider holds it, not as typed, so pets, slider and text agree. Text
    // that is no number leaves slider and pets untouched.
    SetAge(ageAlphaSlider->Value());
}

void AgeChangerCanvas::ScaleInputEndEdit(std::string text) {
    // SetScale writes the size with a percent sign, so it has to go before parsing: "75%" is read
    // as 75, becomes 0.75 on the slider and shows as "75.0%".
    std::erase(text, '%');
    const auto percent = layout::NumberIn(text);
    if (!percent) return engine::LogError("size should use float values as string");
    scaleAlphaSlider->SetValueSilently(*percent / 100);
    SetScale(scaleAlphaSlider->Value());
}

}  // namespace game
