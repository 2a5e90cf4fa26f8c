/*
 * Checks for the testers whether two ad networks are set up and running. Both tests ask
 * IsNetworkReady about the live state of AdServices; the one for Iron Source also compares the
 * symbols needed by its mediation with the build and looks for its keys in the configuration. The
 * checks leave what they found in the lists of the base class, and RegisterAdsTests makes both
 * tests known under their names.
 */
#include "services/ads/adstests.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "services/ads/adservice.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/debug/integrationtest.h"

namespace services {

namespace {

using Result = IntegrationTest::Result;

// Goes by the ads, not by the list of networks: a network counts as ready only if at least one
// unique ad belongs to it and it is Enabled itself. Before any ads exist the result is Failed, but
// with ads switched off altogether it is just a Warning.
Result IsNetworkReady(int id) {
    if (AdServices::GetState() == AdServices::State::Disabled) return Result::Warning;
    const bool ready = std::ranges::any_of(AdServices::UniqueAds(), [id](const auto& ad) {
        return ad->adService->service_id == id && ad->adService->state == AdService::State::Enabled;
    });
    return ready ? Result::Succeeded : Result::Failed;
}

class PexoAdsTest : public IntegrationTest {
public:
    PexoAdsTest() { name = "Pexo Ads"; }

protected:
    Result CheckIfPackagesInitialised() override { return IsNetworkReady(AdService::SERVICE_PEXOADS); }
};

// The three checks are independent: symbols, keys, and the running network. Each can be run
// without the others, since none reads what another one has stored.
class IronSourceTest : public IntegrationTest {
public:
    IronSourceTest() {
        name = "Iron Source";
        scripting_define_symbols = {"GEN_IRONSOURCE_MEDIATION_ADMOB", "GEN_IRONSOURCE_MEDIATION_ZUNDRA_ADS",
                                    "GEN_IRONSOURCE_MEDIATION_VUNGLE", "GEN_IRONSOURCE_MEDIATION_SUPERAWESOME"};
    }

protected:
    Result CheckIfScriptingSymbolsWereAdded() override;
    Result CheckIfConfigsWereLoaded() override;
    Result CheckIfPackagesInitialised() override { return IsNetworkReady(AdService::SERVICE_IRONSOURCE); }

private:
    void ListKeys(const std::string& kind, const std::string& app, const std::string& interstitial,
                  const std::string& rewarded);
};

// The networks behind the mediation that need a symbol of their own.
constexpr std::array<std::pair<const char*, const char*>, 9> scripting_symbols{
    {{"ironsource_mediation_admob", "GEN_IRONSOURCE_MEDIATION_ADMOB"},
     {"ironsource_mediation_zundra_ads", "GEN_IRONSOURCE_MEDIATION_ZUNDRA_ADS"},
     {"ironsource_mediation_vungle", "GEN_IRONSOURCE_MEDIATION_VUNGLE"},
     {"ironsource_mediation_inmobi", "GEN_IRONSOURCE_MEDIATION_INMOBI"},
     {"ironsource_mediation_facebook", "GEN_IRONSOURCE_MEDIATION_FACEBOOK"},
     {"ironsource_mediation_superawesome", "GEN_IRONSOURCE_MEDIATION_SUPERAWESOME"},
     {"ironsource_mediation_applovin", "GEN_IRONSOURCE_MEDIATION_APPLOVIN"},
     {"ironsource_mediation_loopme", "GEN_IRONSOURCE_MEDIATION_LOOPME"},
     {"ironsource_mediation_chartboost", "GEN_IRONSOURCE_MEDIATION_CHARTBOOST"}}};

Result IronSourceTest::CheckIfScriptingSymbolsWereAdded() {
    // Emptied first, because a second run would otherwise add the same symbols again.
    needed_scripting_symbols.clear();
    // Only mediated networks that are switched on need their symbol: with just admob and vungle
    // enabled, two of the nine are asked for.
    for (const auto& [argument, symbol] : scripting_symbols)
        if (IsSettingEnabled(argument)) needed_scripting_symbols.push_back(symbol);
    return GetGlobalResult(GetScriptingSymbolsResults());
}

// Appends three lines and keeps what is already in the list, so a heading can be set before it.
void IronSourceTest::ListKeys(const std::string& kind, const std::string& app, const std::string& interstitial,
                              const std::string& rewarded) {
    network_ids.push_back(kind + "App key: " + app);
    network_ids.push_back(kind + "Interstitial Placement ID: " + interstitial);
    network_ids.push_back(kind + "Rewarded Placement ID: " + rewarded);
}

Result IronSourceTest::CheckIfConfigsWereLoaded() {
    // A configuration that has not arrived is treated like one without networks and ends in the
    // message below. The list is a copy, which the iterator and the reference to the keys rely on
    // until the end.
    const auto networks = AppConfig::Data() ? AppConfig::Data()->ad_networks : std::vector<AppConfigAdNetwork>();
    const auto network = std::ranges::find(networks, AdService::SERVICE_IRONSOURCE, &AppConfigAdNetwork::ad_network_id);
    if (network == networks.end()) {
        network_ids = {"Ad network data is missing from app config."};
        return Result::Failed;
    }
    const AppConfigAdNetworkSettings& keys = network->settings;
    // A set counts only when it is complete: key1 and key2 without key3 are as good as none.
    const bool kids = !keys.key1.empty() && !keys.key2.empty() && !keys.key3.empty();
    const bool others = !keys.key1_no_comp.empty() && !keys.key2_no_comp.empty() && !keys.key3_no_comp.empty();
    // When both sets are complete, only this one is listed; the result is the same, as one full
    // set is enough.
    if (kids) {
        ListKeys("", keys.key1, keys.key2, keys.key3);
    } else if (others) {
        ListKeys("", keys.key1_no_comp, keys.key2_no_comp, keys.key3_no_comp);
    } else {
        // The assignment replaces the old list, and both sets follow with their gaps, seven lines
        // in all, so a tester can see which key is absent.
        network_ids = {"Keys are missing from app config!"};
        ListKeys("Kids ", keys.key1, keys.key2, keys.key3);
        ListKeys("Non kids ", keys.key1_no_comp, keys.key2_no_comp, keys.key3_no_comp);
    }
    return kids || others ? Result::Succeeded : Result::Failed;
}

}  // namespace

void RegisterAdsTests() {
    // What is registered is a function that builds a new test object at each call, so no results
    // are carried over from one object to the next.
    IntegrationTest::Register("Pexoverse.IronSourceTest", [] { return std::make_unique<IronSourceTest>(); });
    IntegrationTest::Register("Pexoverse.PexoAdsTest", [] { return std::make_unique<PexoAdsTest>(); });
}

}  // namespace services
