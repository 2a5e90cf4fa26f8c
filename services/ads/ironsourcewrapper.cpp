/*
 * Connects the mediation library to the ad services as one network. SetData picks the keys and
 * must come before Init, which hands over privacy data and the user segment and then starts the
 * library. Only a successful answer creates the ad units and enables the service; until then there
 * is no unit to load or show. Afterwards a request goes by its ad type to the unit that deals with
 * the library.
 */
#include "services/ads/ironsourcewrapper.h"

#include "engine/core/log.h"
#include "platform/ads/mediation.h"
#include "services/ads/adservices.h"
#include "services/base/buildsettings.h"
#include "services/base/privacysettings.h"
#include "services/base/saveddata.h"
#include "services/debug/debugconsole.h"
#include "services/debug/sdkdebug.h"

namespace services {

using platform::Mediation;

namespace {

const std::vector<PackageVersion> kIronSourceVersions{
    {"Pexoverse IronSourceMediation", "2.5.1", engine::Date{2026, 7, 30}},
    {"IronSource SDK", "9.5.0", {}},
    {"AdMob SDK", "1.2.1", {}},
    {"IS AdMob Adapter", "5.11.0", {}},
    {"ZundraAds SDK", "4.19.0", {}},
    {"IS ZundraAds Adapter", "5.11.0", {}},
    {"Vungle SDK", "7.7.6", {}},
    {"IS Vungle Adapter", "5.12.0", {}},
    {"Superawesome SDK", "10.3.0", {}},
    {"IS Superawesome Adapter", "5.3.0", {}},
    {"IS Kidoz SDK", "9.1.2", {}},
    {"IS Kidoz Adapter", "2.2.0", {}}};

void LogIronSource(const std::string& text) {
    SDKDebug::Log(ServiceName::IronSourceMediation, text);
}

bool IsInTestMode() {
    return SDKDebug::IsServiceInTestMode(ServiceName::IronSourceMediation);
}

void UpdateUserSegment() {
    Mediation::SetSegment(
        {{"userCreationDate", std::to_string(static_cast<long long>(SavedData::FirstLaunchTimestamp()))},
         {"newUser", SavedData::FirstRun() ? "1" : "0"},
         {"under3SessionsUser", SavedData::SessionNum() < 4 ? "1" : "0"}});
}

}  // namespace

// Being a child outweighs consent. With kids and consent both true, gdpr_consent is "false" and
// is_deviceid_optout is "true"; for a grown player who consents the two are reversed. The ban on
// selling data is set for everyone.
void IronsourcePrivacySettings::SetPrivacyMetaData(bool kids, bool consent) {
    const auto set = [](const char* key, bool value) { Mediation::SetMetaData(key, value ? "true" : "false"); };
    set("gdpr_consent", !kids && consent);
    set("ccpa_do_not_sell", true);
    set("coppa_child_directed", kids);
    set("is_deviceid_optout", kids || !consent);
    for (const char* key : {"Google_Family_Self_Certified_SDKS", "AdMob_TFCD", "AdMob_TFUA", "Chartboost_Coppa",
                            "AppLovin_AgeRestrictedUser"})
        set(key, kids);
    // The limit on content is set for children alone; for others the key is not sent at all.
    if (kids) Mediation::SetMetaData("AdMob_MaxContentRating", "MAX_AD_CONTENT_RATING_G");
    set("ZundraAds_coppa", kids);
    set("Vungle_coppa", kids);
    // This key takes 1 or 0 instead of true or false, so it cannot go through set.
    Mediation::SetMetaData("Pangle_COPPA", kids ? "1" : "0");
    set("InMobi_AgeRestricted", kids);
    set("META_Mixed_Audience", kids);
}

void IronSourceWrapper::RegisterAdService() {
    AdServices::Register(std::make_unique<IronSourceWrapper>());
    DebugConsole::AddSDKVersion(kIronSourceVersions);
}

void IronSourceWrapper::SetData(const AppConfigAdNetwork& network) {
    AdService::SetData(network);
    const AppConfigAdNetworkSettings& keys = network.settings;
    // Players above the age limit get the keys ending in _no_comp, the others the plain ones. The
    // choice is made when the data arrives, so a later change of age needs SetData again.
    const bool grown = PrivacySettings::AgeOverKidsProtectionLimit();
    appKey = grown ? keys.key1_no_comp : keys.key1;
    interstitialAdUnitKey = grown ? keys.key2_no_comp : keys.key2;
    rewardedAdUnitKey = grown ? keys.key3_no_comp : keys.key3;
}

void IronSourceWrapper::Init() {
    SDKDebug::InitDebugService(ServiceName::IronSourceMediation);
    // Without an app key the library is not started, so OnInitialized is not called and no units
    // are made.
    if (appKey.empty()) return;
    if (IsInTestMode()) {
        Mediation::SetMetaData("is_test_suite", "enable");
        Mediation::ValidateIntegration();
    }
    // Privacy data and segment go in before Mediation::Init, so the library has them from its
    // start. The first argument is the age test turned round, as it asks for children.
    IronsourcePrivacySettings::SetPrivacyMetaData(!PrivacySettings::AgeOverKidsProtectionLimit(),
                                                  PrivacySettings::ConsentToCollectData());
    UpdateUserSegment();
    LogIronSource("IronSource Mediation: Initialized with app key: " + appKey);
    // The callback holds this, so the service must still exist when the library answers.
    Mediation::Init(appKey, [this](const std::string& error) { OnInitialized(error); });
}

void IronSourceWrapper::OnInitialized(const std::string& error) {
    // After a failure the units stay null and the state is left as it was.
    if (!error.empty()) return LogIronSource("IronSource Mediation: InitializationFailed: " + error);
    LogIronSource("IronSource Mediation: Initialized");
    // The units are made before the state is set to Enabled, so a service enabled here has
    // something to load with.
    interstitialAd = std::make_unique<FullScreenAd>(*this, AdData::TYPE_INTERSTITIAL, interstitialAdUnitKey);
    rewardedVideoAd = std::make_unique<FullScreenAd>(*this, AdData::TYPE_VIDEO, rewardedAdUnitKey);
    bannerAd = std::make_unique<BannerAd>(*this, BuildSettings::Get("banner_ad_unit"));
    state = State::Enabled;
    if (IsInTestMode()) Mediation::LaunchTestSuite();
}

AdImplementation* IronSourceWrapper::UnitFor(const AdData& ad) const {
    if (ad.type == AdData::TYPE_INTERSTITIAL) return interstitialAd.get();
    if (ad.type == AdData::TYPE_VIDEO) return rewardedVideoAd.get();
    if (ad.type == AdData::TYPE_BANNER) return bannerAd.get();
    return nullptr;
}

bool IronSourceWrapper::LoadAd(AdData& ad, const AdPreferences& preferences) {
    // A service that is off, or an ad already loading or loaded, is refused without touching the
    // ad.
    if (state == State::Disabled || ad.state != AdData::State::Empty) return false;
    if (AdImplementation* unit = UnitFor(ad)) return unit->LoadAd(ad, preferences);
    // Testers can switch on a network whose library never started.
    if (!interstitialAd) engine::LogInfo("IronSource LoadAd exception: there are no ad units");
    ad.SetEmpty();
    return false;
}

bool IronSourceWrapper::ShowAd(AdData& ad) {
    // The base class is told of the show first, even if no unit is found and the answer is false.
    AdService::ShowAd(ad);
    AdImplementation* unit = UnitFor(ad);
    return unit && unit->ShowAd(ad);
}

void IronSourceWrapper::HideBannerAd() {
    LogIronSource("IronSource Mediation: Hide banner ad");
    // The banner may be hidden before the library is ready, when there is no unit yet.
    if (bannerAd) bannerAd->Hide();
}

void IronSourceWrapper::Update() {
    AdService::Update();
    // The full-screen ads need this to end their wait for impression data; the banner has no such
    // wait.
    for (FullScreenAd* ad : {interstitialAd.get(), rewardedVideoAd.get()})
        if (ad) ad->Update();
}

}  // namespace services
