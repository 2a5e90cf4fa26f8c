#pragma once
// A thing for the room in the market. It is delivered into its room as a wrapped present.

#include "game/economy/purchasable.h"

namespace game {

class DecorDataContainerSO;

class DecorItemPurchasable : public Purchasable {
public:
    int GetPrice() const override;
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool firstPurchase) override;
    void OnFailedPurchase() override {}

    void PrepareItem();      // draws the entry, whenever the market opens
    void TryItemPurchase();  // its tap
    void UnlockItem();
    void DisableItem();  // can't be bought for now
    void EnableItem();

    const DecorDataContainerSO& ItemData() const;
    bool IsEventPriceType() const { return priceType == PriceType::Advent || priceType == PriceType::Easter; }
    bool IsUnlocked() const { return priceType == PriceType::Free || unlocked; }
    std::string GetWasSeenStatKey() const { return GetName() + "_was_seen"; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<DecorDataContainerSO> decorItemData;
    bool unlocked = false;
};

}  // namespace game
