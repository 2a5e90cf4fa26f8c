#include "platform/ads/houseads.h"

#include <algorithm>

#include "services/ads/pexoads.h"
#include "services/ads/pexoadswrapper.h"
#include "tests/services/ads/services.h"

using namespace services;
using platform::HouseAds;
using testing::ElementsAre;

namespace {

// One network serves three places, each with another kind of ad, so the cases below can pick a
// kind by its place.
constexpr const char* kOnlyHouseAds = R"({
  "settings": {"ads_enabled": true, "rewarded_ads_enabled": true, "interstitial_ads_enabled": true},
  "ad_networks": [{"ad_network_id": 17, "title": "House ads", "settings": {"enabled": true, "allow_no_comp": true}}],
  "ads": [
    {"keyword": "reward_coins", "ad": [{"ad_network_id": 17, "enabled": true, "key": "v", "type": "video"}]},
    {"keyword": "double_coins", "ad": [{"ad_network_id": 17, "enabled": true, "key": "p", "type": "playable"}]},
    {"keyword": "timed_gift", "ad": [{"ad_network_id": 17, "enabled": true, "key": "i", "type": "interstitial"}]}]
})";

class HouseAdsTest : public Services {
protected:
    HouseAdsTest() {
        HouseAds::SetStandIn([this](std::string_view operation, const HouseAds::Arguments&) {
            calls.emplace_back(operation);
            return HouseAds::Answer();
        });
        PexoAdsWrapper::RegisterAdService();
        Start(kOnlyHouseAds);
    }
    void Tell(std::initializer_list<const char*> callbacks) {
        for (const char* callback : callbacks) HouseAds::Tell(callback);
        // Exactly one frame, in which the callbacks sent above are handled together and in their
        // order.
        Run(0.1);
    }
    bool Show(AdLocationKeyword place) {
        // Afterwards the list holds only the calls of this show. The answers in told are kept, so
        // a test with several shows clears them itself.
        calls.clear();
        return AdServices::ShowAd(place, [this](bool seen) { told.push_back(seen); });
    }
    std::vector<std::string> calls;
    std::vector<bool> told;
};

TEST_F(HouseAdsTest, PayWhenSeenToTheEnd) {
    // Counts the settings made by Start in the constructor, so it has to come before the first
    // Show, which clears the calls.
    EXPECT_EQ(std::ranges::count_if(calls, [](const std::string& call) { return call.starts_with("set"); }), 36);
    struct Case {
        AdLocationKeyword place;
        const char* loaded;
        std::initializer_list<const char*> events;
        bool pays;
    };
    // A video pays only with videoCompleted before the closing, whichever way it was loaded, and a
    // playable that is merely closed pays nothing. The interstitial has nothing to complete and
    // pays on closing.
    const Case cases[] = {
        {AdLocation::KEYWORD_REWARD_COINS, "videoLoaded", {"videoOpened", "videoCompleted", "videoClosed"}, true},
        {AdLocation::KEYWORD_REWARD_COINS, "videoInterstitialLoaded", {"videoOpened", "videoClosed"}, false},
        {AdLocation::KEYWORD_DOUBLE_COINS, "playableLoaded", {"playableOpened", "playableClosed"}, false},
        {AdLocation::KEYWORD_TIMED_GIFT, "staticLoaded", {"staticOpened", "staticClosed"}, true},
    };
    for (const Case& c : cases) {
        // Nothing is loaded for this place yet. For the second row this also shows that the video
        // of the first was used up.
        EXPECT_FALSE(AdServices::CanShowAd(c.place)) << c.loaded;
        Tell({c.loaded});
        ASSERT_TRUE(Show(c.place)) << c.loaded;
        told.clear();
        Tell(c.events);
        EXPECT_THAT(told, ElementsAre(c.pays)) << c.loaded;
    }
}

TEST_F(HouseAdsTest, GoOnWhenAnotherKindFails) {
    Tell({"videoLoaded"});
    ASSERT_TRUE(Show(AdLocation::KEYWORD_REWARD_COINS));
    Tell({"videoOpened"});
    // Neither error may end the running video: one is about another kind of ad, the other only
    // about the tracker's timeout. Any other videoError does end it, as the next test shows.
    HouseAds::Tell("playableError", "no such file");
    HouseAds::Tell("videoError", "a TIMEOUT_ERROR of the tracker");
    Run(0.2);
    EXPECT_TRUE(AdServices::IsShowing());
    Tell({"videoCompleted", "videoClosed"});
    EXPECT_THAT(told, ElementsAre(true));
}

TEST_F(HouseAdsTest, ComeFromTheLibrarysStoreWhenOnlyThatHasOne) {
    Tell({"videoCached"});
    ASSERT_TRUE(Show(AdLocation::KEYWORD_REWARD_COINS));
    // With only a cached video reported, the show must go straight to the store and make no other
    // call.
    EXPECT_THAT(calls, ElementsAre("showCachedRewardedVideo"));
    HouseAds::Tell("videoError", "broken");
    Run(0.2);
    EXPECT_THAT(told, ElementsAre(false));
    // A broken show uses up nothing for good: the place can offer an ad again at once.
    EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS));
}

}  // namespace
