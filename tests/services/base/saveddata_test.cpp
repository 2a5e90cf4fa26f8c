// The store must come back from whatever was on the disk when the app ended.

#include "services/base/saveddata.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <fstream>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/data/preferences.h"
#include "engine/net/tasks.h"
#include "engine/net/web.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/base/buildsettings.h"

using namespace services;
namespace fs = std::filesystem;

namespace {

// Each test gets a new folder that holds the private files as well as the preferences. Leave plays
// the end of the app, and a later Init in the same test then starts from what was left on the
// disk.
struct SavedDataTest : testing::Test {
    SavedDataTest() {
        std::string name = (fs::temp_directory_path() / "saved-XXXXXX").string();
        // mkdtemp writes the final name over the six X in its argument, which is why the text is a
        // changeable local.
        home = mkdtemp(name.data());
        engine::SetFolders({home / "private", home / "shipped", home / "preferences"});
        engine::Time::Simulate(true);
    }
    ~SavedDataTest() override {
        Leave();
        fs::remove_all(home);
    }
    // The preferences, the running saves and the tasks are finished first, and only then are the
    // statics reset. In another order a late save could still use state that is gone. The clock is
    // set back to simulation, so the test can go on with a new Init.
    void Leave() {
        engine::Preferences::Save();
        engine::FinishSaving();
        engine::Tasks::Finish();
        engine::AppStaticBase::ResetAll();
        engine::Time::Simulate(true);
    }
    // Called after Leave, so the next Init finds only the files of the private folder.
    void LosePreferences() { fs::remove_all(home / "preferences"); }
    void Put(const char* name, std::string_view text) {
        fs::create_directories(home / "private");
        std::ofstream(home / "private" / name) << text;
    }
    // The cause is read as soon as the sink is set, so this relies on SetSink handing over the
    // events that were logged before it. Without a recovery the result is empty.
    std::string RecoveryCause() {
        std::string cause;
        FirebaseAnalytics::SetSink([&](const std::string& name, const FirebaseAnalytics::Parameters& parameters) {
            if (name == "saved_data_recovered") cause = std::get<std::string>(parameters.at(0).second);
        });
        return cause;
    }
    fs::path home;
};

// Each text is used in a key as well as in a value, so both sides of a pair must be escaped and
// read back unchanged.
TEST_F(SavedDataTest, KeepsAnyTextInAFileOfOneSize) {
    const std::string texts[] = {
        "", "a \"quote\"", "back\\slash\\", "two\nlines\t", R"({"a":"x\"y","b":{"c":"\\"}})", "\x01", "größer 🐶"};
    SavedData::Init();
    EXPECT_TRUE(SavedData::FirstRun());
    EXPECT_EQ(SavedData::PlayerId().size(), 16u);
    for (const std::string& text : texts) SavedData::SetString("key " + text, text);
    const std::string json = R"({"a":"x\"y"})";
    SavedData::SetJSON("json", json);
    SavedData::SetDouble("number", 1.5);
    SavedData::Save();
    const std::string id = SavedData::PlayerId();
    Leave();
    const std::string file = engine::ReadFile(home / "private/saved_data.json").value();
    // Bytes of the form 10xxxxxx continue a UTF-8 character and are left out, so this counts
    // characters. The file is filled up to 100,000 UTF-16 units. The dog takes two units but is
    // one character, and it stands once in a key and once in a value, hence the 2.
    EXPECT_EQ(std::ranges::count_if(file, [](char c) { return (c & 0xC0) != 0x80; }), 100'000 - 2)
        << "each dog counts twice";

    // With the preferences gone, all the values below can come only from the file.
    LosePreferences();
    SavedData::Init();
    EXPECT_FALSE(SavedData::FirstRun());
    EXPECT_EQ(SavedData::SessionNum(), 2);
    EXPECT_EQ(SavedData::PlayerId(), id);
    for (const std::string& text : texts) EXPECT_EQ(SavedData::GetString("key " + text, "lost"), text);
    // SetJSON puts a backslash before each quote and leaves the backslashes that are there, so
    // x\"y becomes x\\"y. GetString shows this stored form, and GetJSON undoes it.
    EXPECT_EQ(SavedData::GetString("json"), R"({\"a\":\"x\\"y\"})") << "as the app's other versions write it";
    EXPECT_EQ(SavedData::GetJSON("json"), json);
    EXPECT_EQ(SavedData::GetDouble("number"), 1.5);
}

TEST_F(SavedDataTest, ReadsFilesOfOtherVersions) {
    // The file has tabs, line breaks and blanks after its end, and it is far shorter than the size
    // that Save writes. None of this may keep it from being read.
    Put("saved_data.json", R"({
	"pairs":[
		{ "k":"session_num", "v":"many" }, { "k":"total_play_time", "v":"90" }, { "k":"first_launch_timestamp", "v":"1,5" },
		{ "k":"twice", "v":"1" }, { "k":"twice", "v":"2" }, { "k":"record", "v":"{\"a\":1}" }
	]
}     )");
    SavedData::Init();
    // "many" is no number and counts as 0, to which Init adds the session that begins.
    EXPECT_EQ(SavedData::SessionNum(), 1);
    EXPECT_EQ(SavedData::TotalPlayTime(), 90);
    // The decimal comma of "1,5" is read like a point.
    EXPECT_EQ(SavedData::FirstLaunchTimestamp(), 1.5);
    // Of two pairs with the same key the later one wins.
    EXPECT_EQ(SavedData::GetInt("twice"), 2);
    EXPECT_EQ(SavedData::GetString("record"), R"({"a":1})");
}

TEST_F(SavedDataTest, GoesOnFromPreferencesAlone) {
    // This mark says that the player was here before. Together with the missing file it makes Init
    // report a recovery and not a first run.
    engine::Preferences::SetText("PlayerPref_has_backup", "1");
    engine::Preferences::SetText("session_num", "4");
    engine::Preferences::SetText("total_play_time", "600");
    SavedData::Init();
    EXPECT_FALSE(SavedData::FirstRun());
    // Init goes on from the stored 4 and counts the new session.
    EXPECT_EQ(SavedData::SessionNum(), 5);
    EXPECT_EQ(SavedData::TotalPlayTime(), 600);
    EXPECT_EQ(RecoveryCause(), "file_does_not_exist");
}

TEST_F(SavedDataTest, SurvivesDamagedFiles) {
    // The first 20 characters end within the key, at "coin, as a write that was cut off would
    // leave it.
    const std::string good = R"({"pairs":[{"k":"coins","v":"7"}]})", bad = good.substr(0, 20);
    // The texts of the main, the temporary and the backup file, then the coins and the cause that
    // Init must come to. An empty cause means that one of the files was good, even if it was not
    // the main one.
    struct Case {
        std::string main, temp, backup;
        int coins;
        const char* cause;
    };
    for (const Case& c : {Case{bad, good, bad, 7, ""}, Case{bad, bad, good, 7, ""}, Case{"", bad, good, 7, ""},
                          Case{bad, bad, "[]", 3, "file_parse_failed"}}) {
        // The files say 7 and the preferences 3, so the number of coins tells which source was
        // used. In the last case "[]" is valid JSON but holds no pairs, so it is refused too and
        // the 3 remains.
        engine::Preferences::SetText("coins", "3");
        engine::Preferences::SetText("PlayerPref_has_backup", "1");
        Put("saved_data.json", c.main);
        Put("saved_data_temp.json", c.temp);
        Put("saved_data_backup.json", c.backup);
        SavedData::Init();
        EXPECT_EQ(SavedData::GetInt("coins"), c.coins);
        EXPECT_EQ(RecoveryCause(), c.cause);
        Leave();
    }
}

TEST_F(SavedDataTest, ReportsDamageButNotThePlayersFolder) {
    std::string address;
    engine::Web::SetStandIn([&](const engine::WebRequest& request) {
        address = request.address;
        return engine::WebResponse{};
    });
    // The host is set before Init, for the report is made while the damaged file is read.
    BuildSettings::Set("event_host", "https://events.test");
    Put("saved_data.json", "{");
    SavedData::Init();
    engine::Tasks::Deliver();
    EXPECT_TRUE(address.starts_with("https://events.test/v3/insert/")) << address;
    EXPECT_NE(address.find("saved_data.json"), address.npos) << address;
    // The last part of the folder's path is the random name made for this test, so finding it
    // would mean that a local path was sent.
    EXPECT_EQ(address.find(home.filename()), address.npos) << address;
}

TEST_F(SavedDataTest, PutsAFolderInItsPlaceAside) {
    // The folder is not empty, so neither a rename over it nor a plain remove of a single entry
    // can clear the way.
    fs::create_directories(home / "private/saved_data.json/full");
    SavedData::Init();
    SavedData::SetInt("coins", 5);
    SavedData::Save();
    Leave();
    SavedData::Init();
    EXPECT_EQ(SavedData::GetInt("coins"), 5);
}

TEST_F(SavedDataTest, TriesAgainWhenTheDiskRefused) {
    // Each frame lasts a tenth of a second: 15 frames are 1.5 seconds of game time, and 50 are 5.
    auto play = [](int frames) {
        for (int i = 0; i < frames; ++i) {
            engine::Time::BeginFrame(0.1);
            SavedData::Update();
            engine::Tasks::Deliver();
        }
    };
    const fs::path blocked = home / "private/saved_data_temp.json";
    SavedData::Init();
    // A full folder under the name of the temporary file makes that file impossible to write. The
    // main file must then not appear either, since it is made by way of the temporary one.
    fs::create_directories(blocked / "full");
    SavedData::SetInt("coins", 5);
    play(15);
    EXPECT_FALSE(fs::exists(home / "private/saved_data.json"));
    fs::remove_all(blocked);
    play(50);
    EXPECT_TRUE(fs::exists(home / "private/saved_data.json"));
}

// A child process counts and saves without a pause until it is killed.
TEST_F(SavedDataTest, IsWholeAfterTheAppWasKilled) {
    int last = 0;
    for (int kill = 0; kill < 50; ++kill) {
        // The child sends a byte through this pipe after each Save, which tells the parent that
        // there is something to find.
        int saved[2];
        ASSERT_EQ(pipe(saved), 0);
        const pid_t child = fork();
        if (child == 0) {
            SavedData::Init();
            // Each child goes on from the number that the one before it left on the disk, so the
            // count grows over all the rounds.
            for (int count = SavedData::GetInt("count");;) {
                SavedData::SetInt("count", ++count);
                SavedData::Save();
                engine::Tasks::Deliver();
                [[maybe_unused]] const ssize_t written = write(saved[1], "", 1);
            }
        }
        char byte = 0;
        // Without this wait an early kill could come before the child's first save, and the count
        // would not have grown.
        ASSERT_EQ(read(saved[0], &byte, 1), 1);
        // The delay grows from 0 to 49 * 61 = 2989 microseconds, so that the kills hit different
        // moments of a save.
        std::this_thread::sleep_for(std::chrono::microseconds(kill * 61));
        ::kill(child, SIGKILL);
        // The child must be gone before its file is read, and waiting also frees its process
        // entry.
        waitpid(child, nullptr, 0);
        for (int end : saved) close(end);

        int count = 0;
        // The file is parsed here directly and not through SavedData, whose recovery would hide
        // damage to the main file. The parent also never calls Init, so each fork starts without a
        // loaded store.
        const engine::Json json = engine::Json::Parse(engine::ReadFile(home / "private/saved_data.json").value());
        for (const engine::Json& pair : json["pairs"].Items())
            if (pair["k"].Text() == "count") count = std::stoi(pair["v"].Text());
        ASSERT_GT(count, last) << "after kill " << kill;
        last = count;
    }
}

}  // namespace
