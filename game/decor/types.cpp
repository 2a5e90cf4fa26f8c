#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/decor/decoratableskin.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/decor/decoruicontroller.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"

void game::AddDecorTypes() {
    engine::Add<DecorController>("DecorController");
    engine::Add<DecorDataHandler>("DecorDataHandler");
    engine::Add<DecorItem>("DecorItem");
    engine::Add<DecorUIController>("DecorUIController");
    engine::Add<DecoratableSkin>("DecoratableSkin");
    engine::Add<GiftBoxController>("GiftBoxController");
    engine::Add<GiftBoxVisual>("GiftBoxVisual");
    engine::Add<GiftItem>("GiftItem");

    engine::AddData<DecorDataContainerSO>("DecorDataContainerSO");
}
