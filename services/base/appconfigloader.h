#pragma once
// Finds a configuration: from the first address that answers with one, else from the copy kept from the last time, else
// the built-in one. When all fail it begins again after a while.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/web.h"

namespace services {

class AppConfigLoader {
public:
    enum class Source { Web, Cached, Embedded };
    using Apply = std::function<bool(const std::string& text, Source source)>;  // false: this is no configuration
    using Progress = std::function<void(bool failed)>;                          // a request begins, or all has failed

    void Init(std::vector<std::string> addresses, Apply apply, Progress progress);
    void Update(double seconds);  // every frame

    static std::vector<std::string> BuildConfigUrls(const std::string& productionAppId);
    // Asks these addresses instead of those that the settings name. An empty function: the settings count again.
    using Strategy = std::function<std::vector<std::string>(const std::string& productionAppId)>;
    static void SetStrategyOverride(Strategy buildConfigUrls);

private:
    enum class Phase { Idle, Request, RetryWait };

    void StartRequest();
    void TakeResponse(const engine::WebResponse& received);
    void LoadFailed();
    bool TryApply(const std::string& text, Source source, const std::string& name);

    std::vector<std::string> configUrls;
    Apply apply;
    Progress progress;
    Phase phase = Phase::Idle;
    std::size_t urlIndex = 0;
    engine::Web::Id request = 0;
    bool answered = false;
    engine::WebResponse response;
    double loadTime = 0, retryTimeout = 0;  // seconds
    double loadConfigStartTime = 0;
};

}  // namespace services
