#pragma once
// The test group into which this installation was put, once and for good: chosen when a configuration with tests
// arrives during the first run.

#include <string>

#include "engine/core/enum.h"
#include "engine/core/event.h"

namespace services {

class ABTesting {
public:
    ENGINE_NESTED_ENUM(State, Disabled, Initializing, Enabled)

    static State GetState();
    static inline engine::AppEvent<State> OnStateChanged;
    static int TestId();  // 0: none
    static int VariantId();
    static const std::string& VariantParameters();

    static void Init();        // once per launch, after SavedData
    static void AssignTest();  // only while initializing
    static void DisableTest();
    static void Assign(int testId, int variantId, const std::string& parameters);  // by testers, at any time
    static bool CountriesStringHasCurrentCountry(const std::string& countries);    // "DE;AT", or "ALL"
};

}  // namespace services
