/*
 * Builds the page's rows in Init and binds their buttons to a graph of the frame rate, the speed
 * of engine time, overlays on buttons and the build's details. Whether the graph is on is kept in
 * SavedData and read again by the next Init, while speed and overlays aren't saved here. The speed
 * lives in engine::Time alone, and Update copies it back into the field. The owner given to Init
 * must have a parent, since the overlays leave out the buttons below it.
 */
#include "services/debug/contentgeneral.h"

#include <algorithm>
#include <sstream>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/textfield.h"
#include "platform/device/device.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"
#include "services/performance/performancepopup.h"

namespace services {

namespace {

// The setting is stored under exactly this spelling; with another one a choice saved earlier
// wouldn't be found.
constexpr const char* SAVED_DATA_KEY = "pexo_perfomance_monitor_enabled";
constexpr const char* TEXT_ENABLED = "Disable Pop Up";
constexpr const char* TEXT_DISABLED = "Enable Pop Up";
constexpr const char* ICONS_NAME_PATH = "pexo_debug_icons_names.txt";  // a name in each line
constexpr float kSlowest = 0.25f, kFastest = 5, kSpeedStep = 0.25f;
constexpr engine::Color kHitboxColor{1, 0, 0, 0.35f};

bool PopUpEnabled() {
    return SavedData::GetInt(SAVED_DATA_KEY) == 1;
}

// "Default" comes first and is the whole list when the file is missing or can't be read. Carriage
// returns are dropped and empty lines skipped, so a file with Windows line ends holding A, an
// empty line and B gives Default, A, B.
std::vector<std::string> ReadIconNames() {
    std::vector<std::string> names{"Default"};
    const auto file = engine::ShippedFolder() / ICONS_NAME_PATH;
    if (!std::filesystem::exists(file)) return names;
    std::istringstream lines(engine::ReadFile(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::erase(line, '\r');
        if (!line.empty()) names.push_back(line);
    }
    return names;
}

}  // namespace

void ContentGeneral::Init(engine::GameObject& owner) {
    // Set before anything else, because EnablePopUp, called further down when the setting is on,
    // creates the graph from it.
    console = &owner;
    engine::GameObject& column = layout::Column(layout::Area(object(), "Content", {8, 8}, {8, 8}), "Column");

    engine::GameObject& graph = layout::Row(column);
    layout::Text(graph, "Performance", 200);
    popUpButton = &layout::Button(graph, TEXT_DISABLED, 246, [this] { SwitchPopUp(); });
    DebugConsole::AddCommand("performance",
                             {"Enables performance graph", [this](const std::string&) { EnablePopUp(); }, true});
    if (PopUpEnabled()) {
        EnablePopUp();
        layout::LabelOf(*popUpButton).SetText(TEXT_ENABLED);
    }

    engine::GameObject& speed = layout::Row(column);
    layout::Text(speed, "Game speed", 200);
    layout::Button(speed, "-", 60, [this] { IncreaseGameSpeed(-kSpeedStep); });
    gameSpeedInput = &layout::Field(speed, "speed", 120);
    gameSpeedInput->onEndEdit.Add(this, &ContentGeneral::ChangeGameSpeed);
    layout::Button(speed, "+", 60, [this] { IncreaseGameSpeed(kSpeedStep); });

    engine::GameObject& areas = layout::Row(column);
    layout::Text(areas, "Click areas of buttons", 200);
    layout::Button(areas, "Show", 120, [this] { TryShowAllButtonsClickArea(); });
    layout::Button(areas, "Hide", 120, [this] { RemoveAllHitboxes(); });

    engine::GameObject& icons = layout::Row(column);
    layout::Text(icons, "Icon", 200);
    alternativeIconsDropdown = &layout::Picker(icons, ReadIconNames(), 246);
    layout::Button(icons, "Set Icon", 120, [this] { SetAlternateIcon(); });

    buildInfoText = &layout::Paragraph(
        column, engine::Format("Build Generator: '{}'\nBranch: '{}'\nCommit id: '{}'", BuildSettings::GENERATOR_NAME,
                               BuildSettings::BRANCH_NAME, BuildSettings::Get("commit_id")));
    copyInfoText = &layout::LabelOf(layout::Button(layout::Row(column), "Copy Info", 170, [this] { CopyInfo(); }));
}

// --- the graph of the frame rate -------------------------------------------------------------------------------------

// It stays when the console is closed. The command doesn't change what the next start does.
void ContentGeneral::EnablePopUp() {
    // Created on first use and afterwards just shown or hidden, so the same graph serves however
    // often it is switched.
    if (!popUp) popUp = &PerformancePopUp::Create(*console);
    popUp->SetActive(true);
}

void ContentGeneral::SwitchPopUp() {
    // The saved setting decides, not whether the graph is visible, since the command can show it
    // without saving.
    const bool enable = !PopUpEnabled();
    SavedData::SetInt(SAVED_DATA_KEY, enable ? 1 : 0);
    layout::LabelOf(*popUpButton).SetText(enable ? TEXT_ENABLED : TEXT_DISABLED);
    if (enable) return EnablePopUp();
    if (popUp) popUp->SetActive(false);
}

// --- speed -----------------------------------------------------------------------------------------------------------

void ContentGeneral::ChangeGameSpeed(std::string text) {
    // Text that isn't a number changes nothing, and Update puts the present speed back once
    // editing ends. Numbers are held to the range: 9 becomes 5 and 0 becomes 0.25.
    const auto speed = layout::NumberIn(text);
    if (!speed) return;
    engine::Time::SetScale(std::clamp(*speed, kSlowest, kFastest));
}

// Clamped after the step: at 5 a further step up stays at 5, and a step down from 0.25 gives 0,
// which is raised to 0.25 again.
void ContentGeneral::IncreaseGameSpeed(float delta) {
    engine::Time::SetScale(std::clamp(engine::Time::Scale() + delta, kSlowest, kFastest));
}

// Others set it, too.
void ContentGeneral::Update() {
    // While someone types, the field is left alone, or their text would be overwritten at every
    // Update.
    if (!gameSpeedInput->IsEditing()) gameSpeedInput->SetTextSilently(layout::ToText("%.2f", engine::Time::Scale()));
}

// --- click areas -----------------------------------------------------------------------------------------------------

void ContentGeneral::TryShowAllButtonsClickArea() {
    // Without this a second press would lay another overlay on each button.
    RemoveAllHitboxes();
    for (const engine::Button* button : engine::World::FindAll<engine::Button>()) {
        if (button->object().IsChildOf(*console->Parent())) continue;
        engine::GameObject& hitbox = layout::Area(button->object(), "Hitbox");
        auto& image = hitbox.Add<engine::Image>();
        image.color = kHitboxColor;
        // The overlay covers the button and must let the touch through to it.
        image.takesTouches = false;
        hitboxes.push_back(&hitbox);
    }
}

void ContentGeneral::RemoveAllHitboxes() {
    // An overlay is a child of its button and may have gone with it, so the reference is tested.
    for (const auto& hitbox : hitboxes)
        if (hitbox) hitbox->Destroy();
    hitboxes.clear();
}

// --- the build -------------------------------------------------------------------------------------------------------

void ContentGeneral::SetAlternateIcon() {
    engine::LogInfo("[AlternateIconManager] Native call to set icon '" + alternativeIconsDropdown->SelectedText() +
                    "' triggered. (This only works on iOS devices).");
}

void ContentGeneral::CopyInfo() {
    platform::Device::SetClipboard(buildInfoText->Text());
    copied.Start(*this, ShowCopied());
}

engine::Routine ContentGeneral::ShowCopied() {
    copyInfoText->SetText("Copied!");
    co_await engine::Seconds(3);
    copyInfoText->SetText("Copy Info");
}

}  // namespace services
