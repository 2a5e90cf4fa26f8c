#include "game/market/marketcontroller.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/decor/giftitem.h"
#include "game/economy/decoritempurchasable.h"

namespace game {

namespace {
engine::AppStatic<engine::Event<>> onEnterAction, onExitAction;
}

engine::Event<>& MarketController::OnEnterAction() {
    return *onEnterAction;
}
engine::Event<>& MarketController::OnExitAction() {
    return *onExitAction;
}
void MarketController::PrepareMarket() {}
void MarketController::CloseMarket() {}
void MarketController::OnSuccessfulPurchase(const DecorDataContainerSO&) {}
DecorItemPurchasable* MarketController::GetCheapestAvailableItem() const {
    return nullptr;
}
void MarketController::HideRaccoonIdleAnimation() {}
void MarketController::UnhideRaccoon() {}

void MarketController::DisableAllItems() {
    for (const auto& item : allPurchasableItems) item->DisableItem();
}

void MarketController::EnableAllItems() {
    for (const auto& item : allPurchasableItems) item->EnableItem();
}

void MarketController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("allPurchasableItems", allPurchasableItems);
}

void MarketController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("PrepareMarket", &MarketController::PrepareMarket);
    o("CloseMarket", &MarketController::CloseMarket);
}

}  // namespace game
