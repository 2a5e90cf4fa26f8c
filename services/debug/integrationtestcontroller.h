#pragma once
// Runs the packages' checks of themselves behind the testers' console, again and again at growing distances until all
// have passed.

#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/data/dataasset.h"
#include "services/debug/integrationtest.h"

namespace services {

class ContentIntegrationTest;

// What this build was made with.
class IntegrationTestObject : public engine::DataAsset {
public:
    IntegrationTestDataRoot root;
    void Fields(engine::FieldList& f) override;
};

class IntegrationTestController final : public engine::Component {
public:
    void Init(ContentIntegrationTest& page);
    void Update() override;

private:
    void RunTests();
    void RunTest(IntegrationTest& test);

    engine::Ref<ContentIntegrationTest> content;
    std::vector<std::unique_ptr<IntegrationTest>> integration_tests;
    IntegrationTest::Results symbols;
    double timer = 5, next_timer = 10;  // seconds
    bool all_tests_passed = false;
};

}  // namespace services
