/*
 * Picks a level's difficulty from an authored list and looks up the raccoon's times that belong to
 * it. Level 0 takes its times from the tutorial values instead. Levels past the end of the list
 * cycle through its last three entries.
 */
#include "game/minigames/findmissingobjects/difficultycontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/ui/label.h"

namespace game::findmissingobjects {

// With count 10 and firstRepeated 7, index 12 gives 7 + (12 - 7) % 3 = 9 and index 10 starts again
// at 7. Negative indices become 0. The count must be at least 1.
int Repeat(int index, int count, int firstRepeated) {
    if (index < count) return std::max(index, 0);
    const int first = std::clamp(firstRepeated, 0, count - 1);
    return first + (index - first) % (count - first);
}

Difficulty DifficultyController::GetLevelDifficulty(int levelIndex) const {
    const int count = static_cast<int>(difficultyList.size());
    // With fewer than three entries, count - 3 is clamped to 0 and the whole list repeats.
    return difficultyList.at(static_cast<std::size_t>(Repeat(levelIndex, count, count - 3)));
}

DifficultyParams DifficultyController::GetDifficultyParams(int levelIndex) const {
    if (levelIndex == 0) return tutorialDifficulty;
    const Difficulty difficulty = GetLevelDifficulty(levelIndex);
    levelDifficultyText->SetText(engine::ToString(difficulty));
    const auto found = std::ranges::find(difficultyParams, difficulty, &DifficultyParams::difficulty);
    // A difficulty without an entry yields the defaults, in which all times are 0.
    return found == difficultyParams.end() ? DifficultyParams() : *found;
}

void DifficultyParams::Fields(engine::FieldList& f) {
    f("difficulty", difficulty);
    f("timeBeforeSteal", timeBeforeSteal);
    f("bonusAimDuration", bonusAimDuration);
    f("bonusExtendDuration", bonusExtendDuration);
}

void DifficultyController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("difficultyList", difficultyList);
    f("tutorialDifficulty", tutorialDifficulty);
    f("difficultyParams", difficultyParams);
    f("levelDifficultyText", levelDifficultyText);
}

}  // namespace game::findmissingobjects
