#include <gmock/gmock.h>

#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/shopcontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

std::vector<float> Places() {
    std::vector<float> places;
    for (const CoinGiftBoxEntity* box : engine::World::FindAll<CoinGiftBoxEntity>())
        places.push_back(box->GetPosition().x);
    return places;
}

std::vector<engine::Vec2> WithinReach() {
    std::vector<engine::Vec2> touched;
    for (const CoinGiftBoxEntity* box : engine::World::FindAll<CoinGiftBoxEntity>()) {
        const engine::Vec2 middle(engine::Camera::Main()->WorldToScreen(box->GetPosition() + engine::Vec3(0, 0.3f, 0)));
        const engine::PointerHit hit = engine::HitTest(middle);
        if (hit && hit.object->IsChildOf(box->object())) touched.push_back(middle);
    }
    return touched;
}

void ComeBack(Game& game) {
    ScenesManagement::Instance()->LoadScene(Scenes::DogRoom, false);
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
}

}  // namespace

TEST(GiftBoxes, StandInTheirRoomUntilTheyAreOpened) {
    Game game("DogRoom");
    GiftBoxProgressHandler::Instance()->AddReward(30, false);
    for (const int coins : {21, 5, 7}) GiftBoxProgressHandler::Instance()->AddReward(coins, true);
    EXPECT_THAT(Places(), testing::IsEmpty()) << "they wait for the next visit";
    ComeBack(game);
    const std::vector<float> places = Places();
    ASSERT_EQ(places.size(), 3u);
    const float line = game.Find("LineEnd").Position().x - game.Find("LineStart").Position().x;
    EXPECT_NEAR(places[0] - places[1], 0.33f * line, 0.01) << "the second one to the left";
    EXPECT_NEAR(places[2] - places[0], 0.33f * line, 0.01) << "the third one to the right";

    game.Tap("CoinGiftBox");  // the first one
    game.Run(8s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 21);
    game.Restart();
    EXPECT_THAT(Places(), testing::ElementsAre(places[1], places[2]));

    GiftBoxProgressHandler::Instance()->AddReward(9, true);
    ComeBack(game);
    EXPECT_THAT(Places(), testing::ElementsAre(places[1], places[2], places[0])) << "in the place that was free";
}

TEST(GiftBoxes, StandBesideTheButtonsAFewAtATime) {
    for (const int width : {960, 1280}) {
        Game game("DogRoom", false, {width, 720});
        for (int i = 0; i < 5; ++i) GiftBoxProgressHandler::The().AddReward(10, true);
        ComeBack(game);
        game.Find("/Pets").SetActive(false);  // one might stand in front
        for (const int shown : {3, 3, 3, 2, 1, 0}) {
            const std::vector<engine::Vec2> touched = WithinReach();
            EXPECT_EQ(touched.size(), shown) << width;
            if (!touched.empty()) game.Tap(touched.back());
            game.Run(8s);
        }
        EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 50);
    }
}

TEST(GiftBoxes, HoldClothesOrCoinsForWhoOwnsThemAll) {
    Game game("DogRoom");
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
    const std::vector<std::string>& owned = PlayerController::GetPlayer()->GetPurchasedItems();
    const std::size_t before = owned.size();
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    game.Tap("/Presents/ClothesGiftBox/Look/GiftContainer/Bounds");
    EXPECT_EQ(owned.size(), before + 1);
    EXPECT_TRUE(game.Find("ClothesGift").IsActiveInHierarchy()) << "on its way to the wardrobe";
    game.Run(4s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 0);

    ShopController::The().UnlockAllClothes();
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    game.Tap("/Presents/ClothesGiftBox/Look/GiftContainer/Bounds");
    game.Run(4s);
    EXPECT_THAT(PlayerController::GetPlayer()->GetMoney(), testing::AllOf(testing::Ge(15), testing::Le(30)));
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

TEST(GiftBoxes, BringClothesNowAndThenWithTheCoinsOfTheSmallGame) {
    Game game("Match2");
    game.Run(100ms);
    SavedStats::SetStat("DogsRoom_won_gift_boxes", 720719);  // the next one can be divided by every number up to 16
    GiftBoxProgressHandler::The().AddReward(17, true);
    ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
    game.Run(1s);
    const std::size_t owned = PlayerController::GetPlayer()->GetPurchasedItems().size();
    game.Tap("/Presents/ClothesGiftBox/Look/GiftContainer/Bounds");
    game.Run(8s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetPurchasedItems().size(), owned + 1);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 17);
}

TEST(GiftBoxes, ABirthdaysFallsFromAboveBesideTheButtons) {
    Game game("DogRoom", false, {960, 720});
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
    GiftBoxProgressHandler& gifts = *GiftBoxProgressHandler::Instance();
    const int box = gifts.PrepareBirthdayGiftBox(40);
    EXPECT_GT(game.Find("CoinGiftBox").Position().y, 9);
    gifts.PlaceBirthdayGiftBox(box, true);
    game.Run(2s);
    EXPECT_NEAR(game.Find("CoinGiftBox").Position().y, 0, 0.001);
    EXPECT_NEAR(engine::DeltaAngle(game.Find("CoinGiftBox").Euler().z, 0), 0, 0.01);
    game.Find("/Pets").SetActive(false);  // one might stand in front
    EXPECT_EQ(WithinReach().size(), 1u);
    gifts.PlaceBirthdayGiftBox(gifts.PrepareBirthdayGiftBox(50), false);  // the next one's
    for (const float x : Places()) EXPECT_GT(std::abs(x - 0.5f), 1) << "it hides whose birthday it is";
}
