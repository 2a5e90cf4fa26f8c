#pragma once
// The analytics packages as the testers' console lists them.

namespace services {

class VantelPackageVersions {
public:
    static int GetMajorVersion();  // sent with each event
    static int GetMinorVersion();
};

void AddAnalyticsPackageVersions();  // to the console

}  // namespace services
