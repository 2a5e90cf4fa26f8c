#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/activities/actioncollidertrigger.h"
#include "game/activities/actionobjectshighlighter.h"
#include "game/activities/actionmeetupcontroller.h"
#include "game/activities/actiononclick.h"
#include "game/activities/ballcontroller.h"
#include "game/activities/ballsmachine.h"
#include "game/activities/bathcontroller.h"
#include "game/activities/box.h"
#include "game/activities/bubblemachine.h"
#include "game/activities/chocegg.h"
#include "game/activities/closeupcontroller.h"
#include "game/activities/closeupwrapper.h"
#include "game/activities/collisionsoundscontroller.h"
#include "game/activities/customshadow.h"
#include "game/activities/feeders.h"
#include "game/activities/grassbag.h"
#include "game/activities/hatchcelebrationcontroller.h"
#include "game/activities/howlmeter.h"
#include "game/activities/jackinthebox.h"
#include "game/activities/lavalamp.h"
#include "game/activities/massager.h"
#include "game/activities/miniball.h"
#include "game/activities/minitree.h"
#include "game/activities/needobjectonclick.h"
#include "game/activities/objectbounce.h"
#include "game/activities/objectclickhandler.h"
#include "game/activities/objectdragcontroller.h"
#include "game/activities/objecthighlightcontroller.h"
#include "game/activities/obstaclecourse.h"
#include "game/activities/piano.h"
#include "game/activities/scratchers.h"
#include "game/activities/springtoy.h"
#include "game/activities/swings.h"
#include "game/activities/rotateaccordingtomovement.h"
#include "game/activities/tablet.h"
#include "game/activities/throwableobject.h"
#include "game/activities/toilets.h"
#include "game/activities/trampoline.h"
#include "game/activities/walkboundsmanager.h"
#include "game/activities/watertoy.h"
#include "game/activities/xylophone.h"
#include "game/activities/zdepthlimit.h"

void game::AddActivityTypes() {
    engine::Add<ActionColliderTrigger>("ActionColliderTrigger");
    engine::Add<ActionMeetupController>("ActionMeetupController");
    engine::Add<ActionObjectsHighlighter>("ActionObjectsHighlighter");
    engine::Add<ActionOnClick>("ActionOnClick");
    engine::Add<BallsMachineController>("BallsMachineController");
    engine::Add<BallsMachineData>("BallsMachineData");
    engine::Add<BallController>("BallController");
    engine::Add<BathController>("BathController");
    engine::Add<BoxController>("BoxController");
    engine::Add<BubbleMachineController>("BubbleMachineController");
    engine::Add<CatBunnyWCController>("CatBunnyWCController");
    engine::Add<ChocEggAction>("ChocEggAction");
    engine::Add<ChocEggWrapper>("ChocEggWrapper");
    engine::Add<CloseUpController>("CloseUpController");
    engine::Add<CloseUpWrapper>("CloseUpWrapper");
    engine::Add<CollisionSoundsController>("CollisionSoundsController");
    engine::Add<CustomShadow>("CustomShadow");
    engine::Add<DogWCController>("DogWCController");
    engine::Add<FoodFeederController>("FoodFeederController");
    engine::Add<GrassBagController>("GrassBagController");
    engine::Add<HatchCelebrationController>("HatchCelebrationController");
    engine::Add<HowlMeterController>("HowlMeterController");
    engine::Add<JackInTheBoxController>("JackInTheBoxController");
    engine::Add<LavaLampController>("LavaLampController");
    engine::Add<MassagerController>("MassagerController");
    engine::Add<MiniBall>("MiniBall");
    engine::Add<MiniTreeController>("MiniTreeController");
    engine::Add<NeedObjectOnClick>("NeedObjectOnClick");
    engine::Add<ObjectBounce>("ObjectBounce");
    engine::Add<ObjectClickHandler>("ObjectClickHandler");
    engine::Add<ObjectDragController>("ObjectDragController");
    engine::Add<ObjectHighlightController>("ObjectHighlightController");
    engine::Add<ObstacleCourseController>("ObstacleCourseController");
    engine::Add<PianoController>("PianoController");
    engine::Add<ScratcherJumpController>("ScratcherJumpController");
    engine::Add<ScratcherToyController>("ScratcherToyController");
    engine::Add<SpringToyController>("SpringToyController");
    engine::Add<SwingSausageController>("SwingSausageController");
    engine::Add<SwingTireController>("SwingTireController");
    engine::Add<TabletController>("TabletController");
    engine::Add<TrampolineController>("TrampolineController");
    engine::Add<RotateAccordingToMovement>("RotateAccordingToMovement");
    engine::Add<ThrowableObject>("ThrowableObject");
    engine::Add<WalkBoundsManager>("WalkBoundsManager");
    engine::Add<WaterFeederController>("WaterFeederController");
    engine::Add<WaterToyController>("WaterToyController");
    engine::Add<XylophoneController>("XylophoneController");
    engine::Add<ZDepthLimit>("ZDepthLimit");
    engine::Add<ZDepthLimitController>("ZDepthLimitController");
}
