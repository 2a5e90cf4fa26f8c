#include "engine/core/componenttype.h"
#include "game/activities/actioncollidertrigger.h"
#include "game/activities/actionmeetupcontroller.h"
#include "game/activities/care/bathcontroller.h"
#include "game/activities/care/feeders.h"
#include "game/activities/care/needobjectonclick.h"
#include "game/activities/care/toilets.h"
#include "game/activities/closeupcontroller.h"
#include "game/activities/closeupwrapper.h"
#include "game/activities/toys/ballcontroller.h"
#include "game/activities/toys/ballsmachine.h"
#include "game/activities/toys/box.h"
#include "game/activities/toys/bubblemachine.h"
#include "game/activities/toys/grassbag.h"
#include "game/activities/toys/howlmeter.h"
#include "game/activities/toys/jackinthebox.h"
#include "game/activities/toys/lavalamp.h"
#include "game/activities/toys/massager.h"
#include "game/activities/toys/miniball.h"
#include "game/activities/toys/minitree.h"
#include "game/activities/toys/obstaclecourse.h"
#include "game/activities/toys/piano.h"
#include "game/activities/toys/scratchers.h"
#include "game/activities/toys/springtoy.h"
#include "game/activities/toys/swings.h"
#include "game/activities/toys/tablet.h"
#include "game/activities/toys/trampoline.h"
#include "game/activities/toys/watertoy.h"
#include "game/activities/toys/xylophone.h"
#include "game/party/hatchcelebrationcontroller.h"
#include "game/pets/powers/chocegg.h"
#include "game/room/walkboundsmanager.h"
#include "game/room/zdepthlimit.h"
#include "game/touch/actionobjectshighlighter.h"
#include "game/touch/actiononclick.h"
#include "game/touch/collisionsoundscontroller.h"
#include "game/touch/customshadow.h"
#include "game/touch/objectbounce.h"
#include "game/touch/objectclickhandler.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/objecthighlightcontroller.h"
#include "game/touch/rotateaccordingtomovement.h"
#include "game/touch/throwableobject.h"
#include "game/types.h"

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
