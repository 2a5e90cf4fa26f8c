/*
 * Registers the presentation components with the engine by pairing a C++ class with a name string.
 * AddPresentationTypes is a flat run of calls: it takes no input, returns nothing and keeps no
 * state of its own, so its whole content lies in the pairs. A new component needs two things here,
 * the include that declares it and a line with its name.
 */
#include "engine/core/componenttype.h"
#include "game/presentation/animationplayers.h"
#include "game/presentation/animationscontroller.h"
#include "game/presentation/animationscontrollerui.h"
#include "game/presentation/arrowscontroller.h"
#include "game/presentation/aspectratiolistener.h"
#include "game/presentation/buttonintroductionpanel.h"
#include "game/presentation/buttononclick.h"
#include "game/presentation/buttonscontroller.h"
#include "game/presentation/buttonstatehandler.h"
#include "game/presentation/cameramovementcontroller.h"
#include "game/presentation/camerapositionhints.h"
#include "game/presentation/canvasgroupmodify.h"
#include "game/presentation/customparticle.h"
#include "game/presentation/darkstaranimation.h"
#include "game/presentation/destroyondisable.h"
#include "game/presentation/fadeinout.h"
#include "game/presentation/giftpositionhints.h"
#include "game/presentation/giftvisualui.h"
#include "game/presentation/minigamespopupcontroller.h"
#include "game/presentation/moneypanel.h"
#include "game/presentation/navigationbuttonscontroller.h"
#include "game/presentation/navmeshcontroller.h"
#include "game/presentation/newcontentpanel.h"
#include "game/presentation/noadspanel.h"
#include "game/presentation/panelscontroller.h"
#include "game/presentation/particlelifetimeevents.h"
#include "game/presentation/perspectiveraycaster.h"
#include "game/presentation/popup.h"
#include "game/presentation/popuppanel.h"
#include "game/presentation/pulsate.h"
#include "game/presentation/purchasedpetsvisualscontroller.h"
#include "game/presentation/scrollbarcontroller.h"
#include "game/presentation/scrollrectextended.h"
#include "game/presentation/scrollrectresetonenable.h"
#include "game/presentation/scrollrectscreenlockcontroller.h"
#include "game/presentation/setcanvasposbystage.h"
#include "game/presentation/slideuppanel.h"
#include "game/presentation/soundsuicontroller.h"
#include "game/presentation/tweenanimator.h"
#include "game/presentation/tweenvaluesetter.h"
#include "game/presentation/warptext.h"
#include "game/presentation/worldspacebutton.h"
#include "game/types.h"

namespace game {

// The using declaration sits inside the body, so the short Add stays out of the rest of namespace
// game. The name is a plain argument and is not derived from the type: Popup paired with the
// string of PopupPanel would compile too, so check both halves when copying a line.
void AddPresentationTypes() {
    using engine::Add;
    // No include bears the name of this class, nor those of AnimationsLooper,
    // ClickAnimationPlayer, CradleSpecialAnimationPlayer and PeriodicAnimationPlayer. An include
    // that seems to have no entry may therefore still be needed.
    Add<AnimationPlayerOnStart>("AnimationPlayerOnStart");
    Add<AnimationsController>("AnimationsController");
    Add<AnimationsControllerUI>("AnimationsControllerUI");
    Add<AnimationsLooper>("AnimationsLooper");
    Add<ArrowsController>("ArrowsController");
    Add<AspectRatioListener>("AspectRatioListener");
    Add<ButtonIntroductionPanel>("ButtonIntroductionPanel");
    Add<ButtonOnClick>("ButtonOnClick");
    Add<ButtonStateHandler>("ButtonStateHandler");
    // The lines run in character-code order, capitals before small letters: ButtonStateHandler
    // comes before ButtonsController because S is 83 and s is 115. Keeping to it makes a double
    // entry easy to spot.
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
    // Differs from the next entry by more than the ending: Pet here, Pets there. They are two
    // classes with a line each.
    Add<PurchasedPetVisual>("PurchasedPetVisual");
    Add<PurchasedPetsVisualsController>("PurchasedPetsVisualsController");
    Add<ScrollRectExtended>("ScrollRectExtended");
    Add<ScrollRectResetOnEnable>("ScrollRectResetOnEnable");
    Add<ScrollRectScreenLockController>("ScrollRectScreenLockController");
    Add<ScrollbarController>("ScrollbarController");
    Add<SetCanvasPosByStage>("SetCanvasPosByStage");
    Add<SlideUpPanel>("SlideUpPanel");
    // Written Ui here but UI in GiftVisualUI, as PopUp in MiniGamesPopUpController stands beside
    // Popup. The strings copy the class names letter by letter, so a spelling must not be evened
    // out on one side alone.
    Add<SoundsUiController>("SoundsUiController");
    Add<TweenAnimator>("TweenAnimator");
    Add<TweenValueSetter>("TweenValueSetter");
    Add<WarpText>("WarpText");
    Add<WorldSpaceButton>("WorldSpaceButton");
}

}  // namespace game
