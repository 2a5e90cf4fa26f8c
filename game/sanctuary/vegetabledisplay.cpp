/*
 * Shows how many of a vegetable are held and draws the eye to it with a bump, single for a gain
 * and double with a red number for a shortage. Created remembers the resting scale and colour, and
 * Bump returns to them before it starts, so that bumps in quick succession do not add up.
 */
#include "game/sanctuary/vegetabledisplay.h"

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace game {

using namespace engine;

namespace {
constexpr int MAX_SCALE_TIMES = 2;
constexpr Color kRed{1, 0, 0, 1};
}  // namespace

void VegetableDisplay::Created() {
    initialScale = object().LocalScale();
    initialColor = amount->color;
}

Ref<Sprite> VegetableDisplay::GetSprite() const {
    return visual->GetSprite();
}

void VegetableDisplay::UpdateAmount(int held) {
    amount->SetNumber(held);
}

void VegetableDisplay::ScaleVegetableVisual() {
    Bump(1);
}

void VegetableDisplay::VisualizeNotEnough() {
    // Bump has to come first, because it cancels what runs on this object and resets the colour.
    // The red then keeps pace with the scale: 4 legs of 0.275 s at the default duration.
    Bump(MAX_SCALE_TIMES);
    tween::Value(this, initialColor, kRed, duration / 2, [this](Color color) {
        amount->color = color;
    }).PingPong(2 * MAX_SCALE_TIMES);
}

void VegetableDisplay::Bump(int times) {
    tween::Cancel(object());  // what was red is as it was
    amount->color = initialColor;
    object().SetLocalScale(initialScale);
    tween::Scale(object(), initialScale * scaleRatio, duration / 2).PingPong(2 * times);
}

void VegetableDisplay::Fields(FieldList& f) {
    f("vegetableType", vegetableType);
    f("visual", visual);
    f("amount", amount);
    f("duration", duration);
    f("scaleRatio", scaleRatio);
}

}  // namespace game
