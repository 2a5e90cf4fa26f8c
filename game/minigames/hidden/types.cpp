/*
 * Registers the component types of another minigame with the engine, each under a string with the
 * prefix "hidden.", which keeps names such as LevelManager distinct from those of other minigames.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/hidden/bunny.h"
#include "game/minigames/hidden/cameramovementcontroller.h"
#include "game/minigames/hidden/clickable.h"
#include "game/minigames/hidden/levelmanager.h"
#include "game/minigames/hidden/magicianbunnycontroller.h"
#include "game/minigames/hidden/pictureframe.h"
#include "game/minigames/hidden/picturesetters.h"
#include "game/minigames/hidden/skins.h"

void game::AddHiddenTypes() {
    using namespace hidden;
    engine::Add<Bunny>("hidden.Bunny");
    engine::Add<CameraMovementController>("hidden.CameraMovementController");
    engine::Add<ChildPositionSetter>("hidden.ChildPositionSetter");
    engine::Add<Clickable>("hidden.Clickable");
    // Here and in the next line the registered name drops the "FindBunnies" of the class, so a
    // search for the string won't find the class by its full name.
    engine::Add<FindBunniesCompanionsSkinController>("hidden.CompanionsSkinController");
    engine::Add<FindBunniesPetsSkinController>("hidden.PetsSkinController");
    engine::Add<LevelManager>("hidden.LevelManager");
    engine::Add<MagicianBunnyController>("hidden.MagicianBunnyController");
    engine::Add<PictureFrame>("hidden.PictureFrame");
    engine::Add<SkeletonColorSetter>("hidden.SkeletonColorSetter");
    engine::Add<SpritePositionSetter>("hidden.SpritePositionSetter");
}
