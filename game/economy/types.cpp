/*
 * Registers the economy classes with the engine, each under a string equal to its class name. A
 * component added to this part of the game needs its header above and a line in the function
 * below.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/economy/clothesgift.h"
#include "game/economy/clothesgiftboxentity.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/decoritempurchasable.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/giftgainedtracker.h"
#include "game/economy/giftprogressbar.h"
#include "game/economy/giftprogresshandlercontroller.h"
#include "game/economy/giftpurchasedtracker.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/progressbarcontroller.h"
#include "game/economy/purchasedpetsvisualscontroller.h"
#include "game/economy/roompurchasable.h"
#include "game/economy/shopcontroller.h"

// Each call ties a name to a class, so renaming a class in code and renaming its string are
// separate changes; data that uses the string depends on the latter.
void game::AddEconomyTypes() {
    engine::Add<ClothesGift>("ClothesGift");
    engine::Add<ClothesGiftBoxEntity>("ClothesGiftBoxEntity");
    engine::Add<ClothesPurchasable>("ClothesPurchasable");
    engine::Add<CoinGiftBoxEntity>("CoinGiftBoxEntity");
    engine::Add<DecorItemPurchasable>("DecorItemPurchasable");
    engine::Add<GiftBoxProgressHandler>("GiftBoxProgressHandler");
    engine::Add<GiftGainedTracker>("GiftGainedTracker");
    engine::Add<GiftProgressBar>("GiftProgressBar");
    engine::Add<GiftProgressHandlerController>("GiftProgressHandlerController");
    engine::Add<GiftPurchasedTracker>("GiftPurchasedTracker");
    // Registered in its own right although it derives from RoomPurchasable; both come from the
    // same header.
    engine::Add<MapObjectPurchasable>("MapObjectPurchasable");
    engine::Add<PetPurchasable>("PetPurchasable");
    engine::Add<ProgressBarController>("ProgressBarController");
    // Has no header of its own name in the list above, unlike most of its neighbours.
    engine::Add<PurchasedPetVisual>("PurchasedPetVisual");
    engine::Add<PurchasedPetsVisualsController>("PurchasedPetsVisualsController");
    engine::Add<RoomPurchasable>("RoomPurchasable");
    engine::Add<ShopController>("ShopController");
}
