/*
 * Keeps the log's switches in the preferences and hands them to Log. The areas are stored as names
 * joined by semicolons, which GetLogAreas reads back at launch. UpdateLoggerState writes the
 * preferences and the running log together, so a change made through it takes effect at once.
 */
#include "game/shell/logwrappermanager.h"

#include "engine/core/log.h"
#include "engine/data/preferences.h"

namespace game {

using engine::Preferences;

namespace {
constexpr const char* kIgnoreLogs = "log_wrapper_ignore_logs";  // 1: silent, -1: not
constexpr const char* kPassThroughAreas = "log_wrapper_pass_through_areas";

}  // namespace

void LogWrapperManager::OnProjectLoad() {
    Log::Initialize(ConvertAreaListToString(GetLogAreas()), engine::ToString(LogArea::Default), true);
}

std::vector<LogArea> LogWrapperManager::GetLogAreas() {
    std::vector<LogArea> areas;
    const std::string stored = Preferences::GetText(kPassThroughAreas);
    // "Sounds;Aging" gives 0 to 6, then 7 to 12; start is then 13, past the end, and the loop
    // stops.
    for (std::size_t start = 0, end; start < stored.size(); start = end + 1) {
        end = std::min(stored.find(';', start), stored.size());
        const std::string name = stored.substr(start, end - start);
        if (name.empty()) continue;
        if (const auto area = engine::FromString<LogArea>(name))
            areas.push_back(*area);
        else
            engine::LogInfo("Previously saved 'LogArea' enum value '" + name + "' not found...");
    }
    // The result is never empty: with nothing stored, or only unknown names, Default is let
    // through.
    return areas.empty() ? std::vector{LogArea::Default} : areas;
}

std::vector<std::string> LogWrapperManager::ConvertAreaListToString(const std::vector<LogArea>& areas) {
    std::vector<std::string> names;
    for (LogArea area : areas) names.push_back(engine::ToString(area));
    return names;
}

std::vector<LogArea> LogWrapperManager::GetAllLogAreas() {
    std::vector<LogArea> areas;
    // Needs the values to run from 0 without gaps, as LogArea's do.
    for (int value = 0; value < engine::Count<LogArea>(); ++value) areas.push_back(static_cast<LogArea>(value));
    return areas;
}

void LogWrapperManager::UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& areas) {
    const std::vector<std::string> names = ConvertAreaListToString(areas);
    std::string joined;
    for (const std::string& name : names) joined += (joined.empty() ? "" : ";") + name;
    Preferences::SetInt(kIgnoreLogs, ignoreLogs ? 1 : -1);
    Preferences::SetText(kPassThroughAreas, joined);
    Log::UpdateLoggerState(ignoreLogs, names);
}

bool LogWrapperManager::IsLoggingEnabled() {
    // Any stored value but 1 counts as enabled.
    return Preferences::GetInt(kIgnoreLogs) != 1;
}
void LogWrapperManager::EnableLogging() {
    UpdateLoggerState(false, GetAllLogAreas());
}
void LogWrapperManager::DisableLogging() {
    // This also overwrites the stored areas, so an earlier choice of them is lost.
    UpdateLoggerState(true, {LogArea::Default});
}

}  // namespace game
