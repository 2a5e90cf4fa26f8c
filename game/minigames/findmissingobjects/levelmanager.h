#pragma once
// Runs a level from the first fruit on the conveyor to the glass of juice: what the raccoon has stolen is looked for in
// its bread box, with three lives.

#include "engine/tween/curve.h"
#include "game/minigames/findmissingobjects/difficultycontroller.h"
#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class AudioSource;
class Image;
class Prefab;
class Sprite;
}  // namespace engine

namespace game {
class AnimationsController;
}

namespace game::findmissingobjects {

class DroppedItem;
class IItem;
class InitialItem;
class MissingItemHint;
class Stage;

class LevelManager : public MiniGameBaseManager<LevelManager> {
public:
    // --- for the things
    void OnCorrectItemClicked(DroppedItem& item);
    void OnWrongItemClicked();
    void ItemDropComplete();  // one has fallen into the bread box
    void ItemPlacedBackToTable(DroppedItem& item);
    bool IsInputAllowed() const { return inputAllowed; }

    engine::Ref<engine::AudioSource> audioSource;
    float itemFlyUpDuration = 0.9f;  // seconds
    bool useLevelsFromFile = true;
    std::vector<engine::Ref<engine::GameObject>> levels;  // otherwise: each with stages below it

    // --- for panels, buttons and the size of the screen
    void OnPause();
    void OnResume();
    void OnWatchAdClicked();
    void AdjustDropPositionByAspect(float factor);  // 0: 16:9, 1: 4:3, more: narrower

    void SpawnSpecificLevel(int level);  // for testers
    void OnLost() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    // --- the level is built (levelmanager_setup.cpp)
    void SetupLevel();
    void BuildLevel();
    void ShowSceneLevel();
    void ChooseSpriteOffset(int levels);
    void CreateSpriteOffset();
    void ShowStages();

    // --- and played
    engine::Routine PlayLevel();
    engine::Routine PlayStage();
    void StartStage();
    engine::Routine PlaceItemsOnConveyor();
    engine::Routine DropOnConveyor(engine::Ref<InitialItem> item, engine::Vec2 place, float slideTime, float fallTime);
    engine::Routine MoveItemInConveyor(engine::Ref<IItem> item, float x);
    void SetupHints();
    void ReturnItemsToTable() const;
    void OnStageComplete();
    engine::Routine DropItemToJuicer(engine::Ref<IItem> item);
    void RunConveyor(bool run);

    engine::Routine ShowBeginner();  // the hand points at what was stolen
    const DroppedItem* NextStolen() const;
    void RevealHint(engine::Ref<engine::Sprite> picture);
    void HideLivesImage();
    void RunOutOfLives();
    void Continue();
    void OnLevelComplete();
    int CalculateRewards(bool won) const;

    // --- as authored
    engine::Ref<engine::Prefab> stagesUIPrefab;
    engine::Ref<engine::GameObject> stagesUIContainer;
    float dropPosX = 0, dropPosY = 0,
          dropPosYMaxZoomOut = 0;    // above the conveyor; the latter for the narrowest screen
    float dropSetupDuration = 2.4f;  // seconds for all things of a stage
    float conveyorSpeed = 3;         // units per second
    float conveyorEdgePosX = 0;
    engine::Ref<AnimationsController> conveyor;
    engine::Ref<engine::AudioSource> conveyorAudioSource;
    engine::Vec2 juicerInsidePos{0};
    engine::Curve dropToJuicerCurve;  // how high a thing leaps over the straight way
    float afterWinDelay = 0.8f, afterLoseDelay = 0.8f, camDelayAfterThrows = 0.3f;  // seconds
    engine::Ref<engine::Prefab> itemPlacedParticles, itemRevealParticles;
    std::vector<engine::Ref<engine::Image>> livesImages;  // break from the last one on
    engine::Ref<engine::Sprite> brokenHeartImage;
    std::vector<engine::Ref<MissingItemHint>> itemHintsUI;
    engine::Ref<engine::GameObject> hintHand;
    engine::Vec2 hintHandOffset{0};

    int currentLevel = 0;      // the player's, counted from 0
    int actualLevelIndex = 0;  // the one in the file that is shown for it
    int levelSpriteOffset = 0;
    std::vector<engine::Ref<Stage>> currentStages;
    std::size_t currentStageIndex = 0;
    std::vector<engine::Ref<engine::GameObject>> stagesUICircles;

    float currentDropPosY = 0;
    std::size_t currentLives = 0;
    int itemsLeftToMoveInStartPos = 0, targetsLeft = 0, itemsLeftToPlace = 0, itemsLeftToPlaceInJuicer = 0;
    std::vector<engine::Ref<IItem>> finalItemsOnTable;
    std::vector<engine::Ref<DroppedItem>> clickedDroppedItems;
    bool inputAllowed = false;
    engine::RoutineSlot lesson;
    float playTime = 0;  // seconds
    int reward = 0;      // coins for a won level
};

// Coins for a won level; luck is 1 to 1.5.
int RewardFor(Difficulty difficulty, std::size_t lives, float luck, float factor);

}  // namespace game::findmissingobjects
