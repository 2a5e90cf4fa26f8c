/*
 * Carries out the steps of the tutorial: each prepares the pet or the room on Enter, then on every
 * Update tests whether it is done and otherwise refreshes the hand and the camera arrow. The base
 * class holds this frame, and the steps override the test, the hints or the ending. Hands and the
 * change of step go through TutorialController, arrows through CameraPositionHints. A clock in the
 * base class delays some hints, and it advances only when Waited is called.
 */
#include "game/tutorial/tutorialsteps.h"

#include <algorithm>
#include <array>

#include "engine/core/gameobject.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftitem.h"
#include "game/hud/buttonscontroller.h"
#include "game/market/marketcontroller.h"
#include "game/pets/petmood.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/camerapositionhints.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/tutorial/tutorialcontroller.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Vec3;
using HandType = TutorialController::TutorialHandType;

namespace {

constexpr float kSleepTime = 5;   // seconds
// Half the size would be the edge, so 0.43 stays just inside: on a thing 2 units wide the point
// lies 0.86 from the middle, with the edge at 1.
constexpr float kBeside = 0.43f;  // of a thing's size, from its middle

TutorialController& Tutorial() {
    return TutorialController::The();
}

// Tests two points, 0.15 to the left and right of the place, and both must hit the thing or a
// child of it. A gap narrower than a finger is thus turned down even if its middle is free.
bool IsFound(const engine::GameObject& thing, Vec3 place) {
    constexpr float kFinger = 0.15f;  // units from its middle to its sides
    return std::ranges::all_of(std::array{-kFinger, kFinger}, [&](float side) {
        const Vec3 touched = place + Vec3(side, 0, 0);
        const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::The().WorldToScreen(touched)));
        return hit && hit.object->IsChildOf(thing);
    });
}

// Where a finger finds the box, or the thing that was in it: in the middle, or beside what stands before that.
Vec3 PlaceToTouch(const GiftItem& gift) {
    // Once unwrapped, the item itself is what can be touched, no longer the box.
    const engine::GameObject& thing = gift.WasUnboxed() ? *gift.GetItem() : gift.object();
    const auto* touched = thing.GetInChildren<engine::Collider>();
    if (!touched) return thing.Position();
    // The collider's bounds are used rather than the object's position, which need not be in the
    // middle of what is seen.
    const engine::Bounds bounds = touched->WorldBounds();
    // The first free place wins, in the order middle, above, left, right. The side is multiplied
    // by the size axis by axis, so each offset fits the thing's own width or height.
    for (const Vec3 side : {Vec3(0), Vec3(0, kBeside, 0), Vec3(-kBeside, 0, 0), Vec3(kBeside, 0, 0)})
        if (const Vec3 place = bounds.Center() + side * bounds.Size(); IsFound(thing, place)) return place;
    // Everything is covered: the middle still shows the player where the thing is.
    return bounds.Center();
}

// Looks at the horizontal position alone; a point above or below the screen still counts as in the
// picture.
bool IsInPicture(Vec3 point) {
    const float x = engine::Camera::The().WorldToScreen(point).x;
    return x > 0 && x < static_cast<float>(engine::Screen::Width());
}

}  // namespace

// --- what they share -------------------------------------------------------------------------------------------------

TutorialStateBase::TutorialStateBase(RoomPetBehaviour& pet, GiftItem* giftBox) : petBehavior(&pet), giftBox(giftBox) {}

void TutorialStateBase::Enter() {
    // Step objects outlive their turn, so the clock has to be set back on each entry. An override
    // must call this one.
    elapsedTimeWithoutHints = 0;
}

void TutorialStateBase::Update() {
    // The test comes first, and the return after Finish keeps a step that is over from bringing
    // back the hints that Exit took away.
    if (CheckForTransitionCondition()) {
        Finish();
        return;
    }
    HandleTutorialHandHints();
    HandleCameraHints();
}

void TutorialStateBase::Exit() {
    Tutorial().HideTutorialHands();
    CameraPositionHints::The().DisableHints();
}

void TutorialStateBase::Finish() {
    Tutorial().FinishTutorialState();
}

PetUiModule& TutorialStateBase::Signs() const {
    return *petBehavior->GetUiModule();
}

bool TutorialStateBase::Waited() {
    // Adds the time of a frame on each call, so call it at most once per Update, or the hint comes
    // too early. Use HasWaited to look without advancing the clock.
    if (!GameManager::The().IsGamePaused()) elapsedTimeWithoutHints += engine::Time::Delta();
    return HasWaited();
}

bool TutorialStateBase::HasWaited() const {
    return elapsedTimeWithoutHints > Tutorial().GetStateDurationUntilHintIsShown();
}

void TutorialStateBase::PointAtBubble() {
    const engine::GameObject& wakeUp = *Signs().GetWakeUpButtonTransform();
    // The sign that wakes the pet goes before any need and is pointed at without waiting.
    if (petBehavior->Sleep().IsInBed() && wakeUp.IsActiveInHierarchy()) {
        Tutorial().ShowTutorialHand(HandType::Tap, wakeUp.Position());
        return;
    }
    const bool isShown = Signs().NeedTagIsActive();
    // The clock runs only while the need is shown, because Waited is not reached otherwise. Until
    // the time is up the hands are left as they are.
    if (isShown && !Waited()) return;
    if (isShown && petBehavior->GetCurrentState() != PetState::Dragged) {
        const Vec3 bubble = Signs().GetNeedTagTransform()->Position();
        // The pet may have walked out of sight with its bubble. If the box is in view at that
        // moment, the hand points there instead of off the screen.
        if (giftBox && !IsInPicture(bubble) && IsInPicture(giftBox->object().Position()))
            PointAtThing(*giftBox);  // once it is unwrapped it calls the pet just as well
        else
            Tutorial().ShowTutorialHand(HandType::Tap, bubble);
    } else {
        Tutorial().HideTutorialHands();
        // Reached when the bubble is gone or the pet is being dragged. A hint that was already due
        // must wait its full time again, but a shorter wait is kept: 3 of 5 seconds stay 3, so a
        // bubble that vanishes briefly doesn't start the count anew.
        if (HasWaited()) elapsedTimeWithoutHints = 0;
    }
}

void TutorialStateBase::PointAtThing(const GiftItem& thing) {
    Tutorial().ShowTutorialHand(HandType::Tap, PlaceToTouch(thing));
}

void TutorialStateBase::HandleCameraHints() {
    if (giftBox)
        CameraPositionHints::The().ShowArrowHint(giftBox->object().Position(), !giftBox->WasUnboxed());
    else
        LeadToPet();
}

void TutorialStateBase::LeadToPet() {
    CameraPositionHints::The().ShowArrowHint(petBehavior->object().Position(), false);
}

// --- hatching --------------------------------------------------------------------------------------------------------

void TutorialHatchState::Enter() {
    TutorialStateBase::Enter();
    // The egg may be out of view, and the hand is of use only where the player can see the button.
    CameraMovementController::The().UpdateHorizontalPosition(petBehavior->object().Position().x);
}

bool TutorialHatchState::CheckForTransitionCondition() {
    // Any stage other than Baby ends the step, so a pet that has already hatched passes straight
    // through.
    return petBehavior->GetStage() != Stage::Baby;
}

void TutorialHatchState::HandleTutorialHandHints() {
    const engine::GameObject& button = *Signs().GetHatchButtonTransform();
    if (!button.IsActive())
        Tutorial().HideTutorialHands();  // nothing covers the egg while it opens
    else if (Waited())
        Tutorial().ShowTutorialHand(HandType::Tap, button.Position());
}

// --- needs -----------------------------------------------------------------------------------------------------------

TutorialNeedStateBase::TutorialNeedStateBase(RoomPetBehaviour& pet, GiftItem* giftBox, PetState need)
    : TutorialStateBase(pet, giftBox), needState(need) {}

void TutorialNeedStateBase::Enter() {
    TutorialStateBase::Enter();
    // Makes this need the one the pet asks for, so that the bubble the hand points at belongs to
    // the step.
    petBehavior->Needs().AskSpecificNeed(needState);
}

void TutorialNeedStateBase::Update() {
    // Read before the base Update, which may already hand over to the next step. Filled means 1 or
    // more here, while the test for the transition is content with any value above 0.
    const bool isFilled = engine::Existing(petBehavior->Needs().GetNeed(needState)).GetValue() >= 1;
    if (isFilled && !petBehavior->Sleep().IsInBed()) Tutorial().KeepAnsweredStep();  // there it is still to be woken up
    TutorialStateBase::Update();
    // Runs even if the base Update has just finished the step. A negative index means that no need
    // is open, so it must be ruled out before the value is looked up.
    const int open = petBehavior->Needs().GetCurrentNeedIndex();
    if (open >= 0 && petBehavior->Needs().All()[static_cast<std::size_t>(open)].GetValue() > 0)
        petBehavior->Needs().LockAllStats(nullptr);  // answered: no other one interrupts the tutorial
}

// Who was put to bed meanwhile is to be woken up first.
void TutorialNeedStateBase::HandleCameraHints() {
    if (petBehavior->Sleep().IsInBed())
        LeadToPet();
    else
        TutorialStateBase::HandleCameraHints();
}

bool TutorialNeedStateBase::CheckForTransitionCondition() {
    // Both halves are needed: the value may rise while the pet is still busy with the need. At 0.4
    // and still in needState the step goes on; at 0.4 in another state it is over. For sleep this
    // means that the pet has to be up again.
    return engine::Existing(petBehavior->Needs().GetNeed(needState)).GetValue() > 0 &&
           petBehavior->GetCurrentState() != needState;
}

// --- sleep -----------------------------------------------------------------------------------------------------------

TutorialSleepState::TutorialSleepState(RoomPetBehaviour& pet, GiftItem* bed)
    : TutorialNeedStateBase(pet, bed, PetState::Sleeping) {}

void TutorialSleepState::Update() {
    // The timer is set once, on the first Update that finds the pet in bed; from then on the flag
    // leads to the refresh alone. Setting it every frame would start the sleep over and over, and
    // it would not run out.
    if (isSleepTimerEnabled) {
        petBehavior->Sleep().UpdateUITimers();
    } else if (petBehavior->Sleep().IsInBed()) {
        isSleepTimerEnabled = true;
        // The short time must be set before the timers are drawn, or they would show the old one
        // for a frame.
        petBehavior->Sleep().SetSleepTime(kSleepTime, 0);
        petBehavior->EnableUiModule();
        petBehavior->Sleep().UpdateUITimers();
    }
    TutorialNeedStateBase::Update();
}

// --- the arcade ------------------------------------------------------------------------------------------------------

TutorialArcadeState::TutorialArcadeState(RoomPetBehaviour& pet, GiftItem* arcade, int priceOfFirstPet)
    : TutorialStateBase(pet, arcade), priceOfFirstPet(priceOfFirstPet) {}

void TutorialArcadeState::Enter() {
    TutorialStateBase::Enter();
    // No need may call the pet away while the player is sent to the arcade.
    petBehavior->Needs().LockAllStats(nullptr);
}

void TutorialArcadeState::Exit() {
    // The default clamp comes first and the bathroom clamps after it; the other way round the
    // default could overwrite them.
    CameraMovementController::The().SetDefaultClamp();
    Tutorial().SetBathroomWalkClamps();
    // Tops the player up to the price and no further: with a price of 100 and 30 in hand 70 are
    // added, while with 120 the difference is -20 and nothing happens. This hangs on Exit, so a
    // terminated state machine, which gives its step none, pays nothing.
    const int missing = priceOfFirstPet - engine::Existing(PlayerController::GetPlayer()).GetMoney();
    if (missing > 0) PlayerController::The().PerformMoneyAddition(missing);
    TutorialStateBase::Exit();
}

bool TutorialArcadeState::CheckForTransitionCondition() {
    // Asks for the scene before this one, so it is the return from the small games that ends the
    // step, not the opening of the panel.
    return ScenesManagement::The().WasLastScene(kMiniGames);
}

void TutorialArcadeState::HandleTutorialHandHints() {
    // With the panel open an ordinary hand would be switched off by ShowTutorialHand, so the
    // interface hand takes over, standing where it was placed.
    const bool isChoosing = PanelsController::The().IsMiniGamePanelActive();
    if (isChoosing)
        Tutorial().ShowTutorialUIHand(HandType::Minigames);
    else if (giftBox)
        PointAtThing(*giftBox);
}

// --- petting ---------------------------------------------------------------------------------------------------------

void TutorialCloseUpState::Enter() {
    Log::Message("Entering close up state");
    TutorialStateBase::Enter();
    petBehavior->CancelActionSequence();  // it may have set out to play
    // Brings the close-up timer to its maximum for this step; Exit resets it, so that the forced
    // value doesn't outlast the petting.
    petBehavior->Mood().SetMaxTimeSinceLastCloseUp();
}

void TutorialCloseUpState::Exit() {
    Log::Message("Exiting close up state");
    TutorialStateBase::Exit();
    petBehavior->Mood().ResetCloseUpTimer();
}

bool TutorialCloseUpState::CheckForTransitionCondition() {
    // Remembers that the close-up was seen once. Without the flag a pet that has no action
    // controller yet would end the step before the petting began; with it, a missing controller
    // means that the petting is over.
    isCloseUpActionControllerApplied |= petBehavior->GetStateAfterWalking() == PetState::Closeup;
    return isCloseUpActionControllerApplied && !petBehavior->GetCurrentActionController();
}

// --- the market ------------------------------------------------------------------------------------------------------

void TutorialMarketState::Enter() {
    TutorialStateBase::Enter();
    petBehavior->Needs().LockAllStats(nullptr);
    ButtonsController::The().EnableMarketButton();
    // The first boxes are put out as the step begins, together with the market button.
    GiftBoxController::The().SpawnInitialItemGiftBoxes();
}

bool TutorialMarketState::CheckForTransitionCondition() {
    const MarketController& market = MarketController::The();
    // Done once, on the first Update inside the market: the event is sent there, not at the end of
    // the step, and the arrow and hands that led here are cleared.
    if (ActiveBranch::Is(Branch::Market) && !wasMarketOpened) {
        wasMarketOpened = true;
        Tutorial().SendFinishedTutorialEvent();
        CameraPositionHints::The().DisableHints();
        Tutorial().HideTutorialHands();
    }
    if (!wasMarketOpened) return false;
    if (!market.GetLastPurchasedItem()) return !ActiveBranch::Is(Branch::Market);  // nothing was bought on this visit
    // Read afresh on every Update, so a later purchase replaces an earlier one as the target of
    // the hand. The step then ends when that item is unwrapped, wherever the player is.
    lastPurchasedItem = market.GetLastPurchasedItem();
    return lastPurchasedItem->WasUnboxed();
}

void TutorialMarketState::Finish() {
    // There is no next step: this ends the whole tutorial instead of moving on as the base class
    // does.
    Tutorial().FinishTutorial();
}

void TutorialMarketState::HandleTutorialHandHints() {
    if (ButtonsController::The().IsIntroductionDue()) return Tutorial().HideTutorialHands();  // the new button is first
    // The purchase goes before the box the step was given. With neither, the hands stay as they
    // are.
    const engine::Ref<GiftItem>& target = lastPurchasedItem ? lastPurchasedItem : giftBox;
    if (target) PointAtThing(*target);
}

void TutorialMarketState::HandleCameraHints() {
    // After the first visit the arrow has done its work; drawing it again would undo the
    // DisableHints made on arrival.
    if (!wasMarketOpened) TutorialStateBase::HandleCameraHints();
}

// --- a toy -----------------------------------------------------------------------------------------------------------

void TutorialGiftState::Enter() {
    TutorialStateBase::Enter();
    // Needs are held back so that the present has the pet's and the player's attention.
    petBehavior->Needs().LockAllStats(nullptr);
}

bool TutorialGiftState::CheckForTransitionCondition() {
    // This step can't do without its gift box: it is used unchecked here and by the hand, although
    // the inherited constructor accepts null.
    return giftBox->WasUnboxed();
}

void TutorialGiftState::Finish() {
    // Exit is called by hand because ending a state machine gives the current step none, and the
    // hand and arrow would be left standing.
    Exit();
    Tutorial().FinishTutorial();
    Log::Message("Tutorial finished");
}

void TutorialGiftState::HandleTutorialHandHints() {
    PointAtThing(*giftBox);
}

}  // namespace game
