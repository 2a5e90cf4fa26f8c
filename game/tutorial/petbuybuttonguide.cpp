/*
 * Attaches the hand to its button once, then asks the shop on every update whether to show it,
 * hide it or give it back to the pool.
 */
#include "game/tutorial/petbuybuttonguide.h"

#include "engine/core/gameobject.h"
#include "game/economy/shopcontroller.h"

namespace game {

void PetBuyButtonGuide::Enter() {
    guideHand->SetParent(UIButton.Get(), false);
}

void PetBuyButtonGuide::Update() {
    const ShopController& shop = ShopController::The();
    if (shop.HasPaidPet())
        GuideHandController::The().TerminateGuide(*guideHand);
    else
        guideHand->SetActive(shop.CanBuyPets());
}

}  // namespace game
