#pragma once
// The client of the maker's analytics service. The service says at each start which events it wants; those tracked
// before wait for its answer, and those that could not be sent ride along with the next one.
//
// Without the setting "vantel_host", or when the service does not answer, events of this launch are dropped at once.

#include <functional>
#include <optional>
#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "services/analytics/vantelconfig.h"
#include "services/analytics/vantelevent.h"
#include "services/base/installtrackers.h"

namespace engine {
struct WebResponse;
}

namespace services {

class VantelWrapper : public engine::Component {
public:
    struct Options {
        VantelEvent::ResultAction sent;
        bool isTrimmed = false;
        bool mandatory = false;       // kept over launches until the service has it
        bool addToCacheOnly = false;  // waits for TrySendCachedEvents
    };
    static void TryTrackEvent(const std::string& eventName, const EventParameters& parameters, EventType type,
                              Options options);
    static void TrySendCachedEvents();

    static bool IsInitialized();
    static inline engine::AppEvent<> OnInitialized;
    static const VantelConfig& Config();                                      // empty before the service's answer
    static const EventConfig* GetConfigForEvent(std::string_view eventName);  // null when it is not wanted
    static std::optional<VantelEvent> GetEmptyEvent();  // with all that is the same for each; none before the answer
    static double RealtimeSinceStartup();  // seconds since the service's answer; before it, since the start

    static std::int64_t UserID();
    static double UserPercentage();  // this device's place among all, 0 to 1: events go to a share of them
    static void SetUserEventsPercentage(double percentage);

    void Created() override;
    void Started() override;

private:
    static void LoadConfig(const std::string& host);
    void ConfigAnswered(const engine::WebResponse& response);
    void OnConfigLoaded(VantelConfig config);
    engine::Routine Initialize();
    void InstallReferrerReceived(const InstallRefererData& data);
    void DeviceIdReceived(const std::string& id);

    static inline engine::Ref<VantelWrapper> instance;
};

}  // namespace services
