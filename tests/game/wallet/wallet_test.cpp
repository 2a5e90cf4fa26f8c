/*
 * Plays the real game to check how coins are earned, shown, saved and spent. The fixture starts in
 * the dog's room, presses Play and collects the labels of analytics events. Tests then pay in
 * through the wallet, dropped coins or films, and compare the balance with the text on screen, the
 * saved data or the shop's answer. Balance and text are separate things: the text takes time to
 * count up, and coins lying about are saved before they reach the balance.
 */
#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/render/spriterenderer.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/coin.h"
#include "game/wallet/coincontroller.h"
#include "game/wallet/playercontroller.h"
#include "services/analytics/vantel.h"
#include "tests/bench/game.h"

using namespace game;

class Wallet : public testing::Test {
protected:
    Wallet() {
        game.Run(500ms);
        game.Tap("Play");
        game.Run(1s);
        // Listens only after the start, so events sent on the way into the room don't get into
        // sent.
        services::Vantel::OnEvent().Add([this](const services::Vantel::Event& event) { sent.push_back(event.label); });
    }
    int Money() const { return PlayerController::GetPlayer()->GetMoney(); }

    // Must stand before wallet, as members are initialized in this order and the controller has to
    // exist by then.
    Game game{"DogRoom"};
    // Bound once, to the controller of the first start; after a Restart the tests ask for
    // Instance() anew.
    PlayerController& wallet = *PlayerController::Instance();
    std::vector<std::string> sent;
};

TEST_F(Wallet, CountsUpToWhatThePlayerHas) {
    wallet.PerformMoneyAddition(100);
    game.Run(500ms);
    EXPECT_FALSE(game.Reads("100"));
    wallet.PerformMoneyAddition(150);  // while the first one still counts
    game.Run(1200ms);
    // Both sums have to arrive: a second count that dropped the first would end at a smaller
    // number.
    EXPECT_TRUE(game.Reads("250"));
    // The total went from 100 to 250, which passes 200 but not 300.
    EXPECT_THAT(sent, testing::ElementsAre("100_gold_gained", "200_gold_gained"));

    sent.clear();
    // With the 10 below the total reaches 10000, a sum for which no event goes out.
    SavedStats::SetStat("gold_gained", 9990);
    wallet.IncreaseMoney(10, false);
    EXPECT_THAT(sent, testing::IsEmpty()) << "too rich to be reported";
    game.Run(2s);
    EXPECT_TRUE(game.Reads("250")) << "the text was to stay";
}

TEST_F(Wallet, IsPaidBeforeTheRoomIsLeft) {
    CoinController::Instance()->SpawnCoinsFromBox(8, 20, {});
    // Nobody has picked up the coins yet. Leaving the room has to pay them, whether by a reload
    // or, below, by going to another scene.
    ScenesManagement::Instance()->ReloadCurrentScene();
    game.Run(100ms);
    EXPECT_EQ(Money(), 20);
    CoinController::Instance()->SpawnCoinsFromBox(8, 30, {});
    ScenesManagement::Instance()->LoadScene(Scenes::CatRoom, false);
    game.Run(100ms);
    EXPECT_EQ(Money(), 50);
    ActionControllerBase::GetSpecificAction(PetState::Drinking)->DropCoins(true);
    game.Restart();
    // The 50 from the boxes and 4 from the pet's coins, which a restart must pay as well.
    EXPECT_EQ(Money(), 54);
    EXPECT_EQ(SavedStats::GetStat("gold_gained_in_room"), 4) << "these were earned by a pet";
}

TEST_F(Wallet, IsSavedWithTheCoinsThatStillLieAbout) {
    ActionControllerBase::GetSpecificAction(PetState::Drinking)->DropCoins(true);
    CoinController::Instance()->SpawnCoinsFromBox(8, 20, {});
    game.Run(50ms);
    EXPECT_EQ(Money(), 0);
    // The 4 and the 20 that still lie on the floor are in the saved sum though the balance is 0.
    EXPECT_EQ(DataHandler::LoadPlayerData().GetMoney(), 24);
    game.Run(15s);
    EXPECT_EQ(Money(), 24) << "each comes once";
    // Saved again after the coins came in, they must not be added a second time, which would give
    // 48.
    DataHandler::SaveAllData();
    EXPECT_EQ(DataHandler::LoadPlayerData().GetMoney(), 24);
}

TEST_F(Wallet, CoinsDropWhereThePetWasServed) {
    for (const auto& [state, object] : {std::pair(PetState::Wc, "/Care/Toilet"), {PetState::Bathing, "/Care/Tub"}}) {
        ActionControllerBase::GetSpecificAction(state)->DropCoins(true);
        const float place = game.Find(object).Position().x;
        for (const Coin* coin : engine::World::FindAll<Coin>()) {
            EXPECT_NEAR(coin->object().Position().x, place, 0.1f) << object;
            // Cleared at once, so the next round finds only the coins of its own pet care.
            coin->object().Parent()->DestroyNow();
        }
    }
}

TEST_F(Wallet, ACoinIsCollectedByAFingerOnAnyPartOfIt) {
    // Shares of the picture's height from its origin, one towards each end, so that a hit area
    // around the middle alone would fail.
    for (const float share : {-0.4f, 0.4f}) {
        CoinController::The().TestEndPause();
        CoinController::The().SpawnCoins(false, PetState::Idling, {2, 0, 2});
        game.Run(2s);
        const Coin& coin = *engine::World::FindAll<Coin>().back();
        const auto& picture = *coin.GetInChildren<engine::SpriteRenderer>();
        const engine::Vec3 place = picture.object().ToWorld({0, share * picture.Size().y, 0});
        // Taken right before the tap, so coins that came in earlier don't count as collected by
        // it.
        const int before = Money();
        game.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(place)));
        game.Run(2s);
        EXPECT_GT(Money(), before) << share;
    }
}

TEST_F(Wallet, BuysWhatCanBePaidAndOnlyOnce) {
    ShopController& shop = *ShopController::Instance();
    PetPurchasable& dalmatian = *shop.GetPetPurchasable(Breed::dalmatian);
    EXPECT_FALSE(shop.CanBuyPets());
    EXPECT_FALSE(shop.PurchasedSuccessfully(dalmatian));
    EXPECT_TRUE(game.Find("GetCoins").IsActiveInHierarchy()) << "where to get coins";

    // Exactly the price, which must be enough and leave nothing.
    wallet.IncreaseMoney(dalmatian.GetPrice(), false);  // earned by a pet
    EXPECT_TRUE(shop.CanBuyPets());
    EXPECT_TRUE(shop.PurchasedSuccessfully(dalmatian));
    EXPECT_EQ(Money(), 0);
    EXPECT_FALSE(shop.CanBuyPets());
    wallet.PerformMoneyAddition(1000);
    // Refused because the pet is owned already, not for want of coins: 1000 are there and must
    // stay.
    EXPECT_FALSE(shop.PurchasedSuccessfully(dalmatian));
    EXPECT_EQ(Money(), 1000);

    game.Restart();
    EXPECT_TRUE(ShopController::Instance()->IsPetBought(Breed::dalmatian));
    EXPECT_FALSE(ShopController::Instance()->IsPetBought(Breed::bernese));
    EXPECT_EQ(ShopController::Instance()->GetPurchasedPetsAmount(), 1);
}

TEST_F(Wallet, ClothesThatWereTooDearAreNewWhenTheyComeAsAPresent) {
    const auto clothes = engine::World::FindAll<ClothesPurchasable>(true);
    // The result is used without a check for the end, so the room has to hold a locked item that
    // is priced in coins.
    ClothesPurchasable& hat = **std::ranges::find_if(clothes, [](const ClothesPurchasable* item) {
        return item->GetPriceType() == Purchasable::PriceType::Coins && !item->IsUnlocked();
    });
    // A preview that can't be paid must neither unlock the item nor use up its mark as new.
    hat.PreparePreview();  // tapped without the coins for it
    EXPECT_FALSE(hat.IsUnlocked());
    hat.OnSuccessfulPurchase(false);
    EXPECT_TRUE(hat.IsNew());
}

TEST_F(Wallet, PaysForAFilmThatWasWatched) {
    for (const bool completed : {false, true}) {
        // Two taps at once may lead to one film and one payment only: 30, not 60.
        for (int finger = 0; finger < 2; ++finger) wallet.AddCoinsForAd();
        EXPECT_FALSE(game.Find("NoAds").IsActiveInHierarchy());
        game.EndAd(completed);
        EXPECT_EQ(Money(), completed ? 30 : 0);
    }
    platform::Mediation::SetMood(platform::Mediation::Mood::NoFill);
    wallet.AddCoinsForAd();
    EXPECT_TRUE(game.Find("NoAds").IsActiveInHierarchy());
}
