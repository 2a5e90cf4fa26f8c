/*
 * Builds the console's screen, feeds its pages and puts a dot on the buttons of pages that need a
 * look. Create makes the console, and Build lays out the page area, the menu and the info line
 * before the default tabs. Update takes the engine's log lines: while the console is closed they
 * wait in logsQueue, and Show plays them into the Logs page. DebugConsole reaches this object as
 * its host until it is destroyed.
 */
#include "services/debug/console.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/recttransform.h"
#include "services/base/buildsettings.h"
#include "services/base/systemutils.h"
#include "services/base/timeutils.h"
#include "services/debug/consolelock.h"
#include "services/debug/contentab.h"
#include "services/debug/contentads.h"
#include "services/debug/contentgeneral.h"
#include "services/debug/contentintegrationtest.h"
#include "services/debug/contentsaveddata.h"
#include "services/debug/contentsdkdebugging.h"
#include "services/debug/contentstats.h"
#include "services/debug/contenttext.h"
#include "services/debug/customtabsandcommands.h"
#include "services/debug/integrationtestcontroller.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

// The limit for lines that wait while the console is closed; beyond it the oldest go first.
constexpr std::size_t kLinesKept = 1000;
constexpr int kSortingOrder = 2000;  // over the game and its ads
constexpr float kHeader = 96, kCommandLine = 50, kInfoWidth = 520;
constexpr engine::Vec2 kTabSize{136, layout::kLine};
// Nine tabs of 136 with eight gaps of 5 take 1264 units, before the padding.
constexpr int kTabsInLine = 9;
constexpr float kDot = 14;

engine::AppStatic<engine::Ref<Console>> instance;

engine::Graphic& AddDot(engine::GameObject& parent) {
    engine::GameObject& dot = layout::Area(parent, "Warning");
    auto& rect = engine::MakeRect(dot);
    rect.SetAnchors({1, 1}, {1, 1});
    rect.SetSizeDelta({kDot, kDot});
    rect.SetAnchoredPosition({-kDot / 2, -kDot / 2});
    auto& image = dot.Add<engine::Image>();
    // A touch on the dot is meant for the button under it.
    image.takesTouches = false;
    dot.SetActive(false);
    return image;
}

// Levels other than error and warning become Log. Assert and Exception do not come from here.
LogType TypeOf(engine::LogLevel level) {
    if (level == engine::LogLevel::Error) return LogType::Error;
    return level == engine::LogLevel::Warning ? LogType::Warning : LogType::Log;
}

}  // namespace

// Milliseconds are cut, not rounded: 5.25 seconds give "05" and 5250 % 1000, so ".250".
std::string ToTimeStamp(const engine::DateTime& time) {
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d.%03d", time.date.year, time.date.month,
                  time.date.day, time.hour, time.minute, static_cast<int>(time.second),
                  static_cast<int>(time.second * 1000) % 1000);
    return text;
}

// --- making ----------------------------------------------------------------------------------------------------------

Console* Console::Instance() {
    return instance->Get();
}

void Console::Create(engine::GameObject& parent) {
    if (Instance() || !ConsoleLock::HasPassPhrase()) return;
    engine::GameObject& object = layout::Screen("DebugConsole", kSortingOrder, &parent);
    auto& console = object.Add<Console>();
    *instance = &console;
    console.Build();
    object.Add<ConsoleLock>().Init(console);
}

// AddTab needs pages and navigationMenu, so both are made before InitDefaultTabs. The host is set
// after it, because calls through the host, such as LogVersion, write to pages that
// InitDefaultTabs makes. The container is hidden once it is filled and waits for Show.
void Console::Build() {
    consoleContainer = &layout::Area(object(), "Console");
    pages = &layout::Area(*consoleContainer, "Pages", {0, kCommandLine}, {0, kHeader});

    engine::GameObject& menu = layout::Area(*consoleContainer, "Menu");
    auto& menuRect = engine::MakeRect(menu);
    menuRect.SetAnchors({0, 1}, {1, 1});
    menuRect.SetOffsets({0, -kHeader}, {0, 0});
    layout::Paint(menu, layout::kPageColor);
    auto& grid = menu.Add<engine::GridLayoutGroup>();
    grid.cellSize = kTabSize;
    grid.spacing = {5, 4};
    grid.columns = kTabsInLine;
    grid.padding = {4, 2, 4, 2};
    navigationMenu = &menu;
    menu.SetActive(false);

    // Beside the field for commands; the game can be played above.
    engine::GameObject& line = layout::Row(*consoleContainer, kCommandLine);
    auto& lineRect = engine::MakeRect(line);
    lineRect.SetAnchors({0, 0}, {0, 0});
    lineRect.SetPivot({0, 0});
    lineRect.SetSizeDelta({kInfoWidth, kCommandLine});
    // The lock's field starts at 4 and is kFieldWidth wide, which leaves a gap of 4 before this
    // line.
    lineRect.SetAnchoredPosition({ConsoleLock::kFieldWidth + 8, 0});
    layout::Paint(line, layout::kPageColor);
    auto& button = layout::Button(line, "Pages", kTabSize.x, [this] { ShowHideButtons(); });
    button.object().name = "ShowHideButtons";
    warningImage = &AddDot(button.object());
    // What the button leaves of the width: 520 - 136 - 10 = 374.
    txtGameInfo = &layout::Text(line, "", kInfoWidth - kTabSize.x - 10, 13);

    InitDefaultTabs();
    consoleContainer->SetActive(false);
    DebugConsole::SetHost(this);
    AddCustomTabsAndCommands();
}

// The pages kept in members are those that HandleLog, LogVersion and UpdateLastAdInfo write to, so
// they must exist before the first of these calls. The tab name "Logs" is also what HandleLog
// passes to ShowWarning; renaming it in one place alone would lose the dot.
void Console::InitDefaultTabs() {
    contentAds = &AddTab("Ads").Add<ContentAds>();
    contentAds->Init();
    contentVersions = &AddTab("Versions").Add<ContentText>();
    contentVersions->Init(*this, ContentText::Kind::Versions);
    contentLogs = &AddTab("Logs").Add<ContentText>();
    contentLogs->Init(*this, ContentText::Kind::Logs);
    AddTab("Stats").Add<ContentStats>().Init();
    AddTab("SDK Debugging").Add<ContentSDKDebugging>().Init();
    AddTab("SDK Debugging Logs").Add<ContentText>().Init(*this, ContentText::Kind::SDKLogs);
    auto& tests = AddTab("Integration tests").Add<ContentIntegrationTest>();
    tests.Init(*this);
    // Sits on the console's own object, which stays active while pages are switched on and off.
    object().Add<IntegrationTestController>().Init(tests);
    AddTab("Saved Data").Add<ContentSavedData>().Init(SnapshotStorageType::Local);
    if (GameSnapshotController::HasServer())
        AddTab("Online Data").Add<ContentSavedData>().Init(SnapshotStorageType::Online);
    AddTab("General").Add<ContentGeneral>().Init(object());
    AddTab("A/B").Add<ContentAB>().Init();
}

void Console::Destroyed() {
    // DebugConsole would otherwise keep a pointer to an object that is gone.
    DebugConsole::SetHost(nullptr);
}

// --- open and closed -------------------------------------------------------------------------------------------------

void Console::Show() {
    consoleContainer->SetActive(true);
    // The exchange empties the queue before the lines are handled, so the next Show does not
    // repeat them. With logsActive off they are dropped here for good.
    for (const DebugLog& log : std::exchange(logsQueue, {})) HandleLog(log);
}

void Console::Hide() {
    consoleContainer->SetActive(false);
}

void Console::Update() {
    TakeLogs();
    if (DebugConsole::IsOpen()) UpdateGameInfo();
}

void Console::TakeLogs() {
    for (engine::LogLine& line : engine::TakeLoggedLines()) {
        // Scene and time are those of the moment the line is taken, not of the moment it was
        // logged, and a queued line keeps them until the console opens.
        DebugLog log{engine::World::ActiveScene(), engine::Time::Local(), std::move(line.text), TypeOf(line.level)};
        if (DebugConsole::IsOpen())
            HandleLog(log);
        else
            logsQueue.push_back(std::move(log));
    }
    while (logsQueue.size() > kLinesKept) logsQueue.pop_front();
}

void Console::UpdateGameInfo() {
    const int framesPerSecond = TimeUtils::FramesPerSecond(engine::Time::UnscaledDelta());
    txtGameInfo->SetText(engine::Format(
        "Game ID: {}, v:{}\nScene ID: {}\nCurrent time: {}   FPS: {}", SystemUtils::GetBundleID(),
        BuildSettings::APP_VERSION, engine::World::ActiveScene(), ToTimeStamp(engine::Time::Local()), framesPerSecond));
}

// --- pages -----------------------------------------------------------------------------------------------------------

engine::GameObject& Console::AddTab(const std::string& name) {
    // The page starts hidden and its button shows it. Names are not checked for duplicates; the
    // lookups by name find the earlier tab.
    engine::GameObject& page = layout::Area(*pages, "Tab-" + name);
    layout::Paint(page, layout::kPageColor);
    page.SetActive(false);
    auto& button = layout::Button(*navigationMenu, name, kTabSize.x,
                                  [this, shown = engine::Ref(&page)] { ShowCustomTab(*shown); });
    button.object().name = "Button-" + name;
    customTabs.push_back({{name, &button, &AddDot(button.object())}, &page});
    return page;
}

void Console::RemoveTab(const std::string& name) {
    const auto tab = std::ranges::find(customTabs, name, [](const Tab& t) { return t.button.buttonName; });
    if (tab == customTabs.end()) return;
    tab->page->Destroy();
    tab->button.button->object().Destroy();
    customTabs.erase(tab);
    // The removed tab may have been the one that lit the shared dot.
    UpdateWarningImage();
}

void Console::ShowCustomTab(engine::GameObject& page) {
    HideAllTabs();
    page.SetActive(true);
}

void Console::HideAllTabs() {
    for (const Tab& tab : customTabs) tab.page->SetActive(false);
}

// Closing the menu hides the open page with it; opening it shows the buttons alone until one is
// pressed.
void Console::ShowHideButtons() {
    buttonsEnabled = !buttonsEnabled;
    navigationMenu->SetActive(buttonsEnabled);
    if (!buttonsEnabled) HideAllTabs();
}

// --- what the pages show ---------------------------------------------------------------------------------------------

void Console::HandleLog(const DebugLog& log) {
    // Lines from PrintLog pass here too, so they are dropped as well while logsActive is off.
    if (!logsActive) return;
    if (log.type == LogType::Error || log.type == LogType::Exception) ShowWarning("Logs", layout::kRed, true);
    if (log.type == LogType::Warning) ShowWarning("Logs", layout::kYellow, false);
    contentLogs->AddLog(log);
}

void Console::PrintLog(const std::string& text) {
    HandleLog({engine::World::ActiveScene(), engine::Time::Local(), text, LogType::Log});
}

void Console::LogVersion(const std::string& text) {
    contentVersions->AddLog(text, layout::kWhite);
}

void Console::UpdateLastAdInfo(const std::string& network, const std::string& adType, bool rewardGiven) {
    contentAds->UpdateLastAdInfo("Last completed ad info:\nAd network: " + network + "\nAd type: " + adType +
                                 "\nReward given: " + (rewardGiven ? "True" : "False") + "\n");
}

// --- warnings --------------------------------------------------------------------------------------------------------

ConsoleButton* Console::GetButtonForTab(const std::string& name) {
    // The pointer given back leads into customTabs and holds only until a tab is added or removed.
    const auto tab = std::ranges::find(customTabs, name, [](const Tab& t) { return t.button.buttonName; });
    return tab == customTabs.end() ? nullptr : &tab->button;
}

// An error is not turned back into a warning.
void Console::ShowWarning(const std::string& tab, engine::Color color, bool isError) {
    ConsoleButton* button = GetButtonForTab(tab);
    // hasError outlives ClearWarning: after it a new warning still shows no dot, while a new error
    // lights it again. ClearError lifts this.
    if (!button || (button->hasError && !isError)) return;
    button->hasError = isError;
    button->warningImage->color = color;
    button->warningImage->object().SetActive(true);
    UpdateWarningImage();
}

void Console::ClearWarning(const std::string& tab) {
    ConsoleButton* button = GetButtonForTab(tab);
    if (!button) return;
    button->warningImage->object().SetActive(false);
    UpdateWarningImage();
}

void Console::ClearError(const std::string& tab) {
    if (ConsoleButton* button = GetButtonForTab(tab)) button->hasError = false;
    ClearWarning(tab);
}

// Sums up the tabs in the dot of the Pages button. The first lit tab with an error decides and
// ends the search; without one the last lit tab gives the colour. With a yellow warning, a red
// error and another yellow warning, in that order, it is red.
void Console::UpdateWarningImage() {
    warningImage->object().SetActive(false);
    for (const Tab& tab : customTabs) {
        if (!tab.button.warningImage->object().IsActive()) continue;
        warningImage->color = tab.button.warningImage->color;
        warningImage->object().SetActive(true);
        if (tab.button.hasError) return;
    }
}

}  // namespace services
