#pragma once
// Keeps the two switches of the game's log among the preferences: whether it is silent, and the areas let through.
// Every launch starts silent, whatever is stored; the areas of the last choice stay.

#include <string>
#include <vector>

#include "game/shell/log.h"

namespace game {

class LogWrapperManager {
public:
    static void OnProjectLoad();  // before the first scene

    static std::vector<LogArea> GetLogAreas();
    static std::vector<std::string> ConvertAreaListToString(const std::vector<LogArea>& areas);
    static std::vector<LogArea> GetAllLogAreas();
    static void UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& areas);

    static bool IsLoggingEnabled();  // as stored, which is what the debug tools' switch shows
    static void EnableLogging();
    static void DisableLogging();
};

}  // namespace game
