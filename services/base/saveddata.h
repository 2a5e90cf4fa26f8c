#pragma once
// The services' own small store of texts by key, kept among the preferences, and the facts of the installation that
// others read: how often it was started and how long it was played.

#include <string>
#include <string_view>

namespace services {

class SavedData {
public:
    static double TotalPlayTime();  // seconds over all launches
    static int SessionNum();        // 1 in the first launch
    static bool FirstRun();

    static bool HasKey(std::string_view key);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static int GetInt(std::string_view key, int defaultValue = 0);
    static double GetDouble(std::string_view key, double defaultValue = 0);
    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetDouble(std::string_view key, double value);
    static void DeleteKey(std::string_view key);

    static void Init();    // once per launch
    static void Update();  // every frame
    static void Save();
};

}  // namespace services
