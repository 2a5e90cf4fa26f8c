#pragma once
// Whole files and the folders that they live in. All operations may be used from any thread; one that fails logs a line
// that says what, where and what happens now.

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Private: what the game saves. Shipped: compiled content and default records, read-only. Preferences live apart from
// the private folder, which tools may copy, empty and restore while the game runs.
struct Folders {
    std::filesystem::path privateData;
    std::filesystem::path shipped;
    std::filesystem::path preferences;
};
void SetFolders(Folders folders);  // and takes over what was saved there last, if the game was killed
const std::filesystem::path& PrivateFolder();
const std::filesystem::path& ShippedFolder();
const std::filesystem::path& PreferenceFolder();

// None if there is none; a log line if there is one that cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);
// The same for a file that the game will write again: one that cannot be read is set aside.
std::optional<std::string> ReadOwnFile(const std::filesystem::path& path);

// Makes missing folders, writes beside the old file, flushes, then renames: at any moment the old or the new content is
// there, whole. With `backup`, the old file stays under that name.
bool WriteFile(const std::filesystem::path& path, std::string_view content, const std::filesystem::path& backup = {},
               unsigned mode = 0644);

// The same a moment later: flushing takes milliseconds, which a thread of its own spends. Files that are saved together
// become valid together: whenever the game is killed, the next start finds all of them or none. ReadFile answers the
// new contents at once. A content that the file holds already costs nothing; one that cannot be written, as the disk is
// full, is kept and tried again.
using SavedFiles = std::map<std::filesystem::path, std::string>;  // what they are to hold
void SaveFiles(SavedFiles files);
// Waits until all is in its files; the app does it when it ends or goes to the background. False if something could not
// be written.
bool FinishSaving();

bool AppendFile(const std::filesystem::path& path, std::string_view content);

// What a killed game left half written below the folder; called before anything is saved there.
void RemoveUnfinished(const std::filesystem::path& folder);

// Renames a file that cannot be read to NAME.damaged (.damaged2 ...), so that it is never overwritten.
void SetAside(const std::filesystem::path& path);

}  // namespace engine
