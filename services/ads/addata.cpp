/*
 * Keeps the load state of one ad and works out how long to wait before the next try.
 * SetStartedLoading notes the time from which SetLoaded and SetEmpty measure.
 */
#include "services/ads/addata.h"

#include <algorithm>
#include <utility>

#include "engine/core/time.h"
#include "services/ads/adservice.h"

namespace services {

namespace {
constexpr int kFirstTimeout = 3;      // seconds
constexpr int kLongestDoubling = 24;  // a year
constexpr double kLoadTimeout = 10;   // seconds
}  // namespace

AdData::AdData(int networkId, std::string key, std::string keyNoComp, std::string type, const AdLocation& location)
    : ad_network_id(networkId),
      key(std::move(key)),
      key_no_comp(std::move(keyNoComp)),
      type(std::move(type)),
      adLocation(&location) {}

void AdData::SetAdService(AdService& service) {
    if (adService != &service) state = State::Empty;  // another network's ad is none of this one's
    adService = &service;
    // A type without a limit of its own keeps the one the ad had before.
    maxAttempts = service.MaxAttempts(type).value_or(maxAttempts);
}

void AdData::SetStartedLoading() {
    state = State::Loading;
    preloadTimeout = kLoadTimeout;
    loadStart = engine::Time::Device();
}

void AdData::SetLoaded() {
    state = State::Loaded;
    attempt = -1;
    MeasureLoad();
}

void AdData::SetEmpty() {
    state = State::Empty;
    // The count goes up first: after a success it moves from -1 to 0, which means no wait; a first
    // failure moves it from 0 to 1, which means 3 seconds.
    preloadTimeout = GetTimeoutLength(++attempt);
    MeasureLoad();
}

bool AdData::IsReady() const {
    return (state == State::Loaded || isAdCached) && adService && adService->state == AdService::State::Enabled;
}

int AdData::GetTimeoutLength(int attempt) {
    // The fourth failure in a row gives 3 << 3 = 24 seconds. The bound keeps the longest wait, 3
    // << 24 = 50331648, within an int.
    return attempt <= 0 ? 0 : kFirstTimeout << std::min(attempt - 1, kLongestDoubling);
}

void AdData::MeasureLoad() {
    loadTime = static_cast<int>((engine::Time::Device() - loadStart) * 1000);
}

}  // namespace services
