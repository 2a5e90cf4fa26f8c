// What a child has just paid for, taken or unwrapped outlives the sudden end of the game, and comes only once.

#include <gmock/gmock.h>

#include "game/economy/giftboxprogresshandler.h"
#include "game/party/confetticontroller.h"
#include "game/pets/pethatching.h"
#include "game/room/cameramovementcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/pets/room.h"

using namespace game;

class Killed : public testing::Test {
protected:
    void TapAndKill(const std::string& object) {
        game.Tap(object);
        game.Run(50ms);
        game.Kill();
        game.Run(1s);
    }
    void OpenMarket() {
        game.Tap("/Interface/Left/Market");
        game.Run(3s);
    }
    int Money() const { return PlayerController::GetPlayer()->GetMoney(); }
    std::size_t Owned() const { return PlayerController::GetPlayer()->GetPurchasedItems().size(); }

    Game game{"DogRoom"};
};

TEST_F(Killed, WithAPresentJustOpened) {
    PressPlay(game);
    GiftBoxProgressHandler::The().AddReward(30, true);
    game.Run(50ms);
    game.Kill();
    PressPlay(game);
    TapAndKill("/Presents/CoinGiftBox/Look/GiftContainer/Bounds");
    EXPECT_EQ(Money(), 30);
    EXPECT_FALSE(engine::World::Find("/Presents/CoinGiftBox"));

    PressPlay(game);
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    const std::size_t owned = Owned();
    TapAndKill("/Presents/ClothesGiftBox/Look/GiftContainer/Bounds");
    EXPECT_EQ(Owned(), owned + 1);
    EXPECT_FALSE(engine::World::Find("/Presents/ClothesGiftBox"));
}

TEST_F(Killed, WithAToyJustBoughtAndJustUnwrapped) {
    PressPlay(game);
    RoomPetBehaviour::TestForceHatch();
    Puppy().Hatching().SetHatchConfirmed();
    game.Run(5s);
    PlayerController::The().PerformMoneyAddition(30);
    OpenMarket();
    TapAndKill("/Interface/Panels/Market/List/ItemsList/Cards/LavaLamp");
    EXPECT_EQ(Money(), 22);
    EXPECT_TRUE(game.Find("/Gifts/LavaLampGift").IsActive());

    PressPlay(game);
    CameraMovementController::The().UpdateHorizontalPosition(game.Find("/Gifts/LavaLampGift").Position().x);
    TapAndKill("/Gifts/LavaLampGift/Look/GiftContainer/Bounds");
    EXPECT_TRUE(game.Find("/Toys/LavaLamp").IsActive());

    PressPlay(game);
    OpenMarket();
    game.Tap("/Interface/Panels/Market/List/Consumables");
    game.Run(1s);
    TapAndKill("/Interface/Panels/Market/List/ConsumablesList/Cards/Love");
    EXPECT_EQ(Money(), 12);
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Love), 3);
}

TEST(KilledElsewhere, WithTheDailyBonusJustTaken) {
    Game game("CatRoom");
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
    game.Tap("/Interface/Panels/DailyBonus/Panel/Collect");
    game.Run(50ms);
    game.Kill();
    game.Run(1s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 10);
    EXPECT_FALSE(game.Find("/Interface/Panels/DailyBonus").IsActive());
}
