#pragma once
// Keeps copies of all that the app has saved, under names, and brings them back: folders on this device, or archives on
// the testers' server. Caches and the configuration are no part of it.
//
// A copy is made of what was saved last. Old data goes only when the new is here, whole; then the game reads everything
// again, and nothing that it still has in memory is written any more.

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/core/time.h"

namespace services {

ENGINE_ENUM(SnapshotStorageType, Local, Online)

struct GameSnapshot {
    SnapshotStorageType storage_type = SnapshotStorageType::Local;
    engine::DateTime creation_date;
    std::string name;
    std::string path;  // the folder, or the address
};

class GameSnapshotController {
public:
    struct Message {
        enum class Type { Info, Success, Warning, Error };
        std::string text;
        Type type = Type::Info;
        engine::Color GetTextColor() const;
    };
    using Snapshots = std::vector<GameSnapshot>;

    static void CreateSnapshot(const std::string& name, SnapshotStorageType type);
    static void Load(const GameSnapshot& snapshot);
    static void RemoveSnapshot(const GameSnapshot& snapshot);
    static void GetSnapshots(SnapshotStorageType type, std::function<void(Snapshots)> answer);
    static std::optional<GameSnapshot> GetLocalSnapshot(const std::string& name);
    static void ResetSavedData();
    static void FinishRestoring();  // at the start, if the game was killed meanwhile; before anything saved is read
    static bool IsValidName(const std::string& name);  // of a folder directly below the one for snapshots

    static bool HasServer();
    static bool HasSessionToken();
    // The answer's status; empty when the server was not reached.
    static void Authenticate(const std::string& user, const std::string& password,
                             std::function<void(const std::string& status)> answer);

    static inline engine::AppEvent<Message> MessageEvent;
    static inline engine::AppEvent<Message> NotAuthenticatedActionEvent;
    static inline engine::AppEvent<> FailedCommunicatingWithServerEvent;
    static inline engine::AppEvent<GameSnapshot> OnSnapshotDeletedEvent;

    // The saved files are other ones now: the game is to read them again and to load its scene anew. Until then nothing
    // may be saved.
    static inline engine::AppEvent<> OnDataReplaced;
    static bool WaitsForNewScene();
};

}  // namespace services
