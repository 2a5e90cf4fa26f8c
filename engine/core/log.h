#pragma once
// The engine's own log: for faults of files, content and code. It is never silenced. One line an entry; control
// characters are dropped, so that text from outside cannot forge lines.

#include <deque>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);
void LogOnce(LogLevel level, std::string_view text);  // the same text only once in an app's life
void LogException(std::string_view where) noexcept;   // the exception in flight

// "{}" stands for the next value.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values);

void ResetLog();  // another app starts

// Tests read what was logged since the last call.
std::vector<std::string> TakeLoggedErrors();

// The same for lines of all levels, for testers. Only the newest thousand wait.
struct LogLine {
    LogLevel level;
    std::string text;
};
std::deque<LogLine> TakeLoggedLines();

}  // namespace engine

#include "engine/core/format.h"
