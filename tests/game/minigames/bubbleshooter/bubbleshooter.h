/*
 * Plays the ball game with the presses and drags of one finger. The fruits are counted by type
 * when a player is made, and Play then repeats one round until the level stops: ChooseAngle
 * simulates a flight for each whole degree, AimAt drags the arm there, and a tap throws. What is
 * still wanted follows from the first count less the fruits not yet hit, so a new level needs a
 * new player.
 */
#pragma once
// A player of the ball game with a finger: looks for a fruit that is asked for and can be reached, aims, and taps.

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

#include "engine/core/random.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/physics2d.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/minigames/bubbleshooter/target.h"
#include "game/shell/extensionmethods.h"
#include "tests/bench/game.h"

class ThrowPlayer {
public:
    // The level must be laid out and its fruits still unhit, because IsWanted takes this count as
    // the full number.
    explicit ThrowPlayer(Bench& bench, float mistake = 0) : game(bench), offBy(mistake) {
        for (const auto* fruit : Fruits()) ++fruitsAtStart[fruit->GetTargetType()];
    }

    static game::bubbleshooter::LevelManager& Level() { return game::bubbleshooter::LevelManager::The(); }

    // Until a panel asks what to do next. Answers how many balls it took.
    int Play() {
        int balls = 0;
        while (Level().IsPlaying()) {
            if (Level().IsAiming()) ++balls, ThrowBall(ChooseAngle());
            game.Run(700ms);
        }
        return balls;
    }

    void ThrowBall(float angle) {
        AimAt(angle + engine::Random::Range(-offBy, offBy));
        game.Tap(kPlace);
    }

    // Degrees of the arm: -85 straight up, 0 ahead, 20 a little down.
    void AimAt(float angle) {
        // A drag turns the arm by a difference, so the way to go is measured from where it stands
        // now. From -40 to -10 that is 30 degrees, or 125 pixels at an interface scale of 1.
        const float turn = angle - Angle();
        game.Press(kPlace);
        game.Frame();
        game.MoveTo(kPlace + engine::Vec2(turn * kPixelsPerDegree * game::InterfaceScale(), 0));
        game.Frame();
        game.Release();
        game.Run(100ms);
    }

    float Angle() {
        // The engine may give the angle as 0 to 360, so 320 becomes -40 and compares with the
        // arm's own range.
        const float angle = game.Find("/Hand").LocalEuler().z;
        return angle > 180 ? angle - 360 : angle;
    }

private:
    static constexpr engine::Vec2 kPlace{640, 40};
    // About 4.17 pixels, so the whole range from -85 to 20 takes some 437.
    static constexpr float kPixelsPerDegree = 3.5f / 105 / 0.008f;
    // In a window of the usual shape; narrow ones make everything smaller.
    static constexpr float kBall = 0.3f, kFruit = 0.45f, kSpeed = 14;
    static float Size() { return Level().Layout().LocalScale().x; }

    static std::vector<game::bubbleshooter::Target*> Fruits() {
        auto fruits = Level().Layout().GetAllInChildren<game::bubbleshooter::Target>();
        std::erase_if(fruits, [](const auto* fruit) { return fruit->GetHit(); });
        return fruits;
    }

    // Hit so far is the count at the start less the count left. With 5 at the start, 3 left and a
    // goal of 3, only 2 are hit and the fruit is still wanted. The fruit must be among those
    // counted in left, or at() throws.
    bool IsWanted(const game::bubbleshooter::Target& fruit,
                  const std::map<game::bubbleshooter::TargetType, int>& left) {
        for (int goal = 0; goal < 3; ++goal)
            if (const auto& info = Level().GetGoalInfo(goal); info.goal->targetType == fruit.GetTargetType())
                return fruitsAtStart[fruit.GetTargetType()] - left.at(fruit.GetTargetType()) < info.amount;
        return false;
    }

    float ChooseAngle() {
        const auto fruits = Fruits();
        std::map<game::bubbleshooter::TargetType, int> left;
        for (const auto* fruit : fruits) ++left[fruit->GetTargetType()];
        std::vector<const engine::Collider2D*> pieces;
        for (const auto* collider : Level().Layout().GetAllInChildren<engine::Collider2D>())
            if (!collider->Get<game::bubbleshooter::Target>()) pieces.push_back(collider);
        // A random throw stands if no angle reaches a wanted fruit. The limit is the widest miss
        // that still touches, so the straightest hit wins.
        float best = engine::Random::Range(-80.f, 15.f), nearest = (kBall + kFruit) * Size();
        for (float angle = -84; angle <= 19; ++angle) {
            const auto hit = FirstHit(angle, fruits, pieces);
            if (!hit || !IsWanted(*hit->first, left) || hit->second >= nearest) continue;
            best = angle, nearest = hit->second;
        }
        return best;
    }

    // The fruit that a ball touches before anything else, and how far off its middle the ball would pass.
    std::optional<std::pair<game::bubbleshooter::Target*, float>> FirstHit(
        float angle, const std::vector<game::bubbleshooter::Target*>& fruits,
        const std::vector<const engine::Collider2D*>& pieces) {
        // The arm points left: 0 becomes 180 degrees, and -85 becomes 95, almost straight up.
        const float turn = glm::radians(180 + angle);
        engine::Vec2 place(game.Find("/Hand").Position());
        // Gravity stays the same in a smaller layout, and the reach of a throw grows with the
        // square of its speed. The root therefore shrinks the path just as much as the layout.
        engine::Vec2 velocity = engine::Vec2(std::cos(turn), std::sin(turn)) * kSpeed * std::sqrt(Size());
        constexpr float kStep = 0.015f;
        while (place.y > -6) {
            place += velocity * kStep;
            velocity += engine::Physics2D::Gravity() * kStep;
            // Pieces come before fruits, so a step that touches both counts as blocked.
            for (const auto* piece : pieces)
                if (Touches(*piece, place)) return std::nullopt;
            for (auto* fruit : fruits) {
                const engine::Vec2 way = engine::Vec2(fruit->object().Position()) - place;
                if (glm::length(way) > (kBall + kFruit) * Size()) continue;
                const engine::Vec2 ahead = glm::normalize(velocity);
                // The cross product with a unit vector is the distance from the fruit's middle to
                // the line of flight: flying along (-1, 0) with the fruit at (-0.5, 0.3) gives
                // 0.3.
                return std::pair(fruit, std::abs(way.x * ahead.y - way.y * ahead.x));
            }
        }
        return std::nullopt;
    }

    static bool Touches(const engine::Collider2D& piece, engine::Vec2 ball) {
        const engine::Rect box = piece.WorldBounds();
        const float radius = kBall * Size();
        if (ball.x < box.x - radius || ball.x > box.x + box.width + radius || ball.y < box.y - radius ||
            ball.y > box.y + box.height + radius)
            return false;
        // Past the rough box test, eight points on the ball's rim, 45 degrees apart, are tried
        // against the true shape.
        for (int i = 0; i < 8; ++i) {
            const float turn = static_cast<float>(i) * 0.785f;
            if (piece.Contains(ball + engine::Vec2(std::cos(turn), std::sin(turn)) * radius)) return true;
        }
        return false;
    }

    Bench& game;
    float offBy;  // degrees
    std::map<game::bubbleshooter::TargetType, int> fruitsAtStart;
};
