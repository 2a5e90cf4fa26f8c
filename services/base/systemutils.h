#pragma once
// What the services tell each other and their servers about the app and the device, and how they read numbers and dates
// that were written on devices of other languages.

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/time.h"

namespace services {

class SystemUtils {
public:
    static std::string GetBundleID(std::string_view bundleId = {});  // without a leading "air."; empty: the app's own
    static bool IsBundleIdValid();  // the app is installed under the name for which it was built

    // "1.2.3" is 1002003, and its text form "1_2_3". 0 for a text that is no version.
    static int ConvertVersionStringToCode(std::string_view version);
    static std::string ConvertVersionCodeToString(int code);
    static int GetVersionCode();  // of this build

    static std::string GetSystemLanguageISOCode();  // "de"
    static std::string GetSystemLanguageBCPCode();  // "de-AT"
    static std::string GetCurrentPlatformName();    // "android": the services know the app by it

    static std::int64_t GetUnixTime();  // whole seconds, UTC

    // A date that lies more than a week ahead was written with day and month exchanged; if that does not mend it, the
    // default holds.
    static engine::DateTime DateTimeParse(std::string_view text, const engine::DateTime& otherwise);
    static engine::DateTime GetValidatedDate(const engine::DateTime& date, const engine::DateTime& otherwise);
};

class MathUtils {
public:
    // With a decimal point or comma, whatever the device's language is.
    static double ParseDouble(std::string_view text, double otherwise = 0);
    static float ParseFloat(std::string_view text, float otherwise = 0);
};

}  // namespace services
