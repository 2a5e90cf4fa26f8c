/*
 * Holds the authored list of throwing levels and picks one for any level number, also beyond the
 * end of the list.
 */
#include "game/minigames/throw/levels.h"

#include "engine/data/prefab.h"
#include "engine/render/sprite.h"

namespace game::throwing {

// Past the end, the remainder picks a level and the quotient says how many of the same difficulty
// to skip from there. With 10 levels, level 23 starts at 3 and skips 2: if 3, 5 and 8 match, it
// gives 8.
int Levels::GetLevelIndex(int level) const {
    const int count = static_cast<int>(levels.size());
    if (level < count) return level;
    const int first = level % count;
    int toSkip = level / count;
    // Starts over at first when the list runs out; it ends because first matches itself, so each
    // pass lowers toSkip.
    for (;;)
        for (int index = first; index < count; ++index)
            if (levels[static_cast<std::size_t>(index)].difficulty ==
                    levels[static_cast<std::size_t>(first)].difficulty &&
                toSkip-- == 0)
                return index;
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

}  // namespace game::throwing
