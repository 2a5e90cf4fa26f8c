#pragma once
// A seed on sale, in the seed shop and beside the recipes. It is planted in the same moment.

#include "game/companions/sanctuarydata.h"
#include "game/wallet/purchasable.h"

namespace game {

class SeedPurchasable : public Purchasable {
public:
    void TryPurchase();
    void SetButtonAsLocked(bool hasRoom);  // locked without a free tub
    const SeedPurchasableInfoSO& Info() const { return *seedPurchasableInfoSO; }

    int GetPrice() const override;
    std::string GetName() const override { return Info().GetName(); }
    void OnSuccessfulPurchase(bool withAd) override;
    void OnFailedPurchase() override {}

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> button;  // the price, pressed to buy
    engine::Ref<engine::GameObject> lock;
    engine::Ref<engine::GameObject> coinImage, adImage;
    engine::Ref<SeedPurchasableInfoSO> seedPurchasableInfoSO;
    bool isLocked = false;
};

}  // namespace game
