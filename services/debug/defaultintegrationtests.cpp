#include "services/debug/defaultintegrationtests.h"

#include "services/base/appconfig.h"

namespace services {

namespace {

using Account = AppConfig::Account;
using Result = IntegrationTest::Result;

bool IsAccount(Account account) {
    return AppConfig::GetAccount() == account;
}

struct CompliantIntegrationTest : IntegrationTest {
    CompliantIntegrationTest() { name = "Compliant Test"; }

    Results TestIntegration() override {
        Results faults;
        const auto forbid = [&](const char* setting, bool allowed, const char* fault) {
            if (!allowed && IsSettingEnabled(setting)) faults.push_back({fault, Result::Failed});
        };
        const bool saltmoss = IsAccount(Account::Saltmoss), pexoverse = IsAccount(Account::Pexoverse);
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
        const bool passed = faults.empty();
        faults.insert(faults.begin(), {passed ? "Compliant test passed" : "Compliant test failed",
                                       passed ? Result::Succeeded : Result::Failed});
        return faults;
    }
};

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

}  // namespace

std::vector<std::unique_ptr<IntegrationTest>> MakeDefaultTests() {
    std::vector<std::unique_ptr<IntegrationTest>> tests;
    tests.push_back(std::make_unique<CompliantIntegrationTest>());
    tests.push_back(std::make_unique<DefaultPackagesIntegrationTest>());
    tests.push_back(std::make_unique<AdvertisingIDIntegrationTest>());
    return tests;
}

}  // namespace services
