// Which level is played, with which pictures, and how it comes into the scene.

#include <numeric>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/ui/label.h"
#include "game/minigames/findmissingobjects/difficultycontroller.h"
#include "game/minigames/findmissingobjects/findmissingobjectsgame.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelcreator.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/minigames/findmissingobjects/racooncontroller.h"
#include "game/minigames/findmissingobjects/stage.h"
#include "game/minigames/findmissingobjects/transitioncontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"

namespace game::findmissingobjects {

namespace {
// Passed to Repeat for levels from the file only; ShowSceneLevel passes 0 and so holds none back.
constexpr int kTutorialLevelCount = 3;  // never come again
}

// Either way of getting a level must fill currentStages and set actualLevelIndex first: the
// circles and glasses are counted from the stages, and the raccoon's difficulty is looked up by
// that index. Run it once per scene, since stages and circles are appended and InitializeParams
// adds to its durations.
void LevelManager::SetupLevel() {
    if (useLevelsFromFile)
        BuildLevel();
    else
        ShowSceneLevel();
    for (const auto& stage : currentStages) stage->SyncPlaces();
    ShowStages();
    TransitionController::The().SetupGlasses(currentStages.size());
    RacoonController::The().InitializeParams(DifficultyController::The().GetDifficultyParams(actualLevelIndex));
}

void LevelManager::BuildLevel() {
    const SavedLevels saved = LevelCreator::LoadData();
    const int count = static_cast<int>(saved.levels.size());
    // Comes before the stages are filled, because Fill takes the levelSpriteOffset chosen here.
    ChooseSpriteOffset(count);
    actualLevelIndex = Repeat(currentLevel, count, kTutorialLevelCount);
    engine::GameObject& level = engine::GameObject::Create("[Level] - [" + std::to_string(currentLevel + 1) + "]");
    for (const SavedStage& stage : saved.levels.at(static_cast<std::size_t>(actualLevelIndex)).stages) {
        currentStages.push_back(&Stage::Create(level));
        currentStages.back()->Fill(stage, levelSpriteOffset);
    }
    // The juice gets its colour from the things of the last stage, so a saved level needs at least
    // one stage.
    TransitionController::The().GenerateFinalJuiceColor(currentStages.back()->GetInitialItems());
}

// Switches all levels off before the chosen one on, so whichever was left active in the scene does
// not matter. Every child of a level has to carry a Stage; their order is the order of play. No
// picture offset is chosen on this way.
void LevelManager::ShowSceneLevel() {
    for (const auto& level : levels) level->SetActive(false);
    actualLevelIndex = Repeat(currentLevel, static_cast<int>(levels.size()), 0);
    engine::GameObject& level = *levels.at(static_cast<std::size_t>(actualLevelIndex));
    level.SetActive(true);
    for (engine::GameObject* stage : level.Children()) currentStages.push_back(&stage->Need<Stage>());
}

// A level that comes again, because it was lost or because there are no new ones, shows other pictures.
void LevelManager::ChooseSpriteOffset(int count) {
    // In the first pass through the file the stored offset is not read, so the offset stays 0
    // unless the last level was lost. With 20 levels, level index 20 and a stored 0 start a new
    // round and draw an offset; index 21 with a stored 7 keeps 7.
    if (currentLevel >= count) levelSpriteOffset = SavedStats::GetStat(kSpriteOffsetStat);
    // A stored offset may no longer fit the number of pictures; it then counts as 0, which past
    // the last level also draws a new one.
    if (levelSpriteOffset < 0 || levelSpriteOffset >= LevelCreator::The().CountItemSprites()) levelSpriteOffset = 0;
    const bool isNewRound = currentLevel >= count && levelSpriteOffset == 0;
    if (isNewRound || SavedStats::GetStat(kWasLostStat) == 1) CreateSpriteOffset();
}

// Draws from 1 up to the number of pictures less one, without the offset in use: with 5 pictures
// and offset 2, from 1, 3 and 4. 0 is left out because ChooseSpriteOffset takes it for "none drawn
// yet". It takes three pictures for a choice to be left in every case.
void LevelManager::CreateSpriteOffset() {
    std::vector<int> offsets(static_cast<std::size_t>(LevelCreator::The().CountItemSprites() - 1));
    std::iota(offsets.begin(), offsets.end(), 1);
    std::erase(offsets, levelSpriteOffset);
    levelSpriteOffset = engine::Random::Any(offsets);
    SavedStats::SetStat(kSpriteOffsetStat, levelSpriteOffset);
}

void LevelManager::ShowStages() {
    for (std::size_t i = 0; i < currentStages.size(); ++i) {
        // The circles are stored in the order of currentStages, so one index serves both. The
        // prefab needs a label somewhere below it and the link as its first child.
        engine::GameObject& circle = stagesUIPrefab->Instantiate(stagesUIContainer.Get());
        engine::Existing(circle.GetInChildren<engine::Label>()).SetNumber(static_cast<int>(i) + 1);
        circle.Children().front()->SetActive(i > 0);  // the link to the one before
        stagesUICircles.push_back(&circle);
    }
}

// Clears the stored offset and loss before the scene is loaded, or ChooseSpriteOffset would still
// act on them. The level counts from 0, and a negative one becomes 0.
void LevelManager::SpawnSpecificLevel(int level) {
    SavedStats::SetStat(kSpriteOffsetStat, 0);
    SavedStats::SetStat(kWasLostStat, 0);
    if (level < 0) {
        engine::LogError("Cannot load level: " + std::to_string(level) + " as there's no such level, loading lvl 0");
        level = 0;
    }
    SavedStats::SetStat(kGame.levelsWon, level);
    ScenesManagement::The().LoadScene(Scenes::FindMissingObjects, true);
}

}  // namespace game::findmissingobjects
