/*
 * Swaps a wrapped present for the thing inside it. Loaded hides the thing, ShowGiftBox puts a box
 * in its place, and Unbox bursts the box and brings the thing out through Unhide, which goes on to
 * open the connected gifts. The unboxed flag guards this path: Unhide sets it once, and later
 * calls to Unbox, Unhide or ShowGiftBox return at once. The time of the last opening is shared by
 * all gifts.
 */
#include "game/decor/giftitem.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftboxvisual.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/camerapositionhints.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kOpeningTime = 0.3f;  // seconds
// Starts far in the past, so that TimeUntilBurst gives 0 before the first opening.
engine::AppStatic<double> lastGiftOpenTime([] { return -1000.0; });
}  // namespace

float GiftItem::TimeUntilBurst() {
    // A box opened at 10.0 and asked about at 10.1 gives 0.2 seconds; from 10.3 on the difference
    // is no longer positive and is held at 0.
    return std::max(0.f, static_cast<float>(*lastGiftOpenTime + kOpeningTime - engine::Time::Now()));
}

GiftBoxVisual* GiftItem::GetGiftBoxVisual() const {
    return giftBoxVisual.Get();
}

bool GiftItem::WasGiftSpawned() const {
    return giftBoxVisual && giftBoxVisual->WasSpawned();
}

// Before anything of the room is created: what is wrapped has not been there at all.
void GiftItem::Loaded() {
    if (unboxed || !item) return;
    // Kept before anything shrinks the thing, because ScaleItemIn grows it back to this size.
    itemScale = item->LocalScale();
    object().SetPosition(item->Position());
    item->SetActive(false);
}

void GiftItem::ShowGiftBox() {
    if (unboxed) return;
    object().SetActive(true);
    // Raised on each call while the gift is closed, even when the box is already there; only the
    // spawning below happens once.
    onGiftBoxAppear();
    if (WasGiftSpawned()) return;
    giftBoxVisual->SpawnGiftContainer();
    giftBoxVisual->AssignToArrowHint();
}

void GiftItem::DisableGiftbox() {
    // After the opening only the box goes, and the thing stays in the room.
    if (!unboxed) item->SetActive(false);
    object().SetActive(false);
}

// --- opening ---------------------------------------------------------------------------------------------------------

void GiftItem::Unbox(bool playSound) {
    if (unboxed) return;
    DisableHints();
    GiftBoxController::The().AssignOpenedItem(object().name);
    // A gift can be opened before its box was spawned; then there is just no burst.
    if (WasGiftSpawned()) giftBoxVisual->PlayExplosionAnimation(playSound);
    Unhide(false);
    // Listeners run after Unhide, so they find the thing active. Connected gifts opened on the way
    // have raised their own events by then.
    onGiftBoxUnboxed();
    OnUnboxed().Raise();
    *lastGiftOpenTime = engine::Time::Now();
    DataHandler::SaveSoon();
}

void GiftItem::Unhide(bool wasAlreadyUnboxed) {
    if (unboxed) return;
    // Must be set before OpenConnectedGifts runs: two gifts that name each other would otherwise
    // open one another without end.
    unboxed = true;
    if (!wasAlreadyUnboxed) {
        // Shrinks the thing before it is switched on below, so that it is not seen at full size
        // first.
        ScaleItemIn();
    } else if (WasGiftSpawned()) {
        DisableHints();
        giftBoxVisual->object().SetActive(false);
    }
    item->SetActive(true);
    if (naveMeshObstacle) naveMeshObstacle->SetActive(false);
    OpenConnectedGifts();
}

void GiftItem::ScaleItemIn() {
    // A thing that can be moved must not take the nothing from which it grows for its size.
    if (auto* movable = item->GetInChildren<ObjectDragController>(true)) movable->SetInitialValues();
    // On two axes the depth keeps its value: a scale of (2, 2, 1) starts from (0, 0, 1).
    item->SetLocalScale(scaleItemOnAllAxis ? Vec3(0) : Vec3(0, 0, itemScale.z));
    engine::tween::Scale(*item, itemScale, kOpeningTime);
}

void GiftItem::OpenConnectedGifts() {
    GiftBoxController& gifts = GiftBoxController::The();
    for (const auto& gift : connectedGifts) {
        if (gift->unboxed) continue;
        // The records already count this one as opened, so its thing appears without a burst or
        // events.
        if (gifts.WasGiftboxOpened(gift->object().name)) {
            gift->Unhide(true);
            continue;
        }
        // Spawned first so that Unbox has a box to burst. It is opened without sound, as the gift
        // that started the chain may play its own.
        if (!gift->WasGiftSpawned()) gifts.SpawnNewGiftbox(*gift);
        gift->Unbox(false);
    }
}

// --- touch -----------------------------------------------------------------------------------------------------------

void GiftItem::OnPointerDown(engine::PointerEvent&) {
    if (!unboxed && !GameManager::InputShouldBeBlocked()) giftBoxVisual->PlayClickAnimation();
}

void GiftItem::OnPointerUp(engine::PointerEvent&) {
    if (!unboxed) giftBoxVisual->StartIdleAnimations();
}

void GiftItem::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening()) return;
    if (!unboxed && ActiveBranch::Is(Branch::Birthday))
        return giftBoxVisual->PlayClickAnimation();  // toys are put away
    Vibrate(HapticDuration::Heavy);
    Unbox(true);
}

// --- hints -----------------------------------------------------------------------------------------------------------

void GiftItem::EnableHintHand(float duration, bool stays) {
    // This only keeps DisableHints from hiding the hand; the timer below still hides it after the
    // duration.
    doNotTurnOff = stays;
    // An older timer would hide the hand too early: shown at 0 and again at 3, for 5 seconds each,
    // it would go at 5 and not at 8.
    hintHandTween.Cancel();
    hintHand->SetActive(true);
    hintHandTween = engine::tween::Call(this, duration, [this] { hintHand->SetActive(false); });
}

void GiftItem::DisableHints() {
    if (hintHand && !doNotTurnOff) {
        hintHandTween.Cancel();
        hintHand->SetActive(false);
    }
    if (hideTutorialArrowHintGiftIcon) CameraPositionHints::The().HideGiftIcons();
}

void GiftItem::Fields(engine::FieldList& f) {
    f("item", item);
    f("naveMeshObstacle", naveMeshObstacle);
    f("giftBoxVisual", giftBoxVisual);
    f("connectedGifts", connectedGifts);
    f("hintHand", hintHand);
    f("scaleItemOnAllAxis", scaleItemOnAllAxis);
    f("hideTutorialArrowHintGiftIcon", hideTutorialArrowHintGiftIcon);
    f("state", state);
    f("unboxed", unboxed);
    f("onGiftBoxAppear", onGiftBoxAppear);
    f("onGiftBoxUnboxed", onGiftBoxUnboxed);
}

void GiftItem::Operations(engine::OperationList& o) {
    o("Unbox", &GiftItem::Unbox);
    o("DisableGiftbox", &GiftItem::DisableGiftbox);
}

}  // namespace game
