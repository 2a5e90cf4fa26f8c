#pragma once
// A piece of clothing in the wardrobe's list. A tap wears it, or buys it first.

#include "game/economy/purchasable.h"

namespace engine {
class Sprite;
}

namespace game {

class SkeletonSlotAttachment;

class ClothesPurchasable : public Purchasable {
public:
    int GetPrice() const override { return price; }
    std::string GetName() const override { return object().name; }
    void OnSuccessfulPurchase(bool firstPurchase) override;
    void OnFailedPurchase() override {}

    void PrepareClothes();  // draws the entry
    void PreparePreview();  // its tap
    void UnlockClothes();
    void RemoveAttachment();  // takes it off the pet
    void SetRemoveButtonActiveState(bool state);

    const engine::Ref<SkeletonSlotAttachment>& Attachment() const { return attachment; }
    engine::Sprite* GetThumbnail() const;
    bool IsEventPriceType() const { return priceType == PriceType::Advent || priceType == PriceType::Easter; }
    bool IsUnlocked() const { return priceType == PriceType::Free || unlocked; }
    std::string GetWasSeenStatKey() const { return GetName() + "_was_seen"; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<SkeletonSlotAttachment> attachment;
    bool unlocked = false;
};

}  // namespace game
