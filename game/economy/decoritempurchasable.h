#pragma once
// A thing for the room in the market. It is delivered into its room as a wrapped present, and owned from then on.

#include "engine/core/wiredevent.h"
#include "game/shell/newitem.h"
#include "game/wallet/purchasable.h"

namespace engine {
class Button;
class Graphic;
}  // namespace engine

namespace game {

class DecorDataContainerSO;

class DecorItemPurchasable : public Purchasable, public NewItem {
public:
    int GetPrice() const override;
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool firstPurchase) override;
    static inline engine::AppEvent<DecorItemPurchasable&> OnDelivered;  // bought just now, and on its way into the room
    void OnFailedPurchase() override {}

    void PrepareItem();      // draws the entry, whenever the market opens
    void TryItemPurchase();  // its tap
    void UnlockItem();
    void DisableItem();  // can't be bought for now
    void EnableItem();
    engine::WiredEvent onPreviewEvent;  // tapped, also when it is owned

    const DecorDataContainerSO& ItemData() const;
    bool IsUnlocked() const { return priceType == PriceType::Free || unlocked; }
    bool CanBeNew() const override;
    std::string GetWasSeenStatKey() const override { return GetName() + "_was_seen"; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ReportPurchase() const;
    void SetColor(engine::Color color);

    engine::Ref<DecorDataContainerSO> decorItemData;
    engine::Ref<engine::Graphic> image;
    engine::Ref<engine::GameObject> checkmarkImage;  // it is owned
    engine::Ref<engine::GameObject> listPriceTag, listAdTag;
    engine::Ref<engine::Button> purchaseButton;
    engine::Color purchasedItemFadeColor{1, 1, 1, 0.5f}, purchasedItemDefaultColor;
    bool unlocked = false;
};

}  // namespace game
