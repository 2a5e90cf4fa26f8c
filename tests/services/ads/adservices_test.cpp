/*
 * Drives AdServices frame by frame with networks whose behaviour each test sets. A test hands a
 * JSON configuration to Start, asks for an ad at a place, lets the network report an end through
 * AdCompleted, and runs frames until the callback is told. The order matters: networks are
 * registered before Start, and an end reported by a network reaches the callback only in a later
 * frame. The last tests cover the mediation wrapper's self-check, the privacy values and the ad
 * counter for new players.
 */
#include "services/ads/adservices.h"

#include "services/ads/adsperminutetracker.h"
#include "services/ads/adstests.h"
#include "services/ads/ironsourcewrapper.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/debug/integrationtest.h"
#include "tests/services/ads/services.h"

using namespace services;
using testing::ElementsAre;

namespace {

// A network that does what the test says.
class Network final : public AdService {
public:
    explicit Network(int id) : AdService(id) {}
    void Init() override { state = State::Enabled; }
    // Loading ends within the call, so an ad is full or empty as soon as this returns. The times
    // noted here let a test measure the pauses between attempts.
    bool LoadAd(AdData& ad, const AdPreferences&) override {
        loads.push_back(engine::Time::UnscaledNow());
        ad.SetStartedLoading();
        fills ? ad.SetLoaded() : ad.SetEmpty();
        return true;
    }
    bool ShowAd(AdData& ad) override {
        AdService::ShowAd(ad);
        if (refuses) return false;
        if (throws) throw std::runtime_error("broken");
        // A shown ad is used up and has to be loaded again before the next show.
        ad.SetEmpty();
        state = State::ShowingAd;
        return true;
    }
    void Update() override {}  // for itself a show never ends

    bool fills = true, refuses = false, throws = false;
    std::vector<double> loads;
};

// For reward_coins the list [5, 3] goes first, then the priorities count, lowest first: 9 has
// priority 0 but no registered network, so 3 with priority 1 comes before 5 with priority 2.
// Interstitials are switched off, and the only ad of double_coins is disabled.
constexpr const char* kConfig = R"({
  "settings": {"ads_enabled": true, "rewarded_ads_enabled": true, "interstitial_ads_enabled": false,
    "first_ad_delay": 30, "next_ad_delay": 90, "ad_priorities": [{"type": "video", "ad_networks": [5, 3]}]},
  "ad_networks": [{"ad_network_id": 3, "title": "Three", "settings": {"enabled": true, "allow_no_comp": true}},
    {"ad_network_id": 5, "title": "Five", "settings": {"enabled": true, "max_rewarded_video_attempts": 4}},
    {"ad_network_id": 9, "title": "Nobody", "settings": {"enabled": true}}],
  "ads": [
    {"keyword": "reward_coins", "ad": [
      {"ad_network_id": 5, "priority": 2, "enabled": true, "key": "a", "type": "video"},
      {"ad_network_id": 3, "priority": 1, "enabled": true, "key": "a", "type": "video"},
      {"ad_network_id": 9, "priority": 0, "enabled": true, "key": "a", "type": "video"}]},
    {"keyword": "start", "ad": [{"ad_network_id": 3, "enabled": true, "key": "a", "type": "video"}]},
    {"keyword": "timed_gift", "ad": [{"ad_network_id": 3, "enabled": true, "key": "a", "type": "interstitial"}]},
    {"keyword": "double_coins", "ad": [{"ad_network_id": 3, "enabled": false, "key": "a", "type": "video"}]}]
})";

class Ads : public Services {
protected:
    Ads() {
        // Registered here, before a test calls Start, so that the configuration finds them. Number
        // 9 is left out on purpose to be a network that nobody provides.
        for (const int id : {3, 5}) {
            auto network = std::make_unique<Network>(id);
            (id == 3 ? three : five) = network.get();
            AdServices::Register(std::move(network));
        }
    }
    bool Show() {
        return AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [this](bool seen) { told.push_back(seen); });
    }
    // Ownership went to AdServices with the move; these only look at the networks.
    Network *three, *five;
    std::vector<bool> told;
};

TEST_F(Ads, AreChosenByTheListOfNetworksWhileItLastsThenByPriority) {
    EXPECT_FALSE(Show()) << "before there is a configuration";
    Start(kConfig);
    // The first two shows follow the list, 5 then 3. The list is then used up, and the third goes
    // by priority to 3 again.
    for (Network* expected : {five, three, three}) {
        ASSERT_TRUE(Show());
        EXPECT_EQ(expected->state, AdService::State::ShowingAd);
        EXPECT_FALSE(Show()) << "during another one";
        expected->AdCompleted(true);
        // AdCompleted only leaves a note. The state changes and the callback runs in the frames
        // that follow.
        EXPECT_EQ(AdServices::GetState(), AdServices::State::ShowingAd) << "told in a frame";
        Run(0.2);
    }
    EXPECT_THAT(told, ElementsAre(true, true, true));
}

TEST_F(Ads, ComeFromTheNextNetworkWhenOneRefusesOrBreaks) {
    Start(kConfig);
    // One network returns false and the other throws; both must lead to the next candidate, and
    // with none left the show itself is refused.
    five->refuses = three->throws = true;
    EXPECT_FALSE(Show());
    five->refuses = false;
    // Network 3 would still throw, so this show can only come from 5.
    EXPECT_TRUE(Show());
    five->AdCompleted(false);
    Run(0.2);
    EXPECT_THAT(told, ElementsAre(false)) << "a refused show has no end";
    EXPECT_EQ(engine::TakeLoggedErrors().size(), 2);
}

TEST_F(Ads, AreLoadedAgainLaterAndLater) {
    five->fills = false;
    Start(kConfig);
    Run(60);
    ASSERT_EQ(five->loads.size(), 4) << "no more attempts than allowed";
    // The pause doubles after each failure: 3, 6 and 12 seconds, 21 in all, so the 60 seconds
    // leave ample time for a fifth attempt that must not come. The tolerance covers frames of 0.1
    // seconds.
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(five->loads[i + 1] - five->loads[i], 3 << i, 0.15);
}

TEST_F(Ads, OfOneKindAreToldApartByTheirKeys) {
    Start(R"({"settings": {"ads_enabled": true}, "ad_networks": [{"ad_network_id": 5, "settings": {"enabled": true}}],
      "ads": [{"keyword": "start", "ad": [{"ad_network_id": 5, "enabled": true, "key": "a", "type": "video"},
        {"ad_network_id": 5, "enabled": true, "key": "b", "type": "video"}]}]})");
    const auto ready = [&] { return std::pair(five->ads.at(0)->IsReady(), five->ads.at(1)->IsReady()); };
    // With a key only that ad is emptied; without one, as below, both videos of the network are.
    five->SetAdEmpty(AdData::TYPE_VIDEO, "b");
    EXPECT_EQ(ready(), std::pair(true, false));
    five->SetAdEmpty(AdData::TYPE_VIDEO);
    EXPECT_EQ(ready(), std::pair(false, false));
}

TEST_F(Ads, ThatNobodyAskedForComeSeldom) {
    Start(kConfig);
    // Start has run just 0.3 seconds of the 30 in first_ad_delay.
    EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_START));
    Run(30);
    EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_START));
    ASSERT_TRUE(Show());
    five->AdCompleted(true);
    // The rewarded show restarts the wait for unasked ads, now with the 90 seconds of
    // next_ad_delay: after 89 it is too early, after 91 it is not.
    Run(89);
    EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_START));
    Run(2);
    EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_START));
}

TEST_F(Ads, AreOffWhereTheConfigurationSaysSo) {
    Start(kConfig);
    EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_TIMED_GIFT));
    // A kind of ad that is switched off is an ordinary answer, not an error, unlike a place with
    // no usable ad.
    EXPECT_TRUE(engine::TakeLoggedErrors().empty());
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_DOUBLE_COINS));
    EXPECT_EQ(engine::TakeLoggedErrors().size(), 1) << "a place without ads is reported once";
    // Makes the next frames take in the same configuration again; the ads already there must not
    // be doubled.
    AdServices::SetState(AdServices::State::LoadingConfig);
    Run(0.2);
    EXPECT_EQ(three->ads.size(), 2) << "no ad is taken twice";
}

TEST_F(Ads, PayALateEndUnlessAnotherOneHasBegun) {
    Start(kConfig);
    ASSERT_TRUE(Show());
    // The network never ends a show by itself, so AdServices gives up waiting after a minute:
    // still showing at 59 seconds, no longer at 61.
    Run(59);
    EXPECT_TRUE(AdServices::IsShowing());
    Run(2);
    EXPECT_FALSE(AdServices::IsShowing());
    EXPECT_TRUE(told.empty());
    // The end comes as false, yet the player is paid, because more than a minute has passed since
    // the show began.
    five->AdCompleted(false);  // it took longer than any reward asks for
    Run(0.2);
    EXPECT_THAT(told, ElementsAre(true));

    ASSERT_TRUE(Show());
    // Here the first show is given up too, but another begins before it ends. The single entry in
    // the list is still the one from above, so the abandoned show pays nothing.
    Run(62);
    ASSERT_TRUE(Show());
    Run(0.2);
    EXPECT_THAT(told, ElementsAre(true));
}

TEST_F(Ads, WaitForWhoeverHoldsThemBack) {
    bool blocked = true;
    // Asked again in later frames and bound to a local variable, so frames may run only while this
    // test's body does.
    AdServices::AddInitBlocker([&] { return blocked; });
    Start(kConfig);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::LoadingConfig);
    blocked = false;
    Run(0.2);
    EXPECT_TRUE(Show());
}

TEST_F(Ads, OfTheMediationAreCheckedOnTheDevice) {
    using Result = IntegrationTestResult::Result;
    RegisterAdsTests();
    IronSourceWrapper::RegisterAdService();
    Start(R"({"settings": {"ads_enabled": true, "rewarded_ads_enabled": true},
      "ad_networks": [{"ad_network_id": 7, "settings": {"enabled": true, "allow_no_comp": true,
        "key1": "a", "key2": "b", "key1_no_comp": "c", "key2_no_comp": "d", "key3_no_comp": "e"}}],
      "ads": [{"keyword": "start", "ad": [{"ad_network_id": 7, "enabled": true, "key": "v", "type": "video"}]}]})");
    const auto test = IntegrationTest::Create("Pexoverse.IronSourceTest");
    test->integration_data.data = {{"ironsource_mediation_vungle", "", true},
                                   {"ironsource_mediation_inmobi", "", true}};
    // The first entry sums up the rest and fails because one part failed. The keys shown are c, d
    // and e, the ones ending in no_comp, rather than a and b.
    EXPECT_THAT(
        test->TestIntegration(),
        ElementsAre(IntegrationTestResult{"Iron Source", Result::Failed}, IntegrationTestResult{"Packages were added"},
                    IntegrationTestResult{"Scripting symbols were not added", Result::Failed},
                    IntegrationTestResult{"Configs were loaded\nInfo:\nApp key: c\n"
                                          "Interstitial Placement ID: d\nRewarded Placement ID: e"},
                    IntegrationTestResult{"Packages were initialised"}));
}

TEST_F(Ads, TellTheLibraryWhatItMayKnow) {
    // Consent is true in both calls, so the differences below come from the first argument: for a
    // child it outweighs the consent, and gdpr_consent becomes false.
    IronsourcePrivacySettings::SetPrivacyMetaData(true, true);
    platform::Mediation::Values kids = platform::Mediation::MetaData();
    EXPECT_EQ(kids["gdpr_consent"], "false");
    EXPECT_EQ(kids["coppa_child_directed"], "true");
    EXPECT_EQ(kids["AdMob_MaxContentRating"], "MAX_AD_CONTENT_RATING_G");
    EXPECT_EQ(kids["Pangle_COPPA"], "1");
    IronsourcePrivacySettings::SetPrivacyMetaData(false, true);
    platform::Mediation::Values others = platform::Mediation::MetaData();
    EXPECT_EQ(others["gdpr_consent"], "true");
    EXPECT_EQ(others["is_deviceid_optout"], "false");
    EXPECT_EQ(others["Pangle_COPPA"], "0");
}

TEST_F(Ads, AreCountedForNewPlayers) {
    std::vector<std::string> events;
    FirebaseAnalytics::SetSink([&](const std::string& name, const FirebaseAnalytics::Parameters& parameters) {
        // The first parameter must hold a long long, or std::get throws.
        if (name.starts_with("ads_in_"))
            events.push_back(name + " " + std::to_string(std::get<long long>(parameters.at(0).second)));
    });
    engine::Preferences::SetText("PlayerPref_has_backup", "1");
    engine::Preferences::SetText("session_num", "4");
    // 7260 seconds are 121 minutes, so the marks at 60 and 120 have passed while the stored text
    // has got only as far as 30.
    engine::Preferences::SetText("total_play_time", "7260");
    engine::Preferences::SetText("AdsPerMinute", "1|30|4|2|0");
    SavedData::Init();
    AdsPerMinuteTracker::Init();
    AdServices::GetShown().rewardedVideos = 3;
    for (int i = 0; i < 3; ++i) AdsPerMinuteTracker::Update();
    // The count is the stored 2 plus the 3 videos shown now. Three updates bring just two events,
    // so a mark is not reported again.
    EXPECT_THAT(events, ElementsAre("ads_in_60_mins 5", "ads_in_120_mins 5"));
    AdsPerMinuteTracker::SaveData();
    // Saving twice must not add the 3 videos twice: the text holds 5, not 8.
    AdsPerMinuteTracker::SaveData();
    EXPECT_EQ(SavedData::GetString("AdsPerMinute"), "1|120|4|5|0");

    // Refused are no fields, one too few, one too many, letters, and a number beyond 32 bits.
    for (const char* text : {"", "1|30|4|2", "1|30|4|2|0|7", "a|b|c|d|e", "1|30|4|2|99999999999"})
        EXPECT_FALSE(AdsPerMinuteTrackerData::Read(text)) << text;
}

}  // namespace
