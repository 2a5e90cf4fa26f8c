// All saved data as a named copy, and back: the game plays on from it.

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/net/archive.h"
#include "engine/net/web.h"
#include "game/records/player.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/gamesnapshotcontroller.h"
#include "tests/bench/fulldisk.h"
#include "tests/bench/game.h"

using services::GameSnapshot;
using services::GameSnapshotController;
using services::SavedData;
using services::SnapshotStorageType;
using testing::ElementsAre;

namespace fs = std::filesystem;

namespace {

// Each test begins with a game that has already run for a second. The texts of the message event
// gather in messages in the order they come, so back() is the newest.
struct Snapshots : testing::Test {
    Game game{"DogRoom"};
    std::vector<std::string> messages;

    Snapshots() {
        game.Run(1s);
        GameSnapshotController::MessageEvent().Add(
            [this](const GameSnapshotController::Message& message) { messages.push_back(message.text); });
    }
    int Coins() { return game::PlayerController::GetPlayer()->GetMoney(); }
    // The same number goes into the wallet, the stats and SavedData, so a snapshot that leaves one
    // of the three stores out is noticed. The coins add up while the other two are overwritten:
    // after Earn(70) and Earn(500) the purse has grown by 570 but the stat reads 500. That is why
    // ExpectBack takes two numbers.
    void Earn(int coins) {
        game::PlayerController::The().PerformMoneyAddition(coins);
        game::SavedStats::SetStat("for_the_test", coins);
        SavedData::SetInt("for_the_test", coins);
        SavedData::Save();
        game::DataHandler::SaveAllData();
        game.Frame();
    }
    // The names are returned as soon as GetSnapshots comes back, so only what its callback
    // delivers within the call is seen.
    std::vector<std::string> Names(SnapshotStorageType type = SnapshotStorageType::Local) {
        std::vector<std::string> names;
        GameSnapshotController::GetSnapshots(type, [&](const GameSnapshotController::Snapshots& found) {
            for (const GameSnapshot& snapshot : found) names.push_back(snapshot.name);
        });
        return names;
    }
    void ExpectBack(int coins, int stat) {
        EXPECT_EQ(Coins(), coins);
        EXPECT_EQ(game::SavedStats::GetStat("for_the_test"), stat);
        EXPECT_EQ(SavedData::GetInt("for_the_test"), stat);
    }
};

}  // namespace

TEST_F(Snapshots, ARestoredOneIsPlayedOn) {
    Earn(70);
    const int before = Coins();
    GameSnapshotController::CreateSnapshot("rich", SnapshotStorageType::Local);
    EXPECT_THAT(Names(), ElementsAre("rich"));
    Earn(500);
    GameSnapshotController::Load({.name = "rich"});
    game.Run(2s);
    ExpectBack(before, 70);
    // The restart shows that the restored state has reached the disk and does not just live in
    // memory.
    game.Restart();
    game.Run(1s);
    ExpectBack(before, 70);
    GameSnapshotController::ResetSavedData();
    game.Run(2s);
    ExpectBack(0, 0);
    game.Restart();
    ExpectBack(0, 0);
    // Resetting the saved data clears all three stores but leaves the snapshots themselves alone.
    EXPECT_THAT(Names(), ElementsAre("rich"));
}

TEST_F(Snapshots, AreWholeAfterAKillAndNeverReplaceLaterPlay) {
    const fs::path home = game.DataFolder() / "private", kept = home / "game_snapshots" / "rich";
    Earn(70);
    const int before = Coins();
    GameSnapshotController::CreateSnapshot("rich", SnapshotStorageType::Local);
    // Each of these folders, laid beside the saved data, looks like a load that was cut off
    // partway. The next start has to finish it, so the 500 earned before the kill gives way to the
    // 70 of the snapshot. The second round then begins from that restored state, which is why
    // before still fits.
    for (const char* halfWay : {"game_snapshots_ready", "game_snapshots_moving"}) {
        Earn(500);
        fs::copy(kept, home / halfWay, fs::copy_options::recursive);
        game.Kill();
        game.Run(1s);
        ExpectBack(before, 70);
    }

    fs::copy(kept, home / "game_snapshots_ready", fs::copy_options::recursive);
    engine::WriteFile(home / "game_snapshots_ready" / "barred", "has no place");
    // A folder now stands where the file of the same name would have to go, so this load cannot be
    // finished. The start reports one error, and the leftovers must not be tried again later: the
    // 40 earned afterwards has to outlive the next restart.
    fs::create_directory(home / "barred");
    game.Kill();
    EXPECT_EQ(game.TakeErrors().size(), 1u);
    Earn(40);
    game.Restart();
    EXPECT_EQ(SavedData::GetInt("for_the_test"), 40);
}

TEST_F(Snapshots, AreNeverHalfOnes) {
    Earn(70);
    const int before = Coins();
    GameSnapshotController::CreateSnapshot("rich", SnapshotStorageType::Local);
    Earn(500);
    // Earn's own saves are finished while there is still room, so that the two errors counted
    // below come from the two snapshots.
    ASSERT_TRUE(engine::FinishSaving());
    {
        const FullDisk disk(50'000);  // there is room for records, but not for all
        // One name is already taken and the other is new. The failed copy must neither damage the
        // old "rich", which still gives back 70 below, nor leave a "richer" in the list.
        for (const char* name : {"rich", "richer"})
            GameSnapshotController::CreateSnapshot(name, SnapshotStorageType::Local);
    }
    EXPECT_EQ(game.TakeErrors().size(), 2u);
    EXPECT_THAT(Names(), ElementsAre("rich"));
    GameSnapshotController::Load({.name = "rich"});
    game.Run(2s);
    ExpectBack(before, 70);
}

TEST_F(Snapshots, OnlyPlainNamesAreTaken) {
    Earn(5);
    GameSnapshotController::CreateSnapshot("kept", SnapshotStorageType::Local);
    // Empty, blank, the folder itself, its parent, and a separator of either kind: each name goes
    // through creating, loading and removing, and none of them may touch the list or the saved
    // value.
    for (const char* name : {"", "  ", ".", "..", "a/b", "a\\b"}) {
        GameSnapshotController::CreateSnapshot(name, SnapshotStorageType::Local);
        GameSnapshotController::Load({.name = name});
        GameSnapshotController::RemoveSnapshot({.name = name});
        EXPECT_THAT(Names(), ElementsAre("kept")) << name;
        EXPECT_EQ(SavedData::GetInt("for_the_test"), 5) << name;
    }
}

TEST_F(Snapshots, TheServersAreLoadedOnlyWhenTheyAreWhole) {
    services::BuildSettings::Set("snapshot_host", "https://host.test/");
    EXPECT_THAT(Names(SnapshotStorageType::Online), ElementsAre());
    Earn(30);
    std::string archive, type = "application/zip", status = "failed";
    engine::Web::SetStandIn([&](const engine::WebRequest& request) {
        engine::WebResponse response{.address = request.address, .status = 200, .success = true};
        response.headers = {{"content-type", type}};
        if (!request.files.empty()) archive = request.files[0].data;
        response.body = request.address.find("/file") != std::string::npos
                            ? archive
                            : "{\"status\":\"" + status + "\",\"SID\":\"sid=1\"}";
        return response;
    });
    const auto login = [&] {
        GameSnapshotController::Authenticate("me", "secret", [](const std::string&) {});
        game.Frame();
        return GameSnapshotController::HasSessionToken();
    };
    // The reply has status 200 both times. Only the word in its body differs, and "failed" there
    // must give no session.
    EXPECT_FALSE(login());
    status = "success";
    EXPECT_TRUE(login());

    const int before = Coins();
    GameSnapshotController::CreateSnapshot("mine", SnapshotStorageType::Online);
    game.Frame();
    EXPECT_EQ(messages.back(), "Successfully uploaded game snapshot to server.");
    const GameSnapshot online{SnapshotStorageType::Online, {}, "mine", "https://host.test/file"};
    Earn(40);
    const std::string whole = archive;
    // Half an archive still arrives as a successful download, so the load itself has to notice the
    // damage before it replaces anything.
    archive.resize(archive.size() / 2);
    GameSnapshotController::Load(online);
    game.Frame();
    EXPECT_EQ(messages.back(), "Failed to load 'mine'");
    EXPECT_EQ(SavedData::GetInt("for_the_test"), 40) << "the old data is still there";

    archive = whole;
    GameSnapshot unsafe = online;
    // What stands before the @ in an address is user information, not the host, and the scheme is
    // no longer https. The archive is whole again by now, so only the address can be the reason
    // that the 40 stays.
    unsafe.path = "http://127.0.0.1:80@host.test/file";
    GameSnapshotController::Load(unsafe);
    game.Frame();
    EXPECT_EQ(SavedData::GetInt("for_the_test"), 40);
    GameSnapshotController::Load(online);
    game.Run(2s);
    EXPECT_EQ(messages.back(), "Loaded 'mine' snapshot");
    ExpectBack(before, 30);
    engine::Web::SetStandIn({});
    game.TakeErrors();
}
