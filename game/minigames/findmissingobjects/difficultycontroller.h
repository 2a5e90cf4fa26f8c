#pragma once
// How hard each level is, and how much time the raccoon takes for its theft then.

#include <vector>

#include "game/minigames/stage/difficulty.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Label;
}

namespace game::findmissingobjects {

struct DifficultyParams {
    Difficulty difficulty = Difficulty::Easy;
    float timeBeforeSteal = 0;                            // seconds from the start of a stage
    float bonusAimDuration = 0, bonusExtendDuration = 0;  // seconds more for each grab
    void Fields(engine::FieldList& f);
};

class DifficultyController : public MonoSingleton<DifficultyController> {
public:
    Difficulty GetLevelDifficulty(int levelIndex) const;
    DifficultyParams GetDifficultyParams(int levelIndex) const;  // and shows how hard it is, but for the first level

    void Fields(engine::FieldList& f) override;

private:
    std::vector<Difficulty> difficultyList;  // by level
    DifficultyParams tutorialDifficulty;     // of the first level
    std::vector<DifficultyParams> difficultyParams;
    engine::Ref<engine::Label> levelDifficultyText;
};

// Past the end of a list, all from `firstRepeated` on come again and again.
int Repeat(int index, int count, int firstRepeated);

}  // namespace game::findmissingobjects
