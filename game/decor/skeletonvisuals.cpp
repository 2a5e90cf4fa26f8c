/*
 * Sets the theme, the sorting and the tint of skeletons through three independent components. The
 * theme is applied once at the start, the sorting each time its component is enabled, and the tint
 * on request until it is taken off.
 */
#include "game/decor/skeletonvisuals.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/decor/decoratableskin.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"

namespace game {

void BackgroundSkeletonSkinController::Started() {
    DecorDataHandler* decor = DecorDataHandler::Instance();
    // Without a data handler, or while a building locks the item, the background keeps the look it
    // has.
    if (!decor || itemData->IsLockedByBuilding()) return;
    if (!skinChanger) skinChanger = GetInChildren<DecoratableSkin>(true);
    skinChanger->ChangeItemTheme(decor->GetSelectedTheme(itemData->Id()), false, false);
}

void BackgroundSkeletonSkinController::Fields(engine::FieldList& f) {
    f("itemData", itemData);
    f("skinChanger", skinChanger);
}

void SkeletonPartsSortingLayerSetter::Enabled() {
    for (const auto& part : skeletonParts) {
        part->sortingLayer = sortingLayerName;
        part->sortingOrder = sortingOrder;
    }
}

void SkeletonPartsSortingLayerSetter::Fields(engine::FieldList& f) {
    f("skeletonParts", skeletonParts);
    sortingLayerName.Fields(f, "sortingLayerName");
    f("sortingOrder", sortingOrder);
}

void SkeletonRenderTextureColorChange::RenderToTexture(engine::Color color) {
    auto& skeleton = Need<engine::SkeletonAnimation>();
    // Only the first tint saves the colour: tinted grey and then blue, the skeleton still gets
    // back what it had before grey.
    if (!ownColor) ownColor = skeleton.GetColor();
    skeleton.SetColor(color);
}

void SkeletonRenderTextureColorChange::DisableRenderQuad() {
    if (ownColor) Need<engine::SkeletonAnimation>().SetColor(*ownColor);
    // Emptied so that a second call, such as the one from Disabled, changes nothing and the next
    // tint saves the colour afresh.
    ownColor.reset();
}

}  // namespace game
