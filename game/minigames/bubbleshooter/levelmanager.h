#pragma once
// Runs a level of the ball game: hands the cat its balls, counts the fruits that were hit, and ends the level once the
// last ball has left it.

#include <map>

#include "game/minigames/bubbleshooter/levels.h"
#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class Label;
}

namespace game {
class DoubleCoinsController;
class GoalUIContainer;
class MinigameCompanionController;
class Pulsate;
}  // namespace game

namespace game::bubbleshooter {

class Ball;
class Cat;
class Target;

class LevelManager : public MiniGameBaseManager<LevelManager> {
public:
    // --- for balls, fruits and aim
    void AddBallToList(Ball& ball);       // it was thrown
    void RemoveBallFromList(Ball& ball);  // it has left the game
    void UpdateGoals(const Target& hit);
    const GoalInfo& GetGoalInfo(int goalIndex) const;  // the last one for a number that is too large
    bool IsPlaying() const;                            // the level runs, and nobody has stopped the game
    bool IsAiming() const;                             // the cat holds a ball that it may throw
    bool CanThrow() const { return IsAiming() && canThrow; }
    void Throw();
    bool CanSpawnPowerUps() const { return currentLevel->canSpawnPowerUps; }
    engine::GameObject& BallsParent() const { return *ballsParent; }
    engine::GameObject& Layout() const { return *layout; }

    void SetCompanion(MinigameCompanionController& companion);

    void GiveAdditionalMovesForAd();  // a button
    void OnLost() override;
    void Started() override;
    void Update() override;
    void LateUpdate() override;  // the cat has moved its paw
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void AdjustScaleToAspect(float aspect);
    void InstantiateNewBall();
    void ReleaseBall();

    void UpdateUserInterface();
    void CheckGameStatus();
    void FinishGoals();
    void ShowWin();
    void RunOutOfBalls();
    void ShowMissingGoals();
    void GiveAdditionalMoves();

    engine::Ref<Levels> levels;
    engine::Ref<engine::GameObject> throwingHand, ballsParent, layoutParent;
    engine::Ref<Cat> cat;
    engine::Ref<engine::Prefab> ballPrefab;
    engine::Vec2 ballSpawnPos{0};                                       // in the hand
    std::vector<engine::Ref<GoalUIContainer>> goalSlots, missingGoals;  // the latter beside the offer to go on
    engine::Ref<engine::Label> ballsLeftText, levelText, difficultyText;
    engine::Ref<DoubleCoinsController> doubleCoinsController;
    std::vector<engine::Ref<Pulsate>> pulsateList;  // while the coins of a won level are counted
    float throwForce = 14;
    float scoreCountDuration = 1.6f;  // seconds
    // Sizes on a screen that is one wide and one high; the layout's grows with the root of the width.
    float levelScaleModifier = 0.75f, ballScaleModifier = 0.5625f;
    float maxLevelScale = 1.05f;  // between cat and edge there is no more room
    engine::Ref<engine::GameObject> sitPosOne, sitPosTwo, flyPosOne, flyPosTwo;  // in the room, and elsewhere

    const Level* currentLevel = nullptr;
    int visibleLevelIndex = 1;  // counted from 1
    engine::Ref<engine::GameObject> layout;
    engine::Vec3 initialLevelScale{1};
    float throwScale = 1;  // among smaller fruits balls are slower: they fly in the same curves in every window
    bool isInRoom = false;

    std::map<TargetType, int> goalsList;  // hits still needed; below 0 for more than that
    std::vector<engine::Ref<Ball>> activeBalls;
    engine::Ref<Ball> currentBall;  // in the hand
    engine::Vec3 throwPlace{0};     // from there it flies, whatever the paw does in a throw
    engine::Vec2 currentThrowForce{0};
    int ballsLeft = 0;  // with the one in the hand
    int reward = 0, coinsForLoss = 0;
    bool goalComplete = false, gamePaused = false;  // the latter while a panel asks what to do next
    bool canThrow = true;                           // no throw is under way
    float playTime = 0;                             // seconds in this level
};

// Coins for a won level.
int CalculateReward(int ballsLeft, Difficulty difficulty, float factor);

}  // namespace game::bubbleshooter
