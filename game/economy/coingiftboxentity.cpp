#include "game/economy/coingiftboxentity.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "game/economy/coincontroller.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"

namespace game {

void CoinGiftBoxEntity::Show(const CoinGiftBox& box) {
    position = box.pos;
    spawnIndex = box.spawnIndex;
    coinAmount = box.coinAmount;
    giftBoxVisual->ApplyPattern(box.pattern);
    object().SetPosition(position);
}

GiftBoxVisual& CoinGiftBoxEntity::Visual() const {
    return *giftBoxVisual;
}

void CoinGiftBoxEntity::OnPointerDown(engine::PointerEvent&) {
    if (!unboxed && !GameManager::InputShouldBeBlocked()) giftBoxVisual->PlayClickAnimation();
}

void CoinGiftBoxEntity::OnPointerUp(engine::PointerEvent&) {
    if (!unboxed) giftBoxVisual->StartIdleAnimations();
}

void CoinGiftBoxEntity::OnPointerClick(engine::PointerEvent&) {
    if (GameManager::InputShouldBeBlocked()) return;
    Unbox();
    if (HapticFeedbackController* haptics = HapticFeedbackController::Instance())
        haptics->Vibrate(HapticDuration::Medium);
}

void CoinGiftBoxEntity::Unbox() {
    const BirthdaySequenceController* birthday = BirthdaySequenceController::Instance();
    if (unboxed || (birthday && birthday->IsBirthdayActive())) return;
    unboxed = true;
    giftBoxVisual->PlayExplosionAnimation(true);
    GiftBoxProgressHandler::The().OnCoinGiftUnboxed(spawnIndex, position);
    GiveCoins();
    DataHandler::SaveSoon();
}

void CoinGiftBoxEntity::GiveCoins() {
    const int pieces = std::max(static_cast<int>(std::ceil(static_cast<float>(coinAmount) / 2.5f)), 8);
    CoinController::The().SpawnCoinsFromBox(pieces, coinAmount, object().Position());
    if (!coinGainText) return;

    engine::GameObject& text = coinGainText->object();
    coinGainText->SetText("+" + std::to_string(coinAmount));
    const engine::Vec3 full = text.LocalScale();
    text.SetLocalScale(engine::Vec3(0));
    text.SetActive(true);
    engine::tween::Scale(text, full, 0.8f).Ease(engine::Ease::Spring).OnComplete([&text] {
        engine::tween::Scale(text, 0, 0.4f).Delay(0.2f).Ease(engine::Ease::InQuad);
    });
    engine::tween::MoveLocalY(text, text.LocalPosition().y + 0.6f, 0.25f);
}

void CoinGiftBoxEntity::Fields(engine::FieldList& f) {
    f("giftBoxVisual", giftBoxVisual);
    f("coinGainText", coinGainText);
}

}  // namespace game
