#pragma once
// The game on the test bench.

#include "game/startup.h"
#include "tests/bench/bench.h"

class Game : public Bench {
public:
    explicit Game(std::string scene = {}, bool graphics = false) : Bench(game::StartUp, std::move(scene), graphics) {}
};
