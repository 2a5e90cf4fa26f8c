/*
 * Registers the decor types with the engine, each under a text name. Components go through
 * engine::Add and data assets through engine::AddData. The includes above the function supply the
 * classes that the template calls name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/decor/adjustmentsbytheme.h"
#include "game/decor/decoratableobjectdisabler.h"
#include "game/decor/decoratableparticles.h"
#include "game/decor/decoratableprefab.h"
#include "game/decor/decoratableskin.h"
#include "game/decor/decoratablesprite.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/decor/decornavigationbutton.h"
#include "game/decor/decoruicontroller.h"
#include "game/decor/disablerondecor.h"
#include "game/decor/giftboxanimation.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"
#include "game/decor/giftunboxtrigger.h"
#include "game/decor/holidayhandlers.h"
#include "game/decor/itemclickbounds.h"
#include "game/decor/skeletonvisuals.h"
#include "game/decor/themechangebutton.h"

void game::AddDecorTypes() {
    // The text is a plain literal that the compiler does not compare with the class. Renaming a
    // class therefore leaves its registered name as it was, and a typing error in the text still
    // compiles. A new component needs its own line here and its header above. Some classes, such
    // as PositionAdjustmentByTheme, have no header of their own name in the list and come in
    // through a shared one.
    engine::Add<BackgroundSkeletonSkinController>("BackgroundSkeletonSkinController");
    engine::Add<DecorController>("DecorController");
    engine::Add<DecorDataHandler>("DecorDataHandler");
    engine::Add<DecorItem>("DecorItem");
    engine::Add<DecorNavigationButton>("DecorNavigationButton");
    engine::Add<DecorSpriteSwapHandler>("DecorSpriteSwapHandler");
    engine::Add<DecorUIController>("DecorUIController");
    engine::Add<DecoratableObjectDisabler>("DecoratableObjectDisabler");
    engine::Add<DecoratableParticles>("DecoratableParticles");
    engine::Add<DecoratablePrefab>("DecoratablePrefab");
    engine::Add<DecoratableSkin>("DecoratableSkin");
    engine::Add<DecoratableSprite>("DecoratableSprite");
    engine::Add<DisablerOnDecor>("DisablerOnDecor");
    engine::Add<GiftBoxAnimation>("GiftBoxAnimation");
    engine::Add<GiftBoxContainerReferences>("GiftBoxContainerReferences");
    engine::Add<GiftBoxController>("GiftBoxController");
    engine::Add<GiftBoxVisual>("GiftBoxVisual");
    engine::Add<GiftItem>("GiftItem");
    engine::Add<GiftUnboxTrigger>("GiftUnboxTrigger");
    engine::Add<HolidayAudioHandler>("HolidayAudioHandler");
    engine::Add<ItemClickBounds>("ItemClickBounds");
    engine::Add<ObjectPositionHandler>("ObjectPositionHandler");
    engine::Add<PositionAdjustmentByTheme>("PositionAdjustmentByTheme");
    engine::Add<ShadowAdjustmentByTheme>("ShadowAdjustmentByTheme");
    engine::Add<SkeletonObjectStateHandler>("SkeletonObjectStateHandler");
    engine::Add<SkeletonPartsSortingLayerSetter>("SkeletonPartsSortingLayerSetter");
    engine::Add<SkeletonRenderTextureColorChange>("SkeletonRenderTextureColorChange");
    engine::Add<SpriteStateHandler>("SpriteStateHandler");
    engine::Add<SpriteSwapHandler>("SpriteSwapHandler");
    engine::Add<ThemeChangeButton>("ThemeChangeButton");

    // These are data assets, not components, hence the other call. ThemeChangeButton reads a
    // DecorDataContainerSO through its item's ItemData: the lock type, price and picture of a
    // theme come from there.
    engine::AddData<DecorDataContainerSO>("DecorDataContainerSO");
    engine::AddData<SpriteHolderParameter>("SpriteHolderParameter");
}
