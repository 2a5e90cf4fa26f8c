/*
 * Turns records into wrapped files and back. Save only puts the finished bytes into uncommitted, a
 * map by path, and Commit hands the whole batch over for writing. Load looks into that map first,
 * then in the player's folder, and last among the shipped defaults, which are plain JSON without
 * the wrapping.
 */
#include "game/records/datamanager.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/record.h"
#include "services/debug/gamesnapshotcontroller.h"

namespace game {

namespace {

using namespace std::string_literals;

// A stream of one string: header (root object 1, version 1.0), the string as object 1, end.
const std::string kStart = "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0"s;
const std::string kString = "\6\1\0\0\0"s;
constexpr char kEnd = '\x0b';

constexpr const char* kExtension = ".data";

engine::AppStatic<engine::SavedFiles> uncommitted;

std::filesystem::path SavedPath(const char* type, std::string_view key) {
    return engine::PrivateFolder() / "Data" / type / (std::string(key) + kExtension);
}

// The text of a saved file; none if there is no readable one.
std::optional<std::string> ReadSaved(const std::filesystem::path& path) {
    // Bytes that still wait for Commit must win over the older file on disk.
    const auto saved = uncommitted->find(path);
    const std::optional<std::string> bytes = saved != uncommitted->end() ? saved->second : engine::ReadOwnFile(path);
    if (!bytes) return std::nullopt;
    std::optional<std::string> text = DataManager::Unwrap(*bytes);
    if (!text) engine::SetAside(path);
    return text;
}

bool Parse(const std::string& text, const std::filesystem::path& path,
           const std::function<void(engine::FieldList&)>& visit) {
    std::string problem;
    const bool parsed = engine::ReadRecord(text, visit, &problem);
    // Logged whatever the result, since the reader's problem text and its return value are looked
    // at separately.
    if (!problem.empty()) engine::LogError(engine::Format("{}: {}", path.string(), problem));
    return parsed;
}

}  // namespace

std::string DataManager::Wrap(std::string_view text) {
    std::string bytes = kStart + kString;
    std::size_t length = text.size();  // 7 bits a byte, the lowest first
    // A set top bit means that another byte follows. A length of 300 becomes AC 02: the low seven
    // bits 2C with the top bit set, then 300 >> 7 = 2.
    for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
    bytes += static_cast<char>(length);
    bytes += text;
    return bytes + kEnd;
}

std::optional<std::string> DataManager::Unwrap(std::string_view bytes) {
    std::size_t at = kStart.size() + kString.size();
    // Of the header and the string mark only the first byte each is compared. The size test makes
    // sure that at least one length byte follows.
    if (bytes.size() <= at || bytes[0] != kStart[0] || bytes[kStart.size()] != kString[0]) return std::nullopt;
    std::size_t length = 0;
    for (int shift = 0;; shift += 7) {
        // Five length bytes at most, with shifts 0 to 28. AC 02 is read back as 44 + (2 << 7) =
        // 300.
        if (at >= bytes.size() || shift > 28) return std::nullopt;
        const auto byte = static_cast<unsigned char>(bytes[at++]);
        length |= static_cast<std::size_t>(byte & 0x7f) << shift;
        if (!(byte & 0x80)) break;
    }
    if (bytes.size() - at <= length) return std::nullopt;  // the end mark is missing too
    return std::string(bytes.substr(at, length));
}

// While other data is being loaded, what is in memory belongs to the old one.
void DataManager::Save(const char* type, std::string_view key, const Visit& visit) {
    if (services::GameSnapshotController::WaitsForNewScene()) return;
    // The record becomes text here, so later changes to it need another Save. A second Save under
    // the same key replaces the first.
    uncommitted->insert_or_assign(SavedPath(type, key), Wrap(engine::WriteRecord(visit)));
}

void DataManager::Commit() {
    // The map is emptied in either case: while a new scene is awaited the batch is dropped, not
    // kept for a later Commit.
    engine::SavedFiles records = std::exchange(*uncommitted, {});
    if (!services::GameSnapshotController::WaitsForNewScene()) engine::SaveFiles(std::move(records));
}

bool DataManager::Load(const char* type, std::string_view key, const Visit& visit) {
    const std::filesystem::path saved = SavedPath(type, key);
    if (const auto text = ReadSaved(saved)) {
        // If this fails, visit may run again on the default, which is why LoadData starts a fresh
        // record inside its visit.
        if (Parse(*text, saved, visit)) return true;
        engine::SetAside(saved);
    }
    const std::filesystem::path shipped = engine::ShippedFolder() / "defaults" / type / (std::string(key) + ".json");
    const auto text = engine::ReadFile(shipped);
    return text && Parse(*text, shipped, visit);
}

int DataManager::CountEntries(const char* type) {
    engine::FinishSaving();  // what is still on its way counts
    std::error_code missing;
    // A folder that does not exist leaves the iterator at its end, so the count is 0. Records
    // still waiting for Commit are not counted.
    const std::filesystem::directory_iterator files(SavedPath(type, "").parent_path(), missing);
    return static_cast<int>(std::count_if(begin(files), end(files),
                                          [](const auto& file) { return file.path().extension() == kExtension; }));
}

}  // namespace game
