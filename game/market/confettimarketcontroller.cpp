#include "game/market/confettimarketcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "game/market/raccoonmarketcontroller.h"
#include "game/party/confettipurchasable.h"
#include "game/shell/activebranch.h"
#include "game/shell/purchasableinfo.h"
#include "game/ui/tweenanimator.h"

namespace game {

namespace {
constexpr int kClose = 0, kOpen = 1;  // steps of the table
}

void ConfettiMarketController::Created() {
    MonoSingleton::Created();
    ConfettiPurchasable::OnBought().Add(this, [this](ConfettiType type) {
        if (ActiveBranch::Is(Branch::Market)) OnConfettiMarketPurchase(type);
    });
}

void ConfettiMarketController::Enabled() {
    tableOpened = isTableTweeningInProgress = false;
    confettiTableCloseTimer = 0;
    lastPurchasedConfettiTypes.clear();
    confettiUI->SetLocalScale(engine::Vec3(0));
}

void ConfettiMarketController::OnConfettiMarketPurchase(ConfettiType type) {
    raccoonMarketController->PlayConsumablesPurchaseAnimation();
    UpdateInterfaces();
    lastPurchasedConfettiTypes.push_back(type);
}

void ConfettiMarketController::UpdateInterfaces() {
    for (const auto& entry : confettiPurchasablesInMarketView) entry->UpdateInterface();
    for (const auto& entry : confettiPurchasables) entry->UpdateInterface();
}

void ConfettiMarketController::Update() {
    if (confettiTableCloseTimer > 0) {
        confettiTableCloseTimer -= engine::Time::Delta();
        if (confettiTableCloseTimer <= 0) CloseTable();
    }
    if (lastPurchasedConfettiTypes.empty() || isTableTweeningInProgress) return;
    if (tableOpened) return ShowAddition();
    isTableTweeningInProgress = true;
    engine::tween::Cancel(confettiUI);
    engine::tween::Scale(*confettiUI, 1, defaultTweenDuration).OnComplete([this] { OpenTable(); });
}

void ConfettiMarketController::OpenTable() {
    tableOpened = true;
    tableAnimator->PerformTween(kOpen);
}

void ConfettiMarketController::OnTableOpenTweeningCompletion() {
    isTableTweeningInProgress = false;
    ShowAddition();
}

// One a frame. What has no place on the table is only counted.
void ConfettiMarketController::ShowAddition() {
    if (lastPurchasedConfettiTypes.empty()) return;
    const ConfettiType type = lastPurchasedConfettiTypes.front();
    lastPurchasedConfettiTypes.pop_front();
    const auto entry =
        std::ranges::find_if(confettiPurchasables, [type](const auto& e) { return e->Info().confettiType == type; });
    if (entry == confettiPurchasables.end() || engine::tween::IsTweening(*entry)) return;
    engine::GameObject& card = (*entry)->object();
    engine::tween::Scale(card, card.LocalScale() * confettiAdditionScaleMultiplier, defaultTweenDuration)
        .PingPong(2)
        .Ease(engine::Ease::OutCubic);
    confettiTableCloseTimer = confettiTableStayOpenDuration;
}

void ConfettiMarketController::CloseTable() {
    tableOpened = isTableTweeningInProgress = false;
    confettiTableCloseTimer = 0;
    tableAnimator->PerformTween(kClose);
    engine::tween::Cancel(confettiUI);
    engine::tween::Scale(*confettiUI, 0, defaultTweenDuration).Delay(defaultTweenDuration);
}

void ConfettiMarketController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("confettiPurchasablesInMarketView", confettiPurchasablesInMarketView);
    f("confettiPurchasables", confettiPurchasables);
    f("tableAnimator", tableAnimator);
    f("confettiTableStayOpenDuration", confettiTableStayOpenDuration);
    f("raccoonMarketController", raccoonMarketController);
    f("confettiUI", confettiUI);
    f("defaultTweenDuration", defaultTweenDuration);
    f("confettiAdditionScaleMultiplier", confettiAdditionScaleMultiplier);
}

void ConfettiMarketController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OnTableOpenTweeningCompletion", &ConfettiMarketController::OnTableOpenTweeningCompletion);
}

}  // namespace game
