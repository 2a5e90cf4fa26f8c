// The game must not care what becomes of its configuration.

#include "services/base/appconfig.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/core/appstatic.h"
#include "engine/core/asset.h"
#include "engine/core/random.h"
#include "engine/data/files.h"
#include "engine/net/tasks.h"
#include "engine/net/web.h"
#include "services/ads/adservices.h"
#include "services/base/abtesting.h"
#include "services/base/appconfigloader.h"
#include "services/base/buildsettings.h"
#include "services/base/privacysettings.h"
#include "tests/bench/game.h"
#include "tests/bench/webserver.h"

using namespace services;
using engine::Web;
namespace fs = std::filesystem;

namespace {

// Only the country decides between the two tests, as both have a percentage of 1. "A" must not
// count as a match for AT, so the second one is taken. The unknown member and the null for ads
// must not hinder the rest.
constexpr const char* kConfig = R"({
    "info": {"bundle_id": "com.pexoverse.app.snuffanest", "production_app_id": "1001", "country": "AT"},
    "unknown": 1, "ads": null,
    "settings": {
        "ads_enabled": true,
        "ab_tests": {"tests": [
            {"test_id": 1, "percentage": 1, "enabled_countries": "DE;A", "variants": [{"variant_id": 1}]},
            {"test_id": 2, "percentage": 1, "enabled_countries": "DE;AT", "variants": [{"variant_id": 5, "parameters": "p"}]}
        ]}
    }
})";

std::string Answer(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

// --- where it comes from ---------------------------------------------------------------------------------------------

struct LoaderTest : testing::Test {
    LoaderTest() {
        // mkdtemp writes the new name over the X's, hence the writable string. A folder of its own
        // keeps one test's stored configuration away from another.
        std::string name = (fs::temp_directory_path() / "config-XXXXXX").string();
        home = mkdtemp(name.data());
        engine::SetFolders({home / "private", home / "shipped", home / "preferences"});
    }
    // The order matters: the web and the tasks end first, then assets and statics are reset, and
    // the folder goes last, since a task may still be writing into it.
    ~LoaderTest() override {
        Web::Shutdown();
        engine::Tasks::Finish();
        engine::Assets::Clear();
        engine::AppStaticBase::ResetAll();
        fs::remove_all(home);
    }
    // What was applied, after at most so many simulated seconds.
    std::string Load(const std::vector<std::string>& hosts, double frame = 0) {
        BuildSettings::Set("config_primary_host", hosts.at(0));
        BuildSettings::Set("config_secondary_host", hosts.at(1));
        std::string applied;
        bool failed = false;
        AppConfigLoader loader;
        loader.Init(
            AppConfigLoader::BuildConfigUrls("1001"),
            [&](const std::string& text, AppConfigLoader::Source) {
                // Returning false turns the text down, and the loader goes on to its next source.
                // Text without "info" is thus never applied.
                if (text.find("info") != text.npos) applied = text;
                return !applied.empty();
            },
            [&](bool all) { failed = all; });
        // The loader's clock moves by frame alone. At 0 it stands still and no source times out,
        // while the sleep gives the server real time to answer. The loop ends when a text is
        // applied or the loader reports failure with true.
        while (applied.empty() && !failed) {
            engine::Tasks::Deliver();
            loader.Update(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return applied;
    }
    fs::path home;
};

TEST_F(LoaderTest, TriesOneSourceAfterTheOther) {
    std::string answer = Answer("200 OK", R"({"info":{"app_id":1}})");
    WebServer good([&](const std::string&) { return answer; });
    WebServer nonsense([](const std::string&) { return Answer("200 OK", "<html>"); });
    // Well-formed JSON that is still no configuration: "info" is missing here, is a mere text in
    // the next answer and lacks app_id in the one after.
    WebServer login([](const std::string&) { return Answer("200 OK", R"({"message":"please log in"})"); });
    WebServer closed([](const std::string&) { return Answer("200 OK", R"({"info":"maintenance"})"); });
    WebServer polite([](const std::string&) { return Answer("200 OK", R"({"info":{"message":"maintenance"}})"); });
    // 2 << 20 makes 2,097,152 digits, a body too large to be accepted although its form is right.
    WebServer endless([](const std::string&) {
        return Answer("200 OK", R"({"info":{"app_id":")" + std::string(2 << 20, '1') + R"("}})");
    });
    WebServer broken([](const std::string&) { return Answer("500 x", R"({"info":{"app_id":3}})"); });
    WebServer late([](const std::string& request) {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return Answer("200 OK", request);
    });
    const std::string absent = "http://127.0.0.1:1/";

    EXPECT_EQ(Load({absent, nonsense.base + "/"}), "") << "nothing is kept yet";
    EXPECT_EQ(Load({absent, good.base}), R"({"info":{"app_id":1}})");
    EXPECT_THAT(good.Received(), testing::StartsWith("GET /com.pexoverse.app.snuffanest.android.json?lang="));
    EXPECT_THAT(good.Received(), testing::HasSubstr("&production_app_id=1001 "));
    // The kept copy may still be on its way to the disk, so the tasks are finished before the file
    // is examined.
    engine::Tasks::Finish();
    const fs::path kept = home / "private/app_config.json";
    EXPECT_EQ(fs::status(kept).permissions(), fs::perms::owner_read | fs::perms::owner_write) << "it holds keys";

    // The hosts are absent below and the kept copy holds the same text, so what proves the
    // override is the address the good server received.
    AppConfigLoader::SetStrategyOverride(
        [&](const std::string& id) { return std::vector{good.base + "/elsewhere?id=" + id}; });
    EXPECT_EQ(Load({absent, absent}), R"({"info":{"app_id":1}})");
    EXPECT_THAT(good.Received(), testing::StartsWith("GET /elsewhere?id=1001 "));
    AppConfigLoader::SetStrategyOverride({});

    answer = R"({"info":{"app_id":2}})";
    for (const std::string& bad : {nonsense.base, login.base, closed.base, polite.base, endless.base, broken.base,
                                   absent, std::string("http://example.org")})
        EXPECT_EQ(Load({bad, ""}), R"({"info":{"app_id":1}})") << bad << ": the kept one";
    // Each round adds half a second, so 30 seconds pass in 60 rounds, which can take as little as
    // 60 ms of real time. The late server sleeps for 300 ms and has not answered by then.
    EXPECT_EQ(Load({late.base + "/", ""}, 0.5), R"({"info":{"app_id":1}})") << "half a minute is too long";
}

TEST_F(LoaderTest, SettingsAreTakenInEveryWayTheyAreWritten) {
    // A number is read as text, a host gets the slash it lacks, and a host without https comes
    // back empty.
    engine::WriteFile(home / "shipped/services.json",
                      R"({"app_id": 12, "vantel_host": "https://a.test", "event_host": "http://a.test/"})");
    EXPECT_EQ(BuildSettings::Get("app_id"), "12");
    EXPECT_EQ(BuildSettings::Host("vantel_host"), "https://a.test/");
    EXPECT_EQ(BuildSettings::Host("event_host"), "") << "others could read what is sent there";
}

// --- what it does ----------------------------------------------------------------------------------------------------

std::optional<std::string> served;  // by the server, if there is one
bool asksForConsent = false;

void StartServed() {
    if (served) BuildSettings::Set("config_primary_host", "https://config.test/");
    Web::SetStandIn([](const engine::WebRequest& request) {
        return engine::WebResponse{.address = request.address, .status = 200, .success = true, .body = *served};
    });
    if (asksForConsent) PrivacySettings::WaitForPrivacySettings(true, true);
    game::StartUp();
}

Bench ServedGame(std::optional<std::string> answer) {
    served = std::move(answer);
    return Bench(StartServed, "DogRoom");
}

std::map<std::string, std::string> SavedRecords(const fs::path& folder) {
    std::map<std::string, std::string> records;
    for (const auto& entry : fs::recursive_directory_iterator(folder / "private/Data"))
        if (entry.is_regular_file()) records[entry.path().filename()] = engine::ReadFile(entry.path()).value();
    return records;
}

TEST(AppConfig, ChangesNothingInTheGame) {
    std::map<std::string, std::string> expected;
    for (const auto& answer : {std::optional<std::string>(), std::optional<std::string>("<html>nonsense"),
                               std::optional<std::string>(R"({"info":5,"ads":[[]],"settings":"x"})")}) {
        Bench game = ServedGame(answer);
        // The seed is the same in each round, or chance alone could make the saved records differ.
        engine::Random::Seed(1);
        game.Run(3s);
        game.Pause(1s);
        EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
        EXPECT_EQ(AppConfig::GetState(), AppConfig::State::Loaded);
        const auto records = SavedRecords(game.DataFolder());
        // The first round, which has no server, sets the standard for the rounds that get nonsense
        // for an answer.
        if (expected.empty()) expected = records;
        EXPECT_EQ(records, expected) << answer.value_or("no server");
    }
}

TEST(AppConfig, PutsANewPlayerIntoATestForGood) {
    Bench game = ServedGame(kConfig);
    game.Run(1s);
    EXPECT_TRUE(AppConfig::Data()->settings.ads_enabled);
    EXPECT_EQ(AppConfig::Data()->settings.ad_reward_time, 10);
    EXPECT_EQ(AppConfig::ProductionAppId(), "1001");
    // Later answers name no tests at all, so the choice must come from what was saved. The first
    // round checks the running game, the other two check it after a restart.
    served = R"({"info": {"country": "AT"}})";
    for (int launch = 0; launch < 3; ++launch) {
        EXPECT_EQ(ABTesting::GetState(), ABTesting::State::Enabled);
        EXPECT_EQ(ABTesting::TestId(), 2) << "the first test is for other countries";
        EXPECT_EQ(ABTesting::VariantId(), 5);
        EXPECT_EQ(ABTesting::VariantParameters(), "p");
        game.Restart();
    }
}

TEST(AppConfig, LeavesOldPlayersOutOfNewTests) {
    Bench game = ServedGame(std::nullopt);
    game.Run(1s);
    served = kConfig;
    game.Restart();
    game.Run(1s);
    // Shows that the configuration did arrive, so Disabled comes from the player having played
    // before and not from a missing answer.
    EXPECT_TRUE(AppConfig::Data()->settings.ads_enabled);
    EXPECT_EQ(ABTesting::GetState(), ABTesting::State::Disabled);
}

TEST(PrivacySettings, HoldOverRestartsUnlessTheConfigurationForbids) {
    Bench game = ServedGame(std::nullopt);
    game.Run(1s);
    PrivacySettings::SetDataCollectionConsent(true);
    EXPECT_FALSE(PrivacySettings::ConsentToCollectData()) << "nobody has asked the player";

    // StartServed reads the flag while Restart() runs, so it can be cleared right after, and the
    // later launches do not ask again.
    asksForConsent = true;
    game.Restart();
    asksForConsent = false;
    game.Run(1s);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::WaitingForPrivacySettings);
    PrivacySettings::SetAgeOverKidsProtectionLimit(true);
    PrivacySettings::SetDataCollectionConsent(true);
    PrivacySettings::SetUserAge(3);
    PrivacySettings::PrivacySettingsCollected();
    game.Run(1s);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::WaitingForPrivacySettings) << "the interface is still open";
    // Collecting the answers is not enough: the ads stay waiting until this call has been made
    // too.
    PrivacySettings::UnlockPrivacyInit();
    game.Run(1s);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::Enabled);
    game.Restart();
    game.Run(1s);
    EXPECT_TRUE(PrivacySettings::AgeOverKidsProtectionLimit());
    EXPECT_TRUE(PrivacySettings::ConsentToCollectData());
    EXPECT_EQ(PrivacySettings::UserAge(), 3);
    EXPECT_TRUE(PrivacySettings::IsPrivacySettingsCollected());

    // Each override beats what was saved: both answers turn false again, and the age goes from 3
    // to 1.
    served =
        R"({"settings": {"override_privacy_comp": true, "override_age_settings": true, "override_data_settings": true}})";
    game.Restart();
    game.Run(1s);
    EXPECT_FALSE(PrivacySettings::AgeOverKidsProtectionLimit());
    EXPECT_FALSE(PrivacySettings::ConsentToCollectData());
    EXPECT_EQ(PrivacySettings::UserAge(), 1);
}

}  // namespace
