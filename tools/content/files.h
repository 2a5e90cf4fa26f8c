#pragma once
// Files, work on all cores, and the lock that lets several build folders share one compiled content.

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace content {

namespace fs = std::filesystem;

std::string ReadText(const fs::path& file);                                              // throws std::runtime_error
void WriteText(const fs::path& file, std::string_view text);                             // whole or not at all
std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view ending = "");  // sorted; none for no folder
std::string Flat(std::string path);  // "pets/dog" -> "pets-dog": a path as the name of one file

// Makes `to` equal to `from`: writes what differs, removes what is gone.
void Mirror(const fs::path& from, const fs::path& to);

// Of names and texts of files: equal inputs, equal number.
class Fingerprint {
public:
    void Add(std::string_view text);
    void AddFile(const fs::path& file);
    std::string Text() const;

private:
    std::uint64_t value = 14695981039346656037ull;
};

// Runs work(0) ... work(count - 1) on all cores; throws the first fault when all have ended.
void InParallel(std::size_t count, const std::function<void(std::size_t)>& work);

// Held by one program at a time; the others wait.
class FolderLock {
public:
    explicit FolderLock(const fs::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

private:
    int handle;
};

}  // namespace content
