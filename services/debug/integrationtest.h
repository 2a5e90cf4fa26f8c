#pragma once
// A check, on the device, that a package was built in, configured and started. The testers' console runs those that the
// build names.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace services {

// One line of what came out. The first line of a test speaks for the whole.
struct IntegrationTestResult {
    enum class Result { Succeeded, Warning, Failed };
    std::string text;
    Result result = Result::Succeeded;
    bool operator==(const IntegrationTestResult&) const = default;
};

// What the build was made with.
struct IntegrationTestData {
    std::string argument;    // "singular", "advertising_id" ...
    std::string test_class;  // may be empty
    bool enabled = false;
    void Fields(engine::FieldList& f);
};
struct IntegrationTestDataRoot {
    std::vector<IntegrationTestData> data;
    void Fields(engine::FieldList& f);
};

class IntegrationTest {
public:
    using Result = IntegrationTestResult::Result;
    using Results = std::vector<IntegrationTestResult>;

    std::string name;
    bool class_not_found = false;  // the build names a test that does not exist
    bool test_passed = false;      // not to be run again
    std::vector<std::string> scripting_define_symbols, needed_scripting_symbols;
    std::vector<std::string> network_ids;  // shown with the configuration's step
    IntegrationTestDataRoot integration_data;

    virtual ~IntegrationTest() = default;
    virtual Results TestIntegration();
    Results GetScriptingSymbolsResults() const;
    static Result GetGlobalResult(const Results& results);

    // Tests by the names that the build uses.
    static void Register(std::string className, std::function<std::unique_ptr<IntegrationTest>()> make);
    static std::unique_ptr<IntegrationTest> Create(std::string_view className);  // null for an unknown one

protected:
    virtual Result CheckIfPackagesWereAdded() { return Result::Succeeded; }
    virtual Result CheckIfScriptingSymbolsWereAdded() { return Result::Succeeded; }
    virtual Result CheckIfConfigsWereLoaded() { return Result::Succeeded; }
    virtual Result CheckIfPackagesInitialised() { return Result::Succeeded; }
    bool IsSettingEnabled(std::string_view argument) const;

    std::string LastResultMessage;  // a check may add it to its line

private:
    void ProcessTestStep(Results& results, const std::string& subject, const std::string& done,
                         Result (IntegrationTest::*check)(), bool appendIds = false);
};

}  // namespace services
