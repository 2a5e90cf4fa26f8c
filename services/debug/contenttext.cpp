#include "services/debug/contenttext.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "platform/device/device.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/base/filewrapper.h"
#include "services/base/systemutils.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr std::size_t kRowsLimit = 50;
constexpr int kShortLength = 100;  // UTF-16 units
constexpr float kRowMargin = 10, kCopyWidth = 90, kCounterWidth = 60;
constexpr std::array kLogColors{engine::Color{1, 0.45f, 0.4f, 1}, engine::Color{1, 0.6f, 0.9f, 1}, layout::kYellow,
                                layout::kWhite, engine::Color{1, 0.45f, 0.4f, 1}};

std::string TextOf(const DebugLog& log) {
    return log.logString + "\n" + log.sceneName + "\n" + ToTimeStamp(log.time) + "\n";
}

}  // namespace

std::string FirstLine(const std::string& text) {
    const std::size_t end = text.find('\n');
    const std::string line = end == 0 ? text : text.substr(0, end);
    int length = 0;
    for (std::size_t at = 0; at < line.size();) {
        const std::size_t bytes = std::max<std::size_t>(1, engine::CharacterLength(std::string_view(line).substr(at)));
        length += bytes == 4 ? 2 : 1;
        if (length > kShortLength) return line.substr(0, at) + "...";
        at += bytes;
    }
    return length == kShortLength ? line + "..." : line;
}

// --- a row -----------------------------------------------------------------------------------------------------------

LogEntry& LogEntry::Create(engine::GameObject& column, const std::string& text, engine::Color color) {
    engine::Button& button = layout::Button(column, "", 0, {});
    layout::SetBackground(button, layout::kRowColor);
    auto& row = button.object().Add<LogEntry>();
    row.Init(text, color);
    return row;
}

void LogEntry::Init(const std::string& text, engine::Color color) {
    auto& area = layout::Area(object(), "Text", {kRowMargin, 0}, {kCopyWidth + kCounterWidth + 2 * kRowMargin, 0});
    label = &layout::Paragraph(area, "");
    auto& rect = engine::MakeRect(label->object());
    rect.SetAnchors({0, 0.5f}, {1, 0.5f});
    rect.SetSizeDelta({0, 0});
    label->color = color;

    engine::Button& copy = layout::Button(object(), "Copy", kCopyWidth, [this] { CopyToClipboard(); });
    auto& copyRect = engine::MakeRect(copy.object());
    copyRect.SetAnchors({1, 1}, {1, 1});
    copyRect.SetAnchoredPosition({-kCopyWidth / 2, -layout::kLine / 2});
    copyText = &layout::LabelOf(copy);
    counterText = &layout::Text(object(), " ", kCounterWidth);
    auto& counterRect = engine::MakeRect(counterText->object());
    counterRect.SetAnchors({1, 1}, {1, 1});
    counterRect.SetAnchoredPosition({-kCopyWidth - kCounterWidth / 2, -layout::kLine / 2});

    Need<engine::Button>().onClick.Add(this, &LogEntry::Flip);
    UpdateText(text);
    ShowText();
}

void LogEntry::UpdateText(const std::string& text) {
    fullText = text;
    if (showFull) ShowText();
}

void LogEntry::ShowText() {
    label->SetText(showFull ? fullText : FirstLine(fullText));
}

void LogEntry::Flip() {
    showFull = !showFull;
    ShowText();
}

void LogEntry::LateUpdate() {
    const float height = std::max(layout::kLine, label->PreferredSize().y + kRowMargin);
    if (height == fittedHeight) return;
    fittedHeight = height;
    engine::MakeRect(object()).SetHeight(height);
}

void LogEntry::IncreaseCounter() {
    counterText->SetNumber(++counter);
}

void LogEntry::CopyToClipboard() {
    platform::Device::SetClipboard(fullText);
    copied.Start(*this, ShowCopied());
}

engine::Routine LogEntry::ShowCopied() {
    copyText->SetText("Coppied!");
    co_await engine::Seconds(3);
    copyText->SetText("Copy");
}

// --- the page --------------------------------------------------------------------------------------------------------

void ContentText::Init(Console& owner, Kind shown) {
    console = &owner;
    kind = shown;
    const float top = kind == Kind::Versions ? 0 : layout::kLine + 8;
    if (top > 0) {
        engine::GameObject& row = layout::Row(object());
        auto& rect = engine::MakeRect(row);
        rect.SetAnchors({0, 1}, {1, 1});
        rect.SetAnchoredPosition({0, -top / 2});
        rect.SetSizeDelta({-8, layout::kLine});
        AddButtons(row);
    }
    scrollRect = &layout::List(layout::Area(object(), "List", {4, 4}, {4, top + 4}));
}

void ContentText::AddButtons(engine::GameObject& row) {
    if (kind == Kind::Logs) {
        stopButton = &layout::Button(row, "Pause Logs", 170, [this] { ChangePauseState(); });
        layout::Button(row, "Clear Warning", 170, [this] { console->ClearError("Logs"); });
    }
    layout::Button(row, "Save Logs", 170, [this] { SaveLogs(); });
    layout::Button(row, "Copy Logs", 170, [this] { CopyLogs(); });
}

void ContentText::Enabled() {
    FillLogs();
    end.Show();
}

void ContentText::Update() {
    FillLogs();
    end.Update(*scrollRect);
}

LogEntry& ContentText::AddLog(const std::string& text, engine::Color color, std::optional<ServiceName> filter) {
    end.RowComes(*scrollRect);
    LogEntry& row = LogEntry::Create(scrollRect->content->object(), text, color);
    row.filter = filter;
    if (filter) row.object().SetActive(SDKDebug::ShowsLinesOf(*filter));
    rows.push_back(&row);
    TrimRows();
    return row;
}

void ContentText::TrimRows() {
    while (rows.size() > kRowsLimit) {
        rows.front()->object().DestroyNow();
        rows.pop_front();
    }
}

void ContentText::AddLog(const DebugLog& log) {
    if (lastLogEntry && log.logString == lastDebugLog.logString) {
        lastLogEntry->IncreaseCounter();
        lastLogEntry->UpdateText(TextOf(log));
    } else {
        lastLogEntry = &AddLog(TextOf(log), kLogColors.at(static_cast<std::size_t>(log.type)));
    }
    lastDebugLog = log;
}

void ContentText::FillLogs() {
    if (kind != Kind::SDKLogs) return;
    std::deque<SDKLog> lines = std::exchange(SDKDebug::LogQueue(), {});
    for (auto line = lines.rbegin(); line != lines.rend(); ++line)
        AddLog(line->Message() + "\n" + ToTimeStamp(line->date) + "\n", layout::kWhite, line->service_name);
}

// --- what its buttons do ---------------------------------------------------------------------------------------------

void ContentText::ChangePauseState() {
    console->logsActive = !console->logsActive;
    layout::LabelOf(*stopButton).SetText(console->logsActive ? "Pause Logs" : "Continue Logs");
}

// Either the lines of the services or the rows of all other pages.
std::string ContentText::GetContentText() const {
    std::string text;
    for (const LogEntry* row : engine::Existing(object().Parent()).GetAllInChildren<LogEntry>(true))
        if (row->filter.has_value() == (kind == Kind::SDKLogs)) text += row->fullText + "\n";
    return text;
}

std::string ContentText::GetLogsText() {
    if (kind == Kind::SDKLogs) return GetContentText();
    const auto print = [this](const char* name, bool value) {
        console->PrintLog(std::string("AppConfig.settings.") + name + (value ? ": True" : ": False"));
    };
    if (const AppConfigData* data = AppConfig::Data()) {
        print("ads_enabled", data->settings.ads_enabled);
        print("rewarded_ads_enabled", data->settings.rewarded_ads_enabled);
        print("interstitial_ads_enabled", data->settings.interstitial_ads_enabled);
    }
    console->PrintLog("AdServices.state: " + std::to_string(static_cast<int>(AdServices::GetState())));
    return GetContentText();
}

void ContentText::CopyLogs() {
    platform::Device::SetClipboard(GetLogsText());
    engine::LogInfo("Logs were coppied");
}

void ContentText::SaveLogs() {
    const engine::DateTime now = engine::Time::Local();
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d", now.hour % 24, now.minute % 60);
    const std::string name = "_" + SystemUtils::GetBundleID() + "_" + time;
    const std::string path =
        (engine::PrivateFolder() / (name + (kind == Kind::SDKLogs ? "_sdk_logs" : "_logs") + ".txt")).string();
    FileWrapper::WriteFileAsync(path, GetLogsText(), [path](FileTaskCode code) {
        if (code == FileTaskCode::Success)
            engine::LogInfo("Logs were saved in: " + path);
        else
            engine::LogWarning("Logs could not be saved in: " + path);
    });
}

}  // namespace services
