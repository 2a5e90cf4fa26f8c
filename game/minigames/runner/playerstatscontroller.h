#pragma once
// One run: bones, lives, and how it ends.

#include <vector>

#include "game/minigames/stage/minigamebasemanager.h"

namespace engine {
class AudioSource;
class Label;
}  // namespace engine

namespace game::runner {

struct PlayerData {
    int money = 0;  // bones collected in this run
    int livesAmount = 1;
};

class PlayerStatsController : public MiniGameBaseManager<PlayerStatsController> {
public:
    void AddMoney(int amount);
    void PlayBoneSound(const char* name, float volume);  // bones in a row sound higher and higher
    void AddLife();
    void RemoveLife();
    bool HasLives() const { return pd.livesAmount > 0; }
    void FinishLevel();  // won: the panel comes when the dog stands
    void ShowWin() const;
    void ContinueGameForAd();

    void OnLost() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kCoinsRewardModifier = 0.15f;  // of the bones
    static constexpr int kMinCoinsReward = 3, kMaxLives = 3;

    void ContinueGame();
    int CoinsForBones() const;
    int CoinsAfterGame() const;
    void SendAfterGameEvents(int coins) const;
    void ShowLives();

    engine::Ref<engine::Label> playerMoney;
    engine::Ref<engine::GameObject> bone;                 // beside it
    std::vector<engine::Ref<engine::GameObject>> hearts;  // full ones, over empty ones
    engine::Ref<engine::AudioSource> boneSounds;
    PlayerData pd;
    int bonesInRow = 0;
    double lastBone = 0;  // when it was taken
    float playTime = 0;   // seconds
    int reward = 0;       // coins for a won level
};

}  // namespace game::runner
