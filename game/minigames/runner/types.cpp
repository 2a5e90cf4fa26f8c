/*
 * Registers the runner's components with the engine, each under a string of its own. One call to
 * AddRunnerTypes adds them all, and the headers above it supply the classes. The strings are
 * literals, so renaming a class leaves its string as it was.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/runner/background.h"
#include "game/minigames/runner/backgroundobjects.h"
#include "game/minigames/runner/collectables.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/companionrope.h"
#include "game/minigames/runner/countdowncontroller.h"
#include "game/minigames/runner/distancepanelcontroller.h"
#include "game/minigames/runner/ground.h"
#include "game/minigames/runner/groundobstacle.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/objectfollower.h"
#include "game/minigames/runner/obstacle.h"
#include "game/minigames/runner/platform.h"
#include "game/minigames/runner/playerstatscontroller.h"
#include "game/minigames/runner/powerupspawner.h"
#include "game/minigames/runner/scenery.h"
#include "game/minigames/runner/skins.h"
#include "game/minigames/runner/taggedobjectsdestroyer.h"
#include "game/minigames/runner/themedsoundscontroller.h"
#include "game/minigames/runner/tutorial.h"

// Defined by its qualified name, which needs the declaration in namespace game to come first. The
// using directive sits inside the body and so keeps the runner's names out of the rest of the
// file.
void game::AddRunnerTypes() {
    using namespace runner;
    // Sorted by class name. A new component of the runner needs a line here and its header above.
    engine::Add<Background>("runner.Background");
    engine::Add<BackgroundController>("runner.BackgroundController");
    engine::Add<BackgroundObject>("runner.BackgroundObject");
    engine::Add<BackgroundObjectsGenerator>("runner.BackgroundObjectsGenerator");
    engine::Add<BoostCollectable>("runner.BoostCollectable");
    engine::Add<CoinRotation>("runner.CoinRotation");
    engine::Add<CoinsCollectable>("runner.CoinsCollectable");
    engine::Add<CollisionsHandler>("runner.CollisionsHandler");
    engine::Add<CompanionRope>("runner.CompanionRope");
    engine::Add<CountdownController>("runner.CountdownController");
    engine::Add<DistancePanelController>("runner.DistancePanelController");
    engine::Add<Ground>("runner.Ground");
    engine::Add<GroundObstacle>("runner.GroundObstacle");
    engine::Add<LevelGenerator>("runner.LevelGenerator");
    engine::Add<LifeCollectable>("runner.LifeCollectable");
    engine::Add<MovementController>("runner.MovementController");
    engine::Add<ObjectFollower>("runner.ObjectFollower");
    engine::Add<Obstacle>("runner.Obstacle");
    engine::Add<Platform>("runner.Platform");
    engine::Add<PlayerStatsController>("runner.PlayerStatsController");
    engine::Add<PowerUpSpawner>("runner.PowerUpSpawner");
    // The class names of these three begin with Runner, but their strings leave that out after the
    // prefix: RunnerPetsSkinController is runner.PetsSkinController. They still stand under R in
    // the order.
    engine::Add<RunnerCompanionSkinController>("runner.CompanionSkinController");
    engine::Add<RunnerPetsSkinController>("runner.PetsSkinController");
    engine::Add<RunnerTutorialController>("runner.TutorialController");
    engine::Add<ScrollingBackground>("runner.ScrollingBackground");
    engine::Add<ShieldBoost>("runner.ShieldBoost");
    engine::Add<Sky>("runner.Sky");
    engine::Add<TaggedObjectsDestroyer>("runner.TaggedObjectsDestroyer");
    engine::Add<ThemedSoundsController>("runner.ThemedSoundsController");
    engine::Add<TutorialCollider>("runner.TutorialCollider");
}
