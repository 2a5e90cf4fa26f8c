/*
 * Builds the checks that hold the settings of a build against the account it ships under. The
 * tests from MakeDefaultTests replace TestIntegration as a whole: they collect lines and, where
 * there can be several, put a summary in front, so the first line carries the verdict.
 * IsSettingEnabled answers from each test's own integration_data, while AppConfig supplies the
 * account and the ad places. DummyTest replaces single steps instead and leaves their sequence to
 * IntegrationTest.
 */
#include "services/debug/defaultintegrationtests.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "services/ads/adlocation.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/base/buildsettings.h"

namespace services {

namespace {

using Account = AppConfig::Account;
using Result = IntegrationTest::Result;

bool IsAccount(Account account) {
    return AppConfig::GetAccount() == account;
}

// Lists only faults: a setting that the account may not have adds a Failed line, while one that is
// off or allowed adds nothing. A run without faults gives the single line "Compliant test passed";
// two forbidden settings give three lines.
struct CompliantIntegrationTest : IntegrationTest {
    CompliantIntegrationTest() { name = "Compliant Test"; }

    Results TestIntegration() override {
        Results faults;
        const auto forbid = [&](const char* setting, bool allowed, const char* fault) {
            if (!allowed && IsSettingEnabled(setting)) faults.push_back({fault, Result::Failed});
        };
        const bool saltmoss = IsAccount(Account::Saltmoss), pexoverse = IsAccount(Account::Pexoverse);
        // The networks below the mediation count only while the mediation itself is on; with it
        // off, an enabled ironsource_mediation_pangle is no fault.
        if (IsSettingEnabled("ironsource_mediation")) {
            forbid("ironsource_mediation_pangle", saltmoss,
                   "Make sure IS Pangle is only allowed on Saltmoss games and Pexoverse games for iOS");
            forbid("ironsource_mediation_inmobi", !pexoverse, "IS inMobi is only allowed on non Pexoverse");
            forbid("ironsource_mediation_facebook", saltmoss,
                   "Make sure IS Facebook is only enabled on Saltmoss games");
            forbid("ironsource_mediation_applovin", saltmoss,
                   "Make sure IS AppLovin is only enabled on Saltmoss games");
        }
        forbid("sfbx_consent", !pexoverse, "SFBX Consent should not be added to Pexoverse games");
        // Taken before the summary is inserted, since that line would make the list non-empty.
        const bool passed = faults.empty();
        faults.insert(faults.begin(), {passed ? "Compliant test passed" : "Compliant test failed",
                                       passed ? Result::Succeeded : Result::Failed});
        return faults;
    }
};

// A package that is off costs a Warning here, not a failure; the one way to fail is
// zundra_analytics on an account other than Saltmoss.
struct DefaultPackagesIntegrationTest : IntegrationTest {
    DefaultPackagesIntegrationTest() { name = "Default Packages Test"; }

    Results TestIntegration() override {
        Results lines;
        const auto expect = [&](const char* setting, const char* there, const char* missing) {
            const bool enabled = IsSettingEnabled(setting);
            lines.push_back({enabled ? there : missing, enabled ? Result::Succeeded : Result::Warning});
        };
        expect("singular", "Singular package is added", "Singular package is not added");
        expect("firebase_analytics", "Firebase Analytics is added", "Firebase Analytics package is not added");
        // With the setting off no line is added at all, so leaving Zundra out does not lower the
        // result.
        if (IsSettingEnabled("zundra_analytics")) {
            if (IsAccount(Account::Saltmoss))
                lines.push_back({"Zundra Analytics is added for saltmoss on a kids' game", Result::Succeeded});
            else
                lines.push_back(
                    {"Zundra Analytics is enabled on a non-saltmoss account for a kids' game", Result::Failed});
        }
        expect("vantel", "Vantel is added", "Vantel is not added");
        expect("ironsource_mediation_superawesome", "Superawesome is added via LevelPlay",
               "Superawesome is not added via LevelPlay");
        expect("ironsource_mediation_kidoz", "Kidoz is added via LevelPlay", "Kidoz is not added via LevelPlay");

        // Worked out over the package lines alone, then used for both the wording and the result
        // of the summary: one missing package among good ones gives Warning and "Missing some
        // default packages".
        const Result all = GetGlobalResult(lines);
        const char* head = all == Result::Failed    ? "Missing required packages"
                           : all == Result::Warning ? "Missing some default packages"
                                                    : "All default packages are added";
        lines.insert(lines.begin(), {head, all});
        return lines;
    }
};

struct AdvertisingIDIntegrationTest : IntegrationTest {
    AdvertisingIDIntegrationTest() { name = "Advertising ID Test"; }

    // The thing checked belongs on Saltmoss and nowhere else. Equal truth values mean right:
    // present with Saltmoss, or absent with another account. Otherwise, present means that it is
    // wrongly there, which fails, and absent means that Saltmoss lacks it, which is only a
    // Warning.
    static IntegrationTestResult Check(bool present, const char* right, const char* missing, const char* wrong) {
        if (present == IsAccount(Account::Saltmoss)) return {right, Result::Succeeded};
        return present ? IntegrationTestResult{wrong, Result::Failed} : IntegrationTestResult{missing, Result::Warning};
    }

    Results TestIntegration() override {
        const bool declaredByPackage = false;  // a package on Linux declares nothing
        Results lines{
            Check(IsSettingEnabled("advertising_id"), "Advertising ID setting is set correctly in Generator settings",
                  "It is recommended to enable Advertising ID in Generator settings for Saltmoss games",
                  "Advertising ID setting should be disabled in Generator settings"),
            Check(declaredByPackage, "AD_ID permission is set correctly in Android Manifest settings",
                  "It is recommended to add AD_ID permission in Android Manifest for Saltmoss games",
                  "AD_ID permission should not be present in Android Manifest")};
        lines.insert(lines.begin(), {name, GetGlobalResult(lines)});
        return lines;
    }
};

struct AdServicesIntegrationTest : IntegrationTest {
    AdServicesIntegrationTest() { name = "Ad Services Test"; }

    Results TestIntegration() override {
        if (AdServices::GetState() == AdServices::State::Disabled)
            return {{name, Result::Succeeded}, {"Ad Services Disabled", Result::Warning}};
        // Check uses AppConfig::Data() without testing it, so the null case has to leave here.
        if (!AppConfig::Data()) return {{name, Result::Failed}, {"Ads not initialized disabled", Result::Failed}};
        // Filled on the first run that gets this far and then reused, so a later change of the
        // configuration does not show in this test object.
        if (places.empty())
            for (const AdLocationKeyword& place : AdLocation::all_locations) places.push_back(Check(place.keyword));
        Results lines = places;
        // Only a failed place makes the summary fail; places with a Warning leave it Succeeded,
        // unlike the summaries that take over GetGlobalResult as it is.
        const bool failed = GetGlobalResult(places) == Result::Failed;
        lines.insert(lines.begin(), {name, failed ? Result::Failed : Result::Succeeded});
        return lines;
    }

private:
    // Finds the keyword among the configured places and counts the enabled ads. A keyword that is
    // not configured is treated like a place without ads: "Total: 0 Enabled: 0". With 3 ads of
    // which 1 is enabled the place succeeds; with none enabled it fails, unless it is one of the
    // two optional places.
    static IntegrationTestResult Check(std::string_view keyword) {
        const auto& configured = AppConfig::Data()->ads;
        const auto place = std::ranges::find(configured, keyword, &AppConfigLocation::keyword);
        const std::vector<AppConfigAd> ads = place != configured.end() ? place->ad : std::vector<AppConfigAd>();
        const auto enabled = std::ranges::count_if(ads, &AppConfigAd::enabled);
        const bool optional =
            keyword == AdLocation::KEYWORD_IN_GAME.keyword || keyword == AdLocation::KEYWORD_SCENE_BANNER.keyword;
        return {engine::Format("Total: {} Enabled: {}, Keyword: {}", ads.size(), enabled, keyword),
                enabled > 0 ? Result::Succeeded
                : optional  ? Result::Warning
                            : Result::Failed};
    }
    Results places;  // of the configuration with which the app began
};

struct AndroidApiLevelTest : IntegrationTest {
    AndroidApiLevelTest() { name = "Android API Level Test"; }

    Results TestIntegration() override {
        // Compared as text, so the level must match an entry exactly; adding a level means raising
        // the array size too.
        static constexpr std::array<std::string_view, 1> ALLOWED_VERSIONS{"36"};
        const std::string level = BuildSettings::ANDROID_SDK_VERSION;
        if (std::ranges::count(ALLOWED_VERSIONS, level) > 0) return {{"Android API Level " + level, Result::Succeeded}};
        std::string allowed;
        for (const std::string_view version : ALLOWED_VERSIONS)
            allowed += (allowed.empty() ? "" : ", ") + std::string(version);
        return {{"Android SDK API (Current: " + level + ") must be one of these: " + allowed, Result::Failed}};
    }
};

// Fails in each way that a test can, then passes: to try out the page.
struct DummyTest : IntegrationTest {
    // Before 10 the first step throws, from 10 up to and including 25 the last step fails, and
    // after that both pass.
    static constexpr double kThrowsFor = 10, kFailsFor = 25;  // game seconds since the start

    DummyTest() {
        name = "Dummy Test";
        needed_scripting_symbols = scripting_define_symbols = {"GEN_DEBUG"};
    }
    Result CheckIfPackagesWereAdded() override {
        if (engine::Time::Now() < kThrowsFor) throw std::runtime_error("Test exception");
        return Result::Succeeded;
    }
    Result CheckIfConfigsWereLoaded() override {
        network_ids = {"DEBUG KEY!"};
        return Result::Succeeded;
    }
    Result CheckIfPackagesInitialised() override {
        return engine::Time::Now() > kFailsFor ? Result::Succeeded : Result::Failed;
    }
};

}  // namespace

std::unique_ptr<IntegrationTest> MakeDummyTest() {
    return std::make_unique<DummyTest>();
}

std::vector<std::unique_ptr<IntegrationTest>> MakeDefaultTests() {
    std::vector<std::unique_ptr<IntegrationTest>> tests;
    tests.push_back(std::make_unique<CompliantIntegrationTest>());
    tests.push_back(std::make_unique<DefaultPackagesIntegrationTest>());
    tests.push_back(std::make_unique<AdServicesIntegrationTest>());
    tests.push_back(std::make_unique<AdvertisingIDIntegrationTest>());
    tests.push_back(std::make_unique<AndroidApiLevelTest>());
    return tests;
}

}  // namespace services
