/*
 * Animates the market's raccoon in answer to the list, the tabs and sales. While no act is
 * running, Update turns it with the moving list and lets it fall back to idling when the list
 * rests. Appearing, changing outfit and selling are acts: routines that share one slot and end in
 * the idle animation. The sale field says what is being handed over, and EndSale settles it,
 * whether the selling routine finished or another act takes its place. During the sale of a
 * present, LateUpdate keeps the gift box in its hand.
 */
#include "game/market/raccoonmarketcontroller.h"

#include <cmath>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollbar.h"
#include "engine/ui/scrollrect.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/decor/giftboxvisual.h"
#include "game/economy/giftpurchasedtracker.h"
#include "game/market/marketcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulse.h"

namespace game {

using engine::Routine;
using engine::Vec3;

namespace {

constexpr const char *ROTATE_FORWARD_ANIMATION = "marketRotateForward", *ROTATE_BACK_ANIMATION = "marketRotateBack";
constexpr const char *PURCHASE_ITEM_ANIMATION = "marketSoldItems",
                     *PURCHASE_CONSUMABLES_ANIMATION = "marketSoldConsumables";
constexpr const char *CHANGE_OUTFIT_ANIMATION_PREFIX = "marketChangeOutfit", *APPEAR_ANIMATION = "marketAppear";
constexpr const char* GIFTBOX_LAYER_CHANGE_EVENT = "giftboxLayerOrder";
constexpr int IDLE_ANIMATIONS_COUNT = 3, PURCHASE_ANIMATIONS_COUNT = 2;
constexpr float TRANSITION_TO_IDLE_THRESHOLD = 0.1f;     // seconds without turning
constexpr float TRANSITION_TO_STATIONARY_THRESHOLD = 1;  // seconds of a held, unmoving scroll bar
constexpr int kBody = 0, kOutfit = 7;                    // tracks
constexpr float kScrollBarTurnSpeed = 0.5f;
constexpr float kGiftBoxVanishTime = 0.2f;
constexpr float kCanvasUnitsPerBoneUnit = 100;  // skeletons on a canvas

// Variants are numbered from 1: a count of 2 adds 1 or 2 to the name.
std::string Variant(const char* animation, int count) {
    return animation + std::to_string(engine::Random::Range(1, count + 1));
}

// Half 1 is the ducking, half 2 the coming up; both carry the name of the category that is changed
// to.
std::string ChangeAnimation(MarketPurchasableCategory to, int half) {
    return CHANGE_OUTFIT_ANIMATION_PREFIX + engine::ToString(to) + std::to_string(half);
}

}  // namespace

void RaccoonMarketController::Started() {
    previousScrollbarValue = ContentHeight();
    giftBoxVisual->object().SetActive(false);
}

float RaccoonMarketController::ContentHeight() const {
    return currentMarketScrollRect->content->object().Position().y;
}

// --- turning with the list -------------------------------------------------------------------------------------------

void RaccoonMarketController::Update() {
    // An act has the body track to itself; turning in the middle of one would replace its
    // animation.
    if (!ActiveBranch::Is(Branch::Market) || act.IsRunning()) return;
    if (scrollBar->IsPressed())
        FollowScrollBar();
    else
        FollowList();
}

void RaccoonMarketController::FollowList() {
    const float speed = currentMarketScrollRect->velocity.y;
    // Slow drifting counts as rest. Its time adds up until it passes 0.1 seconds and the idle
    // returns; a Turn in between sets it back to zero, so short lulls do not interrupt the
    // turning.
    if (std::abs(speed) <= rotationAnimationScrollThreshold) {
        transitionToIdleAnimationTimer += engine::Time::Delta();
        SetIdleAnimationIfNeeded();
        return;
    }
    Turn(speed > 0 ? ROTATE_FORWARD_ANIMATION : ROTATE_BACK_ANIMATION);
    raccoonAnimationsController->SetTimeScale(GetAnimationSpeed(std::abs(speed)));
}

void RaccoonMarketController::FollowScrollBar() {
    const float height = ContentHeight();
    // Worked out from the content's movement since the last call: 5 units in 0.02 seconds make 250
    // per second. The sign gives the direction.
    const float speed = (height - previousScrollbarValue) / engine::Time::Delta();
    previousScrollbarValue = height;
    if (speed == 0) {
        scrollBarStationaryTimer += engine::Time::Delta();
        SetIdleAnimationIfNeeded();
        if (scrollBarStationaryTimer <= TRANSITION_TO_STATIONARY_THRESHOLD) return;
        // With the idle timer at zero, SetIdleAnimationIfNeeded does not end the frozen look on
        // the next still frame.
        scrollBarStationaryTimer = transitionToIdleAnimationTimer = 0;
        // Lets SetIdleAnimationIfNeeded bring back the idle and a time scale of 1 after FollowList
        // has counted its 0.1 seconds. Without it, a raccoon frozen while idling would stay so
        // after the bar is released, until something else set the time scale.
        isTurned = true;                               // until the bar is let go
        raccoonAnimationsController->SetTimeScale(0);  // it waits, and looks
    } else if (std::abs(speed) > rotationAnimationScrollBarThreshold) {
        Turn(speed > 0 ? ROTATE_FORWARD_ANIMATION : ROTATE_BACK_ANIMATION);
        raccoonAnimationsController->SetTimeScale(kScrollBarTurnSpeed);
    }
}

void RaccoonMarketController::Turn(const char* animation) {
    // Reset even when the animation is already playing, so steady scrolling never lets the idle
    // in. The check below keeps that animation from starting over on each frame.
    transitionToIdleAnimationTimer = 0;
    if (raccoonAnimationsController->IsAnimationPlaying(kBody, animation)) return;
    isTurned = true;
    raccoonAnimationsController->SetAnimation(animation, kBody);
}

float RaccoonMarketController::GetAnimationSpeed(float velocity) const {
    // The first part of the turn plays at normal speed; past animationFullSpeedDuration the list
    // sets the pace. With rotationSpeed 0.01, a velocity of 200 plays it at double speed.
    const bool followsList =
        raccoonAnimationsController->GetAnimationElapsedTimePercentage() > animationFullSpeedDuration;
    return followsList ? rotationSpeed * velocity : 1;
}

void RaccoonMarketController::SetIdleAnimationIfNeeded() {
    if (!isTurned || transitionToIdleAnimationTimer <= TRANSITION_TO_IDLE_THRESHOLD) return;
    SetIdleAnimation();
    raccoonAnimationsController->SetTimeScale(1);
}

void RaccoonMarketController::SetIdleAnimation() {
    // Cleared first, so SetIdleAnimationIfNeeded does not restart the idle on each resting frame.
    // When one idle completes, another of the three variants is picked for the current category.
    isTurned = false;
    const std::string idle = "market" + engine::ToString(currentCategory) + "Idle";
    raccoonAnimationsController->SetAnimation(Variant(idle.c_str(), IDLE_ANIMATIONS_COUNT), kBody)
        .SetOnComplete(this, [this] { SetIdleAnimation(); });
}

// --- outfits ---------------------------------------------------------------------------------------------------------

void RaccoonMarketController::WearOutfit() {
    // Past the controller: its callbacks belong to the body.
    engine::AnimationState& state = raccoonAnimationsController->GetSkeletonAnimation().State();
    // Loops on a track of its own, so the outfit stays on while the body's animations change on
    // track 0.
    state.Set(kOutfit, "outfit" + engine::ToString(currentCategory), true);
}

void RaccoonMarketController::PlayAppearAnimation(MarketPurchasableCategory category) {
    currentCategory = category;
    // Unlike EndSale, this clears the sale and puts the box away without counting it.
    if (std::exchange(sale, Sale::None) == Sale::Present) PutGiftBoxAway();  // the player had left before it was over
    act.Start(*this, Appear());
}

Routine RaccoonMarketController::Appear() {
    WearOutfit();
    raccoonAnimationsController->SetTimeScale(1);
    co_await Played(raccoonAnimationsController, APPEAR_ANIMATION, kBody);
    SetIdleAnimation();
}

void RaccoonMarketController::SetOutfitAnimation(MarketPurchasableCategory category) {
    // Has to be asked before currentCategory changes, because the animation's name contains the
    // old target. If the raccoon is still ducking, the running ChangeOutfit reads the new category
    // for both the outfit and the second half, so no restart is needed.
    const bool isChanging = raccoonAnimationsController->IsAnimationPlaying(kBody, ChangeAnimation(currentCategory, 1));
    currentCategory = category;
    if (isChanging) return;  // it puts on what is right when it comes up again
    EndSale();
    act.Start(*this, ChangeOutfit());
}

Routine RaccoonMarketController::ChangeOutfit() {
    raccoonAnimationsController->SetTimeScale(1);
    const std::string ducks = ChangeAnimation(currentCategory, 1);
    co_await Played(raccoonAnimationsController, ducks, kBody);
    // Changed between the halves, when the raccoon is down. The category is read here and again
    // for the next name, as it may have changed during the wait.
    WearOutfit();
    const std::string comesUp = ChangeAnimation(currentCategory, 2);
    co_await Played(raccoonAnimationsController, comesUp, kBody);
    SetIdleAnimation();
}

// --- sales -----------------------------------------------------------------------------------------------------------

void RaccoonMarketController::PlayItemPurchaseAnimation(const GiftBoxVisual* delivered) {
    // A purchase during a running sale gets no animation of its own and is counted at once. With
    // three quick presents, the second and third count immediately and the first when its sale
    // ends.
    if (sale != Sale::None) return CountSale();
    sale = Sale::Present;
    PrepareGiftBox(delivered);
    act.Start(*this, Sell(PURCHASE_ITEM_ANIMATION));
}

void RaccoonMarketController::PlayConsumablesPurchaseAnimation() {
    // Has to come before sale is overwritten, or the unfinished present would go uncounted and its
    // box would stay in the hand.
    EndSale();  // of a present that it still hands over
    sale = Sale::Confetti;
    act.Start(*this, Sell(PURCHASE_CONSUMABLES_ANIMATION));
}

Routine RaccoonMarketController::Sell(const char* animation) {
    WearOutfit();  // it may have had no time to change
    raccoonAnimationsController->SetTimeScale(1);
    const std::string variant = Variant(animation, PURCHASE_ANIMATIONS_COUNT);
    co_await Played(raccoonAnimationsController, variant, kBody);
    SetIdleAnimation();
    EndSale();
}

void RaccoonMarketController::EndSale() {
    // The exchange clears the sale first, so a second call finds None and a present is not counted
    // twice. Confetti is cleared here too, but has no box and is not counted by this method.
    if (std::exchange(sale, Sale::None) != Sale::Present) return;
    PutGiftBoxAway();
    CountSale();
}

void RaccoonMarketController::Greet() {
    // Pulse is not even tried during a sale, and the sound plays only if it returns true.
    if (sale == Sale::None && Pulse(object(), 1.04f, 0.12f)) PlaySound("SN-racoon-hello");
}

void RaccoonMarketController::CountSale() {
    giftPurchasedTracker->OnGiftPurchase();
}

// --- the present in its hand -----------------------------------------------------------------------------------------

void RaccoonMarketController::PrepareGiftBox(const GiftBoxVisual* delivered) {
    // The last box may still be shrinking. That tween has to stop, and the scale return to 1,
    // because PutGiftBoxAway takes it down to 0.
    giftBoxTween.Cancel();
    giftBoxVisual->object().SetActive(true);
    giftBoxVisual->object().SetLocalScale(Vec3(1));
    // Without a delivered visual the box keeps the looks it had before.
    if (delivered) {
        giftBoxVisual->ChangeShapeSkin(delivered->GetShapeSkinName());
        giftBoxVisual->ApplyPattern(delivered->GetPattern());
    }
    // Each sale starts with the box behind the raccoon; the animation's event brings it to the
    // front. PutGiftBoxAway removes the callback again.
    ShowGiftBoxInFront(false);
    giftBoxFollowsHand = true;
    raccoonAnimationsController->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == GIFTBOX_LAYER_CHANGE_EVENT) ShowGiftBoxInFront(true);
    });
}

void RaccoonMarketController::ShowGiftBoxInFront(bool inFront) {
    const int own = object().SiblingIndex();
    engine::GameObject& box = giftBoxVisual->object();
    const bool isInFront = box.SiblingIndex() > own;
    // Taking the raccoon's index swaps the two neighbours either way. With the raccoon at 3 and
    // the box at 4, the box goes to 3 and the raccoon to 4; with the box at 2, it goes to 3 and
    // the raccoon drops to 2. The check avoids a swap when the order is already right.
    if (isInFront != inFront) box.SetSiblingIndex(own);
}

void RaccoonMarketController::PutGiftBoxAway() {
    raccoonAnimationsController->RemoveEventHandleCallback(this);
    // The box stops following and shrinks where it is. It stays active at scale 0 until the next
    // sale.
    giftBoxFollowsHand = false;
    giftBoxTween = engine::tween::Scale(giftBoxVisual->object(), 0, kGiftBoxVanishTime);
}

void RaccoonMarketController::LateUpdate() {
    if (!giftBoxFollowsHand) return;
    engine::SkeletonAnimation& skeleton = raccoonAnimationsController->GetSkeletonAnimation();
    const Vec3 foot = object().Position();
    const Vec3 hand = skeleton.BonePosition(skeleton.FindBone(giftBoxBone));
    // Only the offset from the raccoon's position is scaled, not the position itself: a hand 0.5
    // bone units away puts the box 50 canvas units away.
    giftBoxVisual->object().SetPosition(foot + (hand - foot) * kCanvasUnitsPerBoneUnit);
}

void RaccoonMarketController::Fields(engine::FieldList& f) {
    f("currentMarketScrollRect", currentMarketScrollRect);
    f("scrollBar", scrollBar);
    f("raccoonAnimationsController", raccoonAnimationsController);
    f("rotationSpeed", rotationSpeed);
    f("rotationAnimationScrollThreshold", rotationAnimationScrollThreshold);
    f("rotationAnimationScrollBarThreshold", rotationAnimationScrollBarThreshold);
    f("animationFullSpeedDuration", animationFullSpeedDuration);
    f("giftBoxVisual", giftBoxVisual);
    f("giftBoxBone", giftBoxBone);
    f("giftPurchasedTracker", giftPurchasedTracker);
}

void RaccoonMarketController::Operations(engine::OperationList& o) {
    o("Greet", &RaccoonMarketController::Greet);
}

}  // namespace game
