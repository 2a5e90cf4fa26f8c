#include "engine/data/journal.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <optional>
#include <set>

#include "engine/core/log.h"
#include "engine/data/disk.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::uintmax_t kLongest = 1 << 20;  // bytes

std::string Checksum(std::string_view text) {  // FNV-1a
    std::uint64_t sum = 0xcbf29ce484222325;
    for (const unsigned char c : text) sum = (sum ^ c) * 0x100000001b3;
    return std::to_string(sum);
}

// Texts stand behind their lengths: "5:hello".
void Put(std::string& to, std::string_view text) {
    to += std::to_string(text.size()) + ':';
    to += text;
}
std::optional<std::string_view> Take(std::string_view& from) {
    const std::size_t start = from.find(':') + 1;
    const std::optional<int> length = start ? ReadNumber<int>(from.substr(0, start - 1)) : std::nullopt;
    if (!length || *length < 0 || from.size() - start < static_cast<std::size_t>(*length)) return std::nullopt;
    const std::string_view text = from.substr(start, static_cast<std::size_t>(*length));
    from.remove_prefix(start + text.size());
    return text;
}

}  // namespace

// Paths are relative, so that all data may move to another place.
std::string Journal::Entry(const std::vector<Change>& save) const {
    std::string changes, entry;
    for (const Change& change : save) {
        Put(changes, change.file.lexically_relative(path.parent_path()).string());
        Put(changes, Checksum(change.before));
        Put(changes, change.after);
    }
    Put(entry, Checksum(changes));
    Put(entry, changes);
    return entry;
}

SavedFiles Journal::Read() {
    std::error_code ignored;
    const std::optional<std::string> content = ReadFromDisk(path);
    if (!content && fs::exists(path, ignored)) SetAside(path);  // it may hold what nothing else does
    const std::string text = content.value_or("");
    SavedFiles newest;
    std::map<fs::path, std::set<std::string>> known;  // checksums of all that the files may hold
    for (std::string_view rest = text;;) {
        const auto sum = Take(rest), entry = Take(rest);
        if (!entry || Checksum(*entry) != sum) break;
        for (std::string_view changes = *entry;;) {
            const auto name = Take(changes), before = Take(changes), after = Take(changes);
            if (!after) break;
            const fs::path file = (path.parent_path() / *name).lexically_normal();
            newest[file] = *after;
            known[file].insert({std::string(*before), Checksum(*after)});
        }
        size = text.size() - rest.size();
    }
    if (size == 0) fs::remove(path, ignored);
    const bool areExchanged = std::ranges::any_of(
        known, [](const auto& file) { return !file.second.contains(Checksum(ReadFromDisk(file.first).value_or(""))); });
    if (!areExchanged) return newest;
    LogError("the saved files were exchanged since the game was killed: what it saved last is not used");
    SetAside(path);
    size = 0;
    return {};
}

bool Journal::Add(const std::vector<Change>& save) {
    const std::string entry = Entry(save);
    if (!ContinueOnDisk(path, size, entry)) return false;
    if (size == 0) FlushFolder(path.parent_path());
    size += entry.size();
    return true;
}

bool Journal::ReplaceBy(const std::vector<Change>& save) {
    if (size == 0 && save.empty()) return true;
    const std::string entry = save.empty() ? "" : Entry(save);
    std::error_code error;
    if (save.empty() ? !fs::remove(path, error) && error : !ReplaceOnDisk(path, entry)) return false;
    FlushFolder(path.parent_path());
    size = entry.size();
    return true;
}

bool Journal::IsLong() const {
    std::error_code unknown;  // as if there were room for anything
    return size > std::min(kLongest, fs::space(path.parent_path(), unknown).available);
}

}  // namespace engine
