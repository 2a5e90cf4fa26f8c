#pragma once
// The room's coins: drops them where pets did something, flies the collected ones to the purse and pays them out.
// What is owed is never lost: coins that lie on the floor or are still on their way count in every saved wallet, and
// are paid when the scene is left.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/records/petstate.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class Camera;
class Prefab;
}  // namespace engine

namespace game {

class Coin;

class CoinController : public MonoSingleton<CoinController> {
public:
    struct SpawnParams {
        engine::Ref<engine::GameObject> spawnTransform;
        PetState actionState = PetState::None;
        bool overrideSpawnForce = false;
        engine::Vec2 forceRangeX{0}, forceRangeY{0}, forceRangeZ{0};
        bool excludeZRange = false;
        engine::Vec2 exludeForceRangeZ{0};  // a band of z forces that is not used
        void Fields(engine::FieldList& f);
    };

    void SpawnCoins(bool hadNeed, PetState state, engine::Vec3 place);  // of a finished activity that stands there
    // Worthless ones, after a delay; the sum is owed at once.
    void SpawnCoinsFromBox(int count, int rewardAmount, engine::Vec3 position, float delay = 0);
    void OnCoinClick(Coin& coin, bool isAutoCollected);
    void ScaleOnceUICoin();
    int GetAmountDue() const;
    void TestEndPause();  // the next one comes at once

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void SpawnShowCoins(int count, engine::Vec3 position);
    const SpawnParams* FindSpawnParams(PetState state) const;  // null: in front of the activity
    void OnCoinGain(bool isAutoCollected, int rewardAmount);
    void Pay(int rewardAmount, bool updateUI);
    void SendGoldGainedEvent(int goldGained);
    void ShowArrival(bool isAutoCollected);

    // What is on its way: of a coin, or of a box.
    struct Due {
        int id, amount;
        bool isFromPets;  // counts for what pets earned in this room
    };
    int Owe(int amount, bool isFromPets);
    void PayWhatIsDue();  // now, without any show
    int Settle(int id);   // the amount, once

    engine::Vec3 offset{0};  // from the camera to where collected coins fly
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::Prefab> coinPrefab, coinsFromBoxPrefab, coinParticles, coinSpawnParticles;
    float animDuration = 0.7f;  // seconds of a coin's flight
    engine::Curve curve;        // its way to the side
    engine::Ref<engine::GameObject> coinUI;
    std::vector<SpawnParams> spawnParams;  // of activities that drop them in a way of their own
    engine::Ref<engine::AudioSource> audioSource;
    double lastDefaultRewardGiven = 0, particlesSpawnedCooldown = 0;
    std::vector<Due> due;
    int lastDue = 0;
};

}  // namespace game
