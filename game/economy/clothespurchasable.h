#pragma once
// A piece of clothing in the wardrobe's list. A tap wears it, or buys it first. Those of the holiday calendars show the
// day on which they come, and lead to it; out of season they are there only for who owns them.

#include "game/shell/newitem.h"
#include "game/wallet/purchasable.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class SkeletonSlotAttachment;

class ClothesPurchasable : public Purchasable, public NewItem {
public:
    int GetPrice() const override { return price; }
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool firstPurchase) override;
    void OnFailedPurchase() override {}

    void PrepareClothes();  // draws the entry
    void PreparePreview();  // its tap

    // The wardrobe listens to what is done with any of them.
    static inline engine::AppEvent<ClothesPurchasable&> OnChosen;  // it is owned or for sale
    static inline engine::AppEvent<ClothesPurchasable&> OnBought;
    static inline engine::AppEvent<ClothesPurchasable&> OnTakenOff;
    void UnlockClothes();
    void RemoveAttachment();  // takes it off the pet
    void SetRemoveButtonActiveState(bool state);

    const engine::Ref<SkeletonSlotAttachment>& Attachment() const { return attachment; }
    engine::Sprite* GetThumbnail() const;
    float GetPanelElementScale() const { return panelElementScale; }
    bool IsOwned() const;
    bool IsUnlocked() const { return priceType == PriceType::Free || unlocked; }
    bool CanBeNew() const override { return IsUnlocked(); }
    std::string GetWasSeenStatKey() const override { return GetName() + "_was_seen"; }

    void Enabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<SkeletonSlotAttachment> attachment;
    engine::Ref<engine::Image> image;
    engine::Ref<engine::GameObject> listPriceTag, listAdTag;
    engine::Ref<engine::GameObject> removeButtonImg, backgroundGlowImg;  // while it is worn
    float panelElementScale = 1;                                         // of its picture in presents
    bool unlocked = false;
};

}  // namespace game
