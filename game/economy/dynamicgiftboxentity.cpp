/*
 * Turns taps on a present into its opening. Show has to come first, because it stores the record
 * that the later steps use. Pressing and releasing just drive the animations; the click calls
 * Unbox, which kinds of presents extend, and GiveCoins is there for those that hold coins.
 */
#include "game/economy/dynamicgiftboxentity.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/wallet/coincontroller.h"

namespace game {

void DynamicGiftBoxEntity::Show(const DynamicGiftBox& box) {
    // Copies just the common part of the record, so a kind with more in it has to keep its own
    // values in its override of Show.
    giftBox = box;
    object().SetPosition(box.pos);
    giftBoxVisual->ApplyPattern(box.pattern);
}

void DynamicGiftBoxEntity::OnPointerDown(engine::PointerEvent&) {
    if (!unboxed && !GameManager::InputShouldBeBlocked()) giftBoxVisual->PlayClickAnimation();
}

void DynamicGiftBoxEntity::OnPointerUp(engine::PointerEvent&) {
    if (!unboxed) giftBoxVisual->StartIdleAnimations();
}

void DynamicGiftBoxEntity::OnPointerClick(engine::PointerEvent&) {
    if (unboxed || CameraMovementController::CameraListening()) return;
    Unbox();
    Vibrate(HapticDuration::Medium);
}

void DynamicGiftBoxEntity::Unbox() {
    // Set before anything else, so that further taps on the opened box are ignored.
    unboxed = true;
    giftBoxVisual->PlayExplosionAnimation(true);
    // The stored copy still has the index and position by which the handler finds the record to
    // erase.
    GiftBoxProgressHandler::The().OnGiftUnboxed(giftBox);
    DataHandler::SaveSoon();
}

void DynamicGiftBoxEntity::GiveCoins(int coinAmount) {
    constexpr float kBurstTime = 0.3f;  // seconds until the coins fly out
    // One piece for 2.5 coins, rounded up, but at least 8: 50 coins fly as 20 pieces, while 10
    // coins would give 4 and so fly as 8.
    const int pieces = std::max(static_cast<int>(std::ceil(static_cast<float>(coinAmount) / 2.5f)), 8);
    CoinController::The().SpawnCoinsFromBox(pieces, coinAmount, object().Position(), kBurstTime);

    engine::GameObject& text = coinGainText->object();
    coinGainText->SetText("+" + std::to_string(coinAmount));
    // The scale has to be read before it is set to zero, as it is the size the text grows back to.
    const engine::Vec3 full = text.LocalScale();
    text.SetLocalScale(engine::Vec3(0));
    text.SetActive(true);
    // The text grows from 0.3 to 1.1 seconds, rests for 0.2 and has shrunk away at about 1.7.
    engine::tween::Scale(text, full, 0.8f).Ease(engine::Ease::Spring).Delay(kBurstTime).OnComplete([&text] {
        engine::tween::Scale(text, 0, 0.4f).Delay(0.2f).Ease(engine::Ease::Spring);
    });
    engine::tween::Move(text, coinGainedTextTargetPos->Position(), 0.25f).Delay(kBurstTime);
}

void DynamicGiftBoxEntity::Fields(engine::FieldList& f) {
    f("giftBoxVisual", giftBoxVisual);
    f("coinGainText", coinGainText);
    f("coinGainedTextTargetPos", coinGainedTextTargetPos);
}

}  // namespace game
