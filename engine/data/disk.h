#pragma once
// How files reach the disk, for those who write them. Nothing here logs: errno tells what went wrong.

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::optional<std::string> ReadFromDisk(const std::filesystem::path& file);

// Makes missing folders, writes beside the old file, flushes, then renames. The rename is safe only when the folder is
// flushed, too.
bool ReplaceOnDisk(const std::filesystem::path& file, std::string_view content,
                   const std::filesystem::path& backup = {}, unsigned mode = 0644);
void FlushFolder(const std::filesystem::path& folder);

// Cuts the file off there, writes on from there, and flushes.
bool ContinueOnDisk(const std::filesystem::path& file, std::size_t length, std::string_view content);
bool AppendOnDisk(const std::filesystem::path& file, std::string_view content);  // without a flush

}  // namespace engine
