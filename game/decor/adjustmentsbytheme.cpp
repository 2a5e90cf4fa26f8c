/*
 * Two components that listen to a decor item and look up the new theme in their own list of
 * adjustments. The one for places also applies the current theme when it starts, so it is right
 * before any change; the one for shadows acts only on a change that comes while it is enabled.
 */
#include "game/decor/adjustmentsbytheme.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "game/decor/decoritem.h"
#include "game/touch/customshadow.h"

namespace game {

// --- places ----------------------------------------------------------------------------------------------------------

void PositionAdjustmentByTheme::Created() {
    if (decorItem) decorItem->OnThemeChanged.Add(this, &PositionAdjustmentByTheme::Adjust);
}

void PositionAdjustmentByTheme::Started() {
    if (decorItem) Adjust(decorItem->CurrentTheme());
}

// A theme without an entry leaves the object where the previous theme put it, so a theme that
// needs the original place must list it. Of two entries for one theme the later wins.
void PositionAdjustmentByTheme::Adjust(Theme theme) {
    for (const PositionAdjustmentData& data : adjustments)
        if (data.theme == theme) object().SetLocalPosition(data.localPos);
}

void PositionAdjustmentByTheme::PositionAdjustmentData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("localPos", localPos);
}

void PositionAdjustmentByTheme::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("decorItem", decorItem);
    f("adjustments", adjustments);
}

// --- shadows ---------------------------------------------------------------------------------------------------------

void ShadowAdjustmentByTheme::Created() {
    customShadow = Get<CustomShadow>();
}

void ShadowAdjustmentByTheme::Enabled() {
    decorItem->OnThemeChanged.Add(this, &ShadowAdjustmentByTheme::Adjust);
}

void ShadowAdjustmentByTheme::Disabled() {
    // The item may be gone before the shadow is disabled, and then there is nothing to leave.
    if (decorItem) decorItem->OnThemeChanged.Remove(this);
}

void ShadowAdjustmentByTheme::Adjust(Theme theme) {
    for (const ShadowAdjustmentData& data : shadowAdjustments) {
        if (data.theme != theme) continue;
        customShadow->ApplyOffsets(data.offset, data.shelfOffset);
        object().SetLocalScale(data.scale);
    }
}

void ShadowAdjustmentByTheme::ShadowAdjustmentData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("scale", scale);
    f("offset", offset);
    f("shelfOffset", shelfOffset);
}

void ShadowAdjustmentByTheme::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("decorItem", decorItem);
    f("shadowAdjustments", shadowAdjustments);
}

}  // namespace game
