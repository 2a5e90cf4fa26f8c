#include "game/economy/clothespurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "game/dressup/dressupcontroller.h"
#include "game/dressup/skeletonslotattachment.h"

namespace game {

void ClothesPurchasable::OnSuccessfulPurchase(bool) {
    UnlockClothes();
}
void ClothesPurchasable::PrepareClothes() {}
void ClothesPurchasable::PreparePreview() {}
void ClothesPurchasable::UnlockClothes() {
    unlocked = true;
}
void ClothesPurchasable::RemoveAttachment() {
    DressupController::Instance()->RemoveAttachment(*attachment);
}
void ClothesPurchasable::SetRemoveButtonActiveState(bool) {}
engine::Sprite* ClothesPurchasable::GetThumbnail() const {
    return attachment->thumbnail.Get();
}

void ClothesPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("attachment", attachment);
}

void ClothesPurchasable::Operations(engine::OperationList& o) {
    o("PreparePreview", &ClothesPurchasable::PreparePreview);
    o("RemoveAttachment", &ClothesPurchasable::RemoveAttachment);
}

}  // namespace game
