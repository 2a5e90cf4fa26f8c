#include "game/types.h"

#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/animation/skeletonvisuals.h"
#include "game/animation/spritesheetanimation.h"
#include "game/shell/datahandler.h"
#include "game/shell/deeplinkingcontroller.h"
#include "game/shell/extendedinputmodule.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/introhelpers.h"
#include "game/shell/loader.h"
#include "game/shell/roomrecords.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundsplayers.h"
#include "game/shell/startscreencontroller.h"
#include "game/ui/objectmarkers.h"
#include "game/ui/progressbar.h"

namespace game {

void AddShellTypes() {
    using engine::Add;
    Add<DataHandler>("DataHandler");
    Add<DeepLinkingController>("DeepLinkingController");
    Add<DisableOnAwake>("DisableOnAwake");
    Add<ExtendedStandaloneInputModule>("ExtendedStandaloneInputModule");
    Add<GameManager>("GameManager");
    Add<HapticFeedbackController>("HapticFeedbackController");
    Add<IntroSoundController>("IntroSoundController");
    Add<Loader>("Loader");
    Add<LogMsgOnDisable>("LogMsgOnDisable");
    Add<LogMsgOnEnable>("LogMsgOnEnable");
    Add<MapItemDataController>("MapItemDataController");
    Add<OrientationFix>("OrientationFix");
    Add<ProgressBar>("ProgressBar");
    Add<RandomSoundsPlayer>("RandomSoundsPlayer");
    Add<SceneSelector>("SceneSelector");
    Add<ScenesManagement>("ScenesManagement");
    Add<SoundsController>("SoundsController");
    Add<SoundsPlayer>("SoundsPlayer");
    Add<SoundsPlayerSpatial>("SoundsPlayerSpatial");
    Add<SpriteSheetAnimation>("SpriteSheetAnimation");
    Add<StartScreenController>("StartScreenController");
    Add<UiHider>("UiHider");
    Add<BackgroundSkeletonSkinController>("BackgroundSkeletonSkinController");
    Add<SkeletonPartsSortingLayerSetter>("SkeletonPartsSortingLayerSetter");
    Add<SkeletonRenderTextureColorChange>("SkeletonRenderTextureColorChange");

    engine::AddData<GameSettings>("GameSettings");
    engine::AddData<HolidayDatesInfoSO>("HolidayDatesInfoSO");
}

}  // namespace game
