#include "services/ads/adservices.h"

#include <optional>
#include <utility>

#include "engine/core/appstatic.h"

namespace services {

namespace {
struct Ads {
    AdServices::Network* network = nullptr;
    bool showing = false;
    AdServices::OnAdFinished finished;
    std::optional<bool> completed;  // the ad has ended, nobody has been told yet
};
engine::AppStatic<Ads> ads;
}  // namespace

void AdServices::SetNetwork(Network* network) {
    ads->network = network;
}
bool AdServices::IsShowing() {
    return ads->showing;
}

bool AdServices::CanShowAd(AdLocationKeyword location, bool) {
    return ads->network && !ads->showing && ads->network->CanShow(location);
}

bool AdServices::ShowAd(AdLocationKeyword location, OnAdFinished finished) {
    if (!CanShowAd(location)) return false;
    ads->showing = true;
    ads->finished = std::move(finished);
    if (ads->network->Show(location, [](bool completed) { ads->completed = completed; })) return true;
    ads->showing = false;
    ads->finished = {};
    return false;
}

void AdServices::Update() {
    if (!ads->completed) return;
    const bool completed = *std::exchange(ads->completed, std::nullopt);
    const OnAdFinished finished = std::exchange(ads->finished, {});
    ads->showing = false;
    if (finished) finished(completed);
}

}  // namespace services
