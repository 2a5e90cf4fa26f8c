#include "game/ui/rewardedoffer.h"

#include "engine/core/time.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/ui/noadspanel.h"
#include "services/ads/adservices.h"

namespace game {

using services::AdServices;

void OfferFilm(services::AdLocationKeyword location, engine::Object& owner,
               std::function<void(bool completed, float seconds)> answer) {
    if (!GameManager::ShowRewarded()) {
        answer(true, 0);
        return;
    }
    const auto finished = [since = engine::Time::Device(), who = engine::Ref(&owner), answer](bool completed) {
        Log::Message(completed ? "Ad watched till the end" : "Ad was interrupted");
        if (who) answer(completed, static_cast<float>(engine::Time::Device() - since));
    };
    if (AdServices::CanShowAd(location) && AdServices::ShowAd(location, finished)) return;
    Log::Message("No ads available");
    if (NoAdsPanel* panel = NoAdsPanel::Instance()) panel->OpenPanel();
}

}  // namespace game
