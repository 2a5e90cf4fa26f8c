/*
 * Registers the component classes of the interface with the engine, each under a text name equal
 * to its class name. Add is a template that takes the class itself, which is why the headers of
 * all of them are gathered here.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/ui/arrowscontroller.h"
#include "game/ui/aspectratiolistener.h"
#include "game/ui/buttonintroductionpanel.h"
#include "game/ui/buttononclick.h"
#include "game/ui/canvasgroupmodify.h"
#include "game/ui/customparticle.h"
#include "game/ui/darkstaranimation.h"
#include "game/ui/destroyondisable.h"
#include "game/ui/fadeinout.h"
#include "game/ui/guidinghand.h"
#include "game/ui/hinthand.h"
#include "game/ui/newcontentpanel.h"
#include "game/ui/noadspanel.h"
#include "game/ui/objectmarkers.h"
#include "game/ui/particlelifetimeevents.h"
#include "game/ui/popup.h"
#include "game/ui/popuppanel.h"
#include "game/ui/pulsate.h"
#include "game/ui/scalewithaspect.h"
#include "game/ui/scrollbarcontroller.h"
#include "game/ui/scrollrectextended.h"
#include "game/ui/scrollrectresetonenable.h"
#include "game/ui/scrollrectscreenlockcontroller.h"
#include "game/ui/skiptimepopup.h"
#include "game/ui/slideuppanel.h"
#include "game/ui/statemachine.h"
#include "game/ui/timerdisplay.h"
#include "game/ui/tweenanimator.h"
#include "game/ui/tweenvaluesetter.h"
#include "game/ui/uihider.h"
#include "game/ui/warptext.h"

// A new component that is to be known by name needs its header above and a line here. StrayTaps
// has none: its own Catch adds it to an object directly from code.
void game::AddUiTypes() {
    engine::Add<ArrowsController>("ArrowsController");
    engine::Add<AspectRatioListener>("AspectRatioListener");
    engine::Add<ButtonIntroductionPanel>("ButtonIntroductionPanel");
    engine::Add<ButtonOnClick>("ButtonOnClick");
    engine::Add<CanvasGroupModify>("CanvasGroupModify");
    // No header above is named after this class, nor after DisableOnAwake, LogMsgOnDisable,
    // LogMsgOnEnable or ViewportPosAdjuster; their declarations come in through headers with other
    // names.
    engine::Add<ContentRenamer>("ContentRenamer");
    engine::Add<CustomParticle>("CustomParticle");
    engine::Add<DarkStarAnimation>("DarkStarAnimation");
    engine::Add<DestroyOnDisable>("DestroyOnDisable");
    engine::Add<DisableOnAwake>("DisableOnAwake");
    engine::Add<FadeInOut>("FadeInOut");
    engine::Add<GuidingHand>("GuidingHand");
    engine::Add<HintHand>("HintHand");
    engine::Add<LogMsgOnDisable>("LogMsgOnDisable");
    engine::Add<LogMsgOnEnable>("LogMsgOnEnable");
    engine::Add<NewContentPanel>("NewContentPanel");
    engine::Add<NoAdsPanel>("NoAdsPanel");
    engine::Add<ParticleLifetimeEvents>("ParticleLifetimeEvents");
    engine::Add<Popup>("Popup");
    engine::Add<PopupPanel>("PopupPanel");
    engine::Add<Pulsate>("Pulsate");
    engine::Add<ScaleWithAspect>("ScaleWithAspect");
    // The list is sorted with capitals before small letters, so the ScrollRect classes stand
    // before ScrollbarController.
    engine::Add<ScrollRectExtended>("ScrollRectExtended");
    engine::Add<ScrollRectResetOnEnable>("ScrollRectResetOnEnable");
    engine::Add<ScrollRectScreenLockController>("ScrollRectScreenLockController");
    engine::Add<ScrollbarController>("ScrollbarController");
    engine::Add<SkipTimePopup>("SkipTimePopup");
    engine::Add<SlideUpPanel>("SlideUpPanel");
    // Only the machine is registered. Its states derive from IState, not from Component, and are
    // handed over by reference in Initialize and TransitionTo.
    engine::Add<StateMachine>("StateMachine");
    engine::Add<TimerDisplay>("TimerDisplay");
    engine::Add<TweenAnimator>("TweenAnimator");
    engine::Add<TweenValueSetter>("TweenValueSetter");
    engine::Add<UiHider>("UiHider");
    engine::Add<ViewportPosAdjuster>("ViewportPosAdjuster");
    engine::Add<WarpText>("WarpText");
}
