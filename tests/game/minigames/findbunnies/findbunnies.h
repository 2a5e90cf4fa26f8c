/*
 * Plays the bunny search as a finger would. For each bunny, Find holds an arrow until the object
 * is well inside the screen, asks PlaceOn for a point where nothing covers it, and taps there.
 * Play repeats this from the end of the manager's list and waits for the list to shrink in
 * between, because a found bunny stays in it for a while.
 */
#pragma once
// Finds hidden bunnies with a finger: scrolls to where each one is and taps what can be seen of it.

#include <optional>

#include "engine/core/input.h"
#include "engine/physics/collider2d.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/minigames/findbunnies/bunny.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/minigames/findbunnies/levelmanager.h"
#include "tests/bench/game.h"

class BunnyFinder {
public:
    explicit BunnyFinder(Bench& bench) : game(bench) {}

    static game::findbunnies::LevelManager& Manager() { return game::findbunnies::LevelManager::The(); }

    // A place on the screen where a finger touches the object itself, nothing before it.
    static std::optional<engine::Vec2> PlaceOn(const engine::GameObject& object) {
        const engine::Rect area = object.Need<engine::Collider2D>().WorldBounds();
        constexpr int kSteps = 16;
        std::vector<engine::Vec2> places;
        // Tries the middles of 16 by 16 cells, row by row. Number 37 is column 5 in row 2, at
        // 5.5/16 of the width and 2.5/16 of the height.
        for (int i = 0; i < kSteps * kSteps; ++i) {
            const float x = area.x + area.width * (0.5f + static_cast<float>(i % kSteps)) / kSteps;
            const float y = area.y + area.height * (0.5f + static_cast<float>(i / kSteps)) / kSteps;
            const engine::Vec2 place(engine::Camera::Main()->WorldToScreen({x, y, object.Position().z}));
            if (!IsOnScreen(place)) continue;
            if (engine::HitTest(place).object.Get() == &object) places.push_back(place);
        }
        if (places.empty()) return {};
        return places[places.size() / 2];  // not at its very edge: things sway
    }

    void ScrollTo(const engine::GameObject& object) {
        // At most 60 pushes of 150 ms, so an object that never comes into the band cannot hold the
        // test forever.
        for (int tries = 0; tries < 60; ++tries) {
            const float x = engine::Camera::Main()->WorldToScreen(object.Position()).x;
            const float share = x / static_cast<float>(engine::Screen::Width());
            if (share > 0.4f && share < 0.8f) return;
            const char* arrow = share <= 0.4f ? "LeftArrow" : "RightArrow";
            // The arrow is gone at the end of the picture; things near the edge are then taken
            // where they are.
            if (!game.Shows(arrow)) return;
            game.Press(game.PlaceOf(arrow));
            game.Run(150ms);
            game.Release();
            game.Frame();
        }
    }

    void Find(const game::findbunnies::Bunny& bunny) {
        ScrollTo(bunny.object());
        const std::optional<engine::Vec2> place = PlaceOn(bunny.object());
        // Fails the test with the path of the bunny instead of tapping beside it.
        if (!place) throw std::runtime_error(bunny.object().Path() + " cannot be touched");
        game.Tap(*place);
    }

    void WaitForLevel() {
        game.RunUntil([] { return !game::findbunnies::CameraMovementController::The().GetBlockInput(); });
        game.Frame();
    }

    void Play() {
        WaitForLevel();
        while (!Manager().BunniesInLevel().empty()) {
            const std::size_t left = Manager().BunniesInLevel().size();
            Find(*Manager().BunniesInLevel().back());
            // Without this wait the next round would take the same bunny again.
            game.RunUntil([left] { return Manager().BunniesInLevel().size() < left; });
        }
    }

private:
    Bench& game;
};
