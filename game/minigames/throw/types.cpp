/*
 * Registers the throwing game's components and its data assets under names that begin with
 * "throw.". The prefix keeps its LevelManager apart from those of other games, such as
 * "bubbleshooter.LevelManager".
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/throw/aimcontroller.h"
#include "game/minigames/throw/animateoncollision.h"
#include "game/minigames/throw/ball.h"
#include "game/minigames/throw/cat.h"
#include "game/minigames/throw/companionskincontroller.h"
#include "game/minigames/throw/indestructibletarget.h"
#include "game/minigames/throw/levelmanager.h"
#include "game/minigames/throw/powerupspawner.h"
#include "game/minigames/throw/target.h"
#include "game/minigames/throw/trajectory.h"

void game::AddThrowTypes() {
    using namespace throwing;
    engine::Add<AimController>("throw.AimController");
    engine::Add<AnimateOnCollision>("throw.AnimateOnCollision");
    engine::Add<Ball>("throw.Ball");
    engine::Add<Cat>("throw.Cat");
    engine::Add<CompanionSkinController>("throw.CompanionSkinController");
    engine::Add<IndestructibleTarget>("throw.IndestructibleTarget");
    engine::Add<LevelManager>("throw.LevelManager");
    engine::Add<PowerUpSpawner>("throw.PowerUpSpawner");
    engine::Add<Target>("throw.Target");
    engine::Add<Trajectory>("throw.Trajectory");
    // Goal and Levels are data assets, hence AddData. Level and GoalInfo are not registered: they
    // are plain parts, read through the fields of the asset that holds them.
    engine::AddData<Goal>("throw.Goal");
    engine::AddData<Levels>("throw.Levels");
}
