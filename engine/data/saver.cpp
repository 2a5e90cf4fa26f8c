/*
 * Moves saves from memory to the journal and from there to their files. `Add` puts them in
 * `waiting` and wakes the thread; `Write` takes them through `writing` into `journaled`, and
 * `WriteFiles` empties that. `Find` looks through all three. Where both locks are needed, `disk`
 * is taken before `mutex`.
 */
#include "engine/data/saver.h"

#include <cerrno>
#include <chrono>
#include <cstring>
#include <set>
#include <utility>

#include "engine/core/log.h"
#include "engine/data/disk.h"

namespace engine {

namespace fs = std::filesystem;

namespace {
constexpr auto kRetryPause = std::chrono::seconds(1);
}  // namespace

Saver& Saver::Get() {
    static Saver& saver = *new Saver;  // its thread may run until the process ends
    return saver;
}

void Saver::Open(const fs::path& path) {
    std::lock_guard busy(disk);
    std::lock_guard lock(mutex);
    journal = Journal(path);
    waiting.clear();
    journaled = journal.Read();
    isFailing = false;
    filesDue = !journaled.empty();
    if (filesDue) Wake();
}

void Saver::Add(SavedFiles save) {
    std::lock_guard lock(mutex);
    // `merge` keeps what the target already has, so the new contents win over older ones for the
    // same file.
    save.merge(waiting);
    waiting = std::move(save);
    Wake();
}

std::optional<std::string> Saver::Find(const fs::path& file) {
    std::lock_guard lock(mutex);
    for (const SavedFiles* files : {&waiting, &writing, &journaled})
        if (const auto found = files->find(file); found != files->end()) return found->second;
    return std::nullopt;
}

bool Saver::Finish() {
    if (Write(true)) return true;
    std::lock_guard lock(mutex);
    // `Write` has left `filesDue` set, so the thread goes on trying.
    Wake();
    return false;
}

// Call with `mutex` held, as it may start the thread.
void Saver::Wake() {
    if (!thread.joinable()) thread = std::thread([this] { Run(); });
    changed.notify_all();
}

void Saver::Run() {
    std::unique_lock lock(mutex);
    while (true) {
        changed.wait(lock, [this] { return !waiting.empty() || filesDue; });
        // `Write` takes both locks itself, and `Add` must be able to go on meanwhile.
        lock.unlock();
        const bool written = Write(false);
        lock.lock();
        // A new save ends the pause early.
        if (!written) changed.wait_for(lock, kRetryPause);
    }
}

// --- with the disk held ----------------------------------------------------------------------------------------------

bool Saver::Write(bool finish) {
    std::lock_guard busy(disk);
    if (journal.IsLong()) WriteFiles();  // before it takes what room they need
    {
        std::lock_guard lock(mutex);
        writing = std::exchange(waiting, {});
    }
    // If the journal finds no room, writing the files shortens it, and it is tried once more.
    const bool safe = WriteJournal() || (WriteFiles() && WriteJournal());  // it may be what fills the disk
    {
        std::lock_guard lock(mutex);
        if (safe) {
            writing.merge(journaled);
            journaled = std::exchange(writing, {});
        } else {
            // Goes back to wait; what was added for the same file in the meantime is newer and
            // stays.
            waiting.merge(writing);
            writing.clear();
        }
        if (finish || !safe) filesDue = true;
    }
    const bool written = safe && (!filesDue || WriteFiles());
    Tell(written);
    return written;
}

// Only what has changed.
bool Saver::WriteJournal() {
    std::vector<Journal::Change> changes;
    std::vector<fs::path> unchanged;
    for (const auto& [file, content] : writing) {
        const auto saved = journaled.find(file);
        // Compares with the newest content already kept. A missing file differs from an empty
        // text, so a new empty file counts as a change.
        std::optional<std::string> before = saved != journaled.end() ? saved->second : ReadFromDisk(file);
        if (before == content)
            unchanged.push_back(file);
        else
            changes.push_back({file, before.value_or(""), content});
    }
    {
        std::lock_guard lock(mutex);
        for (const fs::path& file : unchanged) writing.erase(file);
    }
    if (changes.empty() || journal.Add(changes)) return true;
    // Taken at once, before another call can change `errno`.
    problem = std::strerror(errno);
    return false;
}

// Those that cannot be written stay in the journal.
bool Saver::WriteFiles() {
    SavedFiles left;
    std::vector<Journal::Change> changes;
    // A set, so each folder is flushed once however many of its files were replaced.
    std::set<fs::path> folders;
    for (const auto& [file, content] : journaled) {
        if (ReplaceOnDisk(file, content)) {
            folders.insert(file.parent_path());
            continue;
        }
        problem = file.string() + ": " + std::strerror(errno);
        left.emplace(file, content);
        changes.push_back({file, ReadFromDisk(file).value_or(""), content});
    }
    // Must come before the journal drops these files, or a power cut could lose both copies.
    for (const fs::path& folder : folders) FlushFolder(folder);
    journal.ReplaceBy(changes);
    std::lock_guard lock(mutex);
    journaled = std::move(left);
    filesDue = !journaled.empty();
    return !filesDue;
}

void Saver::Tell(bool written) {
    // Logs only when the state turns, not at each retry.
    if (isFailing != written) return;
    isFailing = !written;
    if (isFailing)
        LogError("what the game saves is kept in memory, as it cannot be written: " + problem);
    else
        LogInfo("what the game has saved is written again; nothing was lost");
}

}  // namespace engine
