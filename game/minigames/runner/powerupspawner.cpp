/*
 * Tries once, when its piece starts, to put a gift there as a child of the piece. The distance of
 * the last gift is kept in the dog's controller, so all spawners share one spacing.
 */
#include "game/minigames/runner/powerupspawner.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

bool PowerUp::CanSpawn(float distance) const {
    return engine::Random::Chance(chance) && distance > minDistance;
}

// Of those that the dice allow, the likeliest: it was made likelier for the later levels.
void PowerUpSpawner::SpawnPowerUp() {
    MovementController& dog = MovementController::The();
    const float distance = dog.GetDistanceTravelled();
    // After a gift at 250 the next can come from 350 on.
    if (distance < dog.powerUpSpawnedAt + kPowerUpSpawnFrequency) return;
    const PowerUp* best = nullptr;
    // Each entry rolls for itself; of equal chances the earlier entry wins.
    for (const PowerUp& powerUp : powerUps)
        if (powerUp.CanSpawn(distance) && (!best || powerUp.chance > best->chance)) best = &powerUp;
    if (!best) return;
    // Noted only when a gift is made, so after failed rolls the next piece may try at once.
    dog.powerUpSpawnedAt = distance;
    engine::GameObject& gift = best->powerUpPrefab->Instantiate(&object());
    gift.SetLocalPosition(best->spawnPos);
    gift.SetLocalScale(engine::Vec3(best->spawnScale));
}

void PowerUp::Fields(engine::FieldList& f) {
    f("chance", chance);
    f("minDistance", minDistance);
    f("powerUpPrefab", powerUpPrefab);
    f("spawnPos", spawnPos);
    f("spawnScale", spawnScale);
}

void PowerUpSpawner::Fields(engine::FieldList& f) {
    f("powerUps", powerUps);
}

}  // namespace game::runner
