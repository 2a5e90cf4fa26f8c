/*
 * Plays the running level from outside, by screen taps alone. Each round waits until the manager
 * takes input, rates the tiles in place and taps the best one through the bench. Manager and board
 * are looked up on each call and not kept, so the same player goes on when another level is
 * spawned.
 */
#pragma once
// A player of match-two with a finger: takes what is asked for, the larger group first.

#include <algorithm>

#include "engine/render/camera.h"
#include "game/minigames/match2/level.h"
#include "game/minigames/match2/levelmanager.h"
#include "game/minigames/match2/tile.h"
#include "tests/bench/game.h"

class Match2Player {
public:
    explicit Match2Player(Bench& bench) : game(bench) {}

    static game::match2::LevelManager& Manager() { return game::match2::LevelManager::The(); }
    static game::match2::Board& Board() { return Manager().SpawnedLevel().GetBoard(); }

    static const game::match2::Piece& Choose() {
        const game::match2::Piece* best = nullptr;
        // Starting at -1 with a strict comparison leaves out lone tiles, which ValueOf rates -1,
        // and gives ties to the earlier tile. The board must hold a move.
        int most = -1;
        for (const auto& piece : Board().CurrentTiles()) {
            if (piece->isSpread || piece->IsEmpty()) continue;
            const int value = ValueOf(*piece);
            if (value > most) most = value, best = piece.get();
        }
        return *best;
    }

    void TapOn(const game::match2::Piece& piece) {
        const engine::Vec3 place = engine::Camera::Main()->WorldToScreen(piece.tile->object().Position());
        game.Tap(engine::Vec2(place));
    }

    // Until the level is won or lost. Answers how many moves it took.
    int Play() {
        int moves = 0;
        while (Manager().IsLevelRunning()) {
            game.RunUntil([] { return Manager().IsInputAllowed() || !Manager().IsLevelRunning(); });
            // The wait also ends when the level does, hence the second question before tapping.
            if (Manager().IsLevelRunning()) ++moves, TapOn(Choose());
        }
        return moves;
    }

private:
    static int ValueOf(const game::match2::Piece& piece) {
        // Equals a wanted pair (2 * 3). A wanted group of three gives 9 and goes first; an
        // unwanted one needs seven tiles.
        if (piece.IsPowerup()) return 6;
        const auto group = GroupOf(piece);
        if (group.size() < 2) return -1;
        const bool wanted = std::ranges::any_of(Board().goals, [&](const game::match2::Goal& goal) {
            return goal.tileType == piece.type && goal.requiredAmount > 0;
        });
        return static_cast<int>(group.size()) * (wanted ? 3 : 1);
    }
    static game::match2::Pieces GroupOf(const game::match2::Piece& piece) {
        game::match2::Pieces group{const_cast<game::match2::Piece*>(&piece)};
        // By index, since push_back may move the elements while the group is walked.
        for (std::size_t i = 0; i < group.size(); ++i)
            for (game::match2::Piece* next : Board().GetNeighbourTiles(*group[i], true, true))
                if (next->type == piece.type && std::ranges::find(group, next) == group.end()) group.push_back(next);
        return group;
    }

    Bench& game;
};
