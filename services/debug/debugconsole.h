#pragma once
// The front of the testers' console, which all others may call: without a console, pages are not made, and commands and
// versions wait for it.

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/gameobject.h"
#include "services/debug/packageversion.h"

namespace engine {
class Prefab;
}

namespace services {

// What a console does for the front.
class DebugConsoleHost {
public:
    virtual ~DebugConsoleHost() = default;
    virtual engine::GameObject& AddTab(const std::string& name) = 0;
    virtual void RemoveTab(const std::string& name) = 0;
    virtual void LogVersion(const std::string& text) = 0;
    virtual void UpdateLastAdInfo(const std::string& network, const std::string& adType, bool rewardGiven) = 0;
};

class DebugConsole {
public:
    struct Command {
        std::string description;
        std::function<void(const std::string& line)> callback;
        bool worksWhileLocked = false;
    };

    static bool IsOpen();
    static inline engine::AppEvent<> OnShow;
    static inline engine::AppEvent<> OnHide;
    static bool KeyDown(std::string_view key);  // of a keyboard that helps testers; only while the console is open

    // A new page: a copy of the template, or an empty one to be filled with pagelayout.h. Null without a console.
    static engine::GameObject* AddTab(const std::string& name, const engine::Prefab& page);
    static engine::GameObject* AddTab(const std::string& name);
    static void RemoveTab(const std::string& name);
    static void AddCommand(const std::string& name, Command command);
    static void AddHashKey(const std::string& digest);  // of another pass phrase, in a build that has one
    static void AddSDKVersion(const std::vector<PackageVersion>& versions);
    static void UpdateLastAdInfo(const std::string& network, const std::string& adType, bool rewardGiven);

    // For the console itself.
    static void SetHost(DebugConsoleHost* host);
    static void SetOpen(bool open);
    static const std::vector<std::string>& HashKeys();
    static const std::vector<std::pair<std::string, Command>>& Commands();  // in the order in which they were added
    static const Command* FindCommand(std::string_view name);
};

}  // namespace services
