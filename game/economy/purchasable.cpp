/*
 * Holds the price and its label together: change the price through SetPrice, since writing the
 * field alone leaves the old number showing.
 */
#include "game/economy/purchasable.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"

namespace game {

void Purchasable::SetPrice(int newPrice) {
    price = newPrice;
    if (priceTextField) priceTextField->SetNumber(price);
}

void Purchasable::Fields(engine::FieldList& f) {
    f("priceType", priceType);
    f("price", price);
    f("holidayEventDayRequired", holidayEventDayRequired);
    f("priceTextField", priceTextField);
}

}  // namespace game
