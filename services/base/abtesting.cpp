#include "services/base/abtesting.h"

#include "engine/core/appstatic.h"
#include "services/base/saveddata.h"

namespace services {

namespace {
constexpr const char* kTestId = "ab_test_id";
constexpr const char* kVariantId = "ab_test_variant_id";

struct Assignment {
    ABTesting::State state = ABTesting::State::Disabled;
    int testId = 0, variantId = 0;
};
engine::AppStatic<Assignment> assignment;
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

void ABTesting::Init() {
    const int testId = SavedData::GetInt(kTestId);
    const State state = SavedData::FirstRun() ? State::Initializing : testId ? State::Enabled : State::Disabled;
    *assignment = {state, testId, SavedData::GetInt(kVariantId)};
}

void ABTesting::Assign(int testId, int variantId) {
    if (assignment->state != State::Initializing) return;
    *assignment = {State::Enabled, testId, variantId};
    SavedData::SetInt(kTestId, testId);
    SavedData::SetInt(kVariantId, variantId);
}

}  // namespace services
