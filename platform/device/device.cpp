/*
 * Answers questions about the machine from the environment, from files under /sys and /proc, and
 * from SDL. Where the language, model or system name cannot be read, a fallback text takes its
 * place. The clipboard and the display are used through SDL only if its video part is running
 * already, and nothing here starts it; the joystick part is started here, by Gamepad. In simulated
 * time neither a gamepad nor the browser is touched.
 */
#include "platform/device/device.h"

#include <SDL2/SDL.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <memory>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/net/web.h"

namespace platform {

namespace {

constexpr long kMegabyte = 1 << 20;

std::string FirstLine(const char* file) {
    // A file that cannot be opened leaves the line empty, which Model answers with "PC".
    std::ifstream stream(file);
    std::string line;
    std::getline(stream, line);
    return line;
}

// The gamepad that can vibrate, opened once.
struct Gamepad {
    SDL_Joystick* joystick = nullptr;
    Gamepad() {
        if (engine::Time::IsSimulated() || SDL_InitSubSystem(SDL_INIT_JOYSTICK) != 0) return;
        for (int i = 0; i < SDL_NumJoysticks() && !joystick; ++i) {
            joystick = SDL_JoystickOpen(i);
            // The search ends with the first joystick that has rumble. Others are closed and the
            // pointer is reset, as the loop condition and CanVibrate both go by it.
            if (!joystick || SDL_JoystickHasRumble(joystick)) continue;
            SDL_JoystickClose(joystick);
            joystick = nullptr;
        }
    }
    ~Gamepad() {
        if (joystick) SDL_JoystickClose(joystick);
    }
    Gamepad(const Gamepad&) = delete;
};
engine::AppStatic<std::unique_ptr<Gamepad>> gamepad([] { return std::make_unique<Gamepad>(); });

engine::AppStatic<std::string> ownClipboard;  // where there is no screen

}  // namespace

std::string Device::Language() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        std::string tag = value;
        // Cuts off encoding and variant; without either, find_first_of gives npos and min keeps
        // the full length. "de_AT.UTF-8" becomes "de_AT", then "de-AT", while "C.UTF-8" becomes
        // "C" and so "en".
        tag.resize(std::min(tag.find_first_of(".@"), tag.size()));
        std::replace(tag.begin(), tag.end(), '_', '-');
        return tag == "C" || tag == "POSIX" || tag.empty() ? "en" : tag;
    }
    return "en";
}

std::string Device::Model() {
    const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    return model.empty() ? "PC" : model;
}

std::string Device::SystemName() {
    utsname name{};
    return uname(&name) == 0 ? std::string(name.sysname) + " " + name.release : "Linux";
}

// Hand-held, tablet, convertible or detachable, as the machine's firmware numbers its cases.
bool Device::IsHandheld() {
    const std::string chassis = FirstLine("/sys/devices/virtual/dmi/id/chassis_type");
    return chassis == "11" || chassis == "30" || chassis == "31" || chassis == "32";
}

int Device::TotalMemory() {
    // One factor is a double, so the product of pages and page size cannot overflow a long.
    return static_cast<int>(sysconf(_SC_PHYS_PAGES) * static_cast<double>(sysconf(_SC_PAGE_SIZE)) / kMegabyte);
}

int Device::UsedMemory() {
    std::ifstream stream("/proc/self/statm");
    long size = 0, resident = 0;
    stream >> size >> resident;
    return static_cast<int>(resident * sysconf(_SC_PAGE_SIZE) / kMegabyte);
}

float Device::ScreenDpi() {
    float dpi = 0;
    return SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

void Device::SetClipboard(std::string_view text) {
    *ownClipboard = text;
    // The own copy is written first: it supplies the terminated string SDL needs, and Clipboard
    // falls back on it.
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(ownClipboard->c_str());
}

std::string Device::Clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_HasClipboardText()) return *ownClipboard;
    char* text = SDL_GetClipboardText();
    const std::string copy = text;
    SDL_free(text);
    return copy;
}

bool Device::OpenAddress(std::string_view address) {
    // As unsigned char, the bytes of non-ASCII letters count as 128 and up and pass; spaces and
    // control characters do not.
    const bool isPlain =
        std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' ' && c != 127; });
    if (!engine::Web::IsAddress(address) || !isPlain) {
        engine::LogWarning(engine::Format("\"{}\" is no web address: it is not opened", address));
        return false;
    }
    if (engine::Time::IsSimulated()) {
        engine::LogInfo(engine::Format("web page {}", address));
        return true;
    }
    return SDL_OpenURL(std::string(address).c_str()) == 0;
}

bool Device::CanVibrate() {
    return (*gamepad)->joystick;
}

void Device::Vibrate(int milliseconds, float intensity) {
    // A negative length would turn into a huge one as Uint32.
    if (!CanVibrate() || milliseconds <= 0) return;
    // An intensity of 0.5 gives 0.5 * 65535, cut to 32767, for both motors.
    const auto strength = static_cast<Uint16>(std::clamp(intensity, 0.0f, 1.0f) * 0xffff);
    SDL_JoystickRumble((*gamepad)->joystick, strength, strength, static_cast<Uint32>(milliseconds));
}

}  // namespace platform
