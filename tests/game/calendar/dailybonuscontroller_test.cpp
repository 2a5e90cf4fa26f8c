/*
 * Plays the daily bonus through the real interface and reads the result from the player's money
 * and the open panels. Each test starts in a new game that has already passed the start screen, so
 * the first bonus is waiting. Time passes through pauses and restarts, and the panel opens by
 * itself only after the room is entered anew.
 */
#include <gtest/gtest.h>

#include "engine/ui/canvasgroup.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/game.h"

using namespace game;

class DailyBonus : public testing::Test {
protected:
    DailyBonus() { Play(); }
    void Play() {
        game.Run(1s);
        game.Tap("Play");
        game.Run(1s);
    }
    int Money() const { return PlayerController::GetPlayer()->GetMoney(); }
    bool IsOpen() { return game.Find("/Interface/Panels/DailyBonus").IsActive(); }
    bool CanCollect() { return game.Find("/Interface/Panels/DailyBonus/Panel/Collect").IsActive(); }
    void Collect() {
        game.Tap("/Interface/Panels/DailyBonus/Panel/Collect");
        game.Run(1s);
    }

    // Loads the room again after the pause, because the pause alone does not open the panel.
    void ComeBack(Bench::Seconds away) {
        game.Pause(away);
        ScenesManagement::The().LoadScene(Scenes::CatRoom, false);
        Play();
    }

    Game game{"CatRoom"};
};

TEST_F(DailyBonus, PaysOnceIn24Hours) {
    ASSERT_TRUE(IsOpen()) << "by itself";
    Collect();
    EXPECT_EQ(Money(), 10);
    EXPECT_FALSE(CanCollect());
    game.Pause(23h);
    game.Run(1s);
    EXPECT_FALSE(CanCollect());
    // Together with the 23 hours before, this makes exactly 24, the first moment at which the
    // button may return.
    game.Pause(1h);
    game.Run(1s);
    EXPECT_TRUE(CanCollect()) << "while the panel is open";
    Collect();
    // The second card pays 15 on top of the first 10.
    EXPECT_EQ(Money(), 25);

    ComeBack(1h);
    EXPECT_FALSE(IsOpen());
    ComeBack(30h);
    EXPECT_TRUE(IsOpen());
}

TEST_F(DailyBonus, ComesAgainADayAfterAWrongClockWasSetRight) {
    Collect();
    // The clock now stands a year before the last collection. The bonus must not wait for that
    // year to pass: 25 hours after the correction it is due again.
    game.Restart(-24h * 365);
    Play();
    EXPECT_FALSE(IsOpen());
    game.Restart(25h);
    Play();
    EXPECT_TRUE(IsOpen());
}

TEST_F(DailyBonus, OpensWhenTheStartScreenHasFadedAway) {
    game.Restart();
    game.Run(1s);
    game.Tap("Play");
    game.RunUntil([this] { return IsOpen(); }, 1s);
    // The wait stops as soon as the panel is open, so the cover must have faded fully by then.
    EXPECT_EQ(game.Find("/StartScreen/Cover").Get<engine::CanvasGroup>()->alpha, 0);
}

TEST_F(DailyBonus, ComesBeforeTheButtonsThatAreNew) {
    // Makes the introduction of the market due as well, so that both panels compete for the same
    // moment.
    SavedStats::SetStat("market_panel_shown", 0);
    game.Restart(24h);
    Play();
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(game.Find("/Interface/Panels/IntroduceMarket").IsActive());
    game.Tap("/Interface/Panels/DailyBonus/Panel/Close");
    game.Run(1s);
    EXPECT_TRUE(game.Find("/Interface/Panels/IntroduceMarket").IsActive());
}

TEST_F(DailyBonus, EndsWithTheLastCard) {
    // With six cards claimed, the next one is the last. It pays 60, and even two days later no
    // further one is offered.
    SavedStats::SetStat("daily_rewards_claimed", 6);
    ComeBack(0h);
    Collect();
    EXPECT_EQ(Money(), 60);
    ComeBack(48h);
    EXPECT_FALSE(IsOpen());
}
