#pragma once
// Checks that run in every build: what each of the maker's labels may and should ship.

#include <memory>
#include <vector>

#include "services/debug/integrationtest.h"

namespace services {

std::vector<std::unique_ptr<IntegrationTest>> MakeDefaultTests();
std::unique_ptr<IntegrationTest> MakeDummyTest();  // runs where the build's data name it

}  // namespace services
