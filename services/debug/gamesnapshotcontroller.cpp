/*
 * Saves, lists, restores and removes copies of the app's saved files, as local folders or as zip
 * archives on a server. A restore passes through folders whose names record how far it got: files
 * are built in one, renamed to a second when complete and to a third once the old data is gone, so
 * FinishRestoring can go on after a kill. Local calls finish at once and turn exceptions into
 * messages; server calls go on in the answer to their request. Both report through the
 * controller's events and share one state.
 */
#include "services/debug/gamesnapshotcontroller.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <stdexcept>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/net/archive.h"
#include "engine/net/web.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace fs = std::filesystem;
using Message = GameSnapshotController::Message;
using engine::Json;
using engine::Web;
using engine::WebRequest;
using engine::WebResponse;

namespace {

constexpr const char* FOLDER_NAME_GAME_SNAPSHOTS = "game_snapshots";
constexpr const char* kUnfinished = "game_snapshots_unfinished";
constexpr const char* kReady = "game_snapshots_ready";    // whole: takes the place of all that was saved
constexpr const char* kMoving = "game_snapshots_moving";  // that is gone, and these go to their places
constexpr const char* kUpload = "game_snapshots_upload";
constexpr const char* kHostSetting = "snapshot_host";
constexpr int kLongestRequest = 120;  // seconds; a saved game has some megabytes
constexpr const char* CONTENT_TYPE_ZIP = "application/zip";
constexpr const char* CONTENT_TYPE_JSON = "application/json";
// Looked for anywhere in the relative path, not as whole names: "cache/" also leaves out
// "data/my_cache/a.bin". The working folders above are left out because their names contain
// "game_snapshots"; a new one must contain it too, or it would be copied and deleted like saved
// data.
constexpr std::array files_exclude_paths{"game_snapshots", "app_config", "cache/",   "GoogleService-Info",
                                         "vungle_cache/",  "no_backup/", ".DS_Store"};

struct State {
    std::string sessionToken;
    // The first is true from an exchange of the data to the next loaded scene; the second records
    // that the scene handler has been added, so that it is added only once.
    bool waitsForNewScene = false, knowsScenes = false;
};
engine::AppStatic<State> state;

void Tell(const std::string& text, Message::Type type) {
    GameSnapshotController::MessageEvent().Raise({text, type});
}

// --- files -----------------------------------------------------------------------------------------------------------

fs::path SnapshotsFolder() {
    return engine::PrivateFolder() / FOLDER_NAME_GAME_SNAPSHOTS;
}

// Below the folder, relative to it.
std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    // Throws if the folder is missing. is_regular_file follows links, so links are sorted out
    // separately; empty folders leave no trace in the list.
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !entry.is_symlink()) files.push_back(entry.path().lexically_relative(folder));
    return files;
}

// The same list decides what a snapshot holds and what MoveReadyFiles deletes, so a changed
// exclusion affects both.
std::vector<fs::path> GetCachedFiles() {
    std::vector<fs::path> files = FilesIn(engine::PrivateFolder());
    std::erase_if(files, [](const fs::path& file) {
        const std::string path = file.generic_string();
        return std::ranges::any_of(files_exclude_paths, [&](const char* part) { return path.find(part) != path.npos; });
    });
    return files;
}

void CopyFiles(const std::vector<fs::path>& files, const fs::path& from, const fs::path& to) {
    fs::create_directories(to);
    // copy_file throws when the target exists, so the target folder has to be new or empty. Parent
    // folders are made for each file since the list holds no folders.
    for (const fs::path& file : files) {
        fs::create_directories((to / file).parent_path());
        fs::copy_file(from / file, to / file);
    }
}

// The folder's last write time, in local time. tm counts years from 1900 and months from 0, so 125
// and 0 become 2025 and 1.
engine::DateTime TimeOf(const fs::path& folder) {
    const auto time = std::chrono::file_clock::to_sys(fs::last_write_time(folder));
    const std::time_t seconds =
        std::chrono::system_clock::to_time_t(std::chrono::time_point_cast<std::chrono::system_clock::duration>(time));
    std::tm local{};
    localtime_r(&seconds, &local);
    return {{local.tm_year + 1900, local.tm_mon + 1, local.tm_mday},
            local.tm_hour,
            local.tm_min,
            static_cast<double>(local.tm_sec)};
}

// Whoever copies or exchanges the files needs all of them.
void NeedWholeFiles() {
    if (!engine::FinishSaving()) throw std::runtime_error("what was played last cannot be written");
}

// Goes on where a kill stopped it. Moving needs no room: the disk may be full.
void MoveReadyFiles() {
    const fs::path home = engine::PrivateFolder(), ready = home / kReady, moving = home / kMoving;
    // While kReady exists the old data may be partly deleted, and deleting again does no harm. The
    // rename to kMoving marks the end of that: from then on files in the home folder may already
    // be new ones and must not be deleted.
    if (fs::exists(ready)) {
        SavedData::Clear();
        for (const fs::path& file : GetCachedFiles()) fs::remove(home / file);
        fs::remove_all(moving);
        fs::rename(ready, moving);
    }
    // Only what is still in kMoving is left to do. If a kill comes after the first of three files,
    // the next start finds two here and moves those; the one already in place is not touched.
    for (const fs::path& file : FilesIn(moving)) {
        fs::create_directories((home / file).parent_path());
        fs::rename(moving / file, home / file);
    }
    fs::remove_all(moving);
}

void PutReadyFilesInPlace() {
    try {
        MoveReadyFiles();
    } catch (...) {  // a later start would put them over what is played from now on
        // The error code keeps a failed cleanup from throwing in place of the first error, which
        // is passed on.
        std::error_code ignored;
        for (const char* rest : {kReady, kMoving}) fs::remove_all(engine::PrivateFolder() / rest, ignored);
        throw;
    }
}

// `fill` puts files into a folder, which takes this place only when it is complete.
void MakeWhole(const fs::path& place, const std::function<void(const fs::path& folder)>& fill) {
    const fs::path unfinished = engine::PrivateFolder() / kUnfinished;
    // Leftovers of a killed run go first. The folder is not made again here: fill has to create
    // it, or the rename below throws.
    fs::remove_all(unfinished);
    try {
        fill(unfinished);
    } catch (...) {
        std::error_code ignored;
        fs::remove_all(unfinished, ignored);
        throw;
    }
    // An older folder at this place is replaced, so saving under a used name overwrites that
    // snapshot, but not before fill has succeeded.
    fs::remove_all(place);
    fs::rename(unfinished, place);
}

// Until the rename to kReady the old files stay: a throw from fill or from NeedWholeFiles only
// discards the unfinished folder. After it, an exchange cut short by a kill is taken up again by
// FinishRestoring.
void ExchangeSavedData(const std::function<void(const fs::path& folder)>& fill) {
    MakeWhole(engine::PrivateFolder() / kReady, [&](const fs::path& folder) {
        fill(folder);
        NeedWholeFiles();
    });
    PutReadyFilesInPlace();
}

// The flag is set before the event, so listeners already see WaitsForNewScene() as true. The scene
// handler is added before it as well, so that a scene loaded by a listener clears the flag.
void AnnounceNewData() {
    state->waitsForNewScene = true;
    if (!std::exchange(state->knowsScenes, true))
        engine::World::OnSceneLoaded().Add([](const std::string&) { state->waitsForNewScene = false; });
    GameSnapshotController::OnDataReplaced().Raise();
}

// The order matters: files in place, then SavedData set up again, then the event. A throw from the
// exchange skips the other two.
void Restore(const std::function<void(const fs::path& folder)>& fill) {
    ExchangeSavedData(fill);
    SavedData::Init(true);
    AnnounceNewData();
}

// --- on this device --------------------------------------------------------------------------------------------------

void CreateSnapshotLocal(const std::string& name) {
    // Comes before the files are listed, or the copy could miss what was played last.
    NeedWholeFiles();
    fs::create_directories(SnapshotsFolder());
    MakeWhole(SnapshotsFolder() / name,
              [](const fs::path& folder) { CopyFiles(GetCachedFiles(), engine::PrivateFolder(), folder); });
}

GameSnapshotController::Snapshots LocalSnapshots() {
    GameSnapshotController::Snapshots found;
    std::error_code error;
    // With the error code a missing snapshots folder gives an empty list, not an exception.
    // Entries that are no folders are dropped by GetLocalSnapshot.
    for (const fs::directory_entry& entry : fs::directory_iterator(SnapshotsFolder(), error))
        if (auto snapshot = GameSnapshotController::GetLocalSnapshot(entry.path().filename().string()))
            found.push_back(std::move(*snapshot));
    return found;
}

void LoadLocal(const GameSnapshot& snapshot) {
    if (!GameSnapshotController::GetLocalSnapshot(snapshot.name)) {
        const std::string text = "Failed loading '" + snapshot.name + "' snapshot. Path doesn't exist.";
        engine::LogWarning(text);
        return Tell(text, Message::Type::Warning);
    }
    const fs::path source = SnapshotsFolder() / snapshot.name;
    // Copied, not moved, so that the snapshot can be loaded again.
    Restore([&](const fs::path& folder) { CopyFiles(FilesIn(source), source, folder); });
    Tell("Loaded '" + snapshot.name + "'", Message::Type::Success);
}

void RemoveLocal(const GameSnapshot& snapshot) {
    std::error_code error;
    // An unchecked name could reach further than one snapshot: with ".." remove_all would take the
    // private folder. A snapshot whose folder is already gone counts as removed, since remove_all
    // reports no error for it.
    if (GameSnapshotController::IsValidName(snapshot.name))
        fs::remove_all(SnapshotsFolder() / snapshot.name, error);
    else
        error = std::make_error_code(std::errc::invalid_argument);
    if (!error) return GameSnapshotController::OnSnapshotDeletedEvent().Raise(snapshot);
    engine::LogInfo("GameSnapshotController:RemoveSnapshot, Failed removing snapshot directory. Reason: " +
                    error.message());
    Tell("Failed removing snapshot directory. Check console for details.", Message::Type::Error);
}

// --- on the server ---------------------------------------------------------------------------------------------------

std::string Address(const char* operation) {
    // Nothing is put between the two parts, so the host must end with a slash.
    return BuildSettings::Host(kHostSetting) + "saved_data_manager/" + operation;
}
// The token goes in as the login returned it, so it must already have the form of a query
// parameter; further ones are added with &.
std::string SessionAddress(const char* operation) {
    return Address(operation) + "?" + state->sessionToken + "&bundle_id=" + SystemUtils::GetBundleID();
}

// Only raises the event; the action that needed the login is not kept and has to be asked for
// again.
void AskForLogin() {
    GameSnapshotController::NotAuthenticatedActionEvent().Raise({"Not authenticated", Message::Type::Error});
}

// The addresses hold the session, so only the reason is logged.
void Send(WebRequest request, std::function<void(const WebResponse&)> answer) {
    request.timeoutSeconds = kLongestRequest;
    Web::Send(std::move(request), [answer = std::move(answer)](const WebResponse& response) {
        if (!response.success) {
            engine::LogError("Snapshots: the server answers: " + response.error);
            GameSnapshotController::FailedCommunicatingWithServerEvent().Raise();
        }
        // Called after a failure too: GetSnapshots and Authenticate owe their callers an answer,
        // and the other users of Send do nothing more when success is false.
        answer(response);
    });
}

std::string StatusOf(const WebResponse& response) {
    return Json::Parse(response.body)["status"].Text();
}

// Answers for every status, with an empty list for any other than "success". The url becomes the
// snapshot's path, which Download asks for later.
void GetOnline(std::function<void(GameSnapshotController::Snapshots)> answer) {
    Send({.address = SessionAddress("get")}, [answer = std::move(answer)](const WebResponse& response) {
        const Json json = Json::Parse(response.body);
        const std::string& status = json["status"].Text();
        GameSnapshotController::Snapshots found;
        if (status == "success")
            for (const Json& file : json["files"].Items())
                found.push_back({SnapshotStorageType::Online,
                                 SystemUtils::DateTimeParse(file["creation_date"].Text(), {}), file["name"].Text(),
                                 file["url"].Text()});
        if (status == "failed") Tell("Failed retrieving snapshots from server", Message::Type::Error);
        if (status == "unauthenticated") AskForLogin();
        answer(std::move(found));
    });
}

void Upload(const std::string& name) {
    Tell("Creating '" + name + "' snapshot...", Message::Type::Info);
    const fs::path folder = engine::PrivateFolder() / kUpload;
    std::string archive;
    try {
        NeedWholeFiles();
        fs::remove_all(folder);
        // The zip is written beside the "files" folder, not into it, so that the archive does not
        // take itself in.
        CopyFiles(GetCachedFiles(), engine::PrivateFolder(), folder / "files");
        engine::CreateArchive(folder / "files", folder / "files.zip");
        archive = engine::ReadFile(folder / "files.zip").value_or("");
    } catch (const std::exception& error) {
        engine::LogError("Failed creating online snapshot '" + name + "'. Message: " + error.what());
        Tell("Failed creating snapshot. Check console for details.", Message::Type::Error);
    }
    // The archive is in memory by now, so the folder goes in any case, after an error as well.
    std::error_code ignored;
    fs::remove_all(folder, ignored);
    if (archive.empty()) return;
    WebRequest request{.address = SessionAddress("upload"), .method = WebRequest::Method::Post};
    request.files.push_back({name, name + ".zip", CONTENT_TYPE_ZIP, std::move(archive)});
    Send(std::move(request), [](const WebResponse& response) {
        if (!response.success) return;
        if (StatusOf(response) == "success")
            Tell("Successfully uploaded game snapshot to server.", Message::Type::Success);
        else
            Tell("Failed uploading to server", Message::Type::Error);
    });
}

void Downloaded(const std::string& name, const WebResponse& response) {
    // The header name is compared exactly, in lower case. A missing header gives an empty type,
    // which ends as unknown.
    const auto header = std::ranges::find(response.headers, "content-type", [](const auto& h) { return h.first; });
    const std::string type = header == response.headers.end() ? "" : header->second;
    if (type == CONTENT_TYPE_JSON) {
        const std::string status = StatusOf(response);
        if (status == "unauthenticated") return AskForLogin();
        return Tell(status == "failed" ? "Server failed to return a snapshot." : "Unhandled response from server.",
                    Message::Type::Error);
    }
    if (type != CONTENT_TYPE_ZIP) return Tell("Unknown content-type for received file.", Message::Type::Error);
    if (response.body.empty()) return Tell("Server returned an empty file", Message::Type::Warning);
    // Restore builds the new files apart from the old, so an exception while unpacking leaves the
    // saved data in place.
    try {
        Restore([&](const fs::path& folder) { engine::ExtractArchiveData(response.body, folder); });
        Tell("Loaded '" + name + "' snapshot", Message::Type::Success);
    } catch (const std::exception& error) {
        engine::LogError("Snapshot '" + name + "': " + error.what());
        Tell("Failed to load '" + name + "'", Message::Type::Error);
    }
}

void Download(const GameSnapshot& snapshot) {
    if (!Web::IsPrivate(snapshot.path)) {  // it replaces all data of the game
        engine::LogError("Snapshot '" + snapshot.name + "': its address is not safe; nothing is loaded");
        return Tell("Failed to load '" + snapshot.name + "'", Message::Type::Error);
    }
    Tell("Loading '" + snapshot.name + "' snapshot...", Message::Type::Info);
    // Copies the name, as the caller's snapshot may be gone when the answer comes.
    Send({.address = snapshot.path}, [name = snapshot.name](const WebResponse& response) {
        if (response.success) Downloaded(name, response);
    });
}

void RemoveOnline(const GameSnapshot& snapshot) {
    Tell("Removing " + snapshot.name + " snapshot...", Message::Type::Info);
    // The name goes into a query, where a character such as & would end it, so it is escaped. The
    // answer keeps a whole copy of the snapshot for the deleted event.
    Send({.address = SessionAddress("delete") + "&file=" + Web::Escape(snapshot.name)},
         [snapshot](const WebResponse& response) {
             if (!response.success) return;
             const std::string status = StatusOf(response);
             if (status == "success") return GameSnapshotController::OnSnapshotDeletedEvent().Raise(snapshot);
             if (status == "unauthenticated") return AskForLogin();
             Tell(status == "failed" ? "Failed deleting snapshot" : "Unhandled response from server",
                  Message::Type::Error);
         });
}

}  // namespace

// --- what testers ask for --------------------------------------------------------------------------------------------

engine::Color Message::GetTextColor() const {
    // In the order of Type: Info white, Success green, Warning yellow, Error red. A new type needs
    // a color here, or at() throws.
    static constexpr std::array kColors{layout::kWhite, layout::kGreen, layout::kYellow, layout::kRed};
    return kColors.at(static_cast<std::size_t>(type));
}

// Accepts "level 3" but not "a/b", ".." or a name of blanks. Bytes are taken as unsigned: as
// signed chars, the bytes of non-ASCII letters in UTF-8 would be below ' ' and count as control
// characters.
bool GameSnapshotController::IsValidName(const std::string& name) {
    const bool blank = engine::Trimmed(name).empty();
    const bool control = std::ranges::any_of(name, [](unsigned char c) { return c < ' '; });
    return !blank && !control && name.find_first_of("/\\") == name.npos && name != "." && name != "..";
}

void GameSnapshotController::CreateSnapshot(const std::string& name, SnapshotStorageType type) {
    if (!IsValidName(name)) {
        engine::LogWarning("GameSnapshotController::CreateSnapshotLocal Empty game snapshot name provided");
        return Tell("This name cannot be used", Message::Type::Warning);
    }
    if (type == SnapshotStorageType::Online) return HasSessionToken() ? Upload(name) : AskForLogin();
    try {
        CreateSnapshotLocal(name);
    } catch (const std::exception& error) {
        engine::LogError("Snapshot '" + name + "': " + error.what());
        Tell("Failed creating snapshot. Check console for details.", Message::Type::Error);
    }
}

// The catch covers only local loading; a download restores later, in its answer, where Downloaded
// has its own catch.
void GameSnapshotController::Load(const GameSnapshot& snapshot) {
    if (snapshot.storage_type == SnapshotStorageType::Online)
        return HasSessionToken() ? Download(snapshot) : AskForLogin();
    try {
        LoadLocal(snapshot);
    } catch (const std::exception& error) {
        engine::LogError("Snapshot '" + snapshot.name + "': " + error.what());
        Tell("Failed to load '" + snapshot.name + "'", Message::Type::Error);
    }
}

void GameSnapshotController::RemoveSnapshot(const GameSnapshot& snapshot) {
    if (snapshot.storage_type == SnapshotStorageType::Local) return RemoveLocal(snapshot);
    if (HasSessionToken())
        RemoveOnline(snapshot);
    else
        AskForLogin();
}

// Local lists are answered before this returns, online ones when the request has ended. Without a
// session the caller still gets an empty list along with the login event.
void GameSnapshotController::GetSnapshots(SnapshotStorageType type, std::function<void(Snapshots)> answer) {
    if (type == SnapshotStorageType::Local) return answer(LocalSnapshots());
    if (HasSessionToken()) return GetOnline(std::move(answer));
    AskForLogin();
    answer({});
}

std::optional<GameSnapshot> GameSnapshotController::GetLocalSnapshot(const std::string& name) {
    const fs::path folder = SnapshotsFolder() / name;
    std::error_code error;
    // The name is tested first; for a bad one the disk is not asked.
    if (!IsValidName(name) || !fs::is_directory(folder, error)) return std::nullopt;
    return GameSnapshot{SnapshotStorageType::Local, TimeOf(folder), name, folder.string()};
}

void GameSnapshotController::ResetSavedData() {
    try {
        // The new data is an empty folder: the exchange deletes the old files and finds none to
        // move in. The folder has to exist, since MakeWhole renames it.
        ExchangeSavedData([](const fs::path& folder) { fs::create_directory(folder); });
        AnnounceNewData();
        Tell("Saved data resetted", Message::Type::Success);
    } catch (const std::exception& error) {
        engine::LogError(std::string("The saved data cannot be reset: ") + error.what());
        Tell("Failed resetting saved data", Message::Type::Error);
    }
}

void GameSnapshotController::FinishRestoring() {
    const fs::path home = engine::PrivateFolder();
    std::error_code ignored;
    // kUnfinished is not looked at: it never became complete, and the next MakeWhole removes it.
    if (!fs::exists(home / kReady, ignored) && !fs::exists(home / kMoving, ignored)) return;
    // A failure is only logged, so the start goes on with whatever files are in place.
    try {
        PutReadyFilesInPlace();
    } catch (const std::exception& error) {
        engine::LogError(std::string("A snapshot that was being loaded cannot be put in place: ") + error.what());
    }
}

bool GameSnapshotController::HasServer() {
    return !BuildSettings::Host(kHostSetting).empty();
}
bool GameSnapshotController::HasSessionToken() {
    return !state->sessionToken.empty();
}

void GameSnapshotController::Authenticate(const std::string& user, const std::string& password,
                                          std::function<void(const std::string&)> answer) {
    WebRequest request{.address = Address("login")};
    // Escaped since a header value cannot hold line breaks.
    request.headers = {{"login-username", Web::Escape(user)}, {"login-password", Web::Escape(password)}};
    Send(std::move(request), [answer = std::move(answer)](const WebResponse& response) {
        const std::string status = StatusOf(response);
        // A failed login leaves an earlier token as it is.
        if (status == "success") state->sessionToken = Json::Parse(response.body)["SID"].Text();
        answer(status);
    });
}

bool GameSnapshotController::WaitsForNewScene() {
    return state->waitsForNewScene;
}

}  // namespace services
