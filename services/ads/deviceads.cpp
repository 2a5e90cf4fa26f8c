/*
 * Offers the platform's ad library to the ad services as a network, and holds back ads that the
 * player did not ask for until a quiet time is over. A show of either sort starts that time anew.
 */
#include "services/ads/deviceads.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "platform/ads/ads.h"

namespace services {

namespace {

constexpr double kQuietAfterAd = 90;  // seconds

engine::AppStatic<DeviceAds> deviceAds;

bool IsUnasked(AdLocationKeyword location) {
    constexpr AdLocationKeyword kUnasked[] = {AdLocation::KEYWORD_START, AdLocation::KEYWORD_BETWEEN_SCENES,
                                              AdLocation::KEYWORD_BRANCH_START_END};
    return std::any_of(std::begin(kUnasked), std::end(kUnasked),
                       [&](AdLocationKeyword other) { return other.keyword == location.keyword; });
}

}  // namespace

void DeviceAds::Connect() {
    AdServices::SetNetwork(&*deviceAds);
}

// An ad begun at 100 s sets quietUntil to 190. At 150 s one between scenes is refused, while a
// place outside kUnasked needs only a ready library.
bool DeviceAds::CanShow(AdLocationKeyword location) const {
    return platform::Ads::IsReady() && (!IsUnasked(location) || engine::Time::UnscaledNow() >= quietUntil);
}

bool DeviceAds::Show(AdLocationKeyword, AdServices::OnAdFinished finished) {
    quietUntil = engine::Time::UnscaledNow() + kQuietAfterAd;
    platform::Ads::Show(std::move(finished));
    return true;
}

}  // namespace services
