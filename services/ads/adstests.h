#pragma once
// The self-tests of the ad packages, for the testers' console.

namespace services {

void RegisterAdsTests();

}  // namespace services
