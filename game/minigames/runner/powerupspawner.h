#pragma once
// Puts a gift onto a piece of the way, now and then.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Prefab;
}

namespace game::runner {

struct PowerUp {
    float chance = 0;
    float minDistance = 0;
    engine::Ref<engine::Prefab> powerUpPrefab;
    engine::Vec3 spawnPos{0};  // on the piece
    float spawnScale = 1;
    bool CanSpawn(float distance) const;
    void Fields(engine::FieldList& f);
};

class PowerUpSpawner : public engine::Component {
public:
    void Started() override { SpawnPowerUp(); }
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float kPowerUpSpawnFrequency = 100;  // units between two gifts

    void SpawnPowerUp();

    std::vector<PowerUp> powerUps;
};

}  // namespace game::runner
