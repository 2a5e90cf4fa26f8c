/*
 * Builds the list of checks from the build's data asset, runs the ones that have not passed each
 * time a countdown ends, and hands their lines to the console's page. Init has to come before
 * Update, which works on the page and the tests stored there. During a round the tests share two
 * things: a list that gathers their symbol lines, and a flag that starts true and is cleared by a
 * failure. The flag left at the end decides whether the countdown goes on.
 */
#include "services/debug/integrationtestcontroller.h"

#include <exception>

#include "engine/core/log.h"
#include "services/base/timeutils.h"
#include "services/debug/contentintegrationtest.h"
#include "services/debug/defaultintegrationtests.h"

namespace services {

namespace {

constexpr const char* kBuildData = "integration_tests";
using Result = IntegrationTest::Result;

// Without the asset not even the default tests are made. The first round then runs over an empty
// list, finds no failure and is the last.
std::vector<std::unique_ptr<IntegrationTest>> GetTests() {
    std::vector<std::unique_ptr<IntegrationTest>> tests;
    const auto build = engine::Assets::Load<IntegrationTestObject>(kBuildData);
    if (!build) {
        engine::LogInfo("No test integration data file found!");
        return tests;
    }
    IntegrationTest::Register("Pexoverse.DummyTest", MakeDummyTest);
    tests = MakeDefaultTests();
    for (const IntegrationTestData& data : build->root.data) {
        if (!data.enabled || data.test_class.empty()) continue;
        std::unique_ptr<IntegrationTest> test = IntegrationTest::Create(data.test_class);
        if (!test) {
            // An unknown name gets a plain test with a flag, so that it takes part in the rounds
            // instead of vanishing.
            test = std::make_unique<IntegrationTest>();
            test->name = data.test_class;
            test->class_not_found = true;
        }
        tests.push_back(std::move(test));
    }
    // Done after the loop so that the default tests get the data too. Each receives all entries,
    // including those skipped above.
    for (const auto& test : tests) test->integration_data = build->root;
    return tests;
}

}  // namespace

void IntegrationTestObject::Fields(engine::FieldList& f) {
    root.Fields(f);
}

void IntegrationTestController::Init(ContentIntegrationTest& page) {
    content = &page;
    integration_tests = GetTests();
}

void IntegrationTestController::Update() {
    // The countdown stands still while the page takes no results.
    if (all_tests_passed || !content->takesResults) return;
    timer -= TimeUtils::CappedUnscaledDeltaTime();
    content->UpdateTimer(timer);
    if (timer < 0) RunTests();
}

void IntegrationTestController::RunTests() {
    all_tests_passed = true;
    // The waits double: with 5 and 10 seconds at the start, rounds come after about 5, 15, 35 and
    // 75 seconds of counted time.
    timer = next_timer;
    next_timer *= 2;
    symbols.clear();
    for (const auto& test : integration_tests)
        if (!test->test_passed) RunTest(*test);
    // The heading is rated from the gathered lines before it is put in front of them.
    symbols.insert(symbols.begin(), {"Scripting Define Symbols", IntegrationTest::GetGlobalResult(symbols)});
    content->UpdateTestResult(symbols);
    if (all_tests_passed) content->UpdateTimer(-1);
}

void IntegrationTestController::RunTest(IntegrationTest& test) {
    try {
        const IntegrationTest::Results results = test.TestIntegration();
        // Only the first line decides, so a warning there does not call for another round.
        if (!results.empty() && results.front().result == Result::Failed) all_tests_passed = false;
        content->UpdateTestResult(results);
        for (const IntegrationTestResult& symbol : test.GetScriptingSymbolsResults()) symbols.push_back(symbol);
    } catch (const std::exception& error) {
        // A test that throws counts as failed, and the tests after it still run.
        all_tests_passed = false;
        content->UpdateTestResult(
            {{test.name.empty() ? "Failed test" : test.name, Result::Failed}, {error.what(), Result::Failed}});
    }
}

}  // namespace services
