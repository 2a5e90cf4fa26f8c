#pragma once
// How players came to this app: the campaign behind the installation, and the maker's apps that advertised it.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/fields.h"

namespace services {

// An installation of one of the maker's apps that another one had advertised.
struct InstallTrackerData {
    std::string source;  // bundle id;version code;A/B test;its variant;icon
    std::string referrer, keyword, target;
    std::int64_t timestamp = 0;  // Unix seconds

    InstallTrackerData() = default;
    InstallTrackerData(std::string keyword, std::string target, std::string referrer, int iconId);
    void Fields(engine::FieldList& f);

    std::string SourceBundleId() const;
    int SourceVersion() const { return SourceGetInt(1, 0); }
    int SourceABTestId() const { return SourceGetInt(2, 0); }
    int SourceABTestVariantId() const { return SourceGetInt(3, 0); }
    int SourceIconId() const { return SourceGetInt(4, -1); }
    int SourceGetInt(std::size_t index, int otherwise) const;
};

// The installations that were advertised on this device.
class InstallTrackers {
public:
    static void Init();  // once per launch: the first one reports how this app came to be installed
    static std::vector<InstallTrackerData> GetByTarget(std::string_view target);
    static void Save(const InstallTrackerData& tracker);
    static void SendEvent(const InstallTrackerData& tracker);  // reports it
    static void RemoveByTarget(std::string_view target);
    static void RemoveBySource(std::string_view source);
    static void RemoveOlderThan(std::int64_t unixSeconds);
};

struct InstallRefererData {
    std::string name, medium, source;
    void Fields(engine::FieldList& f);

    // From "utm_campaign=...&utm_medium=...&utm_source=...", and kept. None, and nothing is kept, for any other form.
    static std::optional<InstallRefererData> Take(std::string_view referrer);
    static std::optional<InstallRefererData> TryGetFromSavedData();

    // Answered by the event, with empty texts when nothing is known.
    static void Request();
    static inline engine::AppEvent<const InstallRefererData&> OnReceived;
};

}  // namespace services
