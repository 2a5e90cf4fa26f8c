#pragma once
// What was saved but does not stand in its files yet: one entry a save, with its checksum. An entry that a kill or a
// power cut has torn was never saved; it ends the journal.
//
// Each content tells which one it replaces. If a file holds neither of the two at the next start, somebody has
// exchanged the files since the game was killed: they count, and the journal is set aside.

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/files.h"

namespace engine {

class Journal {
public:
    struct Change {
        std::filesystem::path file;
        std::string before;
        std::string_view after;
    };

    explicit Journal(std::filesystem::path path = {}) : path(std::move(path)) {}

    SavedFiles Read();  // the newest contents; from now on it is continued behind the last whole entry
    bool Add(const std::vector<Change>& save);
    bool ReplaceBy(const std::vector<Change>& save);  // nothing: the journal goes
    bool IsLong() const;  // some minutes of play, or more than the disk has left: the files need room, too

private:
    std::string Entry(const std::vector<Change>& save) const;

    std::filesystem::path path;
    std::size_t size = 0;
};

}  // namespace engine
