#pragma once
// One climb: from the first platform to the flag at the top, with its losses, coins and pauses. Says when the player
// may jump.

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class Label;
class Prefab;
}  // namespace engine

namespace game::jumper {

class Bunny;
class CameraFollow;
class LevelGenerator;

class LevelManager : public MiniGameBaseManager<LevelManager> {
public:
    // --- the climb ---------------------------------------------------------------------------------------------------
    bool IsInputAllowed() const { return inputAllowed && !won && !paused; }
    void SetInputAllowed(bool value) { inputAllowed = value; }
    void SetLevelReward(int reward) { rewardAmount = reward; }
    void GameWon();
    void GameLost();
    void OnWatchAdClicked();  // to go on after a loss
    void Pause();
    void Resume();
    static void SpawnSpecificLevel(int level);  // counted from 0

    // --- coins on the way: they are the player's at once -------------------------------------------------------------
    void AddMoney(int amount, float flyDuration);
    const engine::GameObject& GetCollectableFlyTarget() const { return *collectablesFlyTarget; }
    void ShowArrival(int amount);

    // --- for testers: the bunny flies and cannot fall ----------------------------------------------------------------
    void EnableFlyMode() { flyModeEnabled = true; }
    bool IsFlyModeEnabled() const { return flyModeEnabled; }

    void OnLost() override;
    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kMoneyPanelScaleDuration = 0.2f, kMoneyGainAnimDuration = 0.55f;  // seconds

    void SetupCamSize(float aspectRatio);
    void PartialRestart();
    void EnableMoneyPanel();
    void DisableMoneyPanel();
    void ShowMoney(int amount);

    engine::Ref<CameraFollow> vCam;
    engine::Ref<Bunny> bunny;
    engine::Ref<LevelGenerator> levelGenerator;
    float noMoreLivesPopupDelay = 0.5f;  // seconds
    engine::Ref<engine::GameObject> moneyPanel, coinUI;
    engine::Ref<engine::Label> moneyText;
    engine::Ref<engine::Prefab> coinParticles;
    engine::Ref<engine::GameObject> collectablesFlyTarget;

    int currentLevel = 0;  // counted from 0
    int rewardAmount = 0, moneyCollected = 0;
    int shownMoney = 0;  // without coins that still fly
    float playTime = 0;  // seconds
    float initialCameraSize = 5;
    engine::Vec3 moneyPanelScale{1};
    engine::Tween moneyPanelTween, moneyPanelHiding;
    bool inputAllowed = false, paused = false, won = false, flyModeEnabled = false;
};

}  // namespace game::jumper
