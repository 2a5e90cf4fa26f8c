/*
 * Starts Firebase once the app's configuration is loaded, and turns events and shown ads into
 * Firebase events. The component's routine waits for the configuration, asks CanSendEvent whether
 * to collect, and then sets the sink that releases what FirebaseAnalytics has kept. The ad
 * listener sends most events by way of that queue, but ad_impression and first_session_30min
 * straight to the platform library.
 */
#include "services/analytics/firebasewrapper.h"

#include <algorithm>
#include <cctype>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "platform/analytics/firebase.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/analytics/milestones.h"
#include "services/base/appconfig.h"

namespace services {

namespace {

constexpr float TASK_DELAY_TIME = 1;  // seconds
constexpr const char* DEFAULT_CURRENCY = "USD";
constexpr const char* CUSTOM_EVENT_NAME = "custom_event";
// Each piece of the literal but the last ends with a space, so that codes do not run together
// where the pieces join.
constexpr std::string_view kCurrencies =
    "AED ANG ARS AUD AZN BAM BBD BDT BGN BHD BND BOB BRL BWP CAD CHF CLP CNY COP CZK DKK DOP DZD EGP EUR FJD GBP GHS "
    "GTQ HKD HNL HRK HUF IDR ILS INR ISK JMD JOD JPY KES KRW KWD KYD KZT LBP LKR LTL MAD MDL MKD MMK MRO MUR MVR MXN "
    "MYR NAD NGN NIO NOK NPR NZD OMR PEN PGK PHP PKR PLN PYG QAR RON RSD RUB SAR SCR SEK SGD SLL SRD THB TND TRY TTD "
    "TWD TZS UAH UGX USD UYU UZS VEF VND XAF XOF YER ZAR ZMW";

engine::AppStatic<bool> firebaseInitialized;

void LogMilestone(const std::string& name) {
    FirebaseAnalytics::LogEvent(name);
}

}  // namespace

bool FirebaseWrapper::IsInitialized() {
    return *firebaseInitialized;
}

void FirebaseWrapper::TrackGenericEvent(const std::string& name) {
    if (IsInitialized()) FirebaseAnalytics::LogEvent(name);
}
// Needs no check of the start: until the sink is set, the event waits in FirebaseAnalytics.
void FirebaseWrapper::TrackEvent(const std::string& category, const std::string& action, const std::string& label,
                                 double value) {
    FirebaseAnalytics::LogEvent(CUSTOM_EVENT_NAME,
                                {{"category", category}, {"action", action}, {"label", label}, {"value", value}});
}

void FirebaseWrapper::Started() {
    engine::LogInfo("Initializing Firebase Analytics");
    if (!IsInitialized()) Start(Initialize());
}

// Looks at the configuration once a second; IsInitialized stays false until it is loaded.
engine::Routine FirebaseWrapper::Initialize() {
    while (AppConfig::GetState() != AppConfig::State::Loaded) co_await engine::RealSeconds(TASK_DELAY_TIME);
    // Decided once and captured by the sink, so a later change of the configuration does not alter
    // it.
    const bool analyticsEnabled = GoogleAnalytics::CanSendEvent();
    platform::Firebase::SetAnalyticsCollectionEnabled(analyticsEnabled);
    engine::LogInfo("Firebase Analytics initialized");
    *firebaseInitialized = true;
    // Comes last because SetSink delivers the waiting events at once. It is set even when
    // analytics is off: the sink then swallows the events, which would otherwise stay in the
    // queue.
    FirebaseAnalytics::SetSink(
        [analyticsEnabled](const std::string& name, const FirebaseAnalytics::Parameters& values) {
            if (analyticsEnabled) platform::Firebase::LogEvent(name, values);
        });
}

bool GoogleAnalytics::CanSendEvent() {
    const AppConfigData* config = AppConfig::Data();
    if (!config || config->settings.ga_disabled || config->settings.ga_disabled_countries.empty()) return false;
    // The list names the countries where sending is off, so a match means no.
    return !NamesCountry(config->settings.ga_disabled_countries, config->info.country);
}

void FirebaseAdTrackingListener::Init() {
    // Static, so that the registered object outlives this call.
    static FirebaseAdTrackingListener listener;
    AnalyticsHelper::Register(listener);
}

std::string FirebaseAdTrackingListener::GetFirebaseCurrency(std::string code) {
    // The character is taken as unsigned because toupper is undefined for negative values other
    // than EOF.
    std::ranges::transform(code, code.begin(), [](unsigned char c) { return std::toupper(c); });
    // A plain search would also find pieces of the list, hence the checks of length and space: "D
    // A" lies across "AED ANG" and is refused, while "usd" passes in upper case.
    const bool known = code.size() == 3 && code.find(' ') == code.npos && kCurrencies.find(code) != kCurrencies.npos;
    return known ? code : DEFAULT_CURRENCY;
}

// One shown ad gives ad_finished, a milestone event at certain counts, and ad_impression if
// impression data came with it. A count of "20" adds ad_finished_20, a count of "21" adds nothing.
void FirebaseAdTrackingListener::TrackAdImpressionEvent(const Impression& impression) {
    FirebaseAnalytics::Parameters parameters{
        {"ad_network", impression.network}, {"ad_type", impression.adType}, {"finished_count", impression.count}};
    const ImpressionData* data = impression.data;
    if (data)
        parameters.insert(parameters.end(), {{"ad_platform", data->ad_platform},
                                             {"ad_source", data->ad_source},
                                             {"ad_unit_name", data->ad_unit_name},
                                             {"ad_format", data->ad_format},
                                             {"currency", std::string(DEFAULT_CURRENCY)},
                                             {"revenue", data->value}});
    FirebaseAnalytics::LogEvent("ad_finished", parameters);
    TrackAdImpressionMilestoneEvents(impression.count, LogMilestone);
    if (!data) return;
    platform::Firebase::LogEvent("ad_impression", {{"ad_platform", data->ad_platform},
                                                   {"ad_source", data->ad_source},
                                                   {"ad_unit_name", data->ad_unit_name},
                                                   {"ad_format", data->ad_format},
                                                   {"currency", GetFirebaseCurrency(data->currency)},
                                                   {"value", data->value}});
}

void FirebaseAdTrackingListener::TrackAdDayImpressionEvents(int daysSinceFirstLaunch, const Impression& impression) {
    FirebaseAnalytics::LogEvent("ad_impression_day", {{"day", std::to_string(daysSinceFirstLaunch)}});
    // Milestones are logged only up to day 0: there a count of "15" gives ad_finished_24h_15, and
    // "16" gives nothing.
    TrackAdFirst24hImpressions(daysSinceFirstLaunch, impression.count, LogMilestone);
}

void FirebaseAdTrackingListener::TrackFirst30MinutesGameplay() {
    platform::Firebase::LogEvent("first_session_30min");
}

}  // namespace services
