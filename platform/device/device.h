#pragma once
// What the game asks of the machine it runs on.

#include <string>
#include <string_view>

namespace platform {

class Device {
public:
    static std::string Language();  // BCP 47 tag, like "de-AT"; "en" when unknown. Works before the app has started
    static std::string Model();
    static std::string SystemName();  // name and version
    static bool IsHandheld();         // a tablet or the like
    static int TotalMemory();         // megabytes, of the machine
    static int UsedMemory();          // megabytes, by the game
    static float ScreenDpi();         // 0 when unknown

    static void SetClipboard(std::string_view text);
    static std::string Clipboard();

    // Opens a web page in the user's browser: http and https only, without a shell. False if that cannot be done.
    // In simulated time the address is only logged.
    static bool OpenAddress(std::string_view address);

    // With the gamepad that is plugged in, if it can.
    static bool CanVibrate();
    static void Vibrate(int milliseconds, float intensity);  // 0..1
};

}  // namespace platform
