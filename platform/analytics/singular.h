#pragma once
// The Singular library, in its form for children's apps: tells the makers which of their advertisements led to an
// installation.
//
// Linux has no such library. Here it writes to the log what it was given, but never the key and the secret.

#include <string>
#include <utility>
#include <vector>

namespace platform {

struct SingularAdData {
    std::string mediationPlatform, currency;
    double revenue = 0;
    std::string adUnitId, adUnitName, impressionId, networkName, placementName, adType;  // empty: unknown
};

class Singular {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    static void SetSessionTimeout(int seconds);
    static bool IsAllTrackingStopped();
    static void StopAllTracking();  // from now on everything is dropped
    static void ResumeAllTracking();
    static void SetGlobalProperty(const std::string& name, const std::string& value, bool overrideExisting);
    static void LimitDataSharing(bool limit);
    static void TrackingUnder13();
    static void Init(const std::string& key, const std::string& secret);
    static bool HasCredentials();
    static void Event(const std::string& name, const Attributes& attributes = {});
    static void AdRevenue(const SingularAdData& data);
};

}  // namespace platform
