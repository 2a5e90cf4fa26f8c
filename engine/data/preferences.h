#pragma once
// Small settings of this device by key: numbers and texts. Kept in memory, saved at the end of the frame in which they
// changed, and apart from the game's private data.

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class Preferences {
public:
    static bool Has(std::string_view key);
    static std::int64_t GetInt(std::string_view key, std::int64_t otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = "");
    static void SetInt(std::string_view key, std::int64_t value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);
    static void Remove(std::string_view key);
    static void RemoveAll();
    static void Save();  // now, if something changed; the app does it after each frame
};

}  // namespace engine
