#include "services/base/appconfigdata.h"

#include <algorithm>

#include "engine/core/format.h"

namespace services {

bool NamesCountry(std::string_view codes, std::string_view country) {
    return std::ranges::any_of(engine::Split(codes, ";"),
                               [&](std::string_view code) { return engine::EqualIgnoringCase(code, country); });
}

void AppConfigInfo::Fields(engine::FieldList& f) {
    f("bundle_id", bundle_id);
    f("title", title);
    f("updated", updated);
    f("updated_readable", updated_readable);
    f("production_app_id", production_app_id);
    f("app_id", app_id);
    f("app_version", app_version);
    f("platform", platform);
    f("country", country);
}

void AppConfigAd::Fields(engine::FieldList& f) {
    f("campaign_id", campaign_id);
    f("ad_id", ad_id);
    f("ad_network_id", ad_network_id);
    f("fill_rate", fill_rate);
    f("priority", priority);
    f("enabled", enabled);
    f("key", key);
    f("key_no_comp", key_no_comp);
    f("type", type);
}

void AppConfigLocation::Fields(engine::FieldList& f) {
    f("keyword", keyword);
    f("location_id", location_id);
    f("ad", ad);
}

void AppConfigAdPriorities::Fields(engine::FieldList& f) {
    f("type", type);
    f("campaign_title", campaign_title);
    f("campaign_id", campaign_id);
    f("campaign_priority", campaign_priority);
    f("ad_networks", ad_networks);
}

void AppConfigAdNetworkSettings::Fields(engine::FieldList& f) {
    f("enabled", enabled);
    f("allow_no_comp", allow_no_comp);
    f("key1", key1);
    f("key2", key2);
    f("key3", key3);
    f("key1_no_comp", key1_no_comp);
    f("key2_no_comp", key2_no_comp);
    f("key3_no_comp", key3_no_comp);
    f("test_mode", test_mode);
    f("max_interstitial_attempts", max_interstitial_attempts);
    f("max_interstitial_video_attempts", max_interstitial_video_attempts);
    f("max_rewarded_video_attempts", max_rewarded_video_attempts);
    f("max_panel_attempts", max_panel_attempts);
    f("max_banner_attempts", max_banner_attempts);
    f("max_in_game_attempts", max_in_game_attempts);
}

void AppConfigAdNetwork::Fields(engine::FieldList& f) {
    f("ad_network_id", ad_network_id);
    f("keyword", keyword);
    f("title", title);
    f("settings", settings);
}

void AppConfigABTestVariant::Fields(engine::FieldList& f) {
    f("variant_id", variant_id);
    f("parameters", parameters);
}

void AppConfigABTest::Fields(engine::FieldList& f) {
    f("test_id", test_id);
    f("percentage", percentage);
    f("enabled_countries", enabled_countries);
    f("variants", variants);
}

void AppConfigABTests::Fields(engine::FieldList& f) {
    f("enabled_countries", enabled_countries);
    f("tests", tests);
}

void AppConfigAdImpressionRate::Fields(engine::FieldList& f) {
    f("country", country);
    f("interstitial", interstitial);
    f("interstitial_video", interstitial_video);
    f("static", static_);
    f("video", video);
    f("banner", banner);
    f("more_apps", more_apps);
    f("panel", panel);
    f("playable", playable);
}

void AppConfigSettingsAdImpressionRateByNetwork::Fields(engine::FieldList& f) {
    f("ad_service_id", ad_service_id);
    f("rates_by_country", rates_by_country);
}

void AppConfigSettings::Fields(engine::FieldList& f) {
    f("ad_priorities", ad_priorities);
    f("ad_rates_by_ad_network", ad_rates_by_ad_network);
    f("ads_enabled", ads_enabled);
    f("rewarded_ads_enabled", rewarded_ads_enabled);
    f("interstitial_ads_enabled", interstitial_ads_enabled);
    f("first_ad_delay", first_ad_delay);
    f("next_ad_delay", next_ad_delay);
    f("ad_requests_tracker_enabled", ad_requests_tracker_enabled);
    f("ad_reward_time", ad_reward_time);
    f("pexo_ads_debug_enabled", pexo_ads_debug_enabled);
    f("pexo_ads_cache_idle_timeout", pexo_ads_cache_idle_timeout);
    f("pexo_ads_cache_failed_timeout", pexo_ads_cache_failed_timeout);
    f("pexo_ads_cache_handle_timeout", pexo_ads_cache_handle_timeout);
    f("pexo_ads_connection_timeout", pexo_ads_connection_timeout);
    f("pexo_ads_get_vast_url", pexo_ads_get_vast_url);
    f("pexo_ads_install_tracking_url", pexo_ads_install_tracking_url);
    f("pexo_ads_cache_static_limit", pexo_ads_cache_static_limit);
    f("pexo_ads_cache_video_limit", pexo_ads_cache_video_limit);
    f("pexo_ads_cache_panel_limit", pexo_ads_cache_panel_limit);
    f("pexo_ads_auto_cache_static_enabled", pexo_ads_auto_cache_static_enabled);
    f("pexo_ads_auto_cache_video_enabled", pexo_ads_auto_cache_video_enabled);
    f("pexo_ads_auto_cache_panel_enabled", pexo_ads_auto_cache_panel_enabled);
    f("pexo_ads_closable_video_enabled", pexo_ads_closable_video_enabled);
    f("pexo_ads_video_interstitial_duration", pexo_ads_video_interstitial_duration);
    f("pexo_ads_capping_campaign_capping_enabled", pexo_ads_capping_campaign_capping_enabled);
    f("pexo_ads_capping_creative_capping_enabled", pexo_ads_capping_creative_capping_enabled);
    f("pexo_ads_capping_game_capping_enabled", pexo_ads_capping_game_capping_enabled);
    f("pexo_ads_campaigns_in_a_row_capping_enabled", pexo_ads_campaigns_in_a_row_capping_enabled);
    f("pexo_ads_capping_creative_in_a_row_capping_enabled", pexo_ads_capping_creative_in_a_row_capping_enabled);
    f("pexo_ads_capping_game_in_a_row_capping_enabled", pexo_ads_capping_game_in_a_row_capping_enabled);
    f("pexo_ads_capping_max_campaigns_per_session_capping_enabled",
      pexo_ads_capping_max_campaigns_per_session_capping_enabled);
    f("pexo_ads_capping_max_creatives_per_session_capping_enabled",
      pexo_ads_capping_max_creatives_per_session_capping_enabled);
    f("pexo_ads_capping_max_game_per_session_capping_enabled", pexo_ads_capping_max_game_per_session_capping_enabled);
    f("pexo_ads_capping_campaigns_capped_by_ad_type", pexo_ads_capping_campaigns_capped_by_ad_type);
    f("pexo_ads_capping_creatives_capped_by_ad_type", pexo_ads_capping_creatives_capped_by_ad_type);
    f("pexo_ads_capping_games_by_ad_type", pexo_ads_capping_games_by_ad_type);
    f("pexo_ads_capping_limit_campaigns_in_a_row", pexo_ads_capping_limit_campaigns_in_a_row);
    f("pexo_ads_capping_limit_creatives_in_a_row", pexo_ads_capping_limit_creatives_in_a_row);
    f("pexo_ads_capping_limit_games_in_row", pexo_ads_capping_limit_games_in_row);
    f("pexo_ads_capping_by_campaign_limit", pexo_ads_capping_by_campaign_limit);
    f("pexo_ads_capping_by_creative_limit", pexo_ads_capping_by_creative_limit);
    f("pexo_ads_capping_by_game_limit", pexo_ads_capping_by_game_limit);
    f("pexo_ads_singular_enabled", pexo_ads_singular_enabled);
    f("pexo_ads_queue_enabled", pexo_ads_queue_enabled);
    f("pexo_ads_queue_limit", pexo_ads_queue_limit);
    f("pexo_ads_installed_apps_tracking_enabled", pexo_ads_installed_apps_tracking_enabled);
    f("ab_tests", ab_tests);
    f("privacy_policy_link", privacy_policy_link);
    f("terms_of_use_link", terms_of_use_link);
    f("override_privacy_comp", override_privacy_comp);
    f("override_data_settings", override_data_settings);
    f("override_age_settings", override_age_settings);
    f("allow_webview_navigation", allow_webview_navigation);
    f("unscaled_delta_time_cap", unscaled_delta_time_cap);
    f("singular_api_key", singular_api_key);
    f("singular_api_secret", singular_api_secret);
    f("ga_disabled_countries", ga_disabled_countries);
    f("ga_disabled", ga_disabled);
}

void AppConfigData::Fields(engine::FieldList& f) {
    f("info", info);
    f("ads", ads);
    f("settings", settings);
    f("ad_networks", ad_networks);
}

}  // namespace services
