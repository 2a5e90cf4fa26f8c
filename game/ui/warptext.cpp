/*
 * Bends a label along a curve by moving the corners of its laid-out characters. CurveText runs on
 * enabling and again whenever the label reports changed properties; SetPropertiesChanged lets
 * others ask for that, now or at the end of the frame.
 */
#include "game/ui/warptext.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"

namespace game {

using namespace engine;

namespace {
constexpr float kCurveUnit = 5;  // canvas units for a curve value of 1
}

void WarpText::Enabled() {
    textComponent = Get<Label>();
    CurveText();
}

void WarpText::Update() {
    if (textComponent->PropertiesChanged()) CurveText();
}

void WarpText::CurveText() {
    // Each bend starts from a fresh layout; on corners already bent, the rises would add up.
    textComponent->RebuildNow();
    const auto characters = textComponent->Layout().Characters();
    const Rect bounds = textComponent->Layout().Bounds();
    // An empty width would be divided by below.
    if (characters.empty() || bounds.width <= 0) return;

    const auto height = [&](float part) { return vertexCurve.At(part) * curveScale * kCurveUnit; };
    for (Text::Character& character : characters) {
        if (!character.visible) continue;
        const Vec2 middle{(character.corners[0].x + character.corners[2].x) / 2, character.baseline};
        // Runs from 0 at the left edge to 1 at the right: with x at -100 and a width of 200, a
        // middle at 50 gives 0.75.
        const float part = (middle.x - bounds.x) / bounds.width;
        constexpr float kStep = 0.0001f;
        const float rise = height(part);
        // The slope between two near points, both sides in canvas units: at a width of 200 the
        // step is 0.02, and a rise of 0.02 turns the character by 45 degrees.
        const float angle = std::atan2(height(part + kStep) - rise, kStep * bounds.width);
        const float c = std::cos(angle), s = std::sin(angle);
        for (Vec2& corner : character.corners) {
            const Vec2 fromMiddle = corner - middle;
            // Turned about the middle of its baseline first, then lifted, so the character keeps
            // its shape.
            corner = middle + Vec2{fromMiddle.x * c - fromMiddle.y * s, fromMiddle.x * s + fromMiddle.y * c + rise};
        }
    }
}

void WarpText::SetPropertiesChanged(bool value) {
    textComponent->SetPropertiesChanged(value);
}

void WarpText::SetPropertiesChangedOnNextFrame(bool value) {
    Start(SetPropertiesChangedLater(value));
}

Routine WarpText::SetPropertiesChangedLater(bool value) {
    co_await EndOfFrame();
    SetPropertiesChanged(value);
}

void WarpText::Fields(FieldList& f) {
    Component::Fields(f);
    f("vertexCurve", vertexCurve);
    f("curveScale", curveScale);
}

void WarpText::Operations(OperationList& o) {
    Component::Operations(o);
    o("CurveText", &WarpText::CurveText);
    o("SetPropertiesChanged", &WarpText::SetPropertiesChanged);
    o("SetPropertiesChangedOnNextFrame", &WarpText::SetPropertiesChangedOnNextFrame);
}

}  // namespace game
