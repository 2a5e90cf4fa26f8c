#pragma once
// A player of the jumper with one finger: taps when the next platform will be above the bunny, off by what a child is.

#include <cmath>
#include <map>

#include "engine/core/random.h"
#include "game/minigames/jumper/bunny.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/levelmanager.h"
#include "game/minigames/jumper/platformbase.h"
#include "game/minigames/jumper/winplatform.h"
#include "tests/bench/game.h"

class JumperPlayer {
public:
    JumperPlayer(Bench& bench, float mistake) : game(bench), offBy(mistake) {}

    // Until the bunny stands at the top (true) or has fallen.
    bool Play(const std::function<void()>& watch = {}) {
        for (double end = engine::Time::Now() + 120; engine::Time::Now() < end;) {
            if (watch) watch();
            if (WasWon()) return true;
            if (TheBunny().IsGameOver()) return false;
            Frame();
        }
        throw std::runtime_error("the bunny is stuck");
    }

    void Frame() {
        const float late = engine::Random::Range(-offBy, offBy);
        if (TheBunny().IsTouchingGround() && game::jumper::LevelManager::The().IsInputAllowed() &&
            IsAbove(kRise + late))
            game.Tap("/Interface/Jump");
        game.Frame();
    }

    static game::jumper::Bunny& TheBunny() { return *engine::World::FindFirst<game::jumper::Bunny>(true); }
    static bool WasWon() { return engine::World::FindFirst<game::jumper::WinPlatform>()->WasJumped(); }

private:
    static constexpr float kRise = 0.2f;  // seconds until the feet reach the next row

    static const std::vector<game::jumper::PlatformRow>& Rows() {
        return game::jumper::LevelGenerator::The().GetPlatformRows();
    }

    // A platform of the row above, in so many seconds.
    bool IsAbove(float seconds) {
        const engine::Vec3 bunny = TheBunny().object().Position();
        const double now = engine::Time::Now();
        bool above = false;
        for (const auto& row : Rows())
            for (const auto& platform : row.platforms) {
                const engine::Vec3 place = platform->object().Position();
                if (!platform->IsActiveAndEnabled() || place.y < bunny.y || place.y > bunny.y + 2.8f) continue;
                auto& [seen, x] = last[platform->Slot()];
                const float speed = now - seen < 0.1 && now > seen ? (place.x - x) / static_cast<float>(now - seen) : 0;
                const bool known = now - seen < 0.1;
                seen = now;
                x = place.x;
                const float reach = platform->GetWidth() / 2 - 0.3f;
                above |= known && std::abs(place.x + speed * seconds - bunny.x) < reach;
            }
        return above;
    }

    Bench& game;
    float offBy;  // seconds
    std::map<std::uint32_t, std::pair<double, float>> last;
};
