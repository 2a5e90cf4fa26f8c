#pragma once
// A house of the map. It is for sale once the player has enough pets. Rides are the same with a price tag.

#include "engine/core/wiredevent.h"
#include "game/wallet/purchasable.h"

namespace game {

class MapObjectPurchasableInfoSO;

class RoomPurchasable : public Purchasable {
public:
    bool IsLocked() const override;
    int GetPrice() const override;
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool sendEvent) override;
    void OnFailedPurchase() override {}

    const MapObjectPurchasableInfoSO& Info() const;
    void SetInfo(const engine::Ref<MapObjectPurchasableInfoSO>& info) { purchasableInfo = info; }

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<MapObjectPurchasableInfoSO> purchasableInfo;
    engine::WiredEvent onSuccessfulPurchase;
};

class MapObjectPurchasable : public RoomPurchasable {
public:
    void SetPrice(int ignored) override;  // always the one of its info
    void SetTagPrice();

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Label> priceTagText;  // may be missing
};

}  // namespace game
