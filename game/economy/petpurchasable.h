#pragma once
// A pet for sale in one of the rooms. Its object in the room stays hidden until it is bought.

#include "engine/core/wiredevent.h"
#include "game/shell/purchasableinfo.h"
#include "game/wallet/purchasable.h"

namespace game {

class PetPurchasable : public Purchasable {
public:
    const PetPurchasableInfoSO& Info() const;

    void SetInfo(const engine::Ref<PetPurchasableInfoSO>& info) { purchasableInfo = info; }
    int GetPrice() const override { return price; }
    std::string GetName() const override;
    void OnSuccessfulPurchase(bool sendEvent) override;
    void OnFailedPurchase() override {}
    void SetCorrespondingPetActive(bool active);

    void Loaded() override;  // others ask for the price of pets that were never shown
    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<PetPurchasableInfoSO> purchasableInfo;
    engine::Ref<engine::GameObject> correspondingPet, petsShopPanel;
    engine::WiredEvent onSuccessfulPurchase;
};

}  // namespace game
