#pragma once
// Zip archives. Faults throw std::runtime_error with a message fit for a log.

#include <cstdint>
#include <filesystem>
#include <string_view>

namespace engine {

// Writes the files below the folder into a new archive, an old one of that name is replaced.
// Level: 0 stores, 1 is quickest, 9 smallest. With the base folder, names begin with the folder's own name.
void CreateArchive(const std::filesystem::path& folder, const std::filesystem::path& archive, int level = 6,
                   bool includeBaseFolder = false);

// Extracts entry after entry and keeps their times. An entry whose name leads out of the destination, a file that
// exists already (unless it may be overwritten), or more bytes in all than allowed, stops the extraction.
inline constexpr std::int64_t kMostUnpacked = 256'000'000;  // many times a saved game
void ExtractArchive(const std::filesystem::path& archive, const std::filesystem::path& destination,
                    bool overwrite = false, std::int64_t mostBytes = kMostUnpacked);
void ExtractArchiveData(std::string_view data, const std::filesystem::path& destination, bool overwrite = false,
                        std::int64_t mostBytes = kMostUnpacked);

}  // namespace engine
