/*
 * Keeps a shadow under its parent object and makes it fainter the further away the parent is.
 * LateUpdate places it and works out its alpha each frame; FadeTo changes just the factor shown,
 * which takes effect there.
 */
#include "game/touch/customshadow.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"

namespace game {

using engine::Vec3;

void CustomShadow::Created() {
    sr = Get<engine::SpriteRenderer>();
    shadowColor = sr->color;
    initialScale = object().LocalScale();
}

void CustomShadow::LateUpdate() {
    if (!parentTransform) return;
    Vec3 above = parentTransform->Position();
    // Measured before the shadow is moved below, so against the place it had until now.
    float distance = engine::Distance(above, object().Position());
    if (followParent) {
        if (isInShelf)
            object().SetLocalPosition(shelfOffset);
        else
            object().SetPosition({above.x + offset.x, offset.y, above.z + offset.z});
    }
    // With alphaModifier 0.5 and limits 0.1 and 0.6, distance 1 gives 0.5 and distance 10 gives
    // 0.05, raised to 0.1. The factor shown comes after the limits, so a fade can go below
    // minAlpha. Distance 0 must not be divided by.
    SetAlpha(shown * (distance > 0 ? std::clamp(alphaModifier / distance, minAlpha, maxAlpha) : maxAlpha));
}

void CustomShadow::SetAlpha(float alpha) {
    sr->color = shadowColor.WithAlpha(alpha);
    for (auto& extra : optionalExtraRenderers)
        if (extra) extra->color = sr->color;
}

void CustomShadow::ScaleTo(Vec3 scale) {
    if (!shouldScaleOnPickUp) return;
    pickUpScaleTween.Cancel();
    pickUpScaleTween = engine::tween::Scale(object(), scale, pickUpScaleTweenDuration);
}

void CustomShadow::FadeTo(float value, float seconds) {
    fade.Cancel();
    // Starts from the current value, so a fade that interrupts another does not jump.
    fade = engine::tween::Value(this, shown, value, seconds, [this](float now) { shown = now; });
}

void CustomShadow::SetShadowActiveState(bool visible) {
    object().SetActive(visible);
    for (auto& extra : optionalExtraRenderers)
        if (extra) extra->object().SetActive(visible);
}

void CustomShadow::ApplyOffsets(Vec3 newOffset, Vec3 newShelfOffset) {
    offset = newOffset;
    shelfOffset = newShelfOffset;
}

void CustomShadow::Fields(engine::FieldList& f) {
    f("parentTransform", parentTransform);
    f("followParent", followParent);
    f("alphaModifier", alphaModifier);
    f("minAlpha", minAlpha);
    f("maxAlpha", maxAlpha);
    f("offset", offset);
    f("shelfOffset", shelfOffset);
    f("optionalExtraRenderers", optionalExtraRenderers);
    f("shouldScaleOnPickUp", shouldScaleOnPickUp);
    f("pickedUpScale", pickedUpScale);
    f("pickUpScaleTweenDuration", pickUpScaleTweenDuration);
}

}  // namespace game
