/*
 * Registers the components of the bunny search with the engine, each under a text name that begins
 * with "findbunnies.". A new component of this game needs its own line here, and the function has
 * to run before one of them is looked up by name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/minigames/findbunnies/bunny.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/minigames/findbunnies/clickable.h"
#include "game/minigames/findbunnies/levelmanager.h"
#include "game/minigames/findbunnies/magicianbunnycontroller.h"
#include "game/minigames/findbunnies/pictureframe.h"
#include "game/minigames/findbunnies/picturesetters.h"
#include "game/minigames/findbunnies/skins.h"

void game::AddFindBunniesTypes() {
    using namespace findbunnies;
    engine::Add<Bunny>("findbunnies.Bunny");
    engine::Add<CameraMovementController>("findbunnies.CameraMovementController");
    engine::Add<ChildPositionSetter>("findbunnies.ChildPositionSetter");
    engine::Add<Clickable>("findbunnies.Clickable");
    // The text is written by hand and need not match the class: this one and the next go without
    // "FindBunnies". Renaming a class leaves its text as it is.
    engine::Add<FindBunniesCompanionsSkinController>("findbunnies.CompanionSkinController");
    engine::Add<FindBunniesPetsSkinController>("findbunnies.PetsSkinController");
    engine::Add<LevelManager>("findbunnies.LevelManager");
    engine::Add<MagicianBunnyController>("findbunnies.MagicianBunnyController");
    engine::Add<PictureFrame>("findbunnies.PictureFrame");
    engine::Add<SkeletonColorSetter>("findbunnies.SkeletonColorSetter");
    engine::Add<SpritePositionSetter>("findbunnies.SpritePositionSetter");
}
