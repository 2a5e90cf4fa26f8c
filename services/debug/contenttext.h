#pragma once
// A page of the testers' console that lists texts: versions, the log, the lines of the services. The oldest rows make
// room for new ones.

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "services/debug/console.h"
#include "services/debug/pagelayout.h"
#include "services/debug/sdkdebug.h"

namespace engine {
class ScrollRect;
}

namespace services {

// Shows its first line, and all of its text after a tap.
class LogEntry final : public engine::Component {
public:
    static LogEntry& Create(engine::GameObject& column, const std::string& text, engine::Color color);
    void UpdateText(const std::string& text);
    void IncreaseCounter();
    void LateUpdate() override;

    std::string fullText;
    std::optional<ServiceName> filter;  // seen only while testers have switched this service on

private:
    void Init(const std::string& text, engine::Color color);
    void Flip();
    void ShowText();
    void CopyToClipboard();
    engine::Routine ShowCopied();

    engine::Ref<engine::Label> label, counterText, copyText;
    engine::RoutineSlot copied;
    bool showFull = false;
    float fittedHeight = 0;
    int counter = 1;
};

class ContentText final : public engine::Component {
public:
    enum class Kind { Versions, Logs, SDKLogs };

    void Init(Console& owner, Kind shown);
    LogEntry& AddLog(const std::string& text, engine::Color color, std::optional<ServiceName> filter = {});
    void AddLog(const DebugLog& log);

    void Enabled() override;
    void Update() override;

private:
    void AddButtons(engine::GameObject& row);
    void TrimRows();
    void FillLogs();
    std::string GetContentText() const;
    std::string GetLogsText();
    void SaveLogs();
    void CopyLogs();
    void ChangePauseState();

    engine::Ref<Console> console;
    Kind kind = Kind::Versions;
    engine::Ref<engine::ScrollRect> scrollRect;
    engine::Ref<engine::Button> stopButton;
    std::deque<engine::Ref<LogEntry>> rows;
    DebugLog lastDebugLog;
    engine::Ref<LogEntry> lastLogEntry;
    layout::ListEnd end;
};

std::string FirstLine(const std::string& text);  // at most 100 characters, and "..." when there is more

}  // namespace services
