/*
 * Remembers the parent of each fruit in the layout and, on request, puts one power-up at a random
 * spot whose fruit was hit. Two flags steer it: spawned blocks a second one, powerUpActive tells
 * whether the first still waits. Throws count the block down; taking the power-up does not lift it
 * by itself.
 */
#include "game/minigames/bubbleshooter/powerupspawner.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/tween/tween.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/minigames/bubbleshooter/target.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/tweenanimator.h"
#include "services/debug/debugconsole.h"

namespace game::bubbleshooter {

namespace {
constexpr int kThrowsOfWindow = 3;
constexpr float kPowerupVanishes = 0.4f;
}  // namespace

void PowerUpSpawner::Started() {
    // Needs the layout to be there already; a fruit added later would not become a place.
    for (Target* target : LevelManager::The().Layout().GetAllInChildren<Target>())
        places.push_back({target, target->object().Parent()});
}

void PowerUpSpawner::Update() {
    if (services::DebugConsole::KeyDown("S")) SpawnBigBallPowerUp();
}

void PowerUpSpawner::SpawnBigBallPowerUp() {
    if (spawned || !LevelManager::The().CanSpawnPowerUps()) return;
    engine::GameObject* place = GetAvailablePosition();
    if (!place) return;
    bigBallPowerUp->Instantiate(place);
    SoundsController::The().PlayOneShot("SN-findMissing-click-item-correct", 0.3f);
    powerUpActive = spawned = true;
    ballsToShootLeft = kThrowsOfWindow;
}

engine::GameObject* PowerUpSpawner::GetAvailablePosition() const {
    std::vector<engine::GameObject*> free;
    // A hit fruit frees its place at once, even while it is still vanishing.
    for (const Place& place : places)
        if (!place.target || place.target->GetHit()) free.push_back(place.place.Get());
    return free.empty() ? nullptr : engine::Random::Any(free);
}

void PowerUpSpawner::TakePowerUp(engine::GameObject& powerUp) {
    powerUpActive = false;
    // Off at once, so that no second ball can take it in the 0.4 seconds before it is destroyed.
    powerUp.Need<engine::Collider2D>().SetEnabled(false);
    engine::Existing(powerUp.GetInChildren<TweenAnimator>()).PerformTween(1);
    engine::tween::Call(powerUp, kPowerupVanishes, [&powerUp] { powerUp.Destroy(); });
}

void PowerUpSpawner::CountThrow() {
    if (--ballsToShootLeft == 0 && !powerUpActive) spawned = false;
}

void PowerUpSpawner::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("bigBallPowerUp", bigBallPowerUp);
}

}  // namespace game::bubbleshooter
