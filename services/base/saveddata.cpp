/*
 * Keeps the game's values as text pairs in memory, copies each change to Preferences at once and
 * writes the whole set to a JSON file in the background. Init must come first: it loads the file,
 * falls back on the Preferences copy, and counts the session. Setters only mark the store as
 * modified; Update later calls Save, which takes a snapshot and queues it. The outcome comes back
 * to Written, which on failure marks the store again so that Update retries with growing pauses.
 * Clear and the queued writes share a mutex and a counter, so that a late write cannot bring
 * cleared data back.
 */
#include "services/base/saveddata.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <mutex>
#include <optional>
#include <random>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/data/preferences.h"
#include "engine/net/tasks.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/base/buildsettings.h"
#include "services/base/systemutils.h"
#include "services/base/timeutils.h"
#include "services/base/webrequest.h"

namespace services {

namespace fs = std::filesystem;
using engine::Preferences;
using Pair = std::pair<std::string, std::string>;

namespace {

constexpr const char* SAVED_DATA_FILE = "saved_data.json";
constexpr const char* SAVED_DATA_FILE_TEMP = "saved_data_temp.json";
constexpr const char* SAVED_DATA_FILE_BACKUP = "saved_data_backup.json";
constexpr const char* kHasBackup = "PlayerPref_has_backup";
constexpr const char* kDataPath = "android_persistentDataPath";
constexpr const char* kPlayerId = "player_id";
constexpr const char* kSessionNum = "session_num";
constexpr const char* kPlayTime = "total_play_time";
constexpr const char* kFirstLaunch = "first_launch_timestamp";
constexpr const char* kFirstVersion = "first_launch_version_code";
constexpr const char* kLastVersion = "last_launch_version_code";

constexpr std::size_t kFileCharacters = 100'000;  // every save writes the same amount
constexpr int ERROR_LIMIT = 5;
constexpr double kLongestRetryDelay = 300;  // seconds

struct Store {
    std::vector<Pair> pairs;
    bool initialized = false, firstRun = false;
    std::string playerId;
    int sessionNum = 1;
    double totalPlayTime = 0, firstLaunchTimestamp = 0;
    int firstLaunchVersionCode = 0, lastLaunchVersionCode = 0;

    bool hasModifications = false, autosaveEnabled = true;
    // The first of these runs from the oldest unsaved change, not the latest, so a steady stream
    // of changes cannot put a save off forever.
    double timeSinceFirstModification = 0, autosaveTimeout = 1;
    double retryDelay = 0;  // grows with each save that failed in a row
    int errorCounter = 0;
};
engine::AppStatic<Store> store;

// A linear search. The iterator is good only until a pair is added or erased.
std::vector<Pair>::iterator Find(std::string_view key) {
    return std::ranges::find(store->pairs, key, &Pair::first);
}

void MarkModified() {
    if (!store->hasModifications) store->timeSinceFirstModification = 0;
    store->hasModifications = true;
}

// --- the file --------------------------------------------------------------------------------------------------------

std::size_t CountCharacters(std::string_view text) {  // as UTF-16 counts them
    std::size_t count = 0;
    // Continuation bytes count 0, the first byte of a four-byte sequence counts 2 for its
    // surrogate pair, and other bytes count 1. One letter of one byte, one of two and one of four
    // make 7 bytes but 1 + 1 + 2 = 4 characters.
    for (const unsigned char c : text) count += (c & 0xC0) == 0x80 ? 0 : c >= 0xF0 ? 2 : 1;
    return count;
}

std::string FileText() {
    std::string text = "{\n\t\"pairs\":[";
    for (const auto& [key, value] : store->pairs) {
        // Comparing addresses tells the first pair, which gets no comma before it; this works
        // because the loop holds references and not copies.
        if (&key != &store->pairs.front().first) text += ',';
        text += "\n\t\t{\n\t\t\t\"k\":" + engine::Json(key).Write();
        text += ",\n\t\t\t\"v\":" + engine::Json(value).Write() + "\n\t\t}";
    }
    text += "\n\t]\n}";
    const std::size_t length = CountCharacters(text);
    // A text of 900 characters gets a line break and 99,099 spaces, 100,000 in all. JSON ignores
    // the trailing blanks. A text that has reached the size is written as it is.
    if (length < kFileCharacters) text += '\n' + std::string(kFileCharacters - length - 1, ' ');
    return text;
}

// None, and the reason, for a file that is not there or cannot be read.
std::optional<engine::Json> ReadStore(const fs::path& path, std::string& error) {
    const std::optional<std::string> text = engine::ReadOwnFile(path);
    // Set beforehand for the early return below, where no parser runs to give a reason.
    error = "saved data doesn't exists";
    if (!text) return std::nullopt;
    engine::Json json = engine::Json::Parse(*text, &error);
    if (json.IsObject()) return json;
    if (error.empty()) error = "no object";
    return std::nullopt;
}

// In the background. Whatever moment the app is killed at, one of the three files is whole, and the first is never
// missing. Returns what went wrong.
std::string WriteStore(const fs::path& folder, const std::string& text) {
    const fs::path file = folder / SAVED_DATA_FILE, temp = folder / SAVED_DATA_FILE_TEMP;
    const fs::path backup = folder / SAVED_DATA_FILE_BACKUP;
    std::string error;
    if (!engine::WriteFile(temp, text)) return "SavedData::IsJsonFileValid: saved data doesn't exists";
    // The new text is read back and parsed while it is still under the temporary name, so a broken
    // write ends here and the present file stays untouched.
    if (!ReadStore(temp, error)) {
        error.insert(0, "SavedData::IsJsonFileValid: ");
        engine::LogError(error);
        return error;
    }
    std::error_code noCopy;  // some disks have no links, and hold no second copy
    const bool isFirst = !fs::exists(file, noCopy);
    if (!isFirst) {
        // A hard link cannot be made over an existing name, so the old backup has to go first. The
        // link then gives the present file a second name; it is not moved away, because that would
        // leave a moment without a main file.
        fs::remove(backup, noCopy);
        fs::create_hard_link(file, backup, noCopy);
    }
    // Replaces the main name in one step, while the backup name still leads to the old contents.
    // This overload throws on failure, and then the text that QueueWrite has set beforehand is not
    // overwritten.
    fs::rename(temp, file);
    // On the first save there was nothing to back up. The rename has freed the temporary name, so
    // it becomes the second name, and ReadPairs tries it second.
    if (isFirst) fs::create_hard_link(file, temp, noCopy);
    return {};
}

// --- errors ----------------------------------------------------------------------------------------------------------

// What went wrong stands in the log already.
void SendError(const std::string& message) {
    const std::string host = BuildSettings::Host("event_host");
    // At most five reports go out until the next Init resets the store, so a disk that fails at
    // every retry does not flood the server.
    if (host.empty() || store->errorCounter >= ERROR_LIMIT) return;
    ++store->errorCounter;
    WebRequest::SendGet(host + "v3/insert/temp_event",
                        WebQuery()
                            .Add("title", "test")
                            .Add("bundle_id", SystemUtils::GetBundleID())
                            .Add("param1", "saved_data_error_v2")
                            .Add("param2", "error_message")
                            .Add("event_data", message),
                        {});
}

void ReportRecovery(const char* cause) {
    FirebaseAnalytics::LogEvent("saved_data_recovered", {{"error_cause", std::string(cause)}});
}

void Written(const std::string& error) {
    if (error.empty()) {
        store->retryDelay = 0;
        return;
    }
    SendError(error);
    // With a timeout of 1 the failures in a row give 1, 2, 4 and so on to 256, then 300.
    // std::clamp needs its bounds in order, so autosaveTimeout must not exceed kLongestRetryDelay.
    store->retryDelay = std::clamp(store->retryDelay * 2, store->autosaveTimeout, kLongestRetryDelay);
    // Save has cleared the mark when it queued the text; without this the failed data would wait
    // for the next change.
    MarkModified();
}

// Writes that were queued before a clearing are dropped.
std::mutex writing;
int clearings = 0;

void QueueWrite(const fs::path& folder) {
    // Shared by the background step, which fills it in, and the closing step, which reads it. This
    // text remains if the write ends before it has a result.
    auto error = std::make_shared<std::string>("SavedData: the file cannot be written");
    engine::Tasks::RunInQueue(
        SAVED_DATA_FILE,
        [folder, error, text = FileText(), after = clearings] {
            // Clear holds the same lock: either it waits for this write and then removes its
            // files, or this write sees the changed count and skips. A skipped write leaves an
            // empty error and counts as a success.
            std::lock_guard lock(writing);
            *error = after == clearings ? WriteStore(folder, text) : "";
        },
        [error] { Written(*error); });
}

// --- loading ---------------------------------------------------------------------------------------------------------

void ReadPairs() {
    // The order is that of preference, and the first file that can be read ends the loop, so files
    // are not merged.
    for (const char* name : {SAVED_DATA_FILE, SAVED_DATA_FILE_TEMP, SAVED_DATA_FILE_BACKUP}) {
        const fs::path path = engine::PrivateFolder() / name;
        std::string error;
        const std::optional<engine::Json> json = ReadStore(path, error);
        if (!json) {
            // A file that does not exist is passed over silently; only one that is there and
            // unreadable is logged and reported.
            if (std::error_code none; !fs::exists(path, none)) continue;
            // The whole path would tell who the player is.
            const std::string problem = std::string("SavedData::GetSavedData: Failed To read ") + name + " " + error;
            engine::LogError(problem);
            SendError(problem);
            continue;
        }
        for (const engine::Json& pair : (*json)["pairs"].Items()) {
            const std::string& key = pair["k"].Text();
            // If a key occurs twice in the file, the later value wins and keeps the place of the
            // first.
            if (const auto old = Find(key); old != store->pairs.end())
                old->second = pair["v"].Text();
            else
                store->pairs.emplace_back(key, pair["v"].Text());
        }
        return;
    }
}

// True if the store's file was there.
bool LoadFile() {
    const std::string folder = engine::PrivateFolder().string();
    // With no folder on record this reads as the present one, so a first launch is not reported as
    // a move.
    const fs::path lastFolder = Preferences::GetText(kDataPath, folder);
    if (lastFolder != folder) {
        ReportRecovery("data_path_changed");
        Preferences::SetText(kDataPath, folder);
    }
    std::error_code error;
    const bool exists = fs::exists(lastFolder / SAVED_DATA_FILE, error);
    if (exists) ReadPairs();
    return exists;
}

// Init sets this mark once Preferences hold a copy of the pairs; from then on an empty store means
// lost data and not a new player.
bool HasMirror() {
    return Preferences::GetText(kHasBackup) == "1";
}

std::string NewPlayerId() {
    constexpr std::string_view kCharacters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(now).count() % 1000;
    // Adding 1000 and dropping the first digit keeps leading zeros: 7 becomes "1007" and then
    // "007". Thirteen random characters fill the id up to 16.
    std::string id = std::to_string(1000 + milliseconds).substr(1);
    std::random_device chance;  // no two players share an id, whatever the game's own source was seeded with
    std::uniform_int_distribution<std::size_t> any(0, kCharacters.size() - 1);
    while (id.size() < 16) id += kCharacters[any(chance)];
    return id;
}

}  // namespace

double SavedData::TotalPlayTime() {
    return store->totalPlayTime;
}
int SavedData::SessionNum() {
    return store->sessionNum;
}
bool SavedData::FirstRun() {
    return store->firstRun;
}
const std::string& SavedData::PlayerId() {
    return store->playerId;
}
double SavedData::FirstLaunchTimestamp() {
    return store->firstLaunchTimestamp;
}
int SavedData::FirstLaunchVersionCode() {
    return store->firstLaunchVersionCode;
}
int SavedData::LastLaunchVersionCode() {
    return store->lastLaunchVersionCode;
}
const std::vector<Pair>& SavedData::Pairs() {
    return store->pairs;
}

void SavedData::SetAutosaveTimeout(double seconds) {
    store->autosaveTimeout = seconds;
}
void SavedData::SetAutosaveState(bool enabled) {
    store->autosaveEnabled = enabled;
}

bool SavedData::HasKey(std::string_view key) {
    // The only query that starts the store by itself; the getters below read what is there.
    if (!store->initialized) Init();
    return Find(key) != store->pairs.end() || Preferences::Has(key);
}

std::string SavedData::GetString(std::string_view key, std::string_view defaultValue) {
    const auto found = Find(key);
    // Preferences answer for keys that memory lacks, which is how values survive when the file is
    // lost.
    return found != store->pairs.end() ? found->second : Preferences::GetText(key, defaultValue);
}

int SavedData::GetInt(std::string_view key, int defaultValue) {
    // The default serves both a missing key and a text that is no number.
    return engine::ReadNumber<int>(GetString(key)).value_or(defaultValue);
}

double SavedData::GetDouble(std::string_view key, double defaultValue) {
    return MathUtils::ParseDouble(GetString(key), defaultValue);
}

std::string SavedData::GetJSON(std::string_view key, std::string_view defaultValue) {
    std::string json = GetString(key, defaultValue);
    // Undoes SetJSON: the backslash before each quote goes, and ++at steps over the quote itself.
    // A quote that was escaped already was stored with two backslashes and keeps one. A returned
    // defaultValue goes through the same removal.
    for (std::size_t at = 0; (at = json.find("\\\"", at)) != json.npos; ++at) json.erase(at, 1);
    return json;
}

void SavedData::SetString(std::string_view key, std::string_view value) {
    if (!store->initialized) return;  // the file would win over it
    if (const auto found = Find(key); found != store->pairs.end())
        found->second = value;
    else
        store->pairs.emplace_back(key, value);
    // The copy is made at once, ahead of the file, so a change is not left to the next autosave
    // alone.
    Preferences::SetText(key, value);
    MarkModified();
}
void SavedData::SetInt(std::string_view key, int value) {
    SetString(key, std::to_string(value));
}
void SavedData::SetDouble(std::string_view key, double value) {
    SetString(key, engine::ToText(value));
}
void SavedData::SetJSON(std::string_view key, std::string_view value) {
    std::string text;
    for (const char c : value) {
        if (c == '"') text += '\\';
        text += c;
    }
    SetString(key, text);
}

void SavedData::DeleteKey(std::string_view key) {
    if (!store->initialized) return;
    std::erase_if(store->pairs, [&](const Pair& pair) { return pair.first == key; });
    // Must go from both places, or GetString would find the old value in Preferences again.
    Preferences::Remove(key);
    MarkModified();
}

void SavedData::Init(bool force) {
    // A forced call loads again from the start: the store is replaced below and only the two
    // autosave settings are carried over.
    if (store->initialized && !force) return;
    *store = {
        .initialized = true, .autosaveEnabled = store->autosaveEnabled, .autosaveTimeout = store->autosaveTimeout};
    const bool fileExists = LoadFile();
    // A new player is one with neither pairs nor a mirror. With a mirror but no pairs, the getters
    // below take their values from Preferences.
    if (store->pairs.empty() && !HasMirror()) {
        CreateNew();
    } else {
        store->playerId = GetString(kPlayerId);
        if (store->playerId.empty()) store->playerId = NewPlayerId();
        // Each Init counts as a session: a stored 4 becomes 5, while a new player stays at the
        // store's initial 1.
        store->sessionNum = GetInt(kSessionNum) + 1;
        store->totalPlayTime = GetInt(kPlayTime);
        store->firstLaunchTimestamp = GetDouble(kFirstLaunch);
        store->firstLaunchVersionCode = GetInt(kFirstVersion);
        // Read before the line that stores the present version, so through the whole session it
        // tells which version ran last time.
        store->lastLaunchVersionCode = GetInt(kLastVersion);
        // Empty pairs here mean that the mirror saved the data, which is reported with its cause.
        // Pairs without a mirror are copied to Preferences once.
        if (store->pairs.empty())
            ReportRecovery(fileExists ? "file_parse_failed" : "file_does_not_exist");
        else if (!HasMirror())
            for (const auto& [key, value] : store->pairs) Preferences::SetText(key, value);
    }
    SetInt(kLastVersion, SystemUtils::GetVersionCode());
    Save();
    // Comes last, when the copy is complete. If the app is killed before this, the mark is missing
    // and the next start copies again.
    Preferences::SetText(kHasBackup, "1");
}

// Fills in memory only; the Save at the end of Init stores these values. firstRun stays true for
// this session and is what InstallTrackers::Init asks for.
void SavedData::CreateNew() {
    engine::LogInfo("SavedData doesn't exist, creating new.");
    store->firstRun = true;
    store->firstLaunchTimestamp = static_cast<double>(SystemUtils::GetUnixTime());
    store->firstLaunchVersionCode = store->lastLaunchVersionCode = SystemUtils::GetVersionCode();
    store->playerId = NewPlayerId();
    Preferences::SetText(kDataPath, engine::PrivateFolder().string());
}

void SavedData::Update() {
    const double time = TimeUtils::CappedUnscaledDeltaTime();
    // Play time does not mark the store as modified, or it would be saved again and again; it goes
    // along with the next save.
    store->totalPlayTime += time;
    if (!store->hasModifications) return;
    store->timeSinceFirstModification += time;
    // The longer wait counts: with a timeout of 1 and a retry delay of 8, a failed save is tried
    // again after 8 seconds.
    const double delay = std::max(store->autosaveTimeout, store->retryDelay);
    if (store->autosaveEnabled && store->timeSinceFirstModification >= delay) Save();
}

void SavedData::Save() {
    // The store's own fields become pairs before the text is taken, and the setters mark the store
    // as modified, so the mark is cleared only at the end.
    SetString(kPlayerId, store->playerId);
    SetInt(kSessionNum, store->sessionNum);
    SetInt(kPlayTime, static_cast<int>(std::nearbyint(store->totalPlayTime)));
    SetDouble(kFirstLaunch, store->firstLaunchTimestamp);
    SetInt(kFirstVersion, store->firstLaunchVersionCode);
    QueueWrite(engine::PrivateFolder());
    store->hasModifications = false;
}

void SavedData::Export(const std::string& subFolder) {
    // Writes the same snapshot to another folder and leaves the modified mark alone. A failure
    // goes to Written like that of a save.
    QueueWrite(engine::PrivateFolder() / subFolder);
}

void SavedData::Clear() {
    std::lock_guard lock(writing);
    // Changed under the lock, so that each write queued earlier finds a different count and drops
    // its text.
    ++clearings;
    for (const char* name : {SAVED_DATA_FILE, SAVED_DATA_FILE_TEMP, SAVED_DATA_FILE_BACKUP}) {
        std::error_code error;
        if (fs::remove(engine::PrivateFolder() / name, error))
            engine::LogInfo(std::string("Data cleared from ") + name);
    }
    // Takes the mirror and its mark along, as otherwise the getters would still find the old
    // values there. The id, session number and play time stay in the store's fields, and the next
    // Save writes them again.
    Preferences::RemoveAll();
    store->pairs.clear();
}

}  // namespace services
