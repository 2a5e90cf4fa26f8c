#pragma once
// The services' own small store of texts by key, and the facts of the installation that others read: how often it was
// started, how long it was played, which version came first.
//
// Kept as saved_data.json, written in the background a second after a change, with a copy of every value among the
// preferences: if the file is lost, they answer.

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace services {

class SavedData {
public:
    static double TotalPlayTime();  // seconds over all launches
    static int SessionNum();        // 1 in the first launch
    static bool FirstRun();
    static const std::string& PlayerId();
    static double FirstLaunchTimestamp();  // Unix seconds
    static int FirstLaunchVersionCode();
    static int LastLaunchVersionCode();  // of the launch before this one

    static bool HasKey(std::string_view key);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static int GetInt(std::string_view key, int defaultValue = 0);
    static double GetDouble(std::string_view key, double defaultValue = 0);
    static std::string GetJSON(std::string_view key, std::string_view defaultValue = {});
    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetDouble(std::string_view key, double value);
    static void SetJSON(std::string_view key, std::string_view value);  // each quote is kept with a backslash before it
    static void DeleteKey(std::string_view key);
    static const std::vector<std::pair<std::string, std::string>>& Pairs();

    static void SetAutosaveTimeout(double seconds);  // from the first change on
    static void SetAutosaveState(bool enabled);

    static void Init(bool force = false);  // once per launch; by force after the files were exchanged
    static void Update();                  // every frame
    static void Save();
    static void Export(const std::string& subFolder);  // into a folder within the private one
    static void Clear();                               // the files, all preferences and what is in memory

private:
    static void CreateNew();
};

}  // namespace services
