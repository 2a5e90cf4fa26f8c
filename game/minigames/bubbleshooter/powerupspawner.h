#pragma once
// Thanks for a ball that has hit many fruits: where one of them was, something waits that makes a ball big. No other
// one comes before three more throws, and none while one still waits then.

#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
}

namespace game::bubbleshooter {

class Target;

class PowerUpSpawner : public MonoSingleton<PowerUpSpawner> {
public:
    void SpawnBigBallPowerUp();
    void TakePowerUp(engine::GameObject& powerUp);
    void CountThrow();

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    struct Place {
        engine::Ref<Target> target;
        engine::Ref<engine::GameObject> place;  // stays when the fruit has gone
    };

    engine::GameObject* GetAvailablePosition() const;

    engine::Ref<engine::Prefab> bigBallPowerUp;
    std::vector<Place> places;
    bool powerUpActive = false;  // one waits
    bool spawned = false;        // there may be no other yet
    int ballsToShootLeft = 0;
};

}  // namespace game::bubbleshooter
