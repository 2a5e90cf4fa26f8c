/*
 * Sells a seed for coins or for a watched film and gives it to Gathering to plant at once.
 * TryPurchase chooses between the lock, the film and the coins; both ways of paying meet in
 * OnSuccessfulPurchase, which counts, reports and plants. The lock is set from outside through
 * SetButtonAsLocked, so it is only as fresh as the last such call.
 */
#include "game/sanctuary/seedpurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"
#include "game/records/savedstats.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/roommodules.h"
#include "game/shell/log.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/secondtap.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
constexpr int kReportedPurchases = 5;  // every so many
}

void SeedPurchasable::Created() {
    coinImage->SetActive(!Info().IsLockedByAd);
    adImage->SetActive(Info().IsLockedByAd);
    priceTextField->object().SetActive(!Info().IsLockedByAd);
    priceTextField->SetNumber(GetPrice());
}

int SeedPurchasable::GetPrice() const {
    // A price type of Free overrides whatever price the seed's info holds.
    return priceType == PriceType::Free ? 0 : Info().GetPrice();
}

void SeedPurchasable::SetButtonAsLocked(bool hasRoom) {
    isLocked = !hasRoom;
    button->SetActive(hasRoom);
    lock->SetActive(isLocked);
}

void SeedPurchasable::TryPurchase() {
    if (IsSecondTap()) return;
    if (isLocked) {  // shows that all tubs are full
        CompanionHatching::The().CloseRecipePanel();
        RoomModules::The().Show(Gathering::The().object(), 0.3f);
        return;
    }
    if (Info().IsLockedByAd) {
        Log::Message("Trying to purchase with ad...");
        // Nothing is bought until the film reports back, and a film that was not completed neither
        // counts nor plants.
        OfferFilm(services::AdLocation::KEYWORD_INCREASE_STATUS, *this, [this](bool completed, float) {
            if (completed) OnSuccessfulPurchase(true);
        });
        return;
    }
    Log::Message("Trying to purchase with coins...");
    // A free seed comes this way too, with a price of 0. Planting depends on the payment having
    // gone through.
    if (PlayerController::The().PerformPurchase(GetPrice())) OnSuccessfulPurchase(false);
}

void SeedPurchasable::OnSuccessfulPurchase(bool withAd) {
    const std::string plant = GetName();
    // One saved count per plant covers both ways of paying; only the events tell them apart.
    const int count = SavedStats::Increase(plant + "_purchases");
    const auto send = [withAd](const std::string& event) {
        VantelEventsManager::SendCustomEvent("Player Behavior", "Sanctuary",
                                             withAd ? "Seeds Purchased With Ad" : "Seeds Purchased With Coins", event);
    };
    send(plant + "_purchased");
    // These come on top of the general event. Count 1 sends the first-time event, 5 and 10 send
    // "_purchased_5_times" and "_purchased_10_times", while 2 or 7 add nothing.
    if (count == 1)
        send(plant + "_purchased_first_time");
    else if (count % kReportedPurchases == 0)
        send(plant + "_purchased_" + std::to_string(count) + "_times");
    Gathering::The().Plant(*this);
}

void SeedPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("button", button);
    f("lock", lock);
    f("coinImage", coinImage);
    f("adImage", adImage);
    f("seedPurchasableInfoSO", seedPurchasableInfoSO);
}

void SeedPurchasable::Operations(engine::OperationList& o) {
    Purchasable::Operations(o);
    o("TryPurchase", &SeedPurchasable::TryPurchase);
}

}  // namespace game
