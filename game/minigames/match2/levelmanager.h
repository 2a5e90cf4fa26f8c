#pragma once
// Runs match-two: builds each level in the same scene, ends it once, pays, and goes on.

#include <optional>

#include "game/minigames/match2/levelgenerator.h"
#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class AudioSource;
class Camera;
class CanvasGroup;
class Image;
class Label;
class Prefab;
class RectTransform;
class Sprite;
}  // namespace engine

namespace game {
class DoubleCoinsController;
class GoalUIContainer;
}  // namespace game

namespace game::match2 {

class Level;

class LevelManager : public MiniGameBaseManager<LevelManager> {
public:
    // --- for the board
    void CheckGameStatus();  // after each turn, and when there is no move left
    void RewardForCombo(int movesRewarded);
    void ShowTurnsLeft(int turns);
    void ShowPossibleTurns(int turns);
    bool IsLevelRunning() const { return gameInputAllowed; }
    bool IsInputAllowed() const;
    float ShakeMagnitudeFor(float tiles) const;
    Level& SpawnedLevel() const;
    engine::GameObject& EffectsParent() const;
    const std::vector<engine::Ref<GoalUIContainer>>& GetGoalUiContainers() const { return goalUiContainers; }

    engine::Ref<engine::Prefab> destroyParticle, customDestroyParticle, secondaryParticle, bombSecondaryParticle,
        rocketSecondaryParticle;
    engine::Ref<engine::AudioSource> effectsAudioSource;

    // --- buttons
    void RestartLevel();
    void OnWatchAdClicked();

    // --- for testers
    void SpawnSpecificLevel(int level);  // drawn anew, and the player's from now on
    void TogglePossibleTurns();
    void Reshufle();
    void PopulateSpread();

    void OnNextLevelClicked() override;
    void OnLost() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void SpawnLevel();
    void Build(Board board);
    void SetupCamera(float aspect);
    void ResetLossCounters() const;

    void Win();
    engine::Routine FinishWonLevel(int reward);
    engine::Routine RunOutOfMoves();
    void ShowMissingGoals();
    void SendLossAfterFilm() const;
    engine::Routine HideGameArea();
    void ShowGameArea();
    void Continue();

    float onFinishDelay = 1, destroySequenceDuration = 1.6f;  // seconds
    engine::Ref<engine::Prefab> baseLevel;
    engine::Ref<LevelLayout> levelLayout;                      // to try a board that is being made ...
    bool overrideLayout = false;                               // ... in every level
    bool disableSavedLevelLoad = false;                        // each try is drawn anew
    engine::Ref<engine::Camera> gameCam;                       // its parent is moved
    float heightOffsetPercent = 18, widthOffsetPercent = 140;  // free room around the board
    engine::Ref<engine::RectTransform> safeAreaRect;
    float cameraShakeMagnitude = 0.02f, shakeMultByTileCount = 0.004f;
    engine::Vec2 shakeMagnitudeRange{0.02f, 0.12f};
    std::vector<engine::Ref<GoalUIContainer>> goalUiContainers;  // goal i is shown by the i-th
    engine::Ref<engine::Label> turnsLeftText, possibleTurnsText, currentLevelText, comboRewardText;
    engine::Ref<engine::Image> comboPicture;
    std::vector<engine::Ref<engine::Sprite>> comboSprites;  // for one move, two, more
    engine::Ref<engine::CanvasGroup> gameAreaCanvasGroup, pupCanvasGroup;
    std::vector<engine::Ref<GoalUIContainer>> endScreenGoals;  // beside the offer to go on
    engine::Ref<DoubleCoinsController> doubleCoinsController;

    std::optional<LevelGenerator> generator;
    engine::Ref<Level> spawnedLevel;
    int currentLevel = 0;                // counted from 0
    bool gameInputAllowed = false;       // from the start of a level to its end
    std::vector<PowerupPlace> powerups;  // left on the last board
    engine::RoutineSlot ending;
    bool adWasWatched = false;
    float playTime = 0;  // seconds in this level
};

// Coins for a won level.
int CalculateReward(int level, int turnsLeft, Difficulty difficulty, float factor);

}  // namespace game::match2
