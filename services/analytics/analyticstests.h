#pragma once
// The self-tests of the analytics packages, for the testers' console.

namespace services {

void RegisterAnalyticsTests();

}  // namespace services
