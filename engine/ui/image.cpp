/*
 * Draws a sprite or a plain colour into a rectangle, cut to a fill amount. Draw finds the sprite
 * and its place, rebuilds the mesh only if one of them or the fill has changed, and adds it to the
 * draw list. Sprite and rectangle are compared on each Draw, so their setters need not touch
 * `built`; changes to the fill must clear it.
 */
#include "engine/ui/image.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/stretchedpicture.h"

namespace engine {

void Image::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("sprite", sprite);
    f("preserveAspect", preserveAspect);
    f("fillAmount", fillAmount);
    f("fillMethod", fillMethod);
    f("fillReversed", fillReversed);
    // Reading writes the fill fields directly, past the setters that clear the flag.
    if (f.IsReading()) built = false;
}

void Image::Operations(OperationList& o) {
    Graphic::Operations(o);
    o("SetSprite", &Image::SetSprite);
    o("SetNativeSize", &Image::SetNativeSize);
    o("SetFillAmount", &Image::SetFillAmount);
}

const Sprite* Image::Shown() const {
    return overrideSprite ? overrideSprite.Get() : sprite.Get();
}

void Image::SetSprite(Ref<Sprite> value) {
    if (value == sprite) return;
    sprite = value;
    LayoutChanged();
}

// Needs no LayoutChanged: PreferredSize looks at `sprite` alone, so a button state does not move
// its neighbours.
void Image::SetOverrideSprite(Ref<Sprite> value) {
    overrideSprite = value;
}

void Image::SetNativeSize() {
    if (sprite) Rectangle().SetSize(PreferredSize());
}

Vec2 Image::PreferredSize() const {
    return sprite ? sprite->Size() * kCanvasUnitsPerUnit : Vec2(0);
}

void Image::SetFillAmount(float value) {
    value = Clamp01(value);
    if (value == fillAmount) return;
    fillAmount = value;
    built = false;
}

void Image::SetFill(FillMethod method, bool reversed) {
    fillMethod = method;
    fillReversed = reversed;
    built = false;
}

Rect Image::Place(const Sprite* shown) const {
    const Rect rect = Rectangle().LocalRect();
    if (!shown || !preserveAspect) return rect;
    const Vec2 size = shown->Size();
    if (size.x <= 0 || size.y <= 0) return rect;
    // The smaller of the two scales fits the whole picture inside. A 2 x 2 sprite in a 200 x 100
    // rectangle gets scale 50, so it is 100 x 100 and starts 50 from the left.
    const Vec2 fitted = size * std::min(rect.width / size.x, rect.height / size.y);
    return {rect.x + (rect.width - fitted.x) / 2, rect.y + (rect.height - fitted.y) / 2, fitted.x, fitted.y};
}

void Image::Build(const Sprite* shown, const Rect& rect) {
    StretchedPicture mesh{vertices, indices};
    if (shown)
        mesh.Stretch(*shown, rect);
    else
        mesh.Plain(rect);
    if (fillAmount >= 1) return;
    // For a width of 200 and an amount of 0.25 the cut is at 50 and the left side stays. Reversed,
    // it is at 150 and the right side stays, again 50 wide. The radial cut takes the amount
    // itself, here 90 degrees, and the direction separately.
    const float part = fillReversed ? 1 - fillAmount : fillAmount;
    const float inwards = fillReversed ? 1.0f : -1.0f;
    switch (fillMethod) {
        case FillMethod::Horizontal:
            return mesh.CutLine({rect.x + rect.width * part, 0}, {inwards, 0});
        case FillMethod::Vertical:
            return mesh.CutLine({0, rect.y + rect.height * part}, {0, inwards});
        case FillMethod::Radial:
            return mesh.CutSector(rect.Center(), fillAmount * 360, fillReversed);
    }
}

void Image::Draw(DrawList& list, const DrawState& state) {
    // At 0 nothing is built either; the mesh waits until there is something to show.
    if (fillAmount <= 0) return;
    const Sprite* shown = Shown();
    const Rect rect = Place(shown);
    if (!built || shown != builtOf || rect != builtFor) {
        Build(shown, rect);
        builtOf = shown;
        builtFor = rect;
        built = true;
    }
    if (indices.empty()) return;
    DrawState own = state;
    own.texture = shown ? shown->texture : nullptr;
    list.Add(own, object().LocalToWorld(), vertices, indices);
}

}  // namespace engine
