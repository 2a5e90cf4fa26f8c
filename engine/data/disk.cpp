/*
 * Reads whole files and writes them with POSIX calls, so that a failure can be noticed and the old
 * content kept where possible. ReplaceOnDisk fills a fresh file and renames it over the old one,
 * while ContinueOnDisk and AppendOnDisk write into the file itself. The writers share OpenFile,
 * which closes its descriptor on every way out. Flushing the folder after a rename is left to the
 * caller of ReplaceOnDisk.
 */
#include "engine/data/disk.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {

class OpenFile {
public:
    OpenFile(const fs::path& path, int flags, unsigned mode = 0644)
        : handle(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    ~OpenFile() {
        // close may change errno, which callers read after this object is gone.
        const int problem = errno;
        if (handle >= 0) close(handle);
        errno = problem;
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    explicit operator bool() const { return handle >= 0; }
    bool Flush() { return fsync(handle) == 0; }
    bool CutOff(std::size_t length) { return ftruncate(handle, static_cast<off_t>(length)) == 0; }
    bool Write(std::string_view content) {
        while (!content.empty()) {
            // May take only a part: if 4 of 10 bytes are written, the loop goes on with the other
            // 6. An interrupted call is repeated with the same bytes.
            const ssize_t written = write(handle, content.data(), content.size());
            if (written < 0 && errno != EINTR) return false;
            if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
        }
        return true;
    }

private:
    int handle;
};

// A new folder is safe only when the one around it is.
void MakeFolder(const fs::path& folder) {
    std::error_code ignored;
    // Ends the recursion. With only "a" there, "a/b/c" makes "a/b" and flushes "a", then makes
    // "a/b/c" and flushes "a/b". Errors show when the caller opens its file.
    if (folder.empty() || fs::exists(folder, ignored)) return;
    MakeFolder(folder.parent_path());
    if (fs::create_directory(folder, ignored)) FlushFolder(folder.parent_path());
}

}  // namespace

std::optional<std::string> ReadFromDisk(const fs::path& path) {
    std::error_code ignored;
    if (!fs::is_regular_file(path, ignored)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::string content(file ? static_cast<std::size_t>(file.tellg()) : 0, '\0');
    file.seekg(0);
    file.read(content.data(), static_cast<std::streamsize>(content.size()));
    // An empty file gives an empty string; a failed open or a short read gives nullopt.
    return file ? std::optional(std::move(content)) : std::nullopt;
}

void FlushFolder(const fs::path& folder) {
    if (OpenFile file{folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY}) file.Flush();
}

bool ReplaceOnDisk(const fs::path& path, std::string_view content, const fs::path& backup, unsigned mode) {
    MakeFolder(path.parent_path());
    static std::atomic<int> count = 0;  // two threads may write the same file
    const fs::path fresh = path.string() + ".new" + std::to_string(++count);
    OpenFile file(fresh, O_WRONLY | O_CREAT | O_TRUNC, mode);
    std::error_code ignored;
    // The flush must come before the rename, or a power failure could leave the path naming
    // content that never reached the disk.
    if (file && file.Write(content) && file.Flush()) {
        if (!backup.empty() && fs::exists(path, ignored)) {
            // A hard link cannot replace an existing file, so the old backup goes first. After the
            // rename the link alone still names the old content.
            fs::remove(backup, ignored);
            fs::create_hard_link(path, backup, ignored);  // the path itself never goes missing
        }
        if (std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    }
    const int problem = errno;
    fs::remove(fresh, ignored);
    errno = problem;
    return false;
}

bool ContinueOnDisk(const fs::path& path, std::size_t length, std::string_view content) {
    MakeFolder(path.parent_path());
    // O_APPEND puts each write at the current end, which is exactly length after the cut: 120
    // bytes cut to 100 go on at 100.
    OpenFile file(path, O_WRONLY | O_CREAT | O_APPEND);
    if (!file) return false;
    if (file.CutOff(length) && file.Write(content) && file.Flush()) return true;
    const int problem = errno;
    file.CutOff(length);  // half of it would fill the disk for nothing
    errno = problem;
    return false;
}

// A write that fails midway can leave the first part of content in the file.
bool AppendOnDisk(const fs::path& path, std::string_view content) {
    MakeFolder(path.parent_path());
    OpenFile file(path, O_WRONLY | O_CREAT | O_APPEND);
    return file && file.Write(content);
}

}  // namespace engine
