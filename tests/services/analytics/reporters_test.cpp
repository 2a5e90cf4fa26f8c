// What the two reporters hand to their libraries, which write it to the log here.

#include <gmock/gmock.h>

#include "engine/core/gameobject.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "services/ads/adservices.h"
#include "services/analytics/analytics.h"
#include "services/analytics/analyticshelper.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/analytics/firebasewrapper.h"
#include "services/analytics/singularwrapper.h"
#include "services/base/pexoverse.h"
#include "services/debug/integrationtest.h"
#include "services/types.h"
#include "tests/bench/bench.h"

using namespace services;
using testing::HasSubstr;
using testing::Not;

namespace {

// Must be filled before a Bench is made, because StartReporters takes no arguments and reads it
// from here. It holds JSON members without the braces around them.
std::string settings;  // of the app's configuration

// Passed to the Bench as its start. The configuration is written before the components exist, and
// its country, AT, is what the lists of disabled countries are compared with.
void StartReporters() {
    std::filesystem::create_directories(engine::PrivateFolder());
    engine::WriteFile(
        engine::PrivateFolder() / "app_config.json",
        R"({"info": {"bundle_id": "com.pexoverse.app.snuffanest", "country": "AT"}, "settings": {)" + settings + "}}");
    AddServiceTypes();
    ConnectAnalytics();
    engine::GameObject& object = engine::GameObject::Create("Services");
    object.Add<Pexoverse>();
    object.Add<FirebaseWrapper>();
    object.Add<SingularWrapper>();
}

// The log of a session with so many ads.
std::string Log(const std::string& withSettings, int ads = 1, Bench::Seconds time = 7s) {
    settings = withSettings;
    testing::internal::CaptureStderr();
    {
        // Lives in a block of its own, so that what the game logs while it is taken down is
        // captured as well.
        Bench game(StartReporters);
        // Sent before the first frame, when the reporter cannot be ready; the event must be kept
        // and sent later.
        FirebaseAnalytics::LogEvent("early");
        game.Run(2s);
        int impressions = 0;
        AdServices::OnAdImpression().Add([&] { ++impressions; });
        const ImpressionData data{.ad_platform = "house", .ad_source = "us", .currency = "eur", .value = 0.5};
        // Each round sends a show, a click and a panel, but only the video's show may raise the
        // number of impressions.
        for (int i = 0; i < ads; ++i) {
            AnalyticsHelper::IncreaseAdImpressionCounter();
            AnalyticsHelper::TrackAdImpressions("Net", "show", nullptr, "video", &data);
            AnalyticsHelper::TrackAdImpressions("Net", "click", nullptr, "video", &data);
            AnalyticsHelper::TrackAdImpressions("Net", "show", nullptr, "panel", &data);
        }
        EXPECT_EQ(impressions, ads) << "panels do not count";
        game.Run(time, 100ms);
    }
    return testing::internal::GetCapturedStderr();
}

int Count(const std::string& text, const std::string& part) {
    int count = 0;
    // Goes on behind each match, so overlapping ones count once: "aa" is found once in "aaa". The
    // part must not be empty, or the loop would never advance.
    for (std::size_t at = 0; (at = text.find(part, at)) != text.npos; at += part.size()) ++count;
    return count;
}

constexpr const char* kKeys = R"("singular_api_key": "KEY", "singular_api_secret": "SECRET")";

TEST(Firebase, HearsOfAdsWhereItMay) {
    // The player's country is not in the list, so events may be sent.
    const std::string log = Log(R"("ga_disabled_countries": "de;fr")", 10);
    EXPECT_THAT(log, HasSubstr("Firebase: early\n"));
    EXPECT_THAT(log, HasSubstr("Firebase: ad_finished ad_network=Net ad_type=video finished_count=10 ad_platform=house "
                               "ad_source=us ad_unit_name= ad_format= currency=USD revenue=0.5\n"));
    // The name of the first parameter belongs to the search, or ad_finished_10 and its like would
    // be counted too.
    EXPECT_EQ(Count(log, "Firebase: ad_finished ad_network"), 10);
    EXPECT_EQ(Count(log, "Firebase: ad_finished_10\n"), 1);
    EXPECT_EQ(Count(log, "Firebase: ad_finished_24h_"), 5) << "2, 4, 6, 8, 10";
    // The code was handed over as eur and arrives in capitals.
    EXPECT_EQ(Count(log, "currency=EUR value=0.5"), 10);
    EXPECT_THAT(log, HasSubstr("Firebase: ad_impression_day day=0\n"));

    // Three ways to silence the reporter: the player's country is in the list, whatever its case;
    // the list is empty; or the switch is set although the country would be allowed.
    for (const char* closed : {R"("ga_disabled_countries": "de;at")", R"("ga_disabled_countries": "")",
                               R"("ga_disabled_countries": "de", "ga_disabled": true)"})
        EXPECT_THAT(Log(closed), Not(HasSubstr("Firebase: "))) << closed;
}

TEST(Singular, HearsOfTheFirstOpeningAndOfAds) {
    const std::string log = Log(kKeys, 10);
    for (const char* line : {"data sharing limited", "the player is under 13", "event app_open", "event first_open",
                             "event ad_finished ad_network=Net ad_type=video finished_count=1\n",
                             "event ad_finished_10\n", "revenue platform=house currency=eur revenue=0.5 network=us\n"})
        EXPECT_THAT(log, HasSubstr(std::string("Singular: ") + line));
    // Neither credential may show up in the log, although both are handed to the library.
    EXPECT_THAT(log, Not(HasSubstr("SECRET")));
    EXPECT_THAT(log, Not(HasSubstr("KEY")));
    // Half of the credentials is not enough: without the secret no event goes out.
    EXPECT_THAT(Log(R"("singular_api_key": "KEY")"), Not(HasSubstr("Singular: event")));
}

TEST(Singular, HearsOfMemoryInWholeGigabytes) {
    // 3584 MB are 3.5 GB and become 4, while 2560 MB are 2.5 GB and become 2: halves go to the
    // even neighbour. 512 MB would thus be 0, but the answer is at least 1.
    const std::pair<int, const char*> cases[] = {{3584, "4"}, {2560, "2"}, {512, "1"}, {100, "1"}};
    for (const auto& [megabytes, text] : cases) EXPECT_EQ(SingularWrapper::MemoryText(megabytes), text);
}

TEST(IntegrationTest, TellsWhichPackageWorks) {
    // The secret is missing on purpose, so Singular must report both its configuration and its
    // start as failed.
    settings = R"("singular_api_key": "KEY")";
    Bench game(StartReporters);
    game.Run(2s);
    using Result = IntegrationTestResult::Result;
    // Uses the result of Create unchecked, so it takes only known names; the unknown one is tried
    // separately below.
    const auto run = [](const char* className) { return IntegrationTest::Create(className)->TestIntegration(); };
    EXPECT_EQ(run("Pexoverse.FirebaseAnalyticsTest").front(), (IntegrationTestResult{"Firebase Analytics"}));
    // The first entry is the verdict on the whole and fails as soon as one step fails. An entry
    // without a result counts as passed.
    EXPECT_EQ(run("Pexoverse.VantelTest"),
              (IntegrationTest::Results{{"Vantel", Result::Failed},
                                        {"Packages were added"},
                                        {"Scripting symbols were added"},
                                        {"Configs were loaded"},
                                        {"Packages were not initialised", Result::Failed}}));
    EXPECT_EQ(run("Pexoverse.SingularTest"),
              (IntegrationTest::Results{{"Singular", Result::Failed},
                                        {"Packages were added"},
                                        {"Scripting symbols were added"},
                                        {"Configs were not loaded", Result::Failed},
                                        {"Packages were not initialised", Result::Failed},
                                        {"Package added to Pexoverse game"}}));
    EXPECT_EQ(IntegrationTest::Create("Pexoverse.Unknown"), nullptr);
}

TEST(Reporters, HearOfHalfAnHourOnceInTheFirstSession) {
    // 2000 seconds go past the 1800 of half an hour. The country list is needed here too, since
    // Firebase stays silent without an allowed country, and no ads are shown.
    const std::string log = Log(std::string(kKeys) + R"(, "ga_disabled_countries": "de")", 0, 2000s);
    EXPECT_EQ(Count(log, "Firebase: first_session_30min"), 1);
    EXPECT_EQ(Count(log, "Singular: event first_session_30min"), 1);
}

}  // namespace
