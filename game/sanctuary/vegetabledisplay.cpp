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
    tween::Cancel(this);
    tween::Scale(object(), initialScale * scaleRatio, duration / 2).OnComplete([this] {
        tween::Scale(object(), initialScale, duration / 2);
    });
}

void VegetableDisplay::VisualizeNotEnough(int counter) {
    if (counter >= MAX_SCALE_TIMES) return;
    ScaleVegetableVisual();
    const auto paint = [this](Color color) { amount->color = color; };
    tween::Value(this, initialColor, kRed, duration / 2, paint).OnComplete([this, paint, counter] {
        tween::Value(this, kRed, initialColor, duration / 2, paint).OnComplete([this, counter] {
            VisualizeNotEnough(counter + 1);
        });
    });
}

void VegetableDisplay::Fields(FieldList& f) {
    f("vegetableType", vegetableType);
    f("visual", visual);
    f("amount", amount);
    f("duration", duration);
    f("scaleRatio", scaleRatio);
}

}  // namespace game
