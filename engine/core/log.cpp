/*
 * Cleans each message to one line, prints it to stderr and keeps it until a Take function fetches
 * it. The public log functions all end in Write, which guards the shared store with its mutex;
 * LogOnce first checks the text against those seen before. Errors are kept twice, in their own
 * list and among the lines of all levels.
 */
#include "engine/core/log.h"

#include <cstdio>
#include <exception>
#include <mutex>
#include <set>
#include <utility>

#include "engine/core/event.h"

namespace engine {

namespace {

constexpr std::size_t kKeptErrors = 1000, kKeptLines = 1000;

struct Store {
    std::mutex mutex;  // background work logs too
    std::vector<std::string> errors;
    std::deque<LogLine> lines;
    std::set<std::string, std::less<>> onlyOnce;
};

// Never destroyed: threads may log until the process ends.
Store& Logged() {
    static Store& store = *new Store;
    return store;
}

// Without control characters, also those from U+0080 to U+009F, which some terminals obey.
std::string OneLine(std::string_view text) {
    std::string line;
    const std::string clean = AsUtf8(text);
    for (std::size_t i = 0; i < clean.size(); ++i) {
        // Breaks and tabs become spaces, so that "a\nb" reads "a b" and not "ab".
        const char c = clean[i] == '\n' || clean[i] == '\t' ? ' ' : clean[i];
        // In UTF-8 these characters are C2 followed by 80 to 9F: C2 85 is dropped whole, while C2
        // A9 stays.
        if (c == '\xc2' && static_cast<unsigned char>(clean[i + 1]) < 0xa0)
            ++i;
        else if (static_cast<unsigned char>(c) >= 0x20 && c != 0x7f)
            line += c;
    }
    return line;
}

void Write(LogLevel level, std::string_view text) {
    static constexpr const char* kNames[] = {"info", "warning", "error"};
    const std::string line = OneLine(text);
    Store& store = Logged();
    // Held while printing too, so the stored order is the printed one.
    std::lock_guard lock(store.mutex);
    std::fprintf(stderr, "%s: %s\n", kNames[static_cast<int>(level)], line.c_str());
    // When full, this list keeps the oldest errors, whereas the lines below lose their oldest.
    if (level == LogLevel::Error && store.errors.size() < kKeptErrors) store.errors.push_back(line);
    store.lines.push_back({level, line});
    if (store.lines.size() > kKeptLines) store.lines.pop_front();
}

}  // namespace

void LogInfo(std::string_view text) {
    Write(LogLevel::Info, text);
}
void LogWarning(std::string_view text) {
    Write(LogLevel::Warning, text);
}
void LogError(std::string_view text) {
    Write(LogLevel::Error, text);
}

void LogOnce(LogLevel level, std::string_view text) {
    {
        // The lock ends with this block, because Write takes the same mutex, which must not be
        // locked twice by one thread.
        Store& store = Logged();
        std::lock_guard lock(store.mutex);
        if (!store.onlyOnce.emplace(text).second) return;
    }
    Write(level, text);
}

void LogException(std::string_view where) noexcept {
    try {
        const std::string place(where);
        try {
            // Throws the current exception again to learn its type. Call this from a catch block
            // only: with no exception in flight, it ends the process.
            throw;
        } catch (const std::exception& error) {
            LogError(place + ": " + error.what());
        } catch (...) {
            LogError(place + ": unknown exception");
        }
    } catch (...) {  // out of memory: the line is lost, the game goes on
    }
}

void LogListenerError() noexcept {
    LogException("event listener");
}

void ResetLog() {
    Store& store = Logged();
    std::lock_guard lock(store.mutex);
    store.errors.clear();
    store.lines.clear();
    // Lets LogOnce report the same texts again.
    store.onlyOnce.clear();
}

std::vector<std::string> TakeLoggedErrors() {
    Store& store = Logged();
    std::lock_guard lock(store.mutex);
    return std::exchange(store.errors, {});
}

std::deque<LogLine> TakeLoggedLines() {
    Store& store = Logged();
    std::lock_guard lock(store.mutex);
    return std::exchange(store.lines, {});
}

}  // namespace engine
