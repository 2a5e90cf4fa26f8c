/*
 * Checks the calendar of holidays and the balance values that depend on the test group. Both are
 * steered through saved stats: the game's date can be replaced by a custom one, and the test's id
 * and variant choose the prices and rewards.
 */
#include "game/shell/gamemanager.h"

#include <gtest/gtest.h>

#include "game/records/savedstats.h"
#include "game/shell/gamesettings.h"
#include "tests/bench/game.h"

using namespace game;
using engine::Date;

TEST(Holidays, EasterSunday) {
    // 2038 has the latest date that Easter can fall on, and 2076 is one of the years in which the
    // plain formula comes out a week late, on 26 April.
    const Date sundays[] = {{2024, 3, 31}, {2025, 4, 20}, {2026, 4, 5}, {2038, 4, 25}, {2076, 4, 19}};
    for (const Date& easter : sundays) EXPECT_EQ(GameManager::GetEasterDate(easter.year), easter) << easter.year;
}

TEST(Holidays, FollowTheGamesDate) {
    Game game("DogRoom");
    GameManager& manager = *GameManager::Instance();
    using enum HolidayType;
    // A period that crosses the new year belongs to the year it began in: in January 2026 it
    // started in December 2025, while by April the next start counts. The Easter event's ten days
    // run from 11 to 20 April.
    const struct {
        Date today;
        HolidayType type;
        Date start;
        bool isOn;
    } cases[] = {
        {{2025, 4, 20}, EasterEvent, {2025, 4, 11}, true},  // the last reward day is Easter Sunday
        {{2025, 4, 28}, EasterEvent, {2025, 4, 11}, false},
        {{2026, 1, 15}, WinterDecorations, {2025, 12, 1}, true},  // over the turn of the year
        {{2026, 4, 1}, WinterDecorations, {2026, 12, 1}, false},
        {{2026, 1, 6}, AdventEvent, {2025, 12, 1}, true},
        {{2026, 1, 7}, AdventEvent, {2025, 12, 1}, false},
    };
    for (const auto& c : cases) {
        ASSERT_TRUE(manager.SetNowDateTime(c.today.year, c.today.month, c.today.day));
        EXPECT_EQ(manager.GetHolidayStartDate(c.type), c.start) << engine::ToString(c.type);
        EXPECT_EQ(manager.IsHolidayPeriod(c.type), c.isOn) << engine::ToString(c.type);
    }

    // A day that doesn't exist is refused, and the date of the last case stays in force.
    EXPECT_FALSE(manager.SetNowDateTime(2025, 2, 31));
    EXPECT_EQ(GameManager::GetNowDateTime().date, (Date{2026, 1, 7}));
    // Written straight into the stats, past the check in SetNowDateTime, so the reading side has
    // to notice 31 February by itself.
    SavedStats::SetStat("custom_month_set", 2);
    SavedStats::SetStat("custom_day_set", 31);
    EXPECT_EQ(GameManager::GetNowDateTime().date, engine::Time::Local().date) << "a damaged date does not count";
}

TEST(Balance, FollowsTheTestGroup) {
    Game game("DogRoom");
    // The reference is kept over the change of group below, so the same settings object must
    // answer with the new values.
    const GameSettings& settings = GameManager::Instance()->GetCurrentGameSettings();
    EXPECT_FLOAT_EQ(settings.GetRunnerRewardModifier(), 1);
    EXPECT_EQ(settings.GetCoinsForAdAmount(), 30);
    const int price = GameManager::Instance()->GetPriceOf(Breed::portoDog);
    EXPECT_GT(price, 0);

    SavedStats::SetStat("ab_test_variant", 1);
    SavedStats::SetStat("ab_test_id", 9);
    // The variant counts only together with the right test id: with 9 the balance stays at version
    // 0, with 10 it changes.
    EXPECT_EQ(GameManager::GetBalanceVersion(), 0) << "another test";
    SavedStats::SetStat("ab_test_id", 10);
    EXPECT_FLOAT_EQ(settings.GetRunnerRewardModifier(), 0.7f);
    EXPECT_EQ(settings.GetCoinsForAdAmount(), 25);
    EXPECT_GT(GameManager::Instance()->GetPriceOf(Breed::portoDog), price);
    EXPECT_EQ(GameManager::Instance()->GetPriceOf(MapObjectEnum::DogsRoom), 0) << "not for sale";
}
