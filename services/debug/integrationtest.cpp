/*
 * Keeps the registry that makes tests by class name, and runs a test as four steps in a fixed
 * order: packages, scripting symbols, configs, initialisation. Each step turns a check's result
 * and the message left in LastResultMessage into one line, and TestIntegration puts a line with
 * the worst result in front. Derived tests replace single checks or the whole run.
 */
#include "services/debug/integrationtest.h"

#include <algorithm>
#include <map>

#include "engine/core/appstatic.h"
#include "engine/core/fields_visit.h"

namespace services {

namespace {
using Factory = std::function<std::unique_ptr<IntegrationTest>()>;
engine::AppStatic<std::map<std::string, Factory, std::less<>>> classes;
}  // namespace

void IntegrationTestData::Fields(engine::FieldList& f) {
    f("argument", argument);
    f("test_class", test_class);
    f("enabled", enabled);
}
void IntegrationTestDataRoot::Fields(engine::FieldList& f) {
    f("data", data);
}

// The first class under a name stays; emplace ignores later ones.
void IntegrationTest::Register(std::string className, Factory make) {
    classes->emplace(std::move(className), std::move(make));
}
// Makes a new test on each call and returns null for an unknown name.
std::unique_ptr<IntegrationTest> IntegrationTest::Create(std::string_view className) {
    const auto found = classes->find(className);
    return found != classes->end() ? found->second() : nullptr;
}

IntegrationTest::Results IntegrationTest::TestIntegration() {
    // A test can run repeatedly; ids that a check appends would otherwise pile up.
    network_ids.clear();
    if (class_not_found) return {{name, Result::Failed}, {"Could not find test class", Result::Failed}};
    Results results;
    ProcessTestStep(results, "Packages were ", "added", &IntegrationTest::CheckIfPackagesWereAdded);
    ProcessTestStep(results, "Scripting symbols were ", "added", &IntegrationTest::CheckIfScriptingSymbolsWereAdded);
    ProcessTestStep(results, "Configs were ", "loaded", &IntegrationTest::CheckIfConfigsWereLoaded, true);
    ProcessTestStep(results, "Packages were ", "initialised", &IntegrationTest::CheckIfPackagesInitialised);
    results.insert(results.begin(), {name, GetGlobalResult(results)});
    return results;
}

void IntegrationTest::ProcessTestStep(Results& results, const std::string& subject, const std::string& done,
                                      Result (IntegrationTest::*check)(), bool appendIds) {
    // Shared by the checks: without this a step could show the message of the one before.
    LastResultMessage.clear();
    const Result result = (this->*check)();
    // A failed configs check gives "Configs were not loaded", one with a Warning "Configs were
    // loaded with warnings".
    std::string text = subject + (result == Result::Failed ? "not " : "") + done;
    if (result == Result::Warning) text += " with warnings";
    if (!LastResultMessage.empty()) text += "\n" + LastResultMessage;
    if (appendIds && !network_ids.empty()) {
        text += "\nInfo:";
        for (const std::string& id : network_ids) text += "\n" + id;
    }
    results.push_back({text, result});
}

IntegrationTest::Results IntegrationTest::GetScriptingSymbolsResults() const {
    Results results;
    for (const std::string& symbol : needed_scripting_symbols) {
        const bool defined = std::ranges::count(scripting_define_symbols, symbol) > 0;
        results.push_back({symbol, defined ? Result::Succeeded : Result::Failed});
    }
    return results;
}

// Needs the values of Result to rise from Succeeded over Warning to Failed. An empty list counts
// as Succeeded.
IntegrationTest::Result IntegrationTest::GetGlobalResult(const Results& results) {
    Result worst = Result::Succeeded;
    for (const IntegrationTestResult& line : results) worst = std::max(worst, line.result);
    return worst;
}

// A setting that is not listed counts as off; of several entries with the same argument, one
// enabled entry is enough.
bool IntegrationTest::IsSettingEnabled(std::string_view argument) const {
    return std::ranges::any_of(integration_data.data, [&](const IntegrationTestData& setting) {
        return setting.argument == argument && setting.enabled;
    });
}

}  // namespace services
