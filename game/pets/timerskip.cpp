/*
 * Runs the given skip at once or hands it to the callback of a film, together with the time at
 * which the film was asked for.
 */
#include "game/pets/timerskip.h"

#include "game/shell/gamemanager.h"
#include "game/shell/timeaway.h"
#include "game/ui/noadspanel.h"
#include "services/ads/adservices.h"

namespace game {

void SkipTimeForAd(services::AdLocationKeyword location, std::function<void()> skip) {
    if (!GameManager::ShowRewarded()) {
        skip();
        return;
    }
    // Read before the film opens, so the credit counts from its start.
    const double since = TimeAway::Now();
    const bool isShown = services::AdServices::CanShowAd(location) &&
                         services::AdServices::ShowAd(location, [since, skip = std::move(skip)](bool completed) {
                             TimeAway::Credit(since);
                             if (completed) skip();
                         });
    // Reached also when CanShowAd refuses, since ShowAd is then not called.
    if (!isShown && NoAdsPanel::Instance()) NoAdsPanel::The().OpenPanel();
}

}  // namespace game
