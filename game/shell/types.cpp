/*
 * Registers the component and data classes of the shell with the engine, each under a string equal
 * to its class name. AddTypes in startup.cpp calls it among the other groups, before the type
 * order is set and the first scene is loaded.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/shell/buttonstatehandler.h"
#include "game/shell/datahandler.h"
#include "game/shell/deeplinkingcontroller.h"
#include "game/shell/extendedstandaloneinputmodule.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/holidaydatesinfo.h"
#include "game/shell/introhelpers.h"
#include "game/shell/loader.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/progressbar.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/soundsplayers.h"
#include "game/shell/startscreencontroller.h"

// Components go through Add and data assets through AddData, and both lists are alphabetical. A
// new class needs its header above and a line in the matching list. SoundsPlayerBase has no line
// of its own, as it just serves as the base of SoundsPlayer and SoundsPlayerSpatial.
void game::AddShellTypes() {
    engine::Add<ButtonStateHandler>("ButtonStateHandler");
    engine::Add<DataHandler>("DataHandler");
    engine::Add<DeepLinkingController>("DeepLinkingController");
    engine::Add<ExtendedStandaloneInputModule>("ExtendedStandaloneInputModule");
    engine::Add<GameManager>("GameManager");
    engine::Add<HapticFeedbackController>("HapticFeedbackController");
    engine::Add<IntroSoundController>("IntroSoundController");
    engine::Add<Loader>("Loader");
    engine::Add<OrientationFix>("OrientationFix");
    engine::Add<PanelsController>("PanelsController");
    engine::Add<ProgressBar>("ProgressBar");
    engine::Add<RandomSoundsPlayer>("RandomSoundsPlayer");
    engine::Add<SceneSelector>("SceneSelector");
    engine::Add<ScenesManagement>("ScenesManagement");
    engine::Add<SoundsController>("SoundsController");
    engine::Add<SoundsPlayer>("SoundsPlayer");
    engine::Add<SoundsPlayerSpatial>("SoundsPlayerSpatial");
    engine::Add<StartScreenController>("StartScreenController");

    // From here on the data assets, which are no components and therefore take the other call.
    engine::AddData<ConfettiPurchasableInfoSO>("ConfettiPurchasableInfoSO");
    engine::AddData<GameSettings>("GameSettings");
    engine::AddData<HolidayDatesInfoSO>("HolidayDatesInfoSO");
    engine::AddData<MapObjectPurchasableInfoSO>("MapObjectPurchasableInfoSO");
    engine::AddData<PetPurchasableInfoSO>("PetPurchasableInfoSO");
}
