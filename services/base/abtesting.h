#pragma once
// The test group into which this installation was put, once and for good. Assigned when a configuration with tests
// arrives during the first run.

#include "engine/core/enum.h"

namespace services {

class ABTesting {
public:
    ENGINE_NESTED_ENUM(State, Disabled, Initializing, Enabled)

    static State GetState();
    static int TestId();  // valid while enabled
    static int VariantId();

    static void Init();
    static void Assign(int testId, int variantId);  // only while initializing
};

}  // namespace services
