#pragma once
// A player of the runner with a finger on each button: jumps and ducks in time for what comes, off by what a child is.

#include <cmath>
#include <set>

#include "engine/core/random.h"
#include "engine/physics/collider2d.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/playerstatscontroller.h"
#include "tests/bench/game.h"

class RunnerPlayer {
public:
    RunnerPlayer(Bench& bench, float mistake) : game(bench), offBy(mistake) {}

    // Until the run is won or lost.
    void Play(const std::function<void()>& watch = {}) {
        const auto isOver = [] { return Dog().GetFinished() || Dog().GetGameOver(); };
        while (!isOver()) {
            if (watch) watch();
            Frame();
        }
    }

    void Frame() {
        if (IsTaught("Jump") || IsTaught("Crouch"))
            ++actions, game.Tap(IsTaught("Jump") ? "/Interface/Hud/Jump" : "/Interface/Hud/Crouch");
        else
            Act();
        game.Frame();
    }

    int Actions() const { return actions; }
    static game::runner::MovementController& Dog() { return game::runner::MovementController::The(); }

private:
    static constexpr float kFlight = 1;  // seconds of a jump

    bool IsTaught(const std::string& action) {
        return game.Find("/Interface/Hud/" + action + "Hand").IsActiveInHierarchy();
    }

    // The way is built and cleared all the time, and slots are used again.
    static std::pair<std::uint32_t, std::uint32_t> Identity(const engine::Object& object) {
        return {object.Slot(), object.Generation()};
    }

    void Act() {
        const float x = Dog().object().Position().x, speed = Dog().GetCurrentSpeed();
        for (const char* folder : {"/Track/Pieces", "/Track/Ground", "/Track/Lessons"})
            for (engine::GameObject* piece : game.Find(folder).Children()) {
                const auto* box = piece->Get<engine::BoxCollider2D>();
                if (!box || !box->IsTrigger() || handled.contains(Identity(*piece)) || piece->tag.empty()) continue;
                const engine::Rect place = box->WorldBounds();
                const bool isGate = place.y > 1;
                const float lead = isGate ? place.width / 2 + speed * 0.4f : speed * kFlight / 2;
                const float late = speed * engine::Random::Range(-offBy, offBy);
                if (place.Center().x < x || x < place.Center().x - lead + late) continue;
                handled.insert(Identity(*piece));
                ++actions;
                game.Tap(isGate ? "/Interface/Hud/Crouch" : "/Interface/Hud/Jump");
                return;
            }
    }

    Bench& game;
    float offBy;  // seconds
    std::set<std::pair<std::uint32_t, std::uint32_t>> handled;
    int actions = 0;
};
