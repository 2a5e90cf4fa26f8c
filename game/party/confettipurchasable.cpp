/*
 * Turns a tap on a confetti tile into placing an owned piece or buying new ones. Both kinds of tap
 * can end in Purchase, which takes coins or offers a film, depending on the info object. Either
 * way a success goes through OnSuccessfulPurchase, which adds the pieces to ConfettiController,
 * asks for a save, redraws the tile and raises OnBought. The tile keeps no amount of its own and
 * asks the controller each time it is drawn.
 */
#include "game/party/confettipurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"
#include "game/party/confetticontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "game/wallet/playercontroller.h"
#include "services/ads/adservices.h"

namespace game {

const ConfettiPurchasableInfoSO& ConfettiPurchasable::Info() const {
    return *confettiPurchasableInfoSO;
}
int ConfettiPurchasable::GetPrice() const {
    return Info().GetPrice();
}
std::string ConfettiPurchasable::GetName() const {
    return Info().GetName();
}

// Draws the tile anew whenever it is shown, since the amount may have changed while it was hidden.
void ConfettiPurchasable::Enabled() {
    UpdateInterface();
}

void ConfettiPurchasable::UpdateInterface() {
    const int amount = ConfettiController::The().GetConfettiAmount(Info().confettiType);
    // At most one of the two price tags is on. With 2 in stock and alwaysShowPrice off, both are
    // hidden and the amount tag shows 2. With none in stock and a kind locked by ad, only the ad
    // tag shows.
    const bool showPrice = amount <= 0 || alwaysShowPrice;
    coinTag->SetActive(showPrice && !Info().isLockedByAd);
    adTag->SetActive(showPrice && Info().isLockedByAd);
    SetPrice(GetPrice());
    // A tile without an amount tag needs no amountText either, as this return comes before its
    // use.
    if (!amountTag) return;
    amountTag->SetActive(amount > 0);
    amountText->SetNumber(amount);
}

// --- buying ----------------------------------------------------------------------------------------------------------

void ConfettiPurchasable::PurchaseOrSpawn() {
    ConfettiController& confetti = ConfettiController::The();
    // A tap that buys does not place anything. With none in stock and the default of 3 to give,
    // the first tap buys three and the second places one, leaving two.
    if (confetti.GetConfettiAmount(Info().confettiType) > 0)
        confetti.SpawnConfettiFromInventory(Info().confettiType);
    else
        Purchase(false);
}

// Buys even when the player still has some, unlike the tap on the table.
void ConfettiPurchasable::PurchaseConfettiFromMarket() {
    Purchase(true);
}

void ConfettiPurchasable::Purchase(bool isMarketPurchase) {
    if (Info().isLockedByAd) return PurchaseWithAd(isMarketPurchase);
    Log::Message("Trying to purchase with coins...");
    // Without enough coins it ends here, before anything is reported or given.
    if (!PlayerController::The().PerformPurchase(GetPrice())) return;
    SendConfettiPurchasedEvent(isMarketPurchase);
    OnSuccessfulPurchase(false);
}

void ConfettiPurchasable::PurchaseWithAd(bool isMarketPurchase) {
    if (services::AdServices::IsShowing()) return;  // two fingers tapped at once: that film pays for the other one
    Log::Message("Trying to purchase with ad...");
    const bool bought = OfferFilm(services::AdLocation::KEYWORD_INCREASE_STATUS, *this, [this](bool completed, float) {
        // The pieces are given only here, when the film was completed; one that is broken off
        // gives nothing.
        if (completed) OnSuccessfulPurchase(true);
    });
    if (bought && GameManager::ShowRewarded()) SendConfettiPurchasedWithAdsEvent(isMarketPurchase);
}

void ConfettiPurchasable::OnSuccessfulPurchase(bool) {
    // The pieces go into the record before the save is asked for, so that they are part of it.
    ConfettiController::The().AddConfetti(Info().confettiType, amountToGiveAfterPurchase);
    DataHandler::SaveSoon();
    // AddConfetti redraws only the first tile of this type in the controller's own list. This tile
    // may be another one, such as that in the market, so it redraws itself.
    UpdateInterface();
    OnBought().Raise(Info().confettiType);
}

// --- what is reported ------------------------------------------------------------------------------------------------

void ConfettiPurchasable::CountPurchase() const {
    // Purchases with coins and with films share one counter. It is keyed by the name, so a renamed
    // kind starts counting anew.
    SavedStats::Increase(GetName() + "_purchases");
}

// For a kind named Stars, the table reports Stars_purchased and the market
// Stars_confetti_purchased, each under its own category. Reports are told apart by these strings.
void ConfettiPurchasable::SendConfettiPurchasedEvent(bool isBoughtFromMarket) const {
    CountPurchase();
    VantelEventsManager::SendCustomEvent(
        "Player Behavior", "Progress", isBoughtFromMarket ? "Market Purchases" : "Confetti Purchased",
        GetName() + (isBoughtFromMarket ? "_confetti_purchased" : "_purchased"), GetPrice());
}

// When the film starts.
void ConfettiPurchasable::SendConfettiPurchasedWithAdsEvent(bool isBoughtFromMarket) const {
    CountPurchase();
    // The market is asked first and wins over the scene; only a purchase from the table is split
    // into map and room.
    const char* place = isBoughtFromMarket                                 ? "_in_market"
                        : ScenesManagement::IsActiveScene(Scenes::MainMap) ? "_in_map"
                                                                           : "_in_room";
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Confetti", GetName() + "_confetti_purchased" + place,
                                         VantelEventsManager::kNoValue);
}

void ConfettiPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("confettiPurchasableInfoSO", confettiPurchasableInfoSO);
    f("amountToGiveAfterPurchase", amountToGiveAfterPurchase);
    f("coinTag", coinTag);
    f("adTag", adTag);
    f("amountTag", amountTag);
    f("amountText", amountText);
    f("alwaysShowPrice", alwaysShowPrice);
}

void ConfettiPurchasable::Operations(engine::OperationList& o) {
    o("PurchaseOrSpawn", &ConfettiPurchasable::PurchaseOrSpawn);
    o("PurchaseConfettiFromMarket", &ConfettiPurchasable::PurchaseConfettiFromMarket);
}

}  // namespace game
