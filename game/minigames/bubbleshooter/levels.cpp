/*
 * Turns an ever-growing level number into an index of the list, and binds the fields of the level
 * data to their names.
 */
#include "game/minigames/bubbleshooter/levels.h"

#include "engine/data/prefab.h"
#include "engine/render/sprite.h"

namespace game::bubbleshooter {

int Levels::GetLevelIndex(int level) const {
    const int count = static_cast<int>(levels.size());
    // An empty list gives the number back as it came, since the remainder below would divide by
    // zero.
    if (level < count || !count) return level;
    const auto first = levels.begin() + level % count;
    std::vector<int> alike;
    for (auto other = first; other != levels.end(); ++other)
        if (other->difficulty == first->difficulty) alike.push_back(static_cast<int>(other - levels.begin()));
    // The search starts with first itself, so alike is never empty. With 10 levels, level 23
    // starts at index 3 in round 2; if 3, 5 and 8 are alike, it becomes 8.
    return alike[static_cast<std::size_t>(level / count) % alike.size()];
}

void Goal::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("thumbnail", thumbnail);
    f("shadow", shadow);
    f("splash", splash);
    f("shadowPos", shadowPos);
    f("shadowScale", shadowScale);
    f("targetType", targetType);
}
void GoalInfo::Fields(engine::FieldList& f) {
    f("goal", goal);
    f("amount", amount);
}
void Level::Fields(engine::FieldList& f) {
    f("ballsAmount", ballsAmount);
    f("goals", goals);
    f("layout", layout);
    f("background", background);
    f("canSpawnPowerUps", canSpawnPowerUps);
    f("difficulty", difficulty);
}
void Levels::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("levels", levels);
}

}  // namespace game::bubbleshooter
