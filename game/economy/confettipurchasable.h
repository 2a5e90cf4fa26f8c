#pragma once
// One kind of confetti on the confetti table of a room, or in the market. Never owned for good: it is used up.

#include "game/economy/purchasable.h"

namespace game {

class ConfettiPurchasableInfoSO;

class ConfettiPurchasable : public Purchasable {
public:
    int GetPrice() const override;
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool withAd) override;
    void OnFailedPurchase() override {}
    const ConfettiPurchasableInfoSO& Info() const;

    void UpdateInterface();             // shows how many the player has
    void PurchaseOrSpawn();             // its tap on the table: places an owned one, or buys
    void PurchaseConfettiFromMarket();  // its tap in the market

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<ConfettiPurchasableInfoSO> confettiPurchasableInfoSO;
    int amountToGiveAfterPurchase = 1;
};

}  // namespace game
