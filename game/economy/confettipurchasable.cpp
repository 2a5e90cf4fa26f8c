/*
 * Answers the price and name of a kind of confetti from its linked info asset, and lists its
 * fields and two operations by name for the engine.
 */
#include "game/economy/confettipurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/economy/purchasableinfo.h"

namespace game {

const ConfettiPurchasableInfoSO& ConfettiPurchasable::Info() const {
    // Dereferenced without a check, so the reference has to be set before the price or the name is
    // asked for.
    return *confettiPurchasableInfoSO;
}
int ConfettiPurchasable::GetPrice() const {
    return Info().GetPrice();
}
std::string ConfettiPurchasable::GetName() const {
    return Info().GetName();
}
void ConfettiPurchasable::OnSuccessfulPurchase(bool) {}
void ConfettiPurchasable::UpdateInterface() {}
void ConfettiPurchasable::PurchaseOrSpawn() {}
void ConfettiPurchasable::PurchaseConfettiFromMarket() {}

void ConfettiPurchasable::Fields(engine::FieldList& f) {
    // The base goes first, so that the shared fields of a purchasable are listed too.
    Purchasable::Fields(f);
    f("confettiPurchasableInfoSO", confettiPurchasableInfoSO);
    f("amountToGiveAfterPurchase", amountToGiveAfterPurchase);
}

void ConfettiPurchasable::Operations(engine::OperationList& o) {
    o("PurchaseOrSpawn", &ConfettiPurchasable::PurchaseOrSpawn);
    o("PurchaseConfettiFromMarket", &ConfettiPurchasable::PurchaseConfettiFromMarket);
}

}  // namespace game
