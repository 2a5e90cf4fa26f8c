// The present on the panel of a won level.

#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/giftprogressbar.h"
#include "game/shell/giftstatus.h"
#include "game/shell/scenesmanagement.h"
#include "tests/bench/game.h"

using namespace game;

class GiftBar : public testing::Test {
protected:
    GiftBar() {
        game.Run(1s);
        game.Find("Win").GetInChildren<GiftProgressBar>(true)->AddListenerToNextLevelButton([this] { ++nextLevels; });
    }
    void Win() {
        game.Find("Win").SetActive(false);
        game.Find("Win").SetActive(true);
    }
    int Gifts() const { return GiftStatus::GetGiftGainedCount(MapObjectEnum::DogsRoom); }

    Game game{"Runner"};
    int nextLevels = 0;
};

TEST_F(GiftBar, LetsThePlayerTakeThePresentFirst) {
    Win();
    game.Run(2s);
    EXPECT_EQ(Gifts(), 0);
    game.Tap("/Game/Panels/Win/GiftBar/Gift");
    EXPECT_EQ(Gifts(), 1);
    game.Run(2s);
    EXPECT_TRUE(game.Find("/Game/Panels/Win/Home/Gifts/Count").IsActiveInHierarchy());
    game.Tap("/Game/Panels/Win/Next");
    EXPECT_EQ(nextLevels, 1) << "at once";

    Win();  // the next level, in the same scene
    game.Run(2s);
    game.Tap("/Game/Panels/Win/GiftBar/Gift");
    EXPECT_EQ(Gifts(), 2);
}

TEST_F(GiftBar, CollectsThePresentOfWhoLeaves) {
    Win();
    game.Run(1100ms);
    game.Tap("/Game/Panels/Win/Home");
    game.Run(200ms);
    EXPECT_FALSE(game.Find("/Game/Panels/Win/Next").Get<engine::Button>()->CanBeUsed());
    EXPECT_EQ(Gifts(), 0) << "it has not appeared yet";
    game.Run(500ms);
    EXPECT_EQ(Gifts(), 1);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "Runner");
    game.Run(2s);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "DogRoom");
    EXPECT_EQ(Gifts(), 0) << "they stand in the room now";
}

TEST(GiftQueues, BelongToTheRoomThatThePlayerCameFrom) {
    Game game("CatRoom");
    game.Run(1s);
    ScenesManagement::Instance()->LoadScene(Scenes::Runner, false);
    game.Run(1s);
    GiftBoxProgressHandler::Instance()->AddReward(12, true);
    game.Find("Win").SetActive(true);
    game.Run(2s);
    game.Tap("/Game/Panels/Win/Home");
    game.Run(3s);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "CatRoom");
    EXPECT_NO_THROW(game.Find("CoinGiftBox"));
}
