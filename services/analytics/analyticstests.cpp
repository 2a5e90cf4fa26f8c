/*
 * Defines one self-test for each analytics package and registers them with the integration test
 * framework. A shared base class sets the name and symbol, and the derived classes answer the
 * framework's checks by asking the package's wrapper whether it is initialised. One of them also
 * checks its credentials and whether the game's account may contain the package at all.
 */
#include "services/analytics/analyticstests.h"

#include "platform/analytics/singular.h"
#include "services/analytics/firebasewrapper.h"
#include "services/analytics/singularwrapper.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/appconfig.h"
#include "services/debug/integrationtest.h"

namespace services {

namespace {

// Every build of this game has the three packages and their symbols.
class AnalyticsTest : public IntegrationTest {
protected:
    AnalyticsTest(const char* testName, const char* symbol) {
        name = testName;
        // Both lists get the same symbol, so nothing that is needed is missing from what is
        // defined.
        needed_scripting_symbols = scripting_define_symbols = {symbol};
    }
    static Result ResultOf(bool success) { return success ? Result::Succeeded : Result::Failed; }
};

class VantelTest : public AnalyticsTest {
public:
    VantelTest() : AnalyticsTest("Vantel", "GEN_VANTEL") {}
    Result CheckIfPackagesInitialised() override { return ResultOf(VantelWrapper::IsInitialized()); }
};

class FirebaseAnalyticsTest : public AnalyticsTest {
public:
    FirebaseAnalyticsTest() : AnalyticsTest("Firebase Analytics", "GEN_FIREBASE_ANALYTICS") {}
    Result CheckIfPackagesInitialised() override { return ResultOf(FirebaseWrapper::IsInitialized()); }
};

class SingularTest : public AnalyticsTest {
public:
    SingularTest() : AnalyticsTest("Singular", "GEN_SINGULAR") {}
    Result CheckIfConfigsWereLoaded() override { return ResultOf(platform::Singular::HasCredentials()); }
    Result CheckIfPackagesInitialised() override { return ResultOf(SingularWrapper::IsInitialized()); }

    // Runs the common checks first, then adds one of its own: the package must not be in a game of
    // the one excluded account.
    Results TestIntegration() override {
        Results results = AnalyticsTest::TestIntegration();
        const AppConfig::Account account = AppConfig::GetAccount();
        const bool allowed = account != AppConfig::Account::Saltmoss;
        results.push_back({"Package added to " + engine::ToString(account) + " game", ResultOf(allowed)});
        // The first entry is lowered to failed as well if the account is excluded. It stays
        // succeeded only if it was so before and the account is allowed.
        results.front().result = ResultOf(results.front().result == Result::Succeeded && allowed);
        return results;
    }
};

// The lambda builds a new test at each call, so no state passes from one run to the next through
// the object.
template <class Test>
void Register(const char* className) {
    IntegrationTest::Register(className, [] { return std::make_unique<Test>(); });
}

}  // namespace

void RegisterAnalyticsTests() {
    Register<VantelTest>("Pexoverse.VantelTest");
    Register<FirebaseAnalyticsTest>("Pexoverse.FirebaseAnalyticsTest");
    Register<SingularTest>("Pexoverse.SingularTest");
}

}  // namespace services
