/*
 * Puts a film between an offer and its reward and passes the outcome to the owner. The order of
 * the checks matters: hidden ads grant the offer at once, then a film already showing or a stray
 * tap swallows the request, and only then is a film asked for. If there is none, the panel that
 * says so opens.
 */
#include "game/ui/rewardedoffer.h"

#include "engine/core/time.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/ui/noadspanel.h"
#include "game/ui/straytaps.h"
#include "services/ads/adservices.h"

namespace game {

using services::AdServices;

bool OfferFilm(services::AdLocationKeyword location, engine::Object& owner,
               std::function<void(bool completed, float seconds)> answer) {
    if (!GameManager::ShowRewarded()) {
        answer(true, 0);
        return true;
    }
    // True here although no answer will follow: false is kept for the lack of a film.
    if (AdServices::IsShowing()) return true;  // two fingers tapped at once
    if (StrayTaps::IsThisOne()) return true;   // nobody asked for it
    // No frame runs under a film; but the testers' card leaves the game running.
    const auto stoodStill = [] { return engine::Time::Device() - engine::Time::UnscaledNow(); };
    // The gap between the two clocks grows while the game stands still: 100 s before and 130 s
    // after make 30 s.
    const auto finished = [since = stoodStill(), stoodStill, who = engine::Ref(&owner), answer](bool completed) {
        Log::Message(completed ? "Ad watched till the end" : "Ad was interrupted");
        if (who) answer(completed, static_cast<float>(stoodStill() - since));
        // After the answer, so that what the owner grants in it comes before the save.
        if (completed) DataHandler::SaveSoon();
    };
    if (AdServices::ShowAd(location, finished)) return true;
    Log::Message("No ads available");
    if (NoAdsPanel* panel = NoAdsPanel::Instance()) panel->OpenPanel();
    return false;
}

}  // namespace game
