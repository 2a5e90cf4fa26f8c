#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/decor/decoratableskin.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoruicontroller.h"
#include "game/decor/dressupcontroller.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"
#include "game/decor/skeletonslotattachment.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/types.h"

namespace game {

void AddDecorTypes() {
    using engine::Add;
    Add<ConfettiController>("ConfettiController");
    Add<ConfettiHandler>("ConfettiHandler");
    Add<DecoratableSkin>("DecoratableSkin");
    Add<DecorController>("DecorController");
    Add<DecorDataHandler>("DecorDataHandler");
    Add<DecorUIController>("DecorUIController");
    Add<DressupController>("DressupController");
    Add<GiftBoxVisual>("GiftBoxVisual");
    Add<GiftItem>("GiftItem");

    engine::AddData<DecorDataContainerSO>("DecorDataContainerSO");
    engine::AddData<SkeletonSlotAttachment>("SkeletonSlotAttachment");
}

}  // namespace game
