#include "platform/ads/houseads.h"

#include <utility>

#include "engine/core/appstatic.h"

namespace platform {

namespace {

struct StandIn {
    std::function<HouseAds::Answer(std::string_view operation, const HouseAds::Arguments& arguments)> library;
    std::vector<HouseAds::Listener> listeners;
};
engine::AppStatic<StandIn> standIn;

constexpr std::pair<std::string_view, const char*> kNoFill[] = {
    {"loadPanel", "panelNofill"},
    {"loadPlayable", "playableNoFill"},
    {"loadInterstitial", "staticNoFill"},
    {"loadRewardedVideo", "videoNoFill"},
    {"loadInterstitialVideo", "videoInterstitialNoFill"},
};

}  // namespace

HouseAds::Answer HouseAds::Call(std::string_view operation, const Arguments& arguments) {
    if (standIn->library) return standIn->library(operation, arguments);
    for (const auto& [load, answer] : kNoFill)
        if (load == operation) Tell(answer);
    return {};
}

// The listeners know by the callback's name whether it is for them.
void HouseAds::AddListener(std::string_view, Listener listener) {
    standIn->listeners.push_back(std::move(listener));
}

void HouseAds::SetStandIn(std::function<Answer(std::string_view operation, const Arguments& arguments)> library) {
    standIn->library = std::move(library);
}

void HouseAds::Tell(const std::string& callback, const std::string& text) {
    for (const Listener& listener : standIn->listeners) listener(callback, text);
}

}  // namespace platform
