/*
 * Gives the engine its folders and its way to read and write files, with errors logged. Reads ask
 * the Saver first and the disk second, so content that is still waiting to be saved is already
 * visible. SetFolders has to come first, since it sets the paths and opens the Saver's journal.
 */
#include "engine/data/files.h"

#include <cerrno>
#include <cstring>
#include <vector>

#include "engine/core/log.h"
#include "engine/data/disk.h"
#include "engine/data/saver.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

Folders& Current() {
    static Folders folders;
    return folders;
}

// Reads errno, so nothing may come between the failing call and this one. The constant false lets
// callers return it directly.
bool Failed(const fs::path& path, const char* what) {
    LogError(Format("{} {}: {}; the old content stays", what, path.string(), std::strerror(errno)));
    return false;
}

}  // namespace

void SetFolders(Folders folders) {
    for (fs::path* own : {&folders.privateData, &folders.preferences}) *own = own->lexically_normal();
    Current() = std::move(folders);
    // Comes after the assignment above, because PreferenceFolder reads the stored folders.
    Saver::Get().Open(PreferenceFolder() / "saving.journal");
}
const fs::path& PrivateFolder() {
    return Current().privateData;
}
const fs::path& ShippedFolder() {
    return Current().shipped;
}
const fs::path& PreferenceFolder() {
    return Current().preferences;
}

std::optional<std::string> ReadFile(const fs::path& path) {
    if (std::optional<std::string> content = Saver::Get().Find(path)) return content;
    std::error_code error;
    // Only a file that is surely missing is passed over silently; other problems go on to the read
    // and are logged if it fails.
    if (fs::status(path, error).type() == fs::file_type::not_found) return std::nullopt;
    if (std::optional<std::string> content = ReadFromDisk(path)) return content;
    LogError(Format("{} is there but cannot be read", path.string()));
    return std::nullopt;
}

std::optional<std::string> ReadOwnFile(const fs::path& path) {
    std::optional<std::string> content = ReadFile(path);
    std::error_code error;
    // Moving the unreadable file away keeps its content from being replaced by the next write to
    // this path.
    if (!content && fs::exists(path, error)) SetAside(path);
    return content;
}

bool WriteFile(const fs::path& path, std::string_view content, const fs::path& backup, unsigned mode) {
    // If the waiting save cannot be finished, nothing is written here.
    if (Saver::Get().Find(path) && !FinishSaving()) return false;  // it would replace this one later
    if (!ReplaceOnDisk(path, content, backup, mode)) return Failed(path, "cannot write");
    FlushFolder(path.parent_path());
    return true;
}

void SaveFiles(SavedFiles files) {
    Saver::Get().Add(std::move(files));
}

bool FinishSaving() {
    return Saver::Get().Finish();
}

bool AppendFile(const fs::path& path, std::string_view content) {
    return AppendOnDisk(path, content) || Failed(path, "cannot append to");
}

void RemoveUnfinished(const fs::path& folder) {
    std::error_code error;
    std::vector<fs::path> unfinished;
    // Paths are collected first and removed afterwards, so the folder does not change under the
    // iterator. No ReplaceOnDisk may be at work in it, as its fresh file would be removed too.
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        const std::string ending = entry->path().extension();
        // Matches the names ReplaceOnDisk makes: "a.json.new12" has the ending ".new12", with only
        // digits from position 4 on. ".newer" does not match.
        if (ending.starts_with(".new") && ending.find_first_not_of("0123456789", 4) == ending.npos)
            unfinished.push_back(entry->path());
    }
    for (const fs::path& file : unfinished) fs::remove(file, error);
}

void SetAside(const fs::path& path) {
    std::error_code error;
    fs::path aside = path.string() + ".damaged";
    // Tries "a.json.damaged", then "a.json.damaged2" and so on, so that a file set aside earlier
    // is kept.
    for (int i = 2; fs::exists(aside, error); ++i) aside = path.string() + ".damaged" + std::to_string(i);
    fs::rename(path, aside, error);
    if (error)
        LogError(Format("{} cannot be set aside: {}", path.string(), error.message()));
    else
        LogError(Format("{} cannot be read: it was set aside as {}", path.string(), aside.filename().string()));
}

}  // namespace engine
