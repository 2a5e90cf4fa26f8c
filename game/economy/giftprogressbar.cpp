/*
 * Takes the present from appearing to being collected, with coroutines and unscaled tweens.
 * Enabled resets the panel and starts ShowGift, which fills the bar, pops the present up and makes
 * it tappable. OnGiftButtonPressed counts it in GiftStatus and starts the flight and the
 * checkmark. The home and next level buttons go through CollectGiftIfNotCollectedYet, which
 * collects first and runs the button's own action afterwards. These paths share giftWasCollected,
 * so one opening of the panel counts one present.
 */
#include "game/economy/giftprogressbar.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/giftgainedtracker.h"
#include "game/shell/giftstatus.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Ease;
using engine::GameObject;
using engine::RealSeconds;
using engine::Vec3;

namespace {

constexpr float GIFT_COLLECTION_ANIMATION_DELAY = 1.25f;  // seconds from the tap until the panel may be left
constexpr float kPopTime = 0.5f, kRepositionTime = 0.4f;  // of the present: out of nothing, then to its place
constexpr Vec3 kPopOffset{-228, -25, 0};                  // where it pops up, from its place: below the coins
constexpr float kPopScale = 1.3f;
constexpr float kTimeToSeeGift = 0.15f;  // before it is collected by itself
constexpr float kFlyTime = 0.5f, kLandingTime = 0.3f, kLandingScale = 1.35f;
constexpr float kSidewaysShare = 0.3f;  // of the move curve

}  // namespace

void GiftProgressBar::Created() {
    room = GiftBoxProgressHandler::The().GetRoomsEnum();
    if (!animateOnGiftGained) return;
    // The action is looked up when it is about to run, so a listener added after Created still
    // works; with none set, the press just collects the present.
    nextLevelButton->onClick.Add(this, [this] {
        CollectGiftIfNotCollectedYet([this] {
            if (nextLevelBtnClickedAction) nextLevelBtnClickedAction();
        });
    });
    // The pose at rest is read before an animation moves, scales or reparents the present. Each
    // opening starts from these values, not from where the last flight ended.
    giftPlace = giftButton->object().LocalPosition();
    giftScale = giftButton->object().LocalScale();
}

void GiftProgressBar::Started() {
    if (!animateOnGiftGained) return;
    // The button's own handlers are moved out and kept, so a press reaches only the wrapper below.
    // Left in place, they would run at once instead of after the collection.
    homeButtonOnClickEvent = std::exchange(homeButton->onClick, {});
    homeButton->onClick.Add(this, [this] { CollectGiftIfNotCollectedYet([this] { homeButtonOnClickEvent(); }); });
}

void GiftProgressBar::Enabled() {
    if (!animateOnGiftGained) return;
    giftWasCollected = false;
    // CollectAndLeave measures from this moment how long the present still needs to be seen.
    popupOpenTime = engine::Time::UnscaledNow();
    collectedGiftIconGO->SetActive(false);
    giftButton->object().SetActive(false);
    for (const auto& hidden : hideObjects) hidden->SetActive(true);
    SetWaitingEffects(false);
    SetButtonsInteractable(true);
    Start(ShowGift());
}

void GiftProgressBar::Disabled() {
    if (!animateOnGiftGained) return;
    // The panel can close while CollectAndLeave has the buttons locked, so they are released here
    // as well as in Enabled.
    SetWaitingEffects(false);
    SetButtonsInteractable(true);
}

void GiftProgressBar::SetWaitingEffects(bool shown) {
    flare->SetActive(shown);
    giftLoopParticles->SetActive(shown);
}

void GiftProgressBar::SetButtonsInteractable(bool value) {
    homeButton->SetInteractable(value);
    nextLevelButton->SetInteractable(value);
}

// --- the present appears ---------------------------------------------------------------------------------------------

engine::Routine GiftProgressBar::ShowGift() {
    // The fill and the wait below both last for delay, so the bar is full just as the present pops
    // up.
    engine::tween::Value(this, 0, 1, delay, [this](float share) { progress->SetFillAmount(share); })
        .Ease(Ease::OutQuad)
        .Unscaled();
    co_await RealSeconds(delay);
    PlaySound("SN-ui-gift-appears");
    PlaySound("SN-ui-gift-received");
    GameObject& gift = giftButton->object();
    // Tweens left from an earlier opening would go on pulling at the pose that is set below.
    engine::tween::Cancel(gift);
    giftButton->SetInteractable(false);
    // Takes back what FlyToTarget changed: touches are accepted again and the present returns to
    // the panel. The parent comes before the local position, rotation and scale, which are
    // relative to it.
    gift.Need<engine::Graphic>().takesTouches = true;
    gift.SetParent(&object());
    gift.SetLocalPosition(giftPlace + kPopOffset);
    gift.SetLocalEuler(Vec3(0));
    gift.SetLocalScale(Vec3(0));
    gift.SetActive(true);
    // A copy is played, so the authored burst remains as the template for the next opening.
    GameObject& burst = giftGainedExplosionParticles->object().Clone(giftGainedExplosionParticles->object().Parent());
    burst.SetActive(true);
    for (const auto& hidden : hideObjects) hidden->SetActive(false);

    // With a resting scale of 1 the present springs from 0 to 1.3 in 0.5 s, then shrinks to 1
    // while moving to its place in 0.4 s.
    engine::tween::Scale(gift, giftScale * kPopScale, kPopTime).Ease(Ease::Spring).Unscaled();
    co_await RealSeconds(kPopTime);
    engine::tween::MoveLocal(gift, giftPlace, kRepositionTime).Ease(Ease::InOutQuad).Unscaled();
    engine::tween::Scale(gift, giftScale, kRepositionTime).Ease(Ease::InOutQuad).Unscaled();
    co_await RealSeconds(kRepositionTime);
    // A present collected in the meantime must not become tappable or get its waiting effects
    // back.
    if (giftWasCollected) co_return;
    giftButton->SetInteractable(true);
    SetWaitingEffects(true);
}

// --- and is collected ------------------------------------------------------------------------------------------------

void GiftProgressBar::OnGiftButtonPressed() {
    // A tap and CollectAndLeave can both arrive here; the second one does nothing, or the room
    // would get two presents.
    if (giftWasCollected) return;
    giftWasCollected = true;
    giftButton->SetInteractable(false);
    // Counted before the flight, as the trackers read this number when the present lands.
    GiftStatus::RoomReceivedGift(room);
    SetWaitingEffects(false);
    PlaySound("SN-ui-gift-click");
    Vibrate(HapticDuration::Light);
    Start(FlyToTarget());
    Start(ShowCheckmark());
}

engine::Routine GiftProgressBar::FlyToTarget() {
    GameObject& gift = giftButton->object();
    engine::tween::Cancel(gift);
    gift.SetParent(object().Parent());  // over the buttons on its way, which can be pressed all the same
    gift.Need<engine::Graphic>().takesTouches = false;
    engine::tween::RotateZ(gift, -40, kFlyTime).Unscaled();
    engine::tween::Scale(gift, giftScale, kFlyTime / 2).Unscaled();
    // Taken in world space after the change of parent, as the target may hang elsewhere in the
    // tree.
    const Vec3 start = gift.Position();
    engine::tween::Value(gift, 0, 1, kFlyTime, [this, start](float share) {
        // The target's position is read at each step, so the flight still ends on it if the layout
        // moves. Halfway, with the curve at 1, the present is at the middle of the way plus 0.3
        // along x.
        const Vec3 way = giftButtonMoveTarget->Position() - start;
        const float sideways = kSidewaysShare * giftButtonMoveCurve.At(share);
        giftButton->object().SetPosition(start + way * engine::Clamp01(share) + Vec3(sideways, 0, 0));
    }).Unscaled();
    co_await RealSeconds(kFlyTime);
    engine::tween::RotateZ(gift, 0, kLandingTime).Unscaled();
    // Two legs of 0.15 s, to 1.35 times the resting scale and back, fill the landing time of 0.3
    // s.
    engine::tween::Scale(gift, giftScale * kLandingScale, kLandingTime / 2).PingPong(2).Unscaled();
    co_await RealSeconds(kLandingTime);
    gift.SetActive(false);
    for (const auto& tracker : giftGainedTrackersToUpdate) tracker->TryToShowGainedGifts();
}

engine::Routine GiftProgressBar::ShowCheckmark() {
    collectedGiftIconGO->SetActive(true);
    engine::tween::Cancel(giftCheckmark);
    // Flat in x only, so the checkmark unfolds sideways after the pause.
    giftCheckmark->SetLocalScale(Vec3(0, 1, 1));
    co_await RealSeconds(0.35f);
    engine::tween::Scale(*giftCheckmark, 1, 1).Ease(Ease::Spring).Unscaled();
}

void GiftProgressBar::CollectGiftIfNotCollectedYet(std::function<void()> actionOnFinish) {
    // Also runs at once when the panel shows no present, so callers need not check for that.
    if (giftWasCollected || !animateOnGiftGained)
        actionOnFinish();
    else
        Start(CollectAndLeave(actionOnFinish));
}

engine::Routine GiftProgressBar::CollectAndLeave(std::function<void()> actionOnFinish) {
    // Locked until the panel closes or opens again, so a second press cannot start another
    // collection.
    SetButtonsInteractable(false);
    // With a delay of 0.5 this is 0.5 + 0.5 + 0.4 + 0.15 = 1.55 s after opening. A press at 1 s
    // waits 0.55 s; one at 3 s gives a negative difference, which becomes no wait.
    const double shownAt = popupOpenTime + delay + kPopTime + kRepositionTime + kTimeToSeeGift;
    const float wait = std::max(0.f, static_cast<float>(shownAt - engine::Time::UnscaledNow()));
    co_await RealSeconds(wait);
    OnGiftButtonPressed();
    // Longer than the 0.8 s of flight and landing, so the trackers are up to date before the
    // action runs.
    co_await RealSeconds(GIFT_COLLECTION_ANIMATION_DELAY);
    actionOnFinish();
}

// --- authored values -------------------------------------------------------------------------------------------------

void GiftProgressBar::Fields(engine::FieldList& f) {
    f("animateOnGiftGained", animateOnGiftGained);
    f("delay", delay);
    f("giftButton", giftButton);
    f("giftButtonMoveTarget", giftButtonMoveTarget);
    f("giftButtonMoveCurve", giftButtonMoveCurve);
    f("progress", progress);
    f("giftGainedExplosionParticles", giftGainedExplosionParticles);
    f("flare", flare);
    f("giftLoopParticles", giftLoopParticles);
    f("collectedGiftIconGO", collectedGiftIconGO);
    f("giftCheckmark", giftCheckmark);
    f("homeButton", homeButton);
    f("nextLevelButton", nextLevelButton);
    f("hideObjects", hideObjects);
    f("giftGainedTrackersToUpdate", giftGainedTrackersToUpdate);
}

void GiftProgressBar::Operations(engine::OperationList& o) {
    o("OnGiftButtonPressed", &GiftProgressBar::OnGiftButtonPressed);
}

}  // namespace game
