#pragma once
// The app's configuration document, as the service sends it. A missing member keeps the value given here.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace services {

// Whether the country is one of the codes, which are separated by ";", in any letter case.
bool NamesCountry(std::string_view codes, std::string_view country);

struct AppConfigInfo {
    std::string bundle_id, title, updated, updated_readable, production_app_id, app_id, app_version, platform;
    std::string country;  // that the service saw, "XX" with the built-in document
    void Fields(engine::FieldList& f);
};

struct AppConfigAd {
    int campaign_id = 0, ad_id = 0, ad_network_id = 0, fill_rate = 0, priority = 0;
    bool enabled = false;
    std::string key, key_no_comp, type;
    void Fields(engine::FieldList& f);
};

struct AppConfigLocation {
    std::string keyword;
    int location_id = 0;
    std::vector<AppConfigAd> ad;
    void Fields(engine::FieldList& f);
};

struct AppConfigAdPriorities {
    std::string type, campaign_title;
    int campaign_id = 0, campaign_priority = 0;
    std::vector<int> ad_networks;  // the first comes first
    void Fields(engine::FieldList& f);
};

struct AppConfigAdNetworkSettings {
    bool enabled = false, allow_no_comp = false;
    std::string key1, key2, key3, key1_no_comp, key2_no_comp, key3_no_comp;
    int test_mode = 0;
    // Below 0: no limit.
    int max_interstitial_attempts = -1, max_interstitial_video_attempts = -1, max_rewarded_video_attempts = -1;
    int max_panel_attempts = -1, max_banner_attempts = -1, max_in_game_attempts = -1;
    void Fields(engine::FieldList& f);
};

struct AppConfigAdNetwork {
    int ad_network_id = 0;
    std::string keyword, title;
    AppConfigAdNetworkSettings settings;
    void Fields(engine::FieldList& f);
};

struct AppConfigABTestVariant {
    int variant_id = 0;
    std::string parameters;
    void Fields(engine::FieldList& f);
};

struct AppConfigABTest {
    int test_id = 0;
    double percentage = 0;          // of 1
    std::string enabled_countries;  // codes separated by ";", or "ALL"
    std::vector<AppConfigABTestVariant> variants;
    void Fields(engine::FieldList& f);
};

struct AppConfigABTests {
    std::string enabled_countries;
    std::vector<AppConfigABTest> tests;
    void Fields(engine::FieldList& f);
};

// What one impression of each kind of ad is worth in some countries.
struct AppConfigAdImpressionRate {
    std::string country;  // codes separated by ";", or "all"
    double interstitial = 0, interstitial_video = 0, static_ = 0, video = 0;
    double banner = 0, more_apps = 0, panel = 0, playable = 0;
    void Fields(engine::FieldList& f);
};

struct AppConfigSettingsAdImpressionRateByNetwork {
    int ad_service_id = -1;
    std::vector<AppConfigAdImpressionRate> rates_by_country;
    void Fields(engine::FieldList& f);
};

struct AppConfigSettings {
    // Ads
    std::vector<AppConfigAdPriorities> ad_priorities;
    std::vector<AppConfigSettingsAdImpressionRateByNetwork> ad_rates_by_ad_network;
    bool ads_enabled = false, rewarded_ads_enabled = false, interstitial_ads_enabled = false;
    int first_ad_delay = 0, next_ad_delay = 0;  // seconds
    bool ad_requests_tracker_enabled = false;
    float ad_reward_time = 10;  // seconds

    // House ads
    bool pexo_ads_debug_enabled = false;
    int pexo_ads_cache_idle_timeout = 0, pexo_ads_cache_failed_timeout = 0, pexo_ads_cache_handle_timeout = 0;
    int pexo_ads_connection_timeout = 0;
    std::string pexo_ads_get_vast_url, pexo_ads_install_tracking_url;
    int pexo_ads_cache_static_limit = 0, pexo_ads_cache_video_limit = 0, pexo_ads_cache_panel_limit = 0;
    bool pexo_ads_auto_cache_static_enabled = false, pexo_ads_auto_cache_video_enabled = false;
    bool pexo_ads_auto_cache_panel_enabled = false, pexo_ads_closable_video_enabled = false;
    int pexo_ads_video_interstitial_duration = 0;
    bool pexo_ads_capping_campaign_capping_enabled = false, pexo_ads_capping_creative_capping_enabled = false;
    bool pexo_ads_capping_game_capping_enabled = false, pexo_ads_campaigns_in_a_row_capping_enabled = false;
    bool pexo_ads_capping_creative_in_a_row_capping_enabled = false;
    bool pexo_ads_capping_game_in_a_row_capping_enabled = false;
    bool pexo_ads_capping_max_campaigns_per_session_capping_enabled = false;
    bool pexo_ads_capping_max_creatives_per_session_capping_enabled = false;
    bool pexo_ads_capping_max_game_per_session_capping_enabled = false;
    bool pexo_ads_capping_campaigns_capped_by_ad_type = false, pexo_ads_capping_creatives_capped_by_ad_type = false;
    bool pexo_ads_capping_games_by_ad_type = false;
    int pexo_ads_capping_limit_campaigns_in_a_row = 0, pexo_ads_capping_limit_creatives_in_a_row = 0;
    int pexo_ads_capping_limit_games_in_row = 0, pexo_ads_capping_by_campaign_limit = 0;
    int pexo_ads_capping_by_creative_limit = 0, pexo_ads_capping_by_game_limit = 0;
    bool pexo_ads_singular_enabled = false, pexo_ads_queue_enabled = false;
    int pexo_ads_queue_limit = 0;
    bool pexo_ads_installed_apps_tracking_enabled = true;

    AppConfigABTests ab_tests;

    // Privacy and the browser
    std::string privacy_policy_link, terms_of_use_link;
    bool override_privacy_comp = false, override_data_settings = false, override_age_settings = false;
    bool allow_webview_navigation = false;

    float unscaled_delta_time_cap = 5;  // seconds

    // Analytics
    std::string singular_api_key, singular_api_secret, ga_disabled_countries;
    bool ga_disabled = false;

    void Fields(engine::FieldList& f);
};

struct AppConfigData {
    AppConfigInfo info;
    std::vector<AppConfigLocation> ads;
    AppConfigSettings settings;
    std::vector<AppConfigAdNetwork> ad_networks;
    void Fields(engine::FieldList& f);
};

}  // namespace services
