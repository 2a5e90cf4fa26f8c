#include "game/console/cheatscontroller.h"

#include <algorithm>
#include <array>

#include "engine/core/world.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "game/console/agechangercanvas.h"
#include "game/console/cameratestingcanvas.h"
#include "game/console/skeletonanimscanvas.h"
#include "game/console/testcanvas.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/logwrappermanager.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;
using services::DebugConsole;

namespace {

constexpr const char* kSettingsTab = "Settings";
constexpr const char* kCheats = "cheats_enabled";
constexpr const char* kAgeChanger = "age_changer_enabled";
constexpr const char* kCameraControl = "camera_control_view_enabled";
constexpr const char* kSkeletonAnims = "skeleton_anims_view_enabled";
constexpr std::array kSwitches{kCheats, kAgeChanger, kCameraControl, kSkeletonAnims};
constexpr int kSortingOrder = 1500;  // over the game, under the console

bool IsOn(const char* stat) {
    return SavedStats::GetStat(stat) == 1;
}

}  // namespace

void CheatsController::Connect() {
    engine::World::OnSceneLoaded().Add([](const std::string&) {
        if (!services::ConsoleLock::HasPassPhrase() || !ScenesManagement::Instance()) return;
        engine::GameObject& object = engine::GameObject::Create("Cheats");
        auto& canvas = object.Add<engine::Canvas>();
        canvas.mode = engine::CanvasMode::Overlay;
        canvas.sortingLayer = "Interface";
        canvas.sortingOrder = kSortingOrder;
        object.Add<CheatsController>();
    });
}

void CheatsController::Update() {
    if (cheatsInstantiated || !(DebugConsole::IsOpen() || std::ranges::any_of(kSwitches, IsOn))) return;
    cheatsInstantiated = true;
    PrepareCheats();
    TryUnlockRoom();
}

void CheatsController::Destroyed() {
    if (cheatsInstantiated) DebugConsole::RemoveTab(kSettingsTab);
}

// After everything was unlocked, each room follows when it is entered.
void CheatsController::TryUnlockRoom() {
    const std::string unlocked = ScenesManagement::GetActiveSceneName() + "_unlocked_all";
    if (!IsOn("unlock_all") || !ScenesManagement::IsActiveScene(kRooms) || SavedStats::GetStat(unlocked) != 0) return;
    if (testCanvas && testCanvas->object().IsActive()) testCanvas->UpdateUnlockAllPetRoom();
}

// --- the page --------------------------------------------------------------------------------------------------------

void CheatsController::PrepareCheats() {
    DebugConsole::RemoveTab(kSettingsTab);
    engine::GameObject* page = DebugConsole::AddTab(kSettingsTab);
    if (!page) return;
    engine::GameObject& column = layout::List(layout::Area(*page, "List", {8, 8}, {8, 8})).content->object();
    testCanvas = &layout::Area(object(), "TestCanvas").Add<TestCanvas>();
    AddTool(column, "Cheats", kCheats, testCanvas->object());
    if (ScenesManagement::IsActiveScene(kRooms))
        AddTool(column, "Age changer", kAgeChanger,
                layout::Area(object(), "Age Changer Canvas").Add<AgeChangerCanvas>().object());
    if (CameraMovementController::Instance())
        AddTool(column, "Camera control", kCameraControl,
                layout::Area(object(), "Camera Settings Canvas").Add<CameraTestingCanvas>().object());
    AddTool(column, "Animation viewer", kSkeletonAnims,
            layout::Area(object(), "SkeletonAnimsDisplayCanvas").Add<SkeletonAnimsCanvas>().object());
    AddSwitch(column, "Logging", LogWrapperManager::IsLoggingEnabled,
              [](bool on) { on ? LogWrapperManager::EnableLogging() : LogWrapperManager::DisableLogging(); });
    AddSwitch(
        column, "Interstitials", [] { return !IsOn("hide_interstitials"); },
        [](bool on) { SavedStats::SetStat("hide_interstitials", on ? 0 : 1); });
    AddSwitch(
        column, "Rewarded films", [] { return !IsOn("hide_rewarded"); },
        [](bool on) { SavedStats::SetStat("hide_rewarded", on ? 0 : 1); });
}

void CheatsController::AddTool(engine::GameObject& column, const char* name, const char* stat,
                               engine::GameObject& tool) {
    tool.SetActive(IsOn(stat));
    AddSwitch(
        column, name, [stat] { return IsOn(stat); },
        [stat, shown = engine::Ref(&tool)](bool on) {
            SavedStats::SetStat(stat, on ? 1 : 0);
            shown->SetActive(on);
        });
}

void CheatsController::AddSwitch(engine::GameObject& column, const char* name, std::function<bool()> isOn,
                                 std::function<void(bool)> set) {
    engine::GameObject& row = layout::Row(column);
    layout::Text(row, name, 400);
    engine::Button& button = layout::Button(row, "", 170, {});
    button.object().name = std::string("Switch ") + name;
    const auto show = [&button, isOn] {
        layout::LabelOf(button).SetText(isOn() ? "On" : "Off");
        layout::SetBackground(button, isOn() ? layout::kGreen : layout::kGray);
    };
    button.onClick.Add(this, [show, isOn, set = std::move(set)] {
        set(!isOn());
        show();
    });
    show();
}

}  // namespace game
