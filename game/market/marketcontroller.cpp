/*
 * Runs a visit to the market from opening to closing. PrepareMarket claims the room, starts the
 * fade and moves the camera; when the camera arrives, SetupMarket sends the pets away and shows
 * the screen. Deliveries come in through an event, and the last one is remembered for the way out.
 * Close undoes these steps as one routine, whose slot also keeps a new visit from starting until
 * the camera is back. The stall's own idle animations run in an endless chain beside all this.
 */
#include "game/market/marketcontroller.h"

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/raccoonwindow.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftitem.h"
#include "game/economy/decoritempurchasable.h"
#include "game/economy/giftpurchasedtracker.h"
#include "game/market/confettimarketcontroller.h"
#include "game/market/raccoonmarketcontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/camerapositionhints.h"
#include "game/room/giftpositionhints.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/shell/interstitial.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/timeaway.h"
#include "game/ui/straytaps.h"
#include "game/ui/tweenanimator.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Routine;
using engine::Vec3;

namespace {

constexpr const char *OPEN_ANIMATION = "01open", *CLOSE_ANIMATION = "01close", *IDLE_ANIMATION = "00idle";
constexpr const char* MARKET_CLOSE_SOUND_NAME = "SN-dressup-approved";
constexpr int HATCH_ANIMATIONS_COUNT = 3, RACCOON_PEAK_ANIMATIONS_INDEX = 2;
constexpr int kCover = 0, kUncover = 1;                                              // steps of the fade
constexpr float kZoomTime = 1, kClosingTime = 1, kMusicFade = 1, kWayToPresent = 1;  // seconds

engine::AppStatic<engine::Ref<MarketController>> instance;

void HideHints(bool hidden) {
    CameraPositionHints& hints = CameraPositionHints::The();
    hidden ? hints.HideHints() : hints.UnhideHints();
    GiftPositionHints::The().SetDressupState(hidden);
}

}  // namespace

MarketController* MarketController::Instance() {
    return instance->Get();
}
void MarketController::Created() {
    ActionWithObject::Created();
    // The newest controller wins: the object of an earlier one is destroyed before its place is
    // taken.
    if (*instance) (*instance)->object().Destroy();
    *instance = this;
    // The cards are collected only here, so one added to the screen later is not prepared,
    // enabled, disabled or counted.
    for (auto* card : marketUi->GetAllInChildren<DecorItemPurchasable>(true)) allPurchasableItems.emplace_back(card);
    DecorItemPurchasable::OnDelivered().Add(this, &MarketController::HandOver);
    RaccoonWindow::OnRaccoonIsHere().Add(
        this, [this](bool elsewhere) { elsewhere ? HideRaccoonIdleAnimation() : UnhideRaccoon(); });
    PlayIdleAnimation();
}

// --- opening ---------------------------------------------------------------------------------------------------------

void MarketController::PrepareMarket() {
    // The branch alone is not enough: LeaveMarket ends it before ReturnCamera is done, and a new
    // visit in that gap would compete for the camera with the routine that is still closing.
    if (ActiveBranch::IsAnyBranchActive() || closing.IsRunning()) return;
    if (correspondingGiftBox) correspondingGiftBox->Unbox(true);
    CameraMovementController& camera = CameraMovementController::The();
    camera.StopCameraScroll();
    camera.SetEnabled(false);
    SoundsController::The().ChangeMusic(*mainSoundtrackSource, *marketSoundtrackSource, kMusicFade);
    // Forgotten at the start of each visit, so that ReturnCamera does not go to a present from an
    // earlier one.
    lastPurchasedItem = nullptr;
    HideHints(true);
    OnEnterAction().Raise();
    for (const auto& item : allPurchasableItems) item->PrepareItem();
    ScenesManagement::SendEnterTimesEvent("Market", "market_enter_times");
    PlayAnimation(OPEN_ANIMATION);
    GameManager::PlaceAllObjects();
    // Claimed before the camera sets off, so a second call during the one-second zoom is refused,
    // and ExecuteActionSequence can tell at once that the opening succeeded.
    ActiveBranch::Begin(Branch::Market, *this);
    engine::tween::MoveLocal(camera.object(), zoomPos, kZoomTime).OnComplete([this] { SetupMarket(); });
    marketFade->PerformTween(kCover);
}

// Runs when the zoom ends. The fade was told to cover when the zoom began and is told to uncover
// here, once the pets are gone and the screen is active.
void MarketController::SetupMarket() {
    MovePetsFromScene();
    marketUi->SetAsFirstSibling();  // dialogs open over it
    marketUi->SetActive(true);
    giftPurchasedTracker->SetupTrackerOnMarketOpen();
    ConfettiMarketController::The().UpdateInterfaces();
    marketFade->PerformTween(kUncover);
    hiddenInterface.Hide(disableDuringMarket);
    StrayTaps::Catch();  // toys for sale lie where the stall was
}

void MarketController::MovePetsFromScene() {
    // Ended by MovePetsToScene with the same owner; the two calls have to stay paired.
    TimeAway::Begin(*this);
    RoomPetBehaviour::ForEachPet([this](RoomPetBehaviour& pet) { pet.MovePetFromScene(petsHidePos->Position()); });
}

// --- a visit ---------------------------------------------------------------------------------------------------------

void MarketController::HandOver(DecorItemPurchasable& item) {
    // Two things are looked up for the same item: the container's visual, whose looks the box in
    // the raccoon's hand copies, and the gift itself, whose position the camera needs on the way
    // out.
    const GiftBoxController& gifts = GiftBoxController::The();
    raccoonMarketController->PlayItemPurchaseAnimation(gifts.GetGiftContainerVisual(item.ItemData()));
    lastPurchasedItem = gifts.GetGiftItem(item.ItemData());
}

// The first in the list that the player can pay; else the last that is left; else the first.
DecorItemPurchasable* MarketController::GetCheapestAvailableItem() const {
    // Calling front() on an empty list is undefined, so callers get null when there are no cards.
    if (allPurchasableItems.empty()) return nullptr;
    DecorItemPurchasable* answer = allPurchasableItems.front().Get();
    for (const auto& item : allPurchasableItems) {
        if (item->IsUnlocked()) continue;
        // Assigned before the price is checked, so the last locked card stands if the loop runs
        // out. With A unlocked, B too dear, C and D payable, the answer is C. If C and D are too
        // dear as well, it is D; if all are unlocked, it stays A.
        answer = item.Get();
        if (PlayerController::The().CanPerformPurchase(*item, true)) break;
    }
    return answer;
}

void MarketController::DisableAllItems() {
    for (const auto& item : allPurchasableItems) item->DisableItem();
}
void MarketController::EnableAllItems() {
    for (const auto& item : allPurchasableItems) item->EnableItem();
}

// --- closing ---------------------------------------------------------------------------------------------------------

void MarketController::CloseMarket() {
    // The branch stays Market for the first second of closing, so the slot is what turns away a
    // second call in that time; after that the branch check does.
    if (!closing.IsRunning() && ActiveBranch::Is(Branch::Market)) closing.Start(*this, Close());
}

// Music, pets and the exit event come first, then the stall's closing animation and the fade start
// together. The room is given back only after kClosingTime. ReturnCamera is awaited inside this
// routine, which keeps the slot running, and PrepareMarket refusing, until the camera is enabled
// again.
Routine MarketController::Close() {
    SoundsController::The().ChangeMusic(*marketSoundtrackSource, *mainSoundtrackSource, kMusicFade);
    PlaySound(MARKET_CLOSE_SOUND_NAME);
    LetAssignedPetGo();
    MovePetsToScene();
    OnExitAction().Raise();
    ConfettiMarketController::The().CloseTable();
    PlayAnimation(CLOSE_ANIMATION);
    marketFade->PerformTween(kCover);
    co_await engine::Seconds(kClosingTime);
    LeaveMarket();
    co_await ReturnCamera();
}

// Also used when the market refuses to open. There may be no pet at all, since PrepareMarket can
// be called without one.
void MarketController::LetAssignedPetGo() {
    PetBehaviour* pet = assignedPet.Get();
    if (!pet) return;
    pet->SetState(PetState::Idling);
    pet->CancelAllActions(false);
}

void MarketController::MovePetsToScene() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) { pet.ReturnPetToScene(); });
    TimeAway::End(*this);
}

// The branch ends before OnRoomFree is raised, so a listener that checks ActiveBranch no longer
// finds the market there. By then the screen is inactive and the hidden buttons are restored too.
void MarketController::LeaveMarket() {
    HideHints(false);
    marketFade->PerformTween(kUncover);
    ActiveBranch::End(Branch::Market);
    ShowInterstitial(services::AdLocation::KEYWORD_BRANCH_START_END, "after_market");
    marketUi->SetActive(false);
    hiddenInterface.Restore();
    ActiveBranch::OnRoomFree().Raise();
}

// To the present that was bought last.
Routine MarketController::ReturnCamera() {
    CameraMovementController& camera = CameraMovementController::The();
    camera.UpdatePosition(roomCamPos);
    // Empty when nothing was bought on this visit; the camera is then enabled without the extra
    // second.
    if (lastPurchasedItem) {
        camera.UpdateHorizontalPosition(lastPurchasedItem->object().Position().x, kWayToPresent);
        co_await engine::Seconds(kWayToPresent);
    }
    // PrepareMarket switched the camera off; it comes on again only after the pan to the present
    // has had its time.
    camera.SetEnabled(true);
}

// --- a pet at the stall ----------------------------------------------------------------------------------------------

void MarketController::OnSnapPetToAction(PetBehaviour& pet) {
    pet.SetToIdle(true);
}

void MarketController::ExecuteActionSequence(PetBehaviour&) {
    PrepareMarket();
    // PrepareMarket returns nothing, so its success is read from the branch. After a refusal the
    // pet must be released here, because no Close will follow to do it.
    if (!ActiveBranch::Is(Branch::Market)) LetAssignedPetGo();  // it is just closing
}

// --- the stall -------------------------------------------------------------------------------------------------------

void MarketController::PlayIdleAnimation() {
    // Picks 00idle1 to 00idle3, the upper bound being exclusive. While the raccoon is elsewhere
    // only 00idle1 is used, which keeps out 00idle2, where it peeks.
    const int index = canPlayRaccoonAnimation ? engine::Random::Range(1, HATCH_ANIMATIONS_COUNT + 1) : 1;
    // Each idle starts the next when it completes, with a fresh pick, so the chain needs no
    // Update.
    marketHatchAnimationsController->SetAnimation(IDLE_ANIMATION + std::to_string(index), 0)
        .SetOnComplete(this, [this] { PlayIdleAnimation(); });
}

// Opening and closing play on track 1, over the idle on track 0. When one completes, a new idle is
// picked for track 0.
void MarketController::PlayAnimation(const char* animation) {
    marketHatchAnimationsController->SetAnimation(animation, 1).SetOnComplete(this, [this] { PlayIdleAnimation(); });
}

void MarketController::HideRaccoonIdleAnimation() {
    // Cleared before PlayIdleAnimation is called below, or that call could pick the peeking idle
    // again. Any other idle may play to its end.
    canPlayRaccoonAnimation = false;
    const std::string peeking = IDLE_ANIMATION + std::to_string(RACCOON_PEAK_ANIMATIONS_INDEX);
    if (marketHatchAnimationsController->IsAnimationPlaying(0, peeking)) PlayIdleAnimation();
}

void MarketController::UnhideRaccoon() {
    // Takes effect at the next pick; the idle that is running is not cut short.
    canPlayRaccoonAnimation = true;
}

void MarketController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("zoomPos", zoomPos);
    f("roomCamPos", roomCamPos);
    f("marketUi", marketUi);
    f("marketHatchAnimationsController", marketHatchAnimationsController);
    f("disableDuringMarket", disableDuringMarket);
    f("marketFade", marketFade);
    f("correspondingGiftBox", correspondingGiftBox);
    f("raccoonMarketController", raccoonMarketController);
    f("giftPurchasedTracker", giftPurchasedTracker);
    f("petsHidePos", petsHidePos);
    f("mainSoundtrackSource", mainSoundtrackSource);
    f("marketSoundtrackSource", marketSoundtrackSource);
}

void MarketController::Operations(engine::OperationList& o) {
    o("PrepareMarket", &MarketController::PrepareMarket);
    o("CloseMarket", &MarketController::CloseMarket);
    o("DisableAllItems", &MarketController::DisableAllItems);
    o("EnableAllItems", &MarketController::EnableAllItems);
}

}  // namespace game
