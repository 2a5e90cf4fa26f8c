#pragma once
// What the levels are made from: content/data/BubbleShooterLevels.json, the fruits in content/data/bubble-shooter/ and
// the layouts in content/prefabs/bubble-shooter/layouts/.

#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/data/dataasset.h"
#include "game/minigames/stage/difficulty.h"

namespace engine {
class Prefab;
class Sprite;
}  // namespace engine

namespace game::bubbleshooter {

ENGINE_ENUM(TargetType, Watermelon, Orange, Kiwi, PassionFruit, Pineapple, Apple, Peach, Pomegranate)

// A kind of fruit.
class Goal : public engine::DataAsset {
public:
    engine::Ref<engine::Sprite> thumbnail, shadow;
    engine::Ref<engine::Sprite> splash;  // in its place when a ball has touched it
    engine::Vec2 shadowPos{0};
    float shadowScale = 1;
    TargetType targetType = TargetType::Watermelon;
    void Fields(engine::FieldList& f) override;
};

struct GoalInfo {
    engine::Ref<Goal> goal;
    int amount = 0;  // hits
    void Fields(engine::FieldList& f);
};

struct Level {
    int ballsAmount = 0;
    std::vector<GoalInfo> goals;         // each fruit once
    engine::Ref<engine::Prefab> layout;  // its fruits are numbered like the goals
    engine::Ref<engine::Prefab> background;
    bool canSpawnPowerUps = false;
    Difficulty difficulty = Difficulty::Easy;
    void Fields(engine::FieldList& f);
};

class Levels : public engine::DataAsset {
public:
    std::vector<Level> levels;  // in play order

    // Behind the last one, levels of the same difficulty return, in each round the next one. Counted from 0.
    int GetLevelIndex(int level) const;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game::bubbleshooter
