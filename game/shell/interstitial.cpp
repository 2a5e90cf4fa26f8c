/*
 * Asks the ad service for a film and counts it in the statistics only if one was shown.
 */
#include "game/shell/interstitial.h"

#include "game/shell/gamemanager.h"
#include "game/shell/vanteleventsmanager.h"
#include "services/ads/adservices.h"

namespace game {

bool ShowInterstitial(services::AdLocationKeyword location, const std::string& where, std::function<void()> then) {
    // This way out does not run `then`, so a caller that gets false here must go on by itself.
    if (!GameManager::ShowInterstitials()) return false;
    const bool shown = services::AdServices::ShowAd(location, [then = std::move(then)](bool) {
        if (then) then();
    });
    if (shown)
        VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Interstitial", where,
                                             VantelEventsManager::kNoValue);
    return shown;
}

}  // namespace game
