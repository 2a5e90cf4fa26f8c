#pragma once
// One kind of confetti on the confetti table of a room, or in the market. Never owned for good: it is used up.

#include "game/records/confetti.h"
#include "game/wallet/purchasable.h"

namespace game {

class ConfettiPurchasableInfoSO;

class ConfettiPurchasable : public Purchasable {
public:
    int GetPrice() const override;
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool withAd) override;
    static inline engine::AppEvent<ConfettiType> OnBought;
    void OnFailedPurchase() override {}
    const ConfettiPurchasableInfoSO& Info() const;

    void UpdateInterface();             // shows how many the player has
    void PurchaseOrSpawn();             // its tap on the table: places an owned one, or buys
    void PurchaseConfettiFromMarket();  // its tap in the market

    void Enabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Purchase(bool isMarketPurchase);
    void PurchaseWithAd(bool isMarketPurchase);
    void SendConfettiPurchasedEvent(bool isBoughtFromMarket) const;
    void SendConfettiPurchasedWithAdsEvent(bool isBoughtFromMarket) const;
    void CountPurchase() const;

    engine::Ref<ConfettiPurchasableInfoSO> confettiPurchasableInfoSO;
    int amountToGiveAfterPurchase = 3;
    engine::Ref<engine::GameObject> coinTag, adTag;  // with the price, or for a film
    engine::Ref<engine::GameObject> amountTag;       // how many there are; may be missing
    engine::Ref<engine::Label> amountText;
    bool alwaysShowPrice = false;  // also with some in stock
};

}  // namespace game
