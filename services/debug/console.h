#pragma once
// The testers' console itself: a button for each page, the pages, and a line about the game. The lines of the log wait
// until it is open.

#include <deque>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/core/time.h"
#include "services/debug/debugconsole.h"

namespace engine {
class Button;
class Graphic;
class Label;
}  // namespace engine

namespace services {

class ContentAds;
class ContentText;

enum class LogType { Error, Assert, Warning, Log, Exception };

struct DebugLog {
    std::string sceneName;
    engine::DateTime time;
    std::string logString;
    LogType type = LogType::Log;
};

std::string ToTimeStamp(const engine::DateTime& time);  // 2026-12-24 18:30:00.250

// The button of a page, with a dot that calls for attention.
struct ConsoleButton {
    std::string buttonName;
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Graphic> warningImage;
    bool hasError = false;
};

class Console final : public engine::Component, public DebugConsoleHost {
public:
    static void Create(engine::GameObject& parent);  // nothing in a build without a pass phrase
    static Console* Instance();

    void Show();
    void Hide();
    void HandleLog(const DebugLog& log);
    void PrintLog(const std::string& text);  // on the page of the log
    bool logsActive = true;                  // otherwise lines are dropped

    engine::GameObject& AddTab(const std::string& name) override;
    void RemoveTab(const std::string& name) override;
    void LogVersion(const std::string& text) override;
    void UpdateLastAdInfo(const std::string& network, const std::string& adType, bool rewardGiven) override;

    void ShowWarning(const std::string& tab, engine::Color color, bool isError);
    void ClearWarning(const std::string& tab);  // the dot only
    void ClearError(const std::string& tab);

    void Update() override;
    void Destroyed() override;

private:
    void Build();
    void InitDefaultTabs();
    void TakeLogs();
    void UpdateGameInfo();
    void ShowCustomTab(engine::GameObject& page);
    void HideAllTabs();
    void ShowHideButtons();
    void UpdateWarningImage();
    ConsoleButton* GetButtonForTab(const std::string& name);

    struct Tab {
        ConsoleButton button;
        engine::Ref<engine::GameObject> page;
    };
    std::vector<Tab> customTabs;
    bool buttonsEnabled = false;
    engine::Ref<engine::GameObject> consoleContainer, navigationMenu, pages;
    engine::Ref<engine::Graphic> warningImage;
    engine::Ref<engine::Label> txtGameInfo;
    engine::Ref<ContentAds> contentAds;
    engine::Ref<ContentText> contentVersions, contentLogs;
    std::deque<DebugLog> logsQueue;
};

}  // namespace services
