#pragma once
// The game on the test bench.

#include <stdexcept>

#include "game/startup.h"
#include "platform/ads/ads.h"
#include "tests/bench/bench.h"

class Game : public Bench {
public:
    explicit Game(std::string scene = {}, bool graphics = false) : Bench(game::StartUp, std::move(scene), graphics) {}

    // The ad that covers the game, and the frame in which the game hears of it.
    void EndAd(bool completed) {
        if (!App().Covering()) throw std::runtime_error("there is no ad to be ended");
        platform::Ads::End(completed);
        Frame();
        Frame();
    }
};
