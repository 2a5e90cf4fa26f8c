/*
 * Turns the loaded configuration into networks, locations and ads. ReadAppConfig first moves the
 * allowed networks from the waiting list into use, then adds the locations with their ads, joins
 * ads and networks by ID and drops what found no partner; the result decides between Enabled and
 * Disabled. It can run again later: networks in use get new data, and new locations join the
 * earlier ones under a higher reading number. SetupTestAds builds on the same steps for the
 * simulated network.
 */
#include "services/ads/adservicesdata.h"

#include <algorithm>

#include "engine/core/log.h"
#include "services/ads/testadswrapper.h"
#include "services/base/appconfig.h"
#include "services/base/privacysettings.h"

namespace services {

namespace {

// Two passes, so that a rate for the country wins wherever it stands: with "all" listed before the
// player's own country, the second entry is still returned. Without either there is no rate.
std::optional<AppConfigAdImpressionRate> GetAdImpressionRate(const std::string& country, int serviceId) {
    std::vector<AppConfigAdImpressionRate> rates;
    for (const auto& network : AppConfig::Data()->settings.ad_rates_by_ad_network)
        if (network.ad_service_id == serviceId)
            rates.insert(rates.end(), network.rates_by_country.begin(), network.rates_by_country.end());
    for (const auto& rate : rates)
        if (!rate.country.empty() && NamesCountry(rate.country, country)) return rate;
    for (const auto& rate : rates)
        if (engine::EqualIgnoringCase(rate.country, "all")) return rate;
    return std::nullopt;
}

auto Find(std::vector<std::unique_ptr<AdService>>& services, int id) {
    return std::ranges::find(services, id, [](const auto& service) { return service->service_id; });
}

// Without allow_no_comp, an enabled network is used only while AgeOverKidsProtectionLimit() is
// false.
bool MayBeUsed(const AppConfigAdNetworkSettings& settings) {
    return settings.enabled && (settings.allow_no_comp || !PrivacySettings::AgeOverKidsProtectionLimit());
}

void Prepare(AdService& service, const AppConfigAdNetwork& network) {
    service.SetData(network);
    service.adImpressionRate = GetAdImpressionRate(AppConfig::Data()->info.country, network.ad_network_id);
}

void AddNetwork(const AppConfigAdNetwork& network) {
    if (!MayBeUsed(network.settings)) return;
    // A network already in use gets the new settings but no second Init.
    if (auto used = Find(ads->adServices, network.ad_network_id); used != ads->adServices.end())
        return Prepare(**used, network);
    const auto found = Find(ads->unintializedAdServices, network.ad_network_id);
    if (found == ads->unintializedAdServices.end()) return;
    try {
        // If this or Init throws, the network has not been moved yet and stays in the waiting
        // list, where the next reading finds it again.
        Prepare(**found, network);
        (*found)->Init();
        ads->adServices.push_back(std::move(*found));
        ads->unintializedAdServices.erase(found);
    } catch (const std::exception& error) {
        engine::LogError("Failed to add ad service ID: " + network.title + " with error: " + error.what());
    }
}

// The same network, key and type give the same AdData, so an ad named at two places is loaded once
// and shared. Its adLocation is the place that named it last, until Show sets the one in use.
std::shared_ptr<AdData> UniqueAd(const AppConfigAd& configured, const AdLocation& location) {
    for (const std::shared_ptr<AdData>& ad : ads->uniqueAds)
        if (ad->ad_network_id == configured.ad_network_id && ad->key == configured.key && ad->type == configured.type) {
            ad->adLocation = &location;
            return ad;
        }
    return ads->uniqueAds.emplace_back(std::make_shared<AdData>(configured.ad_network_id, configured.key,
                                                                configured.key_no_comp, configured.type, location));
}

void Attach(const std::shared_ptr<AdData>& ad, AdService& service) {
    ad->SetAdService(service);
    // Ads outlive a reading, so without this test a second one would list them twice.
    if (!std::ranges::count(service.ads, ad)) service.ads.push_back(ad);
}

}  // namespace

void AdServicesData::ReadAppConfig() {
    engine::LogInfo(engine::Format("Initializing AdServices with age over {}, age {}, data {}",
                                   PrivacySettings::AgeOverKidsProtectionLimit(), PrivacySettings::UserAge(),
                                   PrivacySettings::ConsentToCollectData()));
    initialized = true;
    reportedKeywords.clear();
    const AppConfigData& config = *AppConfig::Data();
    if (!config.settings.ads_enabled) return AdServices::SetState(AdServices::State::Disabled);

    // PreferNetwork uses these lists up entry by entry; each reading fills them again for the
    // types it names.
    for (const AppConfigAdPriorities& priorities : config.settings.ad_priorities)
        adPriorities[priorities.type] = priorities.ad_networks;
    for (const AppConfigAdNetwork& network : config.ad_networks) AddNetwork(network);
    AddLocations();
    for (const std::shared_ptr<AdData>& ad : uniqueAds)
        if (const auto service = Find(adServices, ad->ad_network_id); service != adServices.end())
            Attach(ad, **service);
    // Preload and Show use adService without a check, so ads without a network must go, and with
    // them the locations that hold them.
    std::erase_if(uniqueAds, [](const auto& ad) { return !ad->adService; });
    std::erase_if(adLocations, [](const auto& location) { return !location->ad->adService; });

    forcedAdsTimeout = config.settings.first_ad_delay;
    nextAdDelay = config.settings.next_ad_delay;
    const bool any = !adServices.empty() && !uniqueAds.empty();
    AdServices::SetState(any ? AdServices::State::Enabled : AdServices::State::Disabled);
}

void AdServicesData::AddLocations() {
    // Raised before the loop, so all locations of one reading share a number and SelectLocations
    // can prefer them to older ones of equal priority.
    ++readings;
    for (const AppConfigLocation& configured : AppConfig::Data()->ads)
        for (const AppConfigAd& ad : configured.ad) {
            if (!ad.enabled) continue;
            // Each enabled ad gets a location of its own: three ads with one disabled give two.
            // They are allocated singly because ads keep their address, which must hold when the
            // vector grows.
            AdLocation& location = *adLocations.emplace_back(std::make_unique<AdLocation>());
            location.keyword = configured.keyword;
            location.location_id = configured.location_id;
            location.campaign_id = ad.campaign_id;
            location.ad_id = ad.ad_id;
            location.fill_rate = ad.fill_rate;
            location.priority = ad.priority;
            location.reading = readings;
            location.ad = UniqueAd(ad, location);
        }
}

// The ads that have been loaded so far are still shown once.
void AdServices::SetupTestAds() {
    // AddLocations uses the configuration without a check.
    if (!AppConfig::Data()) return engine::LogError("There are no test ads before the configuration has arrived");
    if (Find(ads->adServices, AdService::SERVICE_TEST_ADS) == ads->adServices.end()) {
        auto network = std::make_unique<TestAdsWrapper>();
        network->Init();
        ads->adServices.push_back(std::move(network));
    }
    // The earlier ads live on in their locations but are no longer preloaded.
    ads->uniqueAds.clear();
    ads->AddLocations();
    std::set<std::string> types;
    std::erase_if(ads->uniqueAds, [&](const auto& ad) { return !types.insert(ad->type).second; });
    for (const std::shared_ptr<AdData>& ad : ads->uniqueAds)
        for (const std::unique_ptr<AdService>& service : ads->adServices) Attach(ad, *service);
}

}  // namespace services
