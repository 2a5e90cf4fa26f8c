#include "game/economy/decoritempurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/decor/decordatacontainer.h"

namespace game {

const DecorDataContainerSO& DecorItemPurchasable::ItemData() const {
    return *decorItemData;
}
int DecorItemPurchasable::GetPrice() const {
    return decorItemData->marketPrice;
}
std::string DecorItemPurchasable::GetName() const {
    return decorItemData->name;
}
void DecorItemPurchasable::OnSuccessfulPurchase(bool) {
    UnlockItem();
}
void DecorItemPurchasable::PrepareItem() {}
void DecorItemPurchasable::TryItemPurchase() {}
void DecorItemPurchasable::UnlockItem() {
    unlocked = true;
}
void DecorItemPurchasable::DisableItem() {}
void DecorItemPurchasable::EnableItem() {}

void DecorItemPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("decorItemData", decorItemData);
}

void DecorItemPurchasable::Operations(engine::OperationList& o) {
    o("TryItemPurchase", &DecorItemPurchasable::TryItemPurchase);
}

}  // namespace game
