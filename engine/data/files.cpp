#include "engine/data/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/core/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

Folders& Current() {
    static Folders folders;
    return folders;
}

bool Failed(const fs::path& path, const char* what) {
    LogError(Format("{} {}: {}; the old content stays", what, path.string(), std::strerror(errno)));
    return false;
}

bool WriteWhole(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

// A rename is safe on the disk only when its folder is.
void FlushFolder(const fs::path& folder) {
    const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    fsync(handle);
    close(handle);
}

bool WriteNow(const fs::path& path, std::string_view content, const fs::path& backup = {}, unsigned mode = 0644) {
    std::error_code ignored;
    fs::create_directories(path.parent_path(), ignored);
    static std::atomic<int> count = 0;  // two threads may write the same file
    const fs::path fresh = path.string() + ".new" + std::to_string(++count);
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode);
    if (file < 0) return Failed(path, "cannot write");
    const bool written = WriteWhole(file, content) && fsync(file) == 0;
    close(file);
    if (!written) {
        Failed(path, "cannot write");
        fs::remove(fresh, ignored);
        return false;
    }
    if (!backup.empty() && fs::exists(path, ignored)) {
        fs::remove(backup, ignored);
        fs::create_hard_link(path, backup, ignored);  // the path itself never goes missing
    }
    if (std::rename(fresh.c_str(), path.c_str()) != 0) return Failed(path, "cannot replace");
    FlushFolder(path.parent_path());
    return true;
}

// Contents on their way to the disk, file by file in the order in which they were saved first.
class Saver {
public:
    static Saver& Get() {
        static Saver& saver = *new Saver;  // its thread may run until the process ends
        return saver;
    }

    void Add(const fs::path& path, std::string content) {
        std::lock_guard lock(mutex);
        if (!thread.joinable()) thread = std::thread([this] { Run(); });
        const auto waiting = std::find_if(queue.begin(), queue.end(), [&](const File& file) { return file.path == path; });
        if (waiting != queue.end()) waiting->content = std::move(content);
        else queue.push_back({path, std::move(content)});
        changed.notify_all();
    }

    // The newest content that is not on the disk yet.
    std::optional<std::string> Find(const fs::path& path) {
        std::lock_guard lock(mutex);
        for (const File& file : queue)
            if (file.path == path) return file.content;
        return writing.path == path ? std::optional(writing.content) : std::nullopt;
    }

    void Finish(const fs::path& path = {}) {  // empty: all
        std::unique_lock lock(mutex);
        changed.wait(lock, [&] {
            if (path.empty()) return queue.empty() && writing.path.empty();
            return writing.path != path &&
                   std::none_of(queue.begin(), queue.end(), [&](const File& file) { return file.path == path; });
        });
    }

private:
    struct File {
        fs::path path;
        std::string content;
    };

    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [&] { return !queue.empty(); });
            writing = std::move(queue.front());
            queue.pop_front();
            lock.unlock();
            WriteNow(writing.path, writing.content);
            lock.lock();
            writing = {};
            changed.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<File> queue;
    File writing;  // changed only by the thread, with the lock held
    std::thread thread;
};

}  // namespace

void SetFolders(Folders folders) { Current() = std::move(folders); }
const fs::path& PrivateFolder() { return Current().privateData; }
const fs::path& ShippedFolder() { return Current().shipped; }
const fs::path& PreferenceFolder() { return Current().preferences; }

std::optional<std::string> ReadFile(const fs::path& path) {
    if (std::optional<std::string> content = Saver::Get().Find(path)) return content;
    std::error_code error;
    const fs::file_type kind = fs::status(path, error).type();
    if (kind == fs::file_type::not_found) return std::nullopt;
    if (kind == fs::file_type::regular) {
        std::ifstream file(path, std::ios::binary | std::ios::ate);
        std::string content(file ? static_cast<std::size_t>(file.tellg()) : 0, '\0');
        file.seekg(0);
        file.read(content.data(), static_cast<std::streamsize>(content.size()));
        if (file) return content;
    }
    LogError(Format("{} is there but cannot be read", path.string()));
    return std::nullopt;
}

std::optional<std::string> ReadOwnFile(const fs::path& path) {
    std::optional<std::string> content = ReadFile(path);
    std::error_code error;
    if (!content && fs::exists(path, error)) SetAside(path);
    return content;
}

bool WriteFile(const fs::path& path, std::string_view content, const fs::path& backup, unsigned mode) {
    Saver::Get().Finish(path);
    return WriteNow(path, content, backup, mode);
}

void SaveFile(const fs::path& path, std::string content) { Saver::Get().Add(path, std::move(content)); }

void FinishSaving() { Saver::Get().Finish(); }

bool AppendFile(const fs::path& path, std::string_view content) {
    std::error_code ignored;
    fs::create_directories(path.parent_path(), ignored);
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
    if (file < 0) return Failed(path, "cannot append to");
    const bool written = WriteWhole(file, content);
    close(file);
    return written || Failed(path, "cannot append to");
}

void RemoveUnfinished(const fs::path& folder) {
    std::error_code error;
    std::vector<fs::path> unfinished;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        const std::string ending = entry->path().extension();
        if (ending.starts_with(".new") && ending.find_first_not_of("0123456789", 4) == ending.npos)
            unfinished.push_back(entry->path());
    }
    for (const fs::path& file : unfinished) fs::remove(file, error);
}

void SetAside(const fs::path& path) {
    std::error_code error;
    fs::path aside = path.string() + ".damaged";
    for (int i = 2; fs::exists(aside, error); ++i) aside = path.string() + ".damaged" + std::to_string(i);
    fs::rename(path, aside, error);
    if (error) LogError(Format("{} cannot be set aside: {}", path.string(), error.message()));
    else LogError(Format("{} cannot be read: it was set aside as {}", path.string(), aside.filename().string()));
}

}  // namespace engine
