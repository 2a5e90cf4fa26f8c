/*
 * Builds the testers' page in the debug console and gives each tool an area that a switch on the
 * page shows or hides. Connect puts a controller on a screen after a scene has loaded; Update then
 * waits until the console is open or a tool's stat is on, and builds the page once. The switches
 * hold no state of their own but read it through a function when drawn, so a value changed
 * elsewhere appears while the console is open. Hiding the interface works apart from this, through
 * the canvas groups of the scene's root canvases.
 */
#include "game/console/cheatscontroller.h"

#include <algorithm>
#include <array>

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "game/console/agechangercanvas.h"
#include "game/console/cameratestingcanvas.h"
#include "game/console/fpstrackingcanvas.h"
#include "game/console/skeletonanimscanvas.h"
#include "game/console/testcanvas.h"
#include "game/console/testkeys.h"
#include "game/console/toolpanel.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/logwrappermanager.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/uihider.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;
using services::DebugConsole;

namespace {

constexpr const char* kSettingsTab = "Settings";
constexpr const char* kCheats = "cheats_enabled";
constexpr const char* kMarketing = "marketing_enabled";
constexpr const char* kFpsTracking = "fps_tracking_enabled";
constexpr const char* kAgeChanger = "age_changer_enabled";
constexpr const char* kSkeletonAnims = "skeleton_anims_view_enabled";
constexpr const char* kCameraControl = "camera_control_view_enabled";
// Update looks through this list while the console is closed. A tool whose stat is missing here
// would not come back after a scene change until the console is opened, even if it was left on.
constexpr std::array kSwitches{kCheats, kMarketing, kFpsTracking, kAgeChanger, kSkeletonAnims, kCameraControl};
constexpr int kSortingOrder = 1500;  // over the game, under the console
constexpr float kRightButton = 170;  // room for the game's own one in the corner

// Exactly 1 counts as on; a stat with any other value is off.
bool IsOn(const char* stat) {
    return SavedStats::GetStat(stat) == 1;
}

}  // namespace

// The handler stays for good, so a second call would put two controllers into each scene that
// loads. Without a pass phrase or a scenes manager the scene gets none.
void CheatsController::Connect() {
    engine::World::OnSceneLoaded().Add([](const std::string&) {
        if (!services::ConsoleLock::HasPassPhrase() || !ScenesManagement::Instance()) return;
        layout::Screen("Cheats", kSortingOrder).Add<CheatsController>();
    });
}

void CheatsController::Update() {
    if (DebugConsole::IsOpen()) {
        UseTestKeys();
        for (const Switch& setting : switches) setting.Show();
    }
    // Polled while nothing is built, so opening the console or setting a stat later in the scene
    // still brings the page.
    if (cheatsInstantiated || !(DebugConsole::IsOpen() || std::ranges::any_of(kSwitches, IsOn))) return;
    // Set before building, so that a console which gives no page is asked once and not in every
    // frame.
    cheatsInstantiated = true;
    PrepareCheats();
    // Follows PrepareCheats because it works through testCanvas, which is set there.
    TryUnlockRoom();
}

void CheatsController::Destroyed() {
    // A controller that built nothing has no tab to take away and leaves the console alone.
    if (cheatsInstantiated) DebugConsole::RemoveTab(kSettingsTab);
}

// After everything was unlocked, each room follows when it is entered.
void CheatsController::TryUnlockRoom() {
    if (!IsOn(saved::kAllUnlocked) || !ScenesManagement::IsActiveScene(kRooms)) return;
    // A room whose stat is no longer 0 has been dealt with and is left as it is.
    if (SavedStats::GetStat(TestCanvas::RoomUnlockedStat()) != 0) return;
    // The tool has to be active as well: with the Cheats switch off, the room is not unlocked on
    // entering. The reference is null if the console gave no page.
    if (testCanvas && testCanvas->object().IsActive()) testCanvas->UpdateUnlockAllPetRoom();
}

// --- the page --------------------------------------------------------------------------------------------------------

void CheatsController::PrepareCheats() {
    // A tab of this name may still be there, so it goes first and the new one does not stand
    // beside it.
    DebugConsole::RemoveTab(kSettingsTab);
    engine::GameObject* page = DebugConsole::AddTab(kSettingsTab);
    if (!page) return;
    engine::GameObject& column = layout::List(layout::Area(*page, "List", {8, 8}, {8, 8})).content->object();
    testCanvas = &AddTool(column, "Cheats", kCheats).Add<TestCanvas>();
    AddMarketing(AddTool(column, "Marketing", kMarketing));
    AddTool(column, "Frame rate", kFpsTracking).Add<FpsTrackingCanvas>();
    if (ScenesManagement::IsActiveScene(kRooms)) {
        ageChangerCanvas = &AddTool(column, "Age changer", kAgeChanger);
        ageChangerCanvas->Add<AgeChangerCanvas>();
    }
    AddTool(column, "Animation viewer", kSkeletonAnims).Add<SkeletonAnimsCanvas>();
    if (CameraMovementController::Instance())
        AddTool(column, "Camera control", kCameraControl).Add<CameraTestingCanvas>();
    AddSettings(column);
}

void CheatsController::AddSettings(engine::GameObject& column) {
    const auto setLogging = [](bool on) {
        on ? LogWrapperManager::EnableLogging() : LogWrapperManager::DisableLogging();
    };
    setLogging(LogWrapperManager::IsLoggingEnabled());  // each start begins in silence
    AddSwitch(column, "Logging", LogWrapperManager::IsLoggingEnabled, setLogging);
    // These two stats say what is left out, so the switch shows their opposite. With the stat at 1
    // the switch is off; a press calls the setter with true, which writes 0.
    AddSwitch(
        column, "Interstitials", [] { return !IsOn(saved::kNoInterstitials); },
        [](bool on) { SavedStats::SetStat(saved::kNoInterstitials, on ? 0 : 1); });
    AddSwitch(
        column, "Rewarded films", [] { return !IsOn(saved::kNoRewardedFilms); },
        [](bool on) { SavedStats::SetStat(saved::kNoRewardedFilms, on ? 0 : 1); });
}

// An area for the tool, which is seen while its switch is on.
engine::GameObject& CheatsController::AddTool(engine::GameObject& column, const char* name, const char* stat) {
    // The area hangs on the controller's own object and the column gets just the switch. That way
    // a hidden tool can still be switched on again.
    engine::GameObject& tool = layout::Area(object(), name);
    tool.SetActive(IsOn(stat));
    // The stat's name is captured as a bare pointer and must outlive the button, as the constants
    // above do.
    AddSwitch(
        column, name, [stat] { return IsOn(stat); },
        [stat, shown = engine::Ref(&tool)](bool on) {
            SavedStats::SetStat(stat, on ? 1 : 0);
            shown->SetActive(on);
        });
    return tool;
}

// A press asks isOn and hands the opposite to set. It does not redraw the button: Update does that
// while the console is open, by calling Show on the entry stored here.
void CheatsController::AddSwitch(engine::GameObject& column, const char* name, std::function<bool()> isOn,
                                 std::function<void(bool)> set) {
    engine::GameObject& row = layout::Row(column);
    layout::Text(row, name, 400);
    engine::Button& button = layout::Button(row, "", 170, {});
    button.object().name = std::string("Switch ") + name;
    // The function isOn is copied here because the Switch below takes the original; set has no
    // other user and is moved.
    button.onClick.Add(this, [isOn, set = std::move(set)] { set(!isOn()); });
    switches.push_back({&button, std::move(isOn)});
    // Gives the empty button its first text and colour. If the page was built with the console
    // closed, Update would not do so until it is opened.
    switches.back().Show();
}

void CheatsController::Switch::Show() const {
    if (!button) return;
    layout::LabelOf(*button).SetText(isOn() ? "On" : "Off");
    layout::SetBackground(*button, isOn() ? layout::kGreen : layout::kGray);
}

void CheatsController::ToggleAgeChanger() {
    // Changes the same stat as the tool's switch on the page, which therefore shows the new state
    // when it is next drawn.
    const bool on = !IsOn(kAgeChanger);
    SavedStats::SetStat(kAgeChanger, on ? 1 : 0);
    ageChangerCanvas->SetActive(on);
}

// --- pictures without the interface ----------------------------------------------------------------------------------

void CheatsController::AddMarketing(engine::GameObject& tool) {
    auto& hider = tool.Add<UiHider>();
    hider.hideButton = &layout::Button(tool, "Hide UI", 120, [this] { ToggleHideUi(); });
    auto& rect = engine::MakeRect(hider.hideButton->object());
    // Anchor and pivot are both the lower right corner, so the negative x moves the button 170 to
    // the left of it.
    rect.SetAnchors({1, 0}, {1, 0});
    rect.SetPivot({1, 0});
    rect.SetAnchoredPosition({-kRightButton, kGroupsFrom + 3});
    // A group of its own lets ToggleHideUi fade the button apart from the canvas it lies on.
    hider.hideButton->object().Add<engine::CanvasGroup>();
    marketingCanvas = &hider;
}

// What lies there goes on unseen, so that the game is the same afterwards. The button, too, stays where it is.
void CheatsController::ToggleHideUi() {
    uiHidden = !uiHidden;
    // Searched anew at each press, so canvases that came since the last one are included.
    for (engine::Canvas* canvas : engine::World::FindAll<engine::Canvas>()) {
        const bool isInterface = canvas->sortingLayer == engine::SortingLayer("Interface");
        // A root's group covers the canvases nested in it, so those are skipped, as are persistent
        // ones and other layers.
        if (!isInterface || &canvas->Root() != canvas || canvas->object().IsPersistent()) continue;
        // The controller's own canvas carries the hide button and is handled after the loop.
        if (canvas == Get<engine::Canvas>()) continue;
        auto* group = canvas->Get<engine::CanvasGroup>();
        // A group added here stays on the canvas and is found again at the next press.
        if (!group) group = &canvas->object().Add<engine::CanvasGroup>();
        group->alpha = uiHidden ? 0 : 1;
        group->blocksTouches = !uiHidden;
    }
    // Only alpha changes, not blocksTouches, so the unseen button can still be pressed to bring
    // the interface back.
    marketingCanvas->hideButton->Need<engine::CanvasGroup>().alpha = uiHidden ? 0 : 1;
    // The saved stat is not touched by hiding. When the interface returns, the cheats come back
    // only if their switch is on.
    testCanvas->object().SetActive(!uiHidden && IsOn(kCheats));
}

}  // namespace game
