/*
 * Registers the components and data assets of this game with the engine, each under a name that
 * starts with bubbleshooter.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/bubbleshooter/aimcontroller.h"
#include "game/minigames/bubbleshooter/animateoncollision.h"
#include "game/minigames/bubbleshooter/ball.h"
#include "game/minigames/bubbleshooter/cat.h"
#include "game/minigames/bubbleshooter/indestructibletarget.h"
#include "game/minigames/bubbleshooter/levelmanager.h"
#include "game/minigames/bubbleshooter/powerupspawner.h"
#include "game/minigames/bubbleshooter/target.h"
#include "game/minigames/bubbleshooter/trajectory.h"
#include "game/minigames/stage/basecompanionsskincontroller.h"

void game::AddBubbleShooterTypes() {
    using namespace bubbleshooter;
    // The prefix keeps classes apart that share their name with one of another game, such as
    // LevelManager in findbunnies.
    engine::Add<AimController>("bubbleshooter.AimController");
    engine::Add<AnimateOnCollision>("bubbleshooter.AnimateOnCollision");
    engine::Add<Ball>("bubbleshooter.Ball");
    engine::Add<Cat>("bubbleshooter.Cat");
    // A template, registered here for this game's LevelManager; the name does not show the
    // argument.
    engine::Add<CompanionSkinController<LevelManager>>("bubbleshooter.CompanionSkinController");
    engine::Add<IndestructibleTarget>("bubbleshooter.IndestructibleTarget");
    engine::Add<LevelManager>("bubbleshooter.LevelManager");
    engine::Add<PowerUpSpawner>("bubbleshooter.PowerUpSpawner");
    engine::Add<Target>("bubbleshooter.Target");
    engine::Add<Trajectory>("bubbleshooter.Trajectory");
    // Goal and Levels derive from DataAsset; Level and GoalInfo are plain structs, reached through
    // the fields of Levels.
    engine::AddData<Goal>("bubbleshooter.Goal");
    engine::AddData<Levels>("bubbleshooter.Levels");
}
