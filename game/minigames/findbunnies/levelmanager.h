#pragma once
// One search in the wide picture: frames its part of it, counts the bunnies that come home, and helps who finds none.
// Nobody can lose.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "game/minigames/stage/difficulty.h"
#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class Button;
class Label;
class Prefab;
}  // namespace engine

namespace game {
class HintHand;
}  // namespace game

namespace game::findbunnies {

class Bunny;

struct Level {
    engine::Vec3 maskPos{0}, maskScale{1};          // the part of the picture: its middle and half its size
    std::vector<engine::Ref<Bunny>> hiddenBunnies;  // hints go through them in this order
    Difficulty difficulty = Difficulty::Easy;
    void Fields(engine::FieldList& f);
};

class LevelManager : public MiniGameBaseManager<LevelManager> {
public:
    // --- for the bunnies ---------------------------------------------------------------------------------------------
    void RemoveBunny(Bunny& bunny);  // it has landed in the hat
    void OnBunnyFound();             // it was tapped, and flies there
    void EnableHintButton();         // while there is one to point at
    engine::GameObject& GetBunnyTarget() const { return *bunnyTarget; }
    engine::Ref<engine::Prefab> GetBunniesFlyParticles() const { return bunniesFlyParticles; }
    float GetFlightHeight(float progress) const { return bunnyFlyCurve.At(progress); }

    // --- for the camera ----------------------------------------------------------------------------------------------
    void SetHintButtonInteractable(bool value);
    float GetCameraPosX() const { return maskBackground->Position().x; }
    float GetBackgroundWidth() const { return maskBackground->LocalScale().x; }  // half of it
    engine::GameObject& GetMaskBackground() const { return *maskBackground; }
    const Level& GetCurrentLevel() const { return levels.at(static_cast<std::size_t>(currentLevelIndex)); }
    int GetCurrentLevelIndex() const { return currentLevelIndex; }
    bool IsGamePaused() const { return gamePaused || won; }

    // --- buttons and panels ------------------------------------------------------------------------------------------
    void GiveHintForAd();
    void PauseGame() { gamePaused = true; }
    void UnpauseGame() { gamePaused = false; }

    const std::vector<engine::Ref<Bunny>>& BunniesInLevel() const { return bunniesInLevel; }

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ChooseLevel();
    void ShowPreviousPart() const;
    void UpdateGoals();
    void Win();
    void ResetHints();  // time begins anew
    void DisableAllHints();
    void HelpInFirstLevel();
    void PointAtHints();
    void GiveHint();
    Bunny* NextBunny() const;

    std::vector<Level> levels;
    engine::Ref<engine::Label> goalText;
    engine::Ref<engine::GameObject> bunnyTarget;
    engine::Ref<engine::Prefab> bunniesFlyParticles;
    engine::Ref<engine::GameObject> maskBackground;  // 2 units wide and high at scale 1
    engine::Ref<engine::Button> hintButton;
    engine::Ref<engine::GameObject> adTag;  // its price, while it can be used
    engine::Ref<HintHand> hintHand;
    engine::Curve bunnyFlyCurve;

    std::vector<engine::Ref<Bunny>> bunniesInLevel;  // not in the hat yet
    int currentLevelIndex = 0;
    int visibleLevelIndex = 1;  // counted from 1, and for ever
    bool gamePaused = false, won = false, pulsatingActivated = false;
    int reward = 0;                                   // coins for a won level
    float playTime = 0, timeSinceLastBunnyFound = 0;  // seconds
};

// Which of them is played after so many won ones. After the last they come again, all but the first two.
int LevelIndexFor(int levelsWon, int levelCount);

int RewardFor(Difficulty difficulty, float factor);  // coins

}  // namespace game::findbunnies
