/*
 * A confetti purchase made in the market refreshes the cards and puts its type into a queue. One
 * routine opens the table, takes the types from the queue to pulse their cards, and closes the
 * table after a quiet spell. Whether that routine runs is also what counts as the table being
 * open.
 */
#include "game/market/confettimarketcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "game/market/raccoonmarketcontroller.h"
#include "game/party/confettipurchasable.h"
#include "game/shell/activebranch.h"
#include "game/shell/purchasableinfo.h"
#include "game/ui/pulse.h"
#include "game/ui/tweenanimator.h"

namespace game {

namespace {
constexpr int kClose = 0, kOpen = 1;  // steps of the table
}

void ConfettiMarketController::Created() {
    MonoSingleton::Created();
    // The branch is checked at each purchase, not when subscribing, so confetti bought elsewhere
    // is ignored here.
    ConfettiPurchasable::OnBought().Add(this, [this](ConfettiType type) {
        if (ActiveBranch::Is(Branch::Market)) OnConfettiMarketPurchase(type);
    });
}

void ConfettiMarketController::Enabled() {
    // Types left from an earlier visit would otherwise pulse at the next opening.
    lastPurchasedConfettiTypes.clear();
    confettiUI->SetLocalScale(engine::Vec3(0));
}

void ConfettiMarketController::OnConfettiMarketPurchase(ConfettiType type) {
    raccoonMarketController->PlayConsumablesPurchaseAnimation();
    UpdateInterfaces();
    lastPurchasedConfettiTypes.push_back(type);
    // With the table already open, its loop finds the new type in the queue; a second routine is
    // not started.
    if (!IsTableOpened()) table.Start(*this, ShowTable());
}

void ConfettiMarketController::UpdateInterfaces() {
    for (const auto& entry : confettiPurchasablesInMarketView) entry->UpdateInterface();
    for (const auto& entry : confettiPurchasables) entry->UpdateInterface();
}

engine::Routine ConfettiMarketController::ShowTable() {
    // A shrink from the last closing may still be waiting out its delay and would fold up the
    // table that is just opening.
    engine::tween::Cancel(confettiUI);
    engine::tween::Scale(*confettiUI, 1, defaultTweenDuration);
    co_await engine::Seconds(defaultTweenDuration);
    tableAnimator->PerformTween(kOpen);
    OnTableOpen();
    while (tableAnimator->IsObjectTweening()) co_await engine::NextFrame();

    double closingTime = engine::Time::Now() + confettiTableStayOpenDuration;
    while (engine::Time::Now() < closingTime) {
        // Each pulse restarts the full time: with 3 seconds, a table due to close at 13 that
        // pulses a card at 12 stays until 15.
        if (ShowAddition()) closingTime = engine::Time::Now() + confettiTableStayOpenDuration;
        co_await engine::NextFrame();
    }
    CloseTable();
}

// The oldest one, if its card is there and at rest.
bool ConfettiMarketController::ShowAddition() {
    if (lastPurchasedConfettiTypes.empty()) return false;
    const ConfettiType type = lastPurchasedConfettiTypes.front();
    // Taken out before the search, so a type whose card is missing or does not pulse is dropped,
    // not tried again.
    lastPurchasedConfettiTypes.pop_front();
    const auto entry =
        std::ranges::find_if(confettiPurchasables, [type](const auto& e) { return e->Info().confettiType == type; });
    return entry != confettiPurchasables.end() &&
           Pulse((*entry)->object(), confettiAdditionScaleMultiplier, defaultTweenDuration, engine::Ease::OutCubic);
}

void ConfettiMarketController::CloseTable() {
    // From here on the table counts as closed, so a purchase during the closing tweens opens it
    // anew. ShowTable calls this as its very last step, and nothing may follow there.
    table.Stop();
    tableAnimator->PerformTween(kClose);
    engine::tween::Cancel(confettiUI);
    // The delay leaves the closing step time to show first: at 0.25 seconds each, the table is
    // gone after 0.5.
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
    f("OnTableOpen", OnTableOpen);
}

}  // namespace game
