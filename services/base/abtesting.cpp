/*
 * Decides which A/B test and variant this player belongs to and keeps the choice over launches.
 * Init on a first run only sets Initializing; on later ones it restores the saved IDs. AssignTest
 * makes the draw once the app config is there, and does nothing in another state. VantelWrapper
 * holds its events back until the state has left Initializing.
 */
#include "services/base/abtesting.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "services/base/appconfig.h"
#include "services/base/saveddata.h"

namespace services {

namespace {

constexpr const char* KEY_AB_TEST_ID = "ab_test_id";
constexpr const char* KEY_AB_TEST_VARIANT_ID = "ab_test_variant_id";
constexpr const char* KEY_AB_TEST_VARIANT_PARAMETERS = "ab_test_variant_parameters";

struct Assignment {
    ABTesting::State state = ABTesting::State::Disabled;
    int testId = 0, variantId = 0;
    std::string variantParameters;
};
engine::AppStatic<Assignment> assignment;

void SetState(ABTesting::State state) {
    // Raised only on a real change, and after the new state is stored, so that a listener that
    // calls GetState sees it.
    if (std::exchange(assignment->state, state) != state) ABTesting::OnStateChanged().Raise(state);
}

// The percentages follow each other from 0 on; who lies behind the last one is in no test.
const AppConfigABTest* DrawTest(const std::vector<AppConfigABTest>& tests) {
    const double drawn = engine::Random::Value();
    double sum = 0;
    for (const AppConfigABTest& test : tests) {
        // A skipped test adds nothing to the sum, so those behind it move up. With tests of 0.2
        // and 0.3, a draw of 0.35 takes the second. If the first is for other countries, the
        // second reaches from 0 to 0.3 and 0.35 takes none.
        if (!ABTesting::CountriesStringHasCurrentCountry(test.enabled_countries)) continue;
        sum += test.percentage;
        if (drawn < sum) return &test;
    }
    return nullptr;
}

}  // namespace

ABTesting::State ABTesting::GetState() {
    return assignment->state;
}
int ABTesting::TestId() {
    return assignment->testId;
}
int ABTesting::VariantId() {
    return assignment->variantId;
}
const std::string& ABTesting::VariantParameters() {
    return assignment->variantParameters;
}

void ABTesting::Init() {
    if (SavedData::FirstRun()) return SetState(State::Initializing);
    assignment->testId = SavedData::GetInt(KEY_AB_TEST_ID);
    // An ID of 0 stands for no test.
    if (!assignment->testId) return SetState(State::Disabled);
    assignment->variantId = SavedData::GetInt(KEY_AB_TEST_VARIANT_ID);
    assignment->variantParameters = SavedData::GetString(KEY_AB_TEST_VARIANT_PARAMETERS);
    SetState(State::Enabled);
}

void ABTesting::AssignTest() {
    if (assignment->state != State::Initializing || !AppConfig::Data()) return;
    const std::vector<AppConfigABTest>& tests = AppConfig::Data()->settings.ab_tests.tests;
    const AppConfigABTest* test = tests.empty() ? nullptr : DrawTest(tests);
    if (!test || test->variants.empty()) return SetState(State::Disabled);
    const AppConfigABTestVariant& variant = engine::Random::Any(test->variants);
    // Before the state changes, so that listeners already find the IDs.
    Assign(test->test_id, variant.variant_id, variant.parameters);
    SetState(State::Enabled);
    engine::LogInfo(engine::Format("ABTesting selected test: {}, variant: {}", test->test_id, variant.variant_id));
}

void ABTesting::Assign(int testId, int variantId, const std::string& parameters) {
    assignment->testId = testId;
    assignment->variantId = variantId;
    assignment->variantParameters = parameters;
    SavedData::SetInt(KEY_AB_TEST_ID, testId);
    SavedData::SetInt(KEY_AB_TEST_VARIANT_ID, variantId);
    SavedData::SetString(KEY_AB_TEST_VARIANT_PARAMETERS, parameters);
}

void ABTesting::DisableTest() {
    // The saved IDs stay, so Init enables the test again at the next start.
    SetState(State::Disabled);
}

bool ABTesting::CountriesStringHasCurrentCountry(const std::string& countries) {
    if (countries == "ALL") return true;
    const std::string country = AppConfig::Data() ? AppConfig::Data()->info.country : "";
    // The added semicolons make only whole entries match: "US;DE" becomes ";US;DE;", which
    // contains ";DE;" but not ";D;". As long as the country is unknown, only "ALL" matches.
    return !country.empty() && (";" + countries + ";").find(";" + country + ";") != std::string::npos;
}

}  // namespace services
