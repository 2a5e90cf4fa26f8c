#pragma once
// The game on the test bench, begun by a player who has been through the first-pet tutorial. Bench(game::StartUp)
// begins it like a new one.

#include <stdexcept>

#include "game/records/savedstats.h"
#include "game/startup.h"
#include "platform/ads/mediation.h"
#include "tests/bench/bench.h"

class Game : public Bench {
public:
    explicit Game(std::string scene = {}, bool graphics = false, Size screen = {1280, 720})
        : Bench(StartAsKnown, std::move(scene), graphics, screen) {}

    // The ad that covers the game, and the frame in which the game hears of it.
    void EndAd(bool completed) {
        if (!App().Covering()) throw std::runtime_error("there is no ad to be ended");
        platform::Mediation::End(completed);
        Frame();
        Frame();
    }

private:
    static void StartAsKnown() {  // what the game has saved since counts more
        game::StartUp();
        game::SavedStats::SetStat("tutorial_progress", 8);
        game::SavedStats::SetStat("market_panel_shown", 1);
    }
};
