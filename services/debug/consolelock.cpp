/*
 * Guards the console: seven taps in a small area show a text field, and a pass phrase typed there
 * opens the console if its SHA-512 digest is known. Update counts the taps and runs the countdown
 * that hides an unused field. OnInputFieldChange takes the finished line, as a phrase or a
 * permitted command while locked and as a command once open. Show and Close also save the state,
 * and Started reopens a console that was left open.
 */
#include "services/debug/consolelock.h"

#include <openssl/sha.h>

#include <algorithm>
#include <array>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/textfield.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/console.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {
constexpr const char* KEY_SAVED_STATE = "debug_console_enabled";
constexpr const char* kDigestSetting = "console_phrase_sha512";
constexpr int CLICK_THRESHOLD = 7;
constexpr float INPUT_ACTIVATION_LIMIT = 15;    // seconds
constexpr engine::Vec2 kAreaSize{0.2f, 0.08f};  // in heights of the screen

bool IsPassPhrase(const std::string& line) {
    const std::string digest = ConsoleLock::ComputeHash(line);
    return digest == BuildSettings::Get(kDigestSetting) || std::ranges::count(DebugConsole::HashKeys(), digest) > 0;
}

}  // namespace

bool ConsoleLock::HasPassPhrase() {
    const std::string digest = BuildSettings::Get(kDigestSetting);
    // Asks for 128 lower-case digits, the form ComputeHash writes; the comparison is exact, so a
    // digest in capitals could not match.
    return digest.size() == 2 * SHA512_DIGEST_LENGTH && digest.find_first_not_of("0123456789abcdef") == digest.npos;
}

std::string ConsoleLock::ComputeHash(const std::string& text) {
    std::array<unsigned char, SHA512_DIGEST_LENGTH> digest;
    SHA512(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest.data());
    std::string digits;
    for (const unsigned char byte : digest) {
        digits += "0123456789abcdef"[byte >> 4];
        digits += "0123456789abcdef"[byte & 15];
    }
    return digits;
}

void ConsoleLock::Init(Console& pages) {
    console = &pages;
    input = &layout::Area(object(), "Input");
    inputField = &layout::Field(*input, "", kFieldWidth);
    auto& rect = engine::MakeRect(inputField->object());
    rect.SetPivot({0, 0});
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetAnchoredPosition({4, 3});
    inputField->onEndEdit.Add(this, &ConsoleLock::OnInputFieldChange);
    input->SetActive(false);
}

void ConsoleLock::Started() {
    DebugConsole::AddCommand("close", {"Closes console", [this](const std::string&) { Close(); }});
    DebugConsole::AddCommand("help", {"List of all commands", [this](const std::string&) { ListAllCommands(); }});
    if (SavedData::GetInt(KEY_SAVED_STATE) <= 0) return;
    Show();
    ShowUnlockField(true);
}

void ConsoleLock::Update() {
    CountTaps();
    TryShow();
    // The countdown concerns a locked field alone. Typing does not renew it, and unscaled time
    // lets it run even if the game's own time is slowed or stopped.
    if (!inputActive || DebugConsole::IsOpen()) return;
    if (engine::Input::TouchCount() == 0) inputField->StartEditing();
    inputTimeout -= engine::Time::UnscaledDelta();
    if (inputTimeout <= 0) Close();
}

// --- locked ----------------------------------------------------------------------------------------------------------

void ConsoleLock::CountTaps() {
    const auto touches = engine::Input::Touches();
    if (touches.size() != 1 || touches[0].phase != engine::TouchPhase::Began) return;
    const engine::Rect safe = engine::Screen::SafeArea();
    const engine::Vec2 size = kAreaSize * safe.height;
    // With a safe area at the origin, 2000 wide and 1000 high, the area is 200 by 80: x from 900
    // to 1100 and y from 920 to 1000.
    const engine::Rect area{safe.Center().x - size.x / 2, safe.y + safe.height - size.y, size.x, size.y};
    // One tap outside starts the count anew; the time between taps does not matter.
    actionCounted = area.Contains(touches[0].position) ? actionCounted + 1 : 0;
}

void ConsoleLock::TryShow() {
    if (inputActive || actionCounted < CLICK_THRESHOLD) return;
    actionCounted = 0;
    ShowUnlockField(true);
    inputActive = true;
    inputTimeout = INPUT_ACTIVATION_LIMIT;
}

void ConsoleLock::ShowUnlockField(bool show) {
    input->SetActive(show);
}

// --- open ------------------------------------------------------------------------------------------------------------

void ConsoleLock::Show() {
    if (DebugConsole::IsOpen()) return;
    SavedData::SetInt(KEY_SAVED_STATE, 1);
    DebugConsole::SetOpen(true);
    console->Show();
}

// The flags must be down before the field is hidden. Hiding it can end the edit and call
// OnInputFieldChange, which would otherwise take a half-typed line for a command or a phrase.
void ConsoleLock::Close() {
    actionCounted = 0;
    inputActive = false;
    console->Hide();
    SavedData::SetInt(KEY_SAVED_STATE, 0);
    DebugConsole::SetOpen(false);
    ShowUnlockField(false);
}

void ConsoleLock::OnInputFieldChange(std::string line) {
    const bool open = DebugConsole::IsOpen();
    inputField->SetTextSilently("");
    if (IsDestroyed() || !(open || inputActive)) return;  // the field ended its work because it was hidden
    if (line.empty()) return;                             // or because of a touch elsewhere
    const std::string name = line.substr(0, line.find(' '));
    const DebugConsole::Command* command = DebugConsole::FindCommand(name);
    if (!open) {
        if (IsPassPhrase(line)) return Show();
        // A line that is neither the phrase nor a command allowed while locked closes the field,
        // and the taps begin again from zero.
        if (!command || !command->worksWhileLocked) return Close();
    }
    if (name.empty()) return;  // it begins with a blank
    if (!command) return console->PrintLog("Command '" + name + "' not found, use 'help' to get all commands");
    const auto callback = command->callback;  // it may replace itself
    // The callback gets the whole line, the command's name included.
    callback(line);
}

void ConsoleLock::ListAllCommands() {
    std::string text = "List of all available commands:";
    for (const auto& [name, command] : DebugConsole::Commands()) text += "\n'" + name + "' - " + command.description;
    console->PrintLog(text);
}

}  // namespace services
