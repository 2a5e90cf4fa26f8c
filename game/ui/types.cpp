#include "engine/core/componenttype.h"
#include "game/animation/animationplayers.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/hud/buttonintroductionpanel.h"
#include "game/hud/buttonscontroller.h"
#include "game/hud/camerapositionhints.h"
#include "game/hud/giftpositionhints.h"
#include "game/hud/giftvisualui.h"
#include "game/hud/minigamespopupcontroller.h"
#include "game/hud/moneypanel.h"
#include "game/hud/navigationbuttonscontroller.h"
#include "game/hud/newcontentpanel.h"
#include "game/hud/noadspanel.h"
#include "game/hud/purchasedpetsvisualscontroller.h"
#include "game/hud/setcanvasposbystage.h"
#include "game/hud/soundsuicontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/touch/worldspacebutton.h"
#include "game/types.h"
#include "game/ui/arrowscontroller.h"
#include "game/ui/aspectratiolistener.h"
#include "game/ui/buttononclick.h"
#include "game/ui/buttonstatehandler.h"
#include "game/ui/canvasgroupmodify.h"
#include "game/ui/customparticle.h"
#include "game/ui/darkstaranimation.h"
#include "game/ui/destroyondisable.h"
#include "game/ui/fadeinout.h"
#include "game/ui/panelscontroller.h"
#include "game/ui/particlelifetimeevents.h"
#include "game/ui/popup.h"
#include "game/ui/popuppanel.h"
#include "game/ui/pulsate.h"
#include "game/ui/scrollbarcontroller.h"
#include "game/ui/scrollrectextended.h"
#include "game/ui/scrollrectresetonenable.h"
#include "game/ui/scrollrectscreenlockcontroller.h"
#include "game/ui/slideuppanel.h"
#include "game/ui/tweenanimator.h"
#include "game/ui/tweenvaluesetter.h"
#include "game/ui/warptext.h"

namespace game {

void AddPresentationTypes() {
    using engine::Add;
    Add<AnimationPlayerOnStart>("AnimationPlayerOnStart");
    Add<AnimationsController>("AnimationsController");
    Add<AnimationsControllerUI>("AnimationsControllerUI");
    Add<AnimationsLooper>("AnimationsLooper");
    Add<ArrowsController>("ArrowsController");
    Add<AspectRatioListener>("AspectRatioListener");
    Add<ButtonIntroductionPanel>("ButtonIntroductionPanel");
    Add<ButtonOnClick>("ButtonOnClick");
    Add<ButtonStateHandler>("ButtonStateHandler");
    Add<ButtonsController>("ButtonsController");
    Add<CameraMovementController>("CameraMovementController");
    Add<CameraPositionHints>("CameraPositionHints");
    Add<CanvasGroupModify>("CanvasGroupModify");
    Add<ClickAnimationPlayer>("ClickAnimationPlayer");
    Add<CradleSpecialAnimationPlayer>("CradleSpecialAnimationPlayer");
    Add<CustomParticle>("CustomParticle");
    Add<DarkStarAnimation>("DarkStarAnimation");
    Add<DestroyOnDisable>("DestroyOnDisable");
    Add<FadeInOut>("FadeInOut");
    Add<GiftPositionHints>("GiftPositionHints");
    Add<GiftVisualUI>("GiftVisualUI");
    Add<MiniGamesPopUpController>("MiniGamesPopUpController");
    Add<MoneyPanel>("MoneyPanel");
    Add<NavMeshAutoRebake>("NavMeshAutoRebake");
    Add<NavMeshController>("NavMeshController");
    Add<NavigationButtonsController>("NavigationButtonsController");
    Add<NewContentPanel>("NewContentPanel");
    Add<NoAdsPanel>("NoAdsPanel");
    Add<PanelsController>("PanelsController");
    Add<ParticleLifetimeEvents>("ParticleLifetimeEvents");
    Add<PeriodicAnimationPlayer>("PeriodicAnimationPlayer");
    Add<PerspectiveRaycaster>("PerspectiveRaycaster");
    Add<Popup>("Popup");
    Add<PopupPanel>("PopupPanel");
    Add<Pulsate>("Pulsate");
    Add<PurchasedPetVisual>("PurchasedPetVisual");
    Add<PurchasedPetsVisualsController>("PurchasedPetsVisualsController");
    Add<ScrollRectExtended>("ScrollRectExtended");
    Add<ScrollRectResetOnEnable>("ScrollRectResetOnEnable");
    Add<ScrollRectScreenLockController>("ScrollRectScreenLockController");
    Add<ScrollbarController>("ScrollbarController");
    Add<SetCanvasPosByStage>("SetCanvasPosByStage");
    Add<SlideUpPanel>("SlideUpPanel");
    Add<SoundsUiController>("SoundsUiController");
    Add<TweenAnimator>("TweenAnimator");
    Add<TweenValueSetter>("TweenValueSetter");
    Add<WarpText>("WarpText");
    Add<WorldSpaceButton>("WorldSpaceButton");
}

}  // namespace game
