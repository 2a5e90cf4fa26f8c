/*
 * Answers an ad library's operations, chosen by name, from values in memory. A library given to
 * SetStandIn takes over every call; without one, loads are refused through the listeners before
 * Call returns, and filters and campaign are kept for later queries. An operation that matches
 * nothing gets an empty answer.
 */
#include "platform/ads/houseads.h"

#include <utility>

#include "engine/core/appstatic.h"

namespace platform {

namespace {

struct StandIn {
    std::function<HouseAds::Answer(std::string_view operation, const HouseAds::Arguments& arguments)> library;
    std::vector<HouseAds::Listener> listeners;
    HouseAds::Answer filters, campaign;
};
engine::AppStatic<StandIn> standIn;

constexpr std::pair<std::string_view, const char*> kNoFill[] = {
    {"loadPanel", "panelNofill"},
    {"loadPlayable", "playableNoFill"},
    {"loadInterstitial", "staticNoFill"},
    {"loadRewardedVideo", "videoNoFill"},
    {"loadInterstitialVideo", "videoInterstitialNoFill"},
};

const std::string& TextOf(const HouseAds::Arguments& arguments) {
    // The first argument must exist and be a string; otherwise at or get throws.
    return std::get<std::string>(arguments.at(0));
}

}  // namespace

HouseAds::Answer HouseAds::Call(std::string_view operation, const Arguments& arguments) {
    if (standIn->library) return standIn->library(operation, arguments);
    for (const auto& [load, answer] : kNoFill)
        if (load == operation) Tell(answer);
    // Adding removes the same text first, so a filter is held once and moves to the end: a, b, a
    // leaves b, a.
    if (operation == "removeFilter" || operation == "addFilter") std::erase(standIn->filters, TextOf(arguments));
    if (operation == "addFilter") standIn->filters.push_back(TextOf(arguments));
    if (operation == "setTargetAdCampaign") standIn->campaign = {TextOf(arguments)};
    if (operation == "getFilters") return standIn->filters;
    if (operation == "getTargetAdCampaign") return standIn->campaign;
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
    // Every listener hears every callback. None may add another meanwhile, since the vector could
    // move its elements during the loop.
    for (const Listener& listener : standIn->listeners) listener(callback, text);
}

}  // namespace platform
