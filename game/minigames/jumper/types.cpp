/*
 * Registers the jumper's components and its two kinds of level data with the engine, each under a
 * fixed string name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/jumper/backgroundobjects.h"
#include "game/minigames/jumper/bunny.h"
#include "game/minigames/jumper/camerafollow.h"
#include "game/minigames/jumper/collectable.h"
#include "game/minigames/jumper/crackedplatform.h"
#include "game/minigames/jumper/levelbackground.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/levelmanager.h"
#include "game/minigames/jumper/magnetlinecontroller.h"
#include "game/minigames/jumper/magnetpowerup.h"
#include "game/minigames/jumper/skins.h"
#include "game/minigames/jumper/spaceshipplatform.h"
#include "game/minigames/jumper/tutorialmanager.h"
#include "game/minigames/jumper/tutorialplatform.h"
#include "game/minigames/jumper/winplatform.h"

// The strings are independent of the C++ names: renaming a class leaves its registered name as it
// was, and changing a string changes what the type is known by. A new type needs its header above
// and an entry here to be registered with the others.
void game::AddJumperTypes() {
    using namespace jumper;
    engine::Add<AirBalloon>("jumper.AirBalloon");
    engine::Add<BackgroundObject>("jumper.BackgroundObject");
    // The plain platform is registered through this empty subclass; PlatformBase itself has no
    // entry.
    engine::Add<BasicPlatform>("jumper.BasicPlatform");
    engine::Add<Bunny>("jumper.Bunny");
    engine::Add<CameraFollow>("jumper.CameraFollow");
    engine::Add<Cloud>("jumper.Cloud");
    engine::Add<Collectable>("jumper.Collectable");
    engine::Add<CrackedPlatform>("jumper.CrackedPlatform");
    engine::Add<Fish>("jumper.Fish");
    engine::Add<FlyingObject>("jumper.FlyingObject");
    // Here and for the pets' controller the string leaves out the "Jumper" of the class name, so
    // one can't be derived from the other.
    engine::Add<JumperCompanionSkinController>("jumper.CompanionSkinController");
    engine::Add<JumperPetsSkinController>("jumper.PetsSkinController");
    engine::Add<LevelBackground>("jumper.LevelBackground");
    engine::Add<LevelGenerator>("jumper.LevelGenerator");
    engine::Add<LevelManager>("jumper.LevelManager");
    engine::Add<MagnetLineController>("jumper.MagnetLineController");
    engine::Add<MagnetPowerup>("jumper.MagnetPowerup");
    engine::Add<ParticleBackgroundObject>("jumper.ParticleBackgroundObject");
    engine::Add<ScreenBorder>("jumper.ScreenBorder");
    engine::Add<SpaceshipPlatform>("jumper.SpaceshipPlatform");
    engine::Add<TutorialManager>("jumper.TutorialManager");
    engine::Add<TutorialPlatform>("jumper.TutorialPlatform");
    engine::Add<WinPlatform>("jumper.WinPlatform");
    // The level parameters are data and not components, hence the other call.
    engine::AddData<GeneratedLevelParamsSO>("jumper.GeneratedLevelParamsSO");
    engine::AddData<LevelParamsSO>("jumper.LevelParamsSO");
}
