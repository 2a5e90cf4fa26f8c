/*
 * Plays a level of the hidden bunnies through the screen alone: it waits until the camera accepts
 * input, takes the last bunny of the manager's list, scrolls it into view, taps a visible spot and
 * waits for the list to get shorter. The list is the only measure of progress, and an empty one
 * ends the level. The pixel limits are those of a window of 1280 by 720.
 */
#pragma once
// Finds hidden bunnies with a finger: scrolls to where each one is and taps what can be seen of it.

#include <optional>

#include "engine/render/camera.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/pointerraycaster.h"
#include "game/minigames/hidden/bunny.h"
#include "game/minigames/hidden/cameramovementcontroller.h"
#include "game/minigames/hidden/levelmanager.h"
#include "tests/bench/game.h"

class BunnyFinder {
public:
    explicit BunnyFinder(Bench& bench) : game(bench) {}

    static game::hidden::LevelManager& Manager() { return game::hidden::LevelManager::The(); }

    // A place on the screen where a finger touches the object itself, nothing before it.
    static std::optional<engine::Vec2> PlaceOn(const engine::GameObject& object) {
        engine::Bounds bounds;
        object.Need<engine::Renderer>().WorldBounds(bounds);
        constexpr int kSteps = 24;
        // Tries the centres of 24 by 24 cells, row by row: i = 25 is column 1 of row 1, 1.5 / 24 =
        // 0.0625 of the way in both directions. The first place where the raycast meets the object
        // itself wins.
        for (int i = 0; i < kSteps * kSteps; ++i) {
            const engine::Vec3 share((0.5f + static_cast<float>(i % kSteps)) / kSteps,
                                     (0.5f + static_cast<float>(i / kSteps)) / kSteps, 0);
            const engine::Vec2 place(
                engine::Camera::Main()->WorldToScreen(bounds.min + (bounds.max - bounds.min) * share));
            if (place.x < 0 || place.y < 0 || place.x > 1280 || place.y > 720) continue;
            if (engine::PointerRaycaster::Find(place).object.Get() == &object) return place;
        }
        return {};
    }

    void ScrollTo(const engine::GameObject& object) {
        // At most 60 pushes of 150 ms, so an object out of reach can't hold the test forever.
        for (int tries = 0; tries < 60; ++tries) {
            const float x = engine::Camera::Main()->WorldToScreen(object.Position()).x;
            if (x > 500 && x < 1050) return;
            const char* arrow = x <= 500 ? "LeftArrow" : "RightArrow";
            // No arrow means the end of the scene: the object may stay outside the middle, and
            // PlaceOn decides whether it can be touched.
            if (!game.Shows(arrow)) return;
            game.Press(game.PlaceOf(arrow));
            game.Run(150ms);
            game.Release();
            game.Frame();
        }
    }

    void Find(const game::hidden::Bunny& bunny) {
        ScrollTo(bunny.object());
        const std::optional<engine::Vec2> place = PlaceOn(bunny.object());
        if (!place) throw std::runtime_error(bunny.object().Path() + " cannot be touched");
        game.Tap(*place);
    }

    void WaitForLevel() {
        game.RunUntil([] { return !game::hidden::CameraMovementController::The().GetBlockInput(); });
        game.Frame();
    }

    void Play() {
        WaitForLevel();
        while (!Manager().BunniesInLevel().empty()) {
            const std::size_t left = Manager().BunniesInLevel().size();
            Find(*Manager().BunniesInLevel().back());
            // Without waiting, the same bunny would be tapped again before it has left the list.
            game.RunUntil([left] { return Manager().BunniesInLevel().size() < left; });
        }
    }

private:
    Bench& game;
};
