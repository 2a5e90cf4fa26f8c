#include "services/debug/debugconsole.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/data/prefab.h"

namespace services {

namespace {
constexpr std::size_t kAddedHashKeys = 4;  // beside the build's own

struct Front {
    DebugConsoleHost* host = nullptr;
    bool open = false;
    std::vector<std::pair<std::string, DebugConsole::Command>> commands;
    std::vector<std::string> versions;  // until there is a console
    std::vector<std::string> hashKeys;
};
engine::AppStatic<Front> front;
}  // namespace

bool DebugConsole::IsOpen() {
    return front->open;
}

bool DebugConsole::KeyDown(std::string_view key) {
    return front->open && !engine::Input::WantsText() && engine::Input::KeyDown(key);
}

void DebugConsole::SetOpen(bool open) {
    front->open = open;
    (open ? OnShow : OnHide)().Raise();
}

void DebugConsole::SetHost(DebugConsoleHost* host) {
    front->host = host;
    if (!host) return;
    for (const std::string& text : std::exchange(front->versions, {})) host->LogVersion(text);
}

engine::GameObject* DebugConsole::AddTab(const std::string& name, const engine::Prefab& page) {
    engine::GameObject* tab = AddTab(name);
    if (tab) page.Instantiate(tab);
    return tab;
}
engine::GameObject* DebugConsole::AddTab(const std::string& name) {
    return front->host ? &front->host->AddTab(name) : nullptr;
}

void DebugConsole::RemoveTab(const std::string& name) {
    if (front->host) front->host->RemoveTab(name);
}

void DebugConsole::AddCommand(const std::string& name, Command command) {
    const auto old = std::ranges::find(front->commands, name, &std::pair<std::string, Command>::first);
    if (old != front->commands.end())
        old->second = std::move(command);
    else
        front->commands.emplace_back(name, std::move(command));
}
const std::vector<std::pair<std::string, DebugConsole::Command>>& DebugConsole::Commands() {
    return front->commands;
}
const DebugConsole::Command* DebugConsole::FindCommand(std::string_view name) {
    for (const auto& [known, command] : front->commands)
        if (known == name) return &command;
    return nullptr;
}

void DebugConsole::AddHashKey(const std::string& digest) {
    if (front->hashKeys.size() >= kAddedHashKeys) return engine::LogWarning("Can`t add more than 5 hashKeys");
    front->hashKeys.push_back(digest);
}
const std::vector<std::string>& DebugConsole::HashKeys() {
    return front->hashKeys;
}

void DebugConsole::AddSDKVersion(const std::vector<PackageVersion>& versions) {
    std::string text;
    for (const PackageVersion& version : versions) text += version.ToString() + "\n";
    if (front->host)
        front->host->LogVersion(text);
    else
        front->versions.push_back(text);
}

void DebugConsole::UpdateLastAdInfo(const std::string& network, const std::string& adType, bool rewardGiven) {
    if (front->host) front->host->UpdateLastAdInfo(network, adType, rewardGiven);
}

}  // namespace services
