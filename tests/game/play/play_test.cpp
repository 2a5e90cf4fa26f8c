// A child plays the whole game, and has no reason to complain. For who wants to know more:
//   PLAY_DIARY=1    prints what it did, earned and got, day by day; PLAY_TOUCHES=1 each touch; SHOTS=folder
//                   takes pictures of buttons that did nothing
//   PLAY_DAYS=56    lets it play so many days, PLAY_MINUTES=10 so long
//   PLAY_SEED=5     is another child, PLAY_FILMS=1 one that likes films

#include <gmock/gmock.h>

#include <cstdlib>
#include <iostream>

#include "tests/game/play/child.h"

namespace {

int Wish(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

class Play : public testing::Test {
protected:
    ~Play() override {
        if (Wish("PLAY_DIARY", 0)) std::cout << child.GetDiary();
        EXPECT_THAT(child.Complaints(), testing::IsEmpty());
    }
    void PlayDays(int days) {
        const Bench::Seconds visit = 60s * Wish("PLAY_MINUTES", 6);
        for (int day = Wish("PLAY_DAYS", days); day > 0; --day) {
            const Bench::Seconds played = child.Play(visit);
            child.StayAway(24h - played, static_cast<Child::Leaves>(day % 3));
        }
    }

    Child child{static_cast<unsigned>(Wish("PLAY_SEED", 2)), Wish("PLAY_FILMS", 0) != 0};
};

TEST_F(Play, FirstDays) {
    PlayDays(3);
}

TEST_F(Play, HousesRidesAndPets) {
    child.Play(6min);
    child.GetPocketMoney(4000);
    PlayDays(7);
}

TEST_F(Play, Advent) {
    child.Play(6min);
    child.StayAwayUntil({2026, 12, 1});
    PlayDays(1);
    child.StayAwayUntil({2026, 12, 24});
    PlayDays(1);
}

TEST_F(Play, Easter) {
    child.Play(6min);
    child.StayAwayUntil({2027, 3, 28});
    PlayDays(1);
}

}  // namespace
