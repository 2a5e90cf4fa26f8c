#include "services/debug/debugconsole.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/data/prefab.h"

namespace services {

namespace {
struct Front {
    DebugConsoleHost* host = nullptr;
    bool open = false;
    engine::Event<> onShow, onHide;
    std::vector<std::pair<std::string, DebugConsole::Command>> commands;
    std::vector<std::string> versions;  // until there is a console
};
engine::AppStatic<Front> front;
}  // namespace

bool DebugConsole::IsOpen() {
    return front->open;
}
engine::Event<>& DebugConsole::OnShow() {
    return front->onShow;
}
engine::Event<>& DebugConsole::OnHide() {
    return front->onHide;
}

void DebugConsole::SetOpen(bool open) {
    front->open = open;
    (open ? front->onShow : front->onHide)();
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
