#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/economy/christmastreecontroller.h"
#include "game/economy/clothesgift.h"
#include "game/economy/clothesgiftboxentity.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/confettipurchasable.h"
#include "game/economy/dailybonuscard.h"
#include "game/economy/dailybonuscontroller.h"
#include "game/economy/decoritempurchasable.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/giftgainedtracker.h"
#include "game/economy/giftprogressbar.h"
#include "game/economy/giftprogresshandlercontroller.h"
#include "game/economy/giftpurchasedtracker.h"
#include "game/economy/holidayhandlers.h"
#include "game/economy/holidaypasscardbase.h"
#include "game/economy/holidaypasscontroller.h"
#include "game/economy/holidaypassrewards.h"
#include "game/economy/holidayunboxing.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/progressbarcontroller.h"
#include "game/economy/roompurchasable.h"
#include "game/economy/shopcontroller.h"

void game::AddEconomyTypes() {
    engine::Add<ChristmasTreeController>("ChristmasTreeController");
    engine::Add<ClothesGift>("ClothesGift");
    engine::Add<ClothesGiftBoxEntity>("ClothesGiftBoxEntity");
    engine::Add<ClothesPurchasable>("ClothesPurchasable");
    engine::Add<CoinGiftBoxEntity>("CoinGiftBoxEntity");
    engine::Add<ConfettiPurchasable>("ConfettiPurchasable");
    engine::Add<DailyBonusCard>("DailyBonusCard");
    engine::Add<DailyBonusController>("DailyBonusController");
    engine::Add<DecorItemPurchasable>("DecorItemPurchasable");
    engine::Add<DecorSpriteSwapHandler>("DecorSpriteSwapHandler");
    engine::Add<GiftBoxProgressHandler>("GiftBoxProgressHandler");
    engine::Add<GiftGainedTracker>("GiftGainedTracker");
    engine::Add<GiftProgressBar>("GiftProgressBar");
    engine::Add<GiftProgressHandlerController>("GiftProgressHandlerController");
    engine::Add<GiftPurchasedTracker>("GiftPurchasedTracker");
    engine::Add<HolidayAudioHandler>("HolidayAudioHandler");
    engine::Add<HolidayPassCardBase>("HolidayPassCardBase");
    engine::Add<HolidayPassController>("HolidayPassController");
    engine::Add<HolidayUnboxing>("HolidayUnboxing");
    engine::Add<MapObjectPurchasable>("MapObjectPurchasable");
    engine::Add<ObjectPositionHandler>("ObjectPositionHandler");
    engine::Add<PetPurchasable>("PetPurchasable");
    engine::Add<ProgressBarController>("ProgressBarController");
    engine::Add<RoomPurchasable>("RoomPurchasable");
    engine::Add<ShopController>("ShopController");
    engine::Add<SkeletonObjectStateHandler>("SkeletonObjectStateHandler");
    engine::Add<SpriteStateHandler>("SpriteStateHandler");
    engine::Add<SpriteSwapHandler>("SpriteSwapHandler");

    engine::AddData<HolidayPassRewardsSO>("HolidayPassRewardsSO");
    engine::AddData<SpriteHolderParameter>("SpriteHolderParameter");
}
